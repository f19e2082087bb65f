using Paperlight;

namespace Skit;

/// <summary>"WHO.silhouette,on|off,SECONDS": darkens a figure to its outline, or lights it again.</summary>
public class SilhouetteCmd(string name, Actor actor) : ActorCmd(name, "silhouette", actor)
{
    protected override bool Exec(Actor actor, Reader reader)
    {
        string how = reader.current;
        if (how is not ("on" or "off"))
            return false;
        reader.Pop(out float seconds, 1f);
        actor.Silhouette(how == "on", seconds);
        return true;
    }

    protected override bool IsBusy(Actor actor) => actor.IsSilhouetteTween;
}
