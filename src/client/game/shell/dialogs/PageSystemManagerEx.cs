using System;
using Quarn;

namespace Paperlight;

/// <summary>Shows the indicator, and asks the player for a text.</summary>
public static class PageSystemManagerEx
{
    private const int Confirmed = 1;

    /// <summary>Calls back once the indicator is seen, which may be so already.</summary>
    public static void OpenIndicator(this PageSystemManager manager, Action? on_open = null)
    {
        if (((PageManager)manager).waitingContext is not { } context)
            return;
        bool isOpenOrComing = context.IsOpenOrComing(nameof(Indicator));
        if (isOpenOrComing && !context.isChanging)
        {
            on_open?.Invoke();
            return;
        }

        Indicator.OnOpen += on_open;
        if (isOpenOrComing)
            return;
        var ev = (PageEvent?)PageEvent.Get();
        ev!.SetChangeControlFlag(PageEvent.ChangeControlType.Preferential, true);
        context.Change("Indicator", ev);
        PageEvent.Release(ref ev);
    }

    /// <summary>However often it was opened. One that is still on its way is not shown any more.</summary>
    public static void CloseIndicator(this PageSystemManager manager)
    {
        if (((PageManager)manager).waitingContext is not { } context || !context.IsOpenOrComing(nameof(Indicator)))
            return;
        context.needUIOpen = false;
        context.Change("[BACK_ALL]");
    }

    public static void OpenInputDialog(this PageSystemManager manager, string? message, string? defaultInput, Action<bool, string>? cb) =>
        manager.OpenInputDialog(message, defaultInput, null, cb);

    /// <summary>Answers whether the player confirmed, and what they typed.</summary>
    public static void OpenInputDialog(
        this PageSystemManager manager, string? message, string? defaultInput, InputDialogSettings? settings, Action<bool, string>? cb) =>
        ((PageManager)manager).OpenSystemPage(
            "InputDialog", ev => cb?.Invoke(ev.id == Confirmed, ev.GetString(0)), message ?? "", [defaultInput ?? "", settings]);
}
