using System;
using System.Security.Cryptography;
using System.Text;
using proto;
using Qel;

namespace Paperlight;

/// <summary>
/// Links between this device and an account, on pages of the account-link service. Every operation completes, at once when
/// the server does not use the service.
/// </summary>
public partial class Auth
{
    /// <summary>Opens the page that adds a link.</summary>
    public void KestraLinkAdd(Action on_complete)
    {
        if (!Client.isKestra)
        {
            on_complete();
            return;
        }
        Expect(_ => ShowPage(AddPage(), Client.linkSessionId, on_complete), (_, _, _, _) => on_complete());
        Client.KestraLinkAdd(GetUUID(), OnResponse);
    }

    /// <summary>Reads the names of the device's accounts, unless a login has told them already.</summary>
    public void KestraSession(Action on_complete, bool is_force)
    {
        if (!Client.isKestra || (Client.logined && !is_force))
        {
            on_complete();
            return;
        }
        Expect(_ => on_complete(), (_, _, _, _) => on_complete());
        Client.KestraSession(GetUUID(), OnResponse);
    }

    /// <summary>Opens the page that registers a link.</summary>
    public static void KestraLinkRegister(Action on_complete)
    {
        if (!Client.isKestra)
        {
            on_complete();
            return;
        }
        var settings = OutGameSettings.instance;
        var page = Client.isKestraProduction ? settings.kestraLinkRegister : settings.kestraLinkRegisterTest;
        SocialsvProtoGen.Send(new GetRegisterLinkSessionSendData(),
            data => ShowPage(page, data.link_sessionid, on_complete), (_, _) => on_complete());
    }

    /// <summary>Opens the page that deletes a link.</summary>
    public static void KestraLinkDelete(Action on_complete) => ShowAccountPage(OutGameSettings.instance.kestraLinkDelete, on_complete);

    public static void RefundForm(Action on_complete) => ShowAccountPage(OutGameSettings.instance.kestraRefundForm, on_complete);

    private static WebViewSetting AddPage() =>
        Client.isKestraProduction ? OutGameSettings.instance.kestraLinkAdd : OutGameSettings.instance.kestraLinkAddTest;

    private static void ShowPage(WebViewSetting page, string? linkSession, Action on_complete)
    {
        page = page.Clone();
        page.url += Uri.EscapeDataString(linkSession ?? "");
        GameScreens.Current.WebPage(page, on_complete);
    }

    /// <summary>The page knows the account by its tag, and by a proof that the tag comes from this client.</summary>
    private static void ShowAccountPage(WebViewSetting page, Action on_complete)
    {
        var tag = Client.isKestra ? AccountTag() : "";
        if (tag.Length == 0)
        {
            on_complete();
            return;
        }
        var proof = Utility.GetStringMD5(NetworkSettings.PageProof + tag);
        page = page.Clone();
        page.url += $"&tagname={Uri.EscapeDataString(tag)}&k={proof}";
        GameScreens.Current.WebPage(page, on_complete);
    }

    /// <summary>The linked account's, else this device's own; empty when neither is known.</summary>
    private static string AccountTag()
    {
        var session = Client.kestraSessioned ? Client.kestraSessionData : null;
        var (link, native) = Client.logined
            ? (Client.linkTagName, Client.nativeTagName)
            : (session?.link_tag_name, session?.native_tag_name);
        return (string.IsNullOrEmpty(link) ? native : link) ?? "";
    }
}
