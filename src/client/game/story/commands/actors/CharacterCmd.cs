/*
 * Creates an actor and registers the commands that steer it, each under the actor's name, so that
 * later lines such as "NAME.move" find them. LoadAhead reads the same cells beforehand to load
 * what that id and face need.
 */
using System.Globalization;
using Paperlight;

namespace Skit;

/// <summary>"chara,ID,NAME,FACE": makes a figure, which then answers to its name. It is seen once it has a place.</summary>
public class CharacterCmd() : Command("chara")
{
    public override bool Exec(Reader reader)
    {
        if (!reader.Pop(out int id) || SkitScripter.current is not { } scripter)
            return false;
        // Without a name the figure answers to its id, so id 12 is moved by "12.move".
        reader.Pop(out string name, id.ToString(CultureInfo.InvariantCulture));
        reader.Pop(out int face);
        var made = SkitScripter.CreateSceneObject?.Invoke("Actor", name);
        var actor = made == null ? null : made.Get<Actor>();
        if (actor == null)
            return true;
        actor.Init(id, face);
        scripter.AddCommand(new ShakeCmd(name, actor.Transform));
        scripter.AddCommand(new AlphaCmd(name, color =>
        {
            // The figure may be destroyed while its fade still runs.
            if (actor != null)
                actor.SetImageAlpha(color.A);
        }));
        scripter.AddCommand(new FacialCmd(name, actor));
        scripter.AddCommand(new EffectCmd(name, actor.RectTransform, actor.effectOffset));
        scripter.AddCommand(new MoveCmd(name, actor));
        scripter.AddCommand(new PropCmd(name, actor));
        scripter.AddCommand(new SilhouetteCmd(name, actor));
        return true;
    }

    public override void LoadAhead(Reader reader, SkitScripter scripter)
    {
        reader.Pop(out int id);
        // The name is popped only to reach the face behind it.
        reader.Pop(out string _);
        reader.Pop(out int face);
        Actor.LoadAhead(id, face, scripter);
    }
}
