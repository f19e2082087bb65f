using System;
using Engine;
using Quarn;

namespace Paperlight;

public static class SceneObjectEx
{
    /// <summary>Plays the movement of that name on the object itself. Null when there is none; then nobody is called back.</summary>
    public static TweenGroup? PlayTweenGroup(this SceneObject? go, string group_name, Action? cb = null)
    {
        var group = TweenGroup.Find(go, group_name);
        if (group != null)
            group.PlayTweens(cb);
        return group;
    }
}
