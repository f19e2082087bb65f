/*
 * Switches the main context to the named page, provided there is one.
 */
using Paperlight;

namespace Skit;

/// <summary>"page,change,NAME": opens a page behind the story.</summary>
public class PageCmd() : Command("page")
{
    public override bool Exec(Reader reader)
    {
        string action = reader.current;
        string name = reader.current;
        // Other actions are accepted without effect; only an empty one returns false.
        if (action != "change")
            return action.Length > 0;
        if (name.Length == 0)
            return false;
        // Without a page manager the line still returns true.
        if (PageManager.isValid)
            PageManager.instance.mainContext?.Change(name);
        return true;
    }
}
