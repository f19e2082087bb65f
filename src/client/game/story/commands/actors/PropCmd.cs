using Paperlight;

namespace Skit;

/// <summary>
/// "WHO.prop,create,PROP,ID,PLACE": gives a figure something to hold. It is seen once it is faded in: "WHO.prop,fade,in,PROP,SECONDS".
/// "face,PROP,FACE" changes it, "front,PROP" and "back,PROP" move it before or behind the figure, "clear,PROP" takes it away.
/// </summary>
public class PropCmd(string name, Actor actor) : ActorCmd(name, "prop", actor)
{
    protected override bool Exec(Actor actor, Reader reader)
    {
        string action = reader.current;
        bool isIn = action == "fade" && reader.current == "in";
        string prop = reader.current;
        switch (action)
        {
            case "create":
                reader.Pop(out int id);
                reader.Pop(out int place);
                actor.CreateProp(id, 0, place, prop);
                break;
            case "face":
                reader.Pop(out int face);
                actor.PropFace(prop, face);
                break;
            case "clear":
                actor.DeleteProp(prop);
                break;
            case "fade":
                reader.Pop(out float seconds);
                actor.FadeProp(prop, isIn, seconds);
                break;
            case "front":
                actor.FrontProp(prop);
                break;
            case "back":
                actor.BackProp(prop);
                break;
        }

        return true;
    }
}
