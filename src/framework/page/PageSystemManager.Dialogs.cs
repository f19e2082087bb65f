using System;

namespace Quarn;

/// <summary>The system's dialogs. Those that are opened together come one after another.</summary>
public partial class PageSystemManager
{
    /// <summary>Opens a system page with a text and what fills its places. The callback gets the event that closes it.</summary>
    public void OpenSystemPage(
        [PageName] string pageName, Action<PageEvent>? on_complete, string? message, string? first = null, string? second = null,
        string? third = null)
    {
        var ev = (PageEvent?)PageEvent.Get();
        if (message is not null)
            ev!.strings.Add(message);
        foreach (string? argument in new[] { first, second, third })
        {
            if (argument is not null)
                ev!.objects.Add(argument);
        }

        GetOpenSystemPageContext()?.Change(pageName, ev, on_complete);
        PageEvent.Release(ref ev);
    }

    public void OpenSystemMessage(string message, Action? on_complete) =>
        OpenSystemPage("SystemMessage", _ => on_complete?.Invoke(), message);

    public void OpenSystemYesNo(string message, Action<bool>? on_complete) =>
        OpenSystemPage("SystemYesNo", ev => on_complete?.Invoke(ev.name == "[YES]"), message);

    /// <summary>Answers 1 for yes, 0 for no and -1 when neither was chosen.</summary>
    public void OpenSystemYesNoCancel(string message, Action<int>? on_complete) =>
        OpenSystemPage("SystemYesNoCancel", ev => on_complete?.Invoke(GetYesNoCancel(ev)), message);

    protected static int GetYesNoCancel(PageEvent ev) => ev.name switch
    {
        "[YES]" => 1,
        "[NO]" => 0,
        _ => -1,
    };

    protected virtual PageContextBase? GetOpenSystemPageContext() => systemContext;
}
