using System;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>What the player hears when a login fails.</summary>
public partial class TitleTop
{
    private const long Ok = 200;

    private void OnAuthError(long code, string error, SvErr res_code, string res_str)
    {
        Unbusy();
        _ = Enum.TryParse(error, out SvErr named);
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
            case SvErr.None when Qel.LoginRetry.IsUnanswered(code):
                OpenMenuAlone();
                break;
            default:
                OnError(res_code != 0 ? (long)res_code : named != 0 ? (long)named : code, error);
                break;
        }
    }

    /// <summary>Every refusal of the server is told. What went wrong on the way there the network has told already.</summary>
    private static void OnError(long code, string error)
    {
        if (code == Ok || code < 0)
            PageManager.instance.OpenSystemScrollMessage(Utility.Text("system", 4, code));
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
        if (Login is { loginCase: LoginsvClient.LOGIN_CASE.TITLEMENU_CHECK })
            TellOfMaintenance(Utility.Text("webview_error", 1));
    }

    /// <summary>The menu can be used all the same.</summary>
    private static void TellOfMaintenance(string words)
    {
        bool isForMenu = Login is { loginCase: LoginsvClient.LOGIN_CASE.TITLEMENU_CHECK };
        var ev = (PageEvent?)PageEvent.Get(null, null, isForMenu ? (int)TitleMenu.OPEN_ERROR.MAINTENANCE : 0);
        if (words.Length > 0)
            ev!.strings.Add(words);
        PageManager.instance.mainContext?.Change(isForMenu ? "TitleMenu" : "Maintenance", ev);
        PageEvent.Release(ref ev);
    }
}
