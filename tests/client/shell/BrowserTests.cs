/*
 * Checks what a web page, a link or a server's answer can make the game do. WebPageHooks.Receive
 * gets the address of a page, its message and a function for the script to run in reply, while
 * opened addresses go to Machine.AddressOpener. Both lead into the list named done, so its order
 * shows what happened and an empty list shows that nothing did.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using proto;
using Qel;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>What web pages can make the game do.</summary>
public sealed class BrowserTests : IDisposable
{
    private const string Own = "file:///android_asset/web/offline/rules.md";

    private readonly PageStage stage = new(PageStage.Scene("Dialogs", "System", "SystemMessage", "SystemBrowser"));
    private readonly List<string> done = new();
    /// <summary>
    /// The opener is static. It is kept here before the constructor replaces it and put back in
    /// Dispose, or later tests would write into this list.
    /// </summary>
    private readonly Func<string, bool> opener = Machine.AddressOpener;

    public BrowserTests()
    {
        // Of these two only news is a web view, and in the cases below its pages are heard while
        // those of social.example are not.
        OutGameSettings.instance.news = new WebViewSetting { isWebView = true, url = "https://news.example/today" };
        OutGameSettings.instance.twitter = new WebViewSetting { url = "https://social.example/" };
        UserManager.instance.link_with_vaska_uniqid = 12345;
        Machine.AddressOpener = address =>
        {
            done.Add(address);
            return true;
        };
    }

    public void Dispose()
    {
        Machine.AddressOpener = opener;
        stage.Dispose();
    }

    [Theory]
    [InlineData(Own, "browser:https://a.example/b", "https://a.example/b")]
    [InlineData(Own, "browser:ADD_VASKA_PARAM:https://a.example/b", "https://a.example/b?associate_token=12345")]
    [InlineData(Own, "browser:ADD_VASKA_PARAM:https://a.example/b?c=d", "https://a.example/b?c=d&associate_token=12345")]
    [InlineData(Own, "BROWSER:https://a.example/", "")]
    [InlineData(Own, "browser:file:///etc/passwd", "")]
    [InlineData(Own, "browser:javascript:alert(1)", "")]
    [InlineData("https://news.example/other", "browser:https://a.example/", "https://a.example/")]
    [InlineData("https://news.example.evil.example/", "browser:ADD_VASKA_PARAM:https://evil.example/", "")]
    [InlineData("https://news.example@evil.example/", "browser:https://evil.example/", "")]
    [InlineData("http://news.example:81/", "browser:https://evil.example/", "")]
    [InlineData("https://social.example/post", "browser:https://evil.example/", "")]
    public void OnlyKnownPagesOpenOthersAndOnlyOnTheWeb(string page, string message, string opened)
    {
        WebPageHooks.Receive(page, message, done.Add);
        Assert.Equal(opened, string.Join(' ', done));
    }

    /// <summary>The page that opened it is busy until then.</summary>
    [Theory]
    [InlineData("", true, "end")]
    [InlineData("", false, "end")]
    [InlineData("https://a.example/", false, "https://a.example/ end")]
    [InlineData("file:///etc/passwd", false, "SystemMessage end")]
    [InlineData("https://a.example/", true, "SystemBrowser end")]
    public void HoweverAWebPageEndsItsOpenerHearsOfIt(string address, bool isWebView, string expected)
    {
        Utility.ShowWebsite(new WebViewSetting { isWebView = isWebView, url = address }, () => done.Add("end"), false);
        stage.Settle();
        // Only two rows leave a dialog open. Its name is noted before it is closed, so
        // "SystemBrowser end" proves that the callback waited for the closing.
        if (stage.System.topPage.Alive is { } dialog)
        {
            done.Add(dialog.hierarchyData!.name);
            dialog.SendEvent("[BACK]", 0);
            stage.Settle();
        }

        Assert.Equal(expected, string.Join(' ', done));
    }

    /// <summary>
    /// A valid answer is written anew as JSON with its angle brackets escaped, so "&lt;/script&gt;"
    /// cannot end a script block. No answer gives an empty call, text that is not JSON gives none,
    /// and an unknown page does not even reach the server.
    /// </summary>
    [Theory]
    [InlineData(Own, "{\"a\": \"</script>\"}", "ask {} | jsonCallback({\"a\":\"\\u003C/script\\u003E\"})")]
    [InlineData(Own, null, "ask {} | jsonCallback()")]
    [InlineData(Own, "1);steal(", "ask {}")]
    [InlineData("https://evil.example/", "1", "")]
    public void TheServersAnswerReachesThePageAsAValueOnly(string page, string? answer, string expected)
    {
        SocialsvProtoGen.onSendCall += Answer;
        try
        {
            WebPageHooks.Receive(page, "server_request:%7B%7D", done.Add);
            Assert.Equal(expected, string.Join(" | ", done));
        }
        finally
        {
            SocialsvProtoGen.onSendCall -= Answer;
        }

        int Answer(string text, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc received)
        {
            done.Add("ask " + Json.Read<WebRequestSendData>(text)!.str);
            // Answers before the send call returns, so the script is already noted when the test
            // compares. The line breaks around the JSON must not disturb its reading.
            received(200, "\n" + Json.Write(new WebRequestReceiveData { str = answer }) + "\n");
            return 0;
        }
    }

    /// <summary>
    /// "%2e%2e" decodes to "..", which would lead from web to the secret.md beside it; that, an
    /// address outside web and a missing file all give null.
    /// </summary>
    [Theory]
    [InlineData("web/rules.md", "<size=26><b>Rules</b></size>\nBe <b>kind</b> to all.\n\nAnd:\n•  laugh\n•  clap")]
    [InlineData("web/%2e%2e/secret.md", null)]
    [InlineData("secret.md", null)]
    [InlineData("web/none.md", null)]
    public void PagesOfTheGameLieInTheirFolder(string address, string? expected)
    {
        // The content folder is shared state, so it is swapped for a temporary one and restored
        // even when the assertion fails.
        string content = Folders.Content;
        Folders.Content = Path.Combine(Folders.Persistent, "shipped");
        Directory.CreateDirectory(Path.Combine(Folders.Content, "web"));
        File.WriteAllText(Path.Combine(Folders.Content, "secret.md"), "secret");
        // A line break inside a paragraph becomes a space, and the one at the very end is dropped.
        File.WriteAllText(Path.Combine(Folders.Content, "web", "rules.md"), "# Rules\n\nBe **kind**\nto all.\n\nAnd:\n- laugh\n- clap\n");
        try
        {
            Assert.Equal(expected, BundledPage.Read(Utility.BundledPages + address));
        }
        finally
        {
            Folders.Content = content;
        }
    }
}
