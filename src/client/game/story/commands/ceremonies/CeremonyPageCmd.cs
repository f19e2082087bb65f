using Paperlight;
using Quarn;

namespace Skit;

/// <summary>
/// A word that opens a page over the story and goes on when it is gone. One that does not come is told, and nobody waits for it.
/// </summary>
/// <param name="word">The word.</param>
/// <param name="page">The page's name.</param>
public abstract class CeremonyPageCmd<T>(string word, string page) : Command(word)
    where T : Page
{
    /// <summary>The page has not been asked for yet: the one before it is still closing.</summary>
    private bool isWanted;

    /// <summary>The page has been seen.</summary>
    private bool is_open;

    public override bool Exec(Reader reader)
    {
        (isWanted, is_open) = (true, false);
        return true;
    }

    public override bool Update()
    {
        if (!PageManager.isValid || PageManager.instance.skitContext is not { } context)
            return false;
        var open = context.FindPage<T>();
        if (isWanted)
        {
            if (open != null || context.isChanging)
                return true;
            isWanted = false;
            Open(context);
            return true;
        }

        is_open |= open != null;
        if (open != null && IsShowing(open))
            return true;
        if (context.isChanging)
            return true;
        if (!is_open)
            SkitScripter.Report($"the page \"{page}\" did not open.");
        return false;
    }

    /// <summary>Says to the page what it is about.</summary>
    protected virtual void Describe(PageEvent ev)
    {
    }

    protected virtual bool IsShowing(T page) => true;

    private void Open(PageContextBase context)
    {
        var ev = (PageEvent?)PageEvent.Get();
        Describe(ev!);
        context.Change(page, ev);
        PageEvent.Release(ref ev);
    }
}
