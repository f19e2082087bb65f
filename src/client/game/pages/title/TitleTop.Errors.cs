/*
 * Turns a failed login into a message or another page. OnAuthError releases the page and chooses
 * by the server's result. Maintenance goes through TellOfMaintenance, which opens the menu if the
 * login was made for it and the maintenance page otherwise.
 */
using System;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>What the player hears when a login fails.</summary>
public partial class TitleTop
{
    private void OnAuthError(long code, string error, SvErr res_code, string res_str)
    {
        // The login methods mark the page busy and release it themselves only on success, so a
        // failure has to release it here.
        Unbusy();
        var pages = PageManager.instance;
        switch (res_code)
        {
            case SvErr.Php500KestraSessionNotAccount:
                pages.OpenSystemScrollMessage(res_str);
                break;
            case SvErr.ClUpdate:
                pages.OpenSystemYesNo(Utility.Text("app_version_error", 1), OpenStore);
                break;
            case SvErr.Ban:
                pages.OpenSystemScrollMessage(Utility.Text("system", 7, res_str));
                break;
            case SvErr.MaintenanceKestra or SvErr.Maintenance:
                TellOfMaintenance(res_str);
                break;
            case SvErr.None:
                // The network has told already what went wrong on the way.
                OpenMenuAlone();
                break;
            default:
                pages.OpenSystemScrollMessage(Utility.Text("system", 4, ErrorWords.Of((long)res_code, res_str)));
                break;
        }
    }

    private void OpenStore(bool isWanted)
    {
        if (!isWanted)
            return;
        Busy();
        Utility.ShowWebsite(Settings.androidAppStore, _Unbusy);
    }

    /// <summary>Whoever wanted the menu gets it without a server too.</summary>
    private static void OpenMenuAlone()
    {
        // A failed login for the game changes no page here, so the player stays on the title.
        if (Login is { loginCase: LoginsvClient.LOGIN_CASE.TITLEMENU_CHECK, logined: false })
            TellOfMaintenance(Utility.Text("webview_error", 1));
    }

    /// <summary>The menu can be used all the same.</summary>
    private static void TellOfMaintenance(string words)
    {
        bool isForMenu = Login is { loginCase: LoginsvClient.LOGIN_CASE.TITLEMENU_CHECK };
        // TitleMenu reads the id as its OPEN_ERROR and the first string as the reason. A login for
        // the menu sends 1, any other sends 0.
        var ev = (PageEvent?)PageEvent.Get(null, null, isForMenu ? (int)TitleMenu.OPEN_ERROR.MAINTENANCE : 0);
        if (words.Length > 0)
            ev!.strings.Add(words);
        PageManager.instance.mainContext?.Change(isForMenu ? "TitleMenu" : "Maintenance", ev);
        PageEvent.Release(ref ev);
    }
}
