/*
 * Pops a face number and hands it to the actor, unless the actor has no info yet.
 */
using Paperlight;

namespace Skit;

/// <summary>"WHO.facial,FACE": changes a figure's face.</summary>
public class FacialCmd(string name, Actor actor) : ActorCmd(name, "facial", actor)
{
    protected override bool Exec(Actor actor, Reader reader)
    {
        reader.Pop(out int face);
        if (actor.info is not null)
            actor.Facial(face);
        return true;
    }
}
