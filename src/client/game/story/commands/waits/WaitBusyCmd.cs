using System;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>"wait_busy,MODE": until no page changes any more. In mode 1 dialogs may stay open, and the player page is told.</summary>
public class WaitBusyCmd() : PauseCmd("wait_busy")
{
    private bool ignoresDialogs;

    public static Action<bool>? onSetChoice { get; set; }

    public override bool Exec(Reader reader)
    {
        reader.Pop(out int mode);
        ignoresDialogs = mode == 1;
        if (ignoresDialogs)
            onSetChoice?.Invoke(true);
        return base.Exec(reader);
    }

    protected override bool IsWaiting() =>
        PageManager.isValid && !(ignoresDialogs ? PageManager.instance.isQuitWithoutSystemContext : PageManager.instance.isQuiet);
}
