/*
 * Checks the web view against a recorder that stands in for the native plugin and writes each call
 * down as text. The constructor allows the recorder under the plugin's name before any view
 * exists, and Show makes a view and runs a frame so that it starts. Tests then compare the calls,
 * or send callbacks the other way.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Platform;

public sealed class PlatformViewTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly List<string> calls = new();

    private sealed class Recorder(List<string> calls) : INativeObject
    {
        private string name = "";

        public object? Call(string method, params object?[] arguments)
        {
            // Init brings the view's name as its first argument. Taking it before the call is
            // recorded puts the name in front of Init itself and of all later calls.
            if (method == "Init")
                name = $"{arguments[0]}.";
            calls.Add($"{name}{method}({string.Join(", ", arguments)})");
            return null;
        }

        public void Dispose() => calls.Add($"{name}gone");
    }

    public PlatformViewTests() => NativeStandIns.Allow(QrnWebView.PluginName, () => new Recorder(calls));

    public void Dispose() => host.Dispose();

    [Fact]
    public void AViewLiesWhereItsDesignAreaSays()
    {
        var view = Show("page", 0, 1136, 480);
        Assert.Equal(
            [
                "page.Init(page, False, False, )", "page.SetSize(1, 1)", "page.SetPosition(0, 120)", "page.SetVisibility(True)",
                "page.LoadURL(about:blank)",
            ],
            calls);

        // 1704 x 960 against 1136 x 480: half as large again, with bars above and below.
        calls.Clear();
        // The scale is 1704 / 1136 = 1.5, and the bars are (960 - 480 * 1.5) / 2 = 120 high. So x
        // is 100.5 * 1.5, cut to 150, and y is 120 - 50 * 1.5 = 45, because a positive y moves the
        // view up.
        view.SetPosition(100.5f, 50f);
        view.SetSize(200f, 100f);
        // Margins are screen pixels and are not scaled: 1704 - 10 - 30 = 1664 wide and 960 - 20 -
        // 40 = 900 high.
        view.SetMargins(10, 20, 30, 40);
        Assert.Equal(["page.SetPosition(150, 45)", "page.SetSize(300, 150)", "page.SetPosition(10, 20)", "page.SetSize(1664, 900)"], calls);
        Assert.Equal(new Vector3(100.5f, 50f, 0f), view.Transform.LocalPosition);
    }

    [Fact]
    public void TheDeepestComesLastAndSoLiesInFront()
    {
        Show("a", 5);
        Assert.DoesNotContain("a.MoveToFront()", calls);
        Show("b", 1);
        var last = Show("c", 3);
        // Each view is moved to the front in rising depth 1, 3, 5, so the last one moved, a, ends
        // up on top.
        Assert.Equal(["b.MoveToFront()", "c.MoveToFront()", "a.MoveToFront()"], calls.Where(call => call.Contains("Front")).TakeLast(3));

        EngineObject.Destroy(last);
        host.Step();
        Assert.Equal(["c.CloseKeyboard()", "c.Destroy()", "c.gone"], calls.TakeLast(3));
    }

    [Fact]
    public void APageHearsKeysAndCallsBack()
    {
        string heard = "";
        Show("page").cbHookLoadRequest = message => heard += message;
        calls.Clear();
        // Keys and text are gathered over the frame, and the key goes out first even though it was
        // pressed after the letters.
        host.Type("ab");
        host.Tap(Key.Backspace);
        host.Step();
        Assert.Equal(["page.PushKeyEvent(67)", "page.PushStrKeyEvent(a)", "page.PushStrKeyEvent(b)"], calls);

        NativeStandIns.CallBack("page", "OnHookLoadRequest", "browser:x");
        // Init is no callback for the native side to reach, so heard keeps only the first message.
        NativeStandIns.CallBack("page", "Init", "y");
        Assert.Equal("browser:x", heard);
    }

    [Fact]
    public void WithoutAWebViewPagesOpenInTheBrowser()
    {
        var opened = new List<string>();
        var opener = Machine.AddressOpener;
        Machine.AddressOpener = address =>
        {
            opened.Add(address);
            return true;
        };
        NativeStandIns.Allow(QrnWebView.PluginName, () => new BrowserStandIn());
        var view = Show("page");
        view.EvaluateJS("alert(1)");
        view.LoadURL("https://example.org/help");
        view.LoadURL("file:///etc/passwd");
        // The opener is static and shared with other tests, so it is put back before an assertion
        // can throw.
        Machine.AddressOpener = opener;
        Assert.Equal(["https://example.org/help"], opened);
    }

    private QrnWebView Show(string name, int depth = 0, int width = 0, int height = 0)
    {
        var view = new SceneObject(name).Add<QrnWebView>();
        view.depth = depth;
        view.manualWidth = width;
        view.manualHeight = height;
        // The fields are set before this frame, so the view already has its depth and design size
        // when it starts.
        host.Step();
        return view;
    }
}
