using System;
using Engine;
using Quarn;

namespace Skit;

/// <summary>Finds what scripts name on the pages below the story. Only what can be seen is found.</summary>
internal static class PageElements
{
    /// <summary>By its name or path.</summary>
    internal static SceneObject? FindObject(string name) => name.Length > 0 ? SceneObject.Find(name) : null;

    /// <summary>The first button that sends this event with this id.</summary>
    internal static SceneObject? FindButton(Reader reader)
    {
        string name = reader.current;
        reader.Pop(out int id);
        var found = Find<ButtonEx>(button => name.Length > 0 && button.clickEventID == id && button.clickEventName == name);
        return found == null ? null : found.SceneObject;
    }

    /// <summary>The first of all, from the top of the user interface down.</summary>
    internal static T? Find<T>(Predicate<T> isMeant) where T : Component
    {
        if (!UISystemManager.isValid)
            return null;
        using var loan = Temporary.Borrow<T>(out var all);
        UISystemManager.instance.SceneObject.GetAllInChildren(all);
        foreach (var one in all)
        {
            if (isMeant(one))
                return one;
        }

        return null;
    }
}
