using Engine;
using Quarn;

namespace Skit;

/// <summary>
/// A word that leads the player to one element of the page below the story, and waits until it has been used. When there is no such
/// element, the script goes on at once.
/// </summary>
public abstract class GuideCmd(string name) : Command(name)
{
    public override bool Exec(Reader reader) => Present(reader);

    /// <summary>Finds the element and hands it over. False when there is none.</summary>
    protected abstract bool Present(Reader reader);

    /// <summary>An object of a page that can be seen, by its name or path.</summary>
    protected static SceneObject? FindObject(Reader reader) =>
        reader.Pop(out string name) && name.Length > 0 ? SceneObject.Find(name) : null;

    /// <summary>The first button that sends this event with this id.</summary>
    protected static SceneObject? FindButton(Reader reader)
    {
        if (!reader.Pop(out string name) || !UISystemManager.isValid)
            return null;
        reader.Pop(out int id);
        using var loan = Temporary.Borrow<ButtonEx>(out var buttons);
        UISystemManager.instance.SceneObject.GetAllInChildren(buttons);
        foreach (var button in buttons)
        {
            if (button.clickEventID == id && button.clickEventName == name)
                return button.SceneObject;
        }

        return null;
    }
}
