/*
 * Opens one address in a dialog, as text in txt_Page or as a site in web_WebView. OnInitialize
 * takes title, subtitle, address and the wish for a return button from the event's objects 0 to 3,
 * and Open brings up the page. After that url stays as it was opened, for the way back and the
 * check in OnFinalize, while present follows the player and tells WebPageHooks which page is
 * asking. PlaceView lays the view over its rectangle in Open and again in OnPageStart.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// Shows a web page in the game. Pages that come with the game are read here; any other lies in the platform's view, or in the
/// system's browser where there is none.
/// </summary>
public class CommonBrowser : CommonDialog
{
    public ButtonEx? btn_Button1;
    public SceneObject? go_TitleBase;
    public Text? txt_Title;
    public Text? txt_SubTitle;
    public QrnWebView? web_WebView;
    public ButtonEx? btn_ReturnTopButton;

    /// <summary>Takes the text of pages that come with the game.</summary>
    public Text? txt_Page;

    /// <summary>Says where else the page is.</summary>
    public Text? txt_Elsewhere;

    /// <summary>The page that was opened.</summary>
    private string url = "";

    /// <summary>The page that the player has come to.</summary>
    private string present = "";

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (Get<SafeAreaAnchors>() is { } anchors)
            anchors.Apply();
        SetTitle(ev);
        SetSubTitle(ev);
        // With fewer than three objects no page is opened and url stays empty.
        if (ev.objects.Count > 2)
            Open(ev.GetObject(2) as string ?? "");
        TemplateParts.Show(btn_ReturnTopButton, ev.GetObject(3) is true);
        // All four objects have to be read before this; the base gets the event without them.
        ev.objects.Clear();
        var steps = base.OnInitialize(ev);
        TemplateParts.Show(btn_Button1, txt_Button1 != null && txt_Button1.Content.Length > 0);
        return steps;
    }

    /// <summary>Only now the page stands where it stays.</summary>
    protected override void OnPageStart()
    {
        base.OnPageStart();
        PlaceView();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "ToReturnTop")
            return base.OnEvent(ev);
        Show(url);
        return true;
    }

    /// <summary>Where an account was linked, the game learns to whom. Before a login there is no server that could tell.</summary>
    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        // What counts is the page that was opened, not the one where the player ended up.
        if (Qel.Network.isValidSoc && OutGameSettings.isValid
            && (IsAt(OutGameSettings.instance.kestraLinkRegister) || IsAt(OutGameSettings.instance.kestraLinkRegisterTest)))
        {
            // The callback uses nothing of the dialog, so the answer may come after it has closed.
            // Only the first name is passed on, and an empty list changes nothing.
            SocialsvProtoGen.Send(new GetKestraLinkDetailSendData(), static link =>
            {
                if (link.link_tag_name is [var name, ..])
                    Qel.Network.ilogin?.setLinkTagName(name);
            });
        }

        return base.OnFinalize(ev);
    }

    private void SetTitle(PageEvent ev)
    {
        if (txt_Title == null)
            return;
        // As soon as there are objects the first one decides, and one that is no string empties
        // the title. With neither objects nor a TITLE the template's text stays.
        if (ev.objects.Count > 0)
            txt_Title.Content = ev.GetObject(0) as string ?? "";
        else if (GetString("TITLE") is { Length: > 0 } title)
            txt_Title.Content = title;
        TemplateParts.Show(go_TitleBase, txt_Title.Content.Length > 0);
    }

    private void SetSubTitle(PageEvent ev)
    {
        if (txt_SubTitle == null)
            return;
        string text = ev.GetObject(1) is string { Length: > 0 } given ? given : GetString("SUB_TITLE");
        if (text.Length > 0)
            txt_SubTitle.Content = Utility.Text("webview_subtitle", 1, text);
        txt_SubTitle.SceneObject.SetActive(txt_SubTitle.Content.Length > 0);
    }

    private void Open(string address)
    {
        url = address;
        if (web_WebView != null && !BundledPage.IsBundled(address))
        {
            web_WebView.userAgent = OutGameSettings.isValid ? OutGameSettings.instance.webViewUserAgentAndroid : "";
            // The field is read when a message arrives, not here, so a request is judged by the
            // page that the player has come to by then.
            web_WebView.cbHookLoadRequest = message => WebPageHooks.Receive(present, message, web_WebView.EvaluateJS);
            web_WebView.cbShouldStartLoad = next => present = next;
            web_WebView.url = address;
            web_WebView.Init();
            PlaceView();
        }

        present = address;
        bool isHere = BundledPage.IsBundled(address);
        // A bundled page that cannot be read leaves an error text; for a web page the field is
        // emptied.
        TemplateParts.Write(txt_Page, isHere ? BundledPage.Read(address) ?? Utility.Text("webview_error", 1) : "");
        if (txt_Elsewhere == null)
            return;
        txt_Elsewhere.Content = web_WebView is { HasFailed: true } ? Utility.Text("webview_error", 2) : GetString("ELSEWHERE");
        txt_Elsewhere.Transform.Parent!.SceneObject.SetActive(!isHere);
    }

    private void Show(string address)
    {
        present = address;
        if (!BundledPage.IsBundled(address))
        {
            if (web_WebView != null)
                web_WebView.ReloadURL(address);
        }
        else if (txt_Page != null && txt_Page.GetInParents<ScrollView>(true) is { } sheet)
        {
            // The text has been there since Open, so going back only means scrolling to the top,
            // which is 1. Movement stops first, or the rest of a swipe would carry the page on.
            sheet.StopMovement();
            sheet.VerticalNormalizedPosition = 1f;
        }
    }

    /// <summary>
    /// An address that is not set must match nothing, though any string starts with an empty one. A
    /// url that goes on after the address, say with a query, still matches.
    /// </summary>
    private bool IsAt(WebViewSetting page) =>
        Utility.GetAddress(page) is { Length: > 0 } address && url.StartsWith(address, StringComparison.Ordinal);

    /// <summary>The platform counts pixels from the upper left corner.</summary>
    private void PlaceView()
    {
        if (web_WebView == null)
            return;
        var area = web_WebView.RectTransform.Rect;
        var camera = UISystemManager.instance.uiCamera;
        var lower = camera.WorldToScreen(web_WebView.Transform.TransformPoint(new Vector3(area.Position, 0f)));
        var upper = camera.WorldToScreen(web_WebView.Transform.TransformPoint(new Vector3(area.Position + area.Size, 0f)));
        // The camera counts from below, so the upper corner gives the top edge: on a screen 1000
        // high, corners (100, 200) and (700, 900) become position (100, 100) and size (600, 700).
        web_WebView.SetScreenPosition(lower.X, Screen.Height - upper.Y);
        web_WebView.SetScreenSize(upper.X - lower.X, upper.Y - lower.Y);
    }
}
