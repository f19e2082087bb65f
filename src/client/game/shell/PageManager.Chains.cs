/*
 * Joins a dialog of the system to what comes after it: a retry, the home page, the reset page or a
 * callback of the caller. Whether the manager still exists and is active is checked when the
 * answer arrives, not when the dialog opens, because it may have gone in between.
 */
using System;

namespace Paperlight;

/// <summary>Messages and questions after which the game goes on elsewhere.</summary>
public partial class PageManager
{
    public void OpenSystemYesNoWithReconnect(Action? retry_cb, Action? no_cb) =>
        OpenSystemYesNo(Utility.Text("system", 3), yes =>
        {
            if (yes)
            {
                retry_cb?.Invoke();
                return;
            }

            // Runs before the reset page is asked for, so the caller can still clean up; a retry
            // never gets here.
            no_cb?.Invoke();
            OpenSystemReset();
        });

    public void OpenSystemMessageAndChangeSystemReset() => OpenSystemMessage(Utility.Text("system", 5), OpenSystemReset);

    public void OpenSystemMessageAndChangeHomeTop(string msg) =>
        OpenSystemMessage(msg, () =>
        {
            if (this != null && IsActiveAndEnabled)
                mainContext?.Change("HomeTop");
        });

    /// <summary>Unless forced, nothing follows once this manager is gone.</summary>
    public void OpenSystemYesNoAndChangePage(
        string[] msg, Action? yes_func, Action? no_func, bool is_force, string? title = null, string? sub_title = null) =>
        OpenSystemYesNo(
            msg,
            yes =>
            {
                if (is_force || (this != null && IsActiveAndEnabled))
                    (yes ? yes_func : no_func)?.Invoke();
            },
            title,
            sub_title);

    /// <summary>The page from which the game starts anew.</summary>
    internal void OpenSystemReset()
    {
        // Also serves as a callback itself, hence the check in here.
        if (this != null && IsActiveAndEnabled)
            systemContext?.Change("SystemReset");
    }
}
