/*
 * Drives the client's login, session, cipher, cookie and retry code against a local Server. The
 * constructor points NetworkSettings at that server and collects what Auth reports in errors,
 * while messages, questions and pages end up in game.Shown.Log. Start chains the gate and the
 * login, Connect waits for the resulting record, and Until steps the engine until a condition
 * holds. Replies are taken in while frames run, so a test that sends something has to go through
 * Until before it looks at the outcome.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using LocalServer;
using proto;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

/// <summary>The road to the servers, against real ones on this machine.</summary>
public sealed class OnlineTests : IDisposable
{
    /// <summary>
    /// Not readonly, because one test replaces the server by a new one on the same port.
    /// </summary>
    private Server server = new(LocalPort.Find());
    private readonly Game game = new(serviceRuns: true);
    private readonly List<string> errors = [];
    private readonly Auth auth;

    public OnlineTests()
    {
        NetworkSettings.Replace(server.ClientSettings);
        // The four parts are joined by spaces and trimmed at the ends, so expected texts elsewhere
        // start with the code, as in "200 OK Generic ".
        auth = new Auth((code, error, result, text) => errors.Add($"{code} {error} {result} {text}".Trim()));
        game.Host.ExpectsErrors = true;
    }

    public void Dispose()
    {
        auth.Dispose();
        game.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// The last argument lists the calls that may reach the server, in order. A link adds "session"
    /// before the login, and a new player adds "CreateAccount" after it.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, "gatein login Connect2 GetOfflineUserInfo")]
    [InlineData(true, false, false, "gatein session login Connect2 GetOfflineUserInfo")]
    [InlineData(true, true, true, "gatein session login CreateAccount Connect2 GetOfflineUserInfo")]
    public void APlayerComesHomeWithTheirDataAndStaysThere(bool usesLink, bool usesCipher, bool isNew, string calls)
    {
        (server.Accounts.UsesLink, server.Accounts.UsesCipher, server.Accounts.IsNew) = (usesLink, usesCipher, isNew);
        Assert.Equal(4711, Connect()!.inviteid);
        // GoHome is called only after the player's data has arrived, since the later restart has
        // to live on what was kept here.
        var saved = false;
        OfflineManager.instance.SendGetOfflineUserInfo(_ => saved = true, (_, text) => errors.Add(text));
        Until(() => saved);
        OfflineManager.instance.GoHome();
        Assert.Equal("page HomeTop", Assert.Single(game.Shown.Log));
        Assert.Equal(("Mio", 31), (UserManager.instance.username, UserManager.instance.status!.rank));

        // From here on nothing leaves this machine, in this run and after the service has ended.
        var answered = false;
        // This second Connect2 is answered, yet the expected calls contain only one, which proves
        // that the reply was made on this machine.
        SocialsvProtoGen.Send(new Connect2SendData(), _ => answered = true);
        Until(() => answered);
        // With the service over, the settings empty and the game restarted, the name can only come
        // from saved data.
        game.ServiceRuns = false;
        NetworkSettings.Replace("");
        game.Restart();
        OfflineManager.instance.GoHome();
        Assert.Equal("Mio", UserManager.instance.username);
        Assert.Equal(calls, string.Join(' ', server.Calls.Select(call => call.Name)));
        Assert.Empty(errors);
    }

    /// <summary>
    /// The expected text is the log of what the player is shown, with entries joined by a bar. An
    /// entry that starts with a question mark is a question, and "{0}" is literal text. A warning
    /// goes to the caller as a null record, whereas the other failures end in "reset".
    /// </summary>
    [Theory]
    [InlineData(Way.Warning, "refused by callback")]
    [InlineData(Way.Error, "SystemTopScrollMessage: system 1 refused|reset")]
    [InlineData(Way.Broken, "SystemTopScrollMessage: system 1 system 14 500|reset")]
    [InlineData(Way.Moved, "SystemTopScrollMessage: system 1 system 13 {0}|reset")]
    [InlineData(Way.Null, "SystemTopScrollMessage: system 1 system 13 {0}|reset")]
    [InlineData(Way.Empty, "SystemTopScrollMessage: system 1 system 13 {0}|reset")]
    [InlineData(Way.Hotel, "SystemTopScrollMessage: system 1 system 13 {0}|reset")]
    [InlineData(Way.HotelForbidden, "SystemTopScrollMessage: system 1 system 13 {0}|reset")]
    [InlineData(Way.Silence, "? system 2 {0}|reset")]
    [InlineData(Way.Lost, "? system 3 {0}|reset")]
    [InlineData(Way.Gzip, "connected")]
    [InlineData(Way.Deflate, "connected")]
    [InlineData(Way.BareDeflate, "connected")]
    public void EachFailureOfTheGameServerIsShown(Way way, string expected)
    {
        Set("Connect2", way);
        // Counting the expected entries tells how long to wait: "...|reset" needs two, "connected"
        // one. Stopping at the first entry would miss the reset.
        Until(Start(record => game.Shown.Log.Add(record is null ? "refused by callback" : "connected")),
            () => game.Shown.Log.Count == expected.Split('|').Length);
        Assert.Equal(expected, string.Join('|', game.Shown.Log));
    }

    [Fact]
    public void ARequestIsRepeatedUntilItIsAnswered()
    {
        // The server stays silent for the first request and its first repetition. The second
        // question switches it back to normal before agreeing, so the next repetition is answered
        // and exactly two questions were asked.
        Set("Connect2", Way.Silence);
        var asked = 0;
        game.Shown.Answer = _ =>
        {
            if (++asked == 2)
                Set("Connect2", Way.Normal);
            return true;
        };
        Assert.Equal(4711, Connect()!.inviteid);
        Assert.Equal(2, asked);
    }

    /// <summary>
    /// The error is a prefix of code, error, result and text as the constructor joins them. Only
    /// the start is compared, because the rest depends on the failure.
    /// </summary>
    [Theory]
    [InlineData(Way.Broken, "200 OK Generic ")]
    [InlineData(Way.Lost, "0 ")]
    [InlineData(Way.Silence, "1000408 ")]
    public void NobodyLogsInWithoutTheSessionThatTheServerAsksFor(Way way, string error)
    {
        server.Accounts.UsesLink = true;
        Set("session", way);
        // Were the gate to open after all, "let in" would be in the list and the prefix check
        // would fail.
        auth.Gatein(_ => errors.Add("let in"));
        Until(() => errors.Count > 0);
        Assert.StartsWith(error, Assert.Single(errors));

        // The same Auth must recover once the session call works, without being built anew.
        Set("session", Way.Normal);
        Assert.NotNull(Connect());
        Assert.True(server.Accounts.IsTrusted);
    }

    /// <summary>It does not know the session that was opened at the gate before.</summary>
    [Fact]
    public void AServerThatHasStartedAnewLetsThePlayerIn()
    {
        server.Accounts.UsesLink = true;
        var passed = false;
        auth.Gatein(_ => passed = true);
        Until(() => passed);
        // The new server has to take the old port because the client's settings still name it, so
        // the old one is disposed of first.
        var port = new Uri(server.Address).Port;
        server.Dispose();
        server = new Server(port) { Accounts = { UsesLink = true } };
        Connect2ReceiveData? answer = null;
        // Gatein is deliberately not repeated: the login has to cope by itself with a session that
        // the new server never issued.
        auth.LoginAndConnect2(record => answer = record);
        Until(() => answer is not null);
        Assert.Empty(errors);
    }

    /// <summary>The title may open more than once, and another server may be chosen there.</summary>
    [Fact]
    public void EveryLoginGoesWhereTheGateOfItsServerLed()
    {
        // The gate answers with this path, and the logins that follow must use it instead of the
        // path in the settings.
        server.Accounts.LoginPath = "doors/inner";
        Connect();
        Connect();
        NetworkSettings.Replace(server.ClientSettings.Replace("/doors", "/doors/other"));
        Connect();
        // Three connections ask the gate only once. The second login reuses "doors/inner", but
        // after the settings change the third goes to "doors/other", so the path learned from the
        // first gate does not carry over to another server.
        Assert.Equal(["doors/gatein.php", "doors/inner/login.php", "doors/inner/login.php", "doors/other/login.php"],
            server.Calls.Select(call => call.Path).Where(path => path.StartsWith("doors/")));
    }

    [Fact]
    public void WhatIsToBeEncipheredNeverTravelsInClear()
    {
        // The cipher is demanded without a link, so the login must end in an error and Connect2
        // must not be sent at all.
        server.Accounts.UsesCipher = true;
        Until(Start(_ => errors.Add("connected")), () => errors.Count > 0);
        Assert.StartsWith("200 OK Generic ", Assert.Single(errors));
        Assert.DoesNotContain(server.Calls, call => call.Name == "Connect2");
    }

    [Fact]
    public void AReplyInClearIsAnErrorWhereACipherIsInUse()
    {
        (server.Accounts.UsesLink, server.Accounts.UsesCipher) = (true, true);
        // The connection is made with the cipher on. Only then does the server drop it, so that
        // the next reply arrives in clear.
        Connect();
        server.Accounts.UsesCipher = false;
        SocialsvProtoGen.Send(new GetRefundFormInfoSendData(), _ => errors.Add("believed"));
        Until(() => game.Shown.Log.Count > 0);
        Assert.Contains("system 1", game.Shown.Log[0]);
        // The caller's callback must stay silent, as the reply may not be taken for an answer.
        Assert.DoesNotContain("believed", errors);
    }

    [Fact]
    public void EveryRequestGetsItsTurnAndEndsTheWaitOfItsPage()
    {
        Connect();
        var waiting = 0;
        // Counts the request and returns 0 whatever the count is, in one expression.
        SocialsvProtoGen.SendHook busy = (_, _, _) => ++waiting * 0;
        SocialsvProtoGen.RecvHook unbusy = (_, _, _) => waiting--;
        // The hooks are added to those already there, since the real sending must go on. They are
        // static, hence the removal at the end.
        SocialsvProtoGen.onSendCall += busy;
        SocialsvProtoGen.onRecvCall += unbusy;
        var answers = 0;
        // All three are sent before a frame runs, so they have to queue up for their turns.
        for (var i = 0; i < 3; i++)
            SocialsvProtoGen.Send(new ActiveSendData(), _ => answers++);
        Until(() => answers == 3);
        Assert.Equal(0, waiting);

        // Set on the server directly, not through the helper, so the timeout keeps its value and
        // the requests are still open when they are cleared.
        server.Set("Active", Way.Silence);
        SocialsvProtoGen.Send(new ActiveSendData(), _ => answers++);
        SocialsvProtoGen.Send(new ActiveSendData(), _ => answers++);
        game.Host.Step(3);
        Assert.Equal(2, waiting);
        HttpClient.instance.ClearSend();
        Network.isoc!.ChangeHost("key", server.Address + "api", false);
        // Giving up the requests must bring the wait back to 0 through onRecvCall, while the
        // callers' own callbacks are not run: answers stays at 3.
        Assert.Equal((0, 3), (waiting, answers));
        SocialsvProtoGen.onSendCall -= busy;
        SocialsvProtoGen.onRecvCall -= unbusy;
    }

    [Fact]
    public void TheSessionGoesToTheGameServerOnly()
    {
        Connect();
        // The last call is one to the game server, which carries the session as "sk=". The gate
        // and login calls must have an empty cookie.
        var opened = server.Calls.Last().Cookie;
        Assert.StartsWith("sk=", opened);
        Assert.All(server.Calls.Where(call => call.Path.StartsWith("doors/")), call => Assert.Equal("", call.Cookie));

        // Cookies belong to cookieUrl. Once that names another host, a post to this server must
        // not take them along.
        HttpClient.instance.cookieUrl = "https://elsewhere.invalid/api";
        HttpClient.instance.AddCookie("sk", "secret");
        var done = false;
        HttpClient.instance.SendPost(server.Address + "api/Active", "", (_, _) => done = true);
        Until(() => done);
        Assert.DoesNotContain("secret", server.Calls.Last().Cookie);
    }

    /// <summary>A server that takes repeated requests gets its cookies back with each of them, and is told of a repetition.</summary>
    [Fact]
    public void CookiesFollowTheServersAnswers()
    {
        Connect();
        PlayerData.Store!.SetMemberByName("_server_const", new ServerConstInfo { retry_request_flag_enable = 1 });
        // Follows the server's own cookie with hard cases: a comma inside the expiry date that
        // separates nothing, a value of 70 characters, and a name without a value.
        server.Accounts.CookieEnd = "; Expires=Wed, 21 Oct 2099 07:28:00 GMT, room=" + new string('x', 70) + "; Path=/, flag";
        // Takes the session's value out of a header such as "sk=abc; ", giving "abc".
        HttpClient.instance.AddCookie("sk", server.Calls.Last().Cookie.Split('=')[1].Trim(' ', ';'));
        HttpClient.instance.AddCookie("old", "1");
        // The first call receives the cookies and the second sends them back, so only the second
        // is looked at.
        Active();
        Active();
        var sent = server.Calls.Last().Cookie.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Order()
            .ToArray();
        // Two remain and "room" sorts first, so neither "old" nor "flag" can be among them: the
        // server's answer replaced the earlier cookies. The value of 70 characters was cut to 64.
        Assert.Equal(2, sent.Length);
        Assert.Equal("room=" + new string('x', 64), sent[0]);

        Set("Active", Way.Silence);
        // Agreeing to the question repeats the request, now to a server that answers. The
        // repetition is marked by the cookie "rf=1".
        game.Shown.Answer = _ =>
        {
            Set("Active", Way.Normal);
            return true;
        };
        Active();
        Assert.Contains("rf=1", server.Calls.Last().Cookie);

        void Active()
        {
            var done = false;
            SocialsvProtoGen.Send(new ActiveSendData(), _ => done = true);
            Until(() => done);
        }
    }

    [Fact]
    public void ADeviceIsLinkedOnThePageThatTheServerOpens()
    {
        server.Accounts.UsesLink = true;
        OutGameSettings.instance.kestraLinkAddTest = new WebViewSetting { url = "page/link?session=" };
        OutGameSettings.instance.kestraRefundForm = new WebViewSetting { url = "refund?lang=en" };
        var steps = 0;
        // The link needs the session of the gate, so it is started from the gate's callback.
        auth.Gatein(_ => auth.KestraLinkAdd(() => steps++));
        Until(() => steps == 1);
        Assert.False(Network.ilogin!.isKestraLinked);
        // Plays the part of the user's browser: the shown address, with its session, is turned
        // into the page that completes the link.
        using (var browser = new System.Net.Http.HttpClient())
            browser.Send(new(System.Net.Http.HttpMethod.Get, server.Address + game.Shown.Log[0].Replace("web page/link", "page/linked")));
        // The client learns of the link only by asking for the session again.
        auth.KestraSession(() => steps++, true);
        Until(() => steps == 2);
        Assert.True(Network.ilogin.isKestraLinked);

        Auth.RefundForm(() => steps++);
        // No waiting here: the callback must have run before RefundForm returns.
        Assert.Equal(3, steps);
        // The address already has a query, so the parameters are joined with an ampersand, and the
        // name "Mio & friends" is escaped lest its own ampersand split it.
        Assert.Matches("^web refund[?]lang=en&tagname=Mio%20%26%20friends&k=[0-9a-f]{32}$", game.Shown.Log[1]);
        Assert.NotNull(Connect());
        Assert.Empty(errors);
    }

    /// <summary>Waits only a moment for what will never come.</summary>
    private void Set(string call, Way way)
    {
        server.Set(call, way);
        // The normal 30 seconds exceed the 10 that Until allows, so a reply that is unexpectedly
        // missing fails there with its message instead of as a timeout.
        HttpClient.instance.timeoutTime = way == Way.Silence ? 0.2f : 30f;
    }

    /// <summary>
    /// Nothing is sent until the returned action runs. The login starts only from the gate's
    /// success callback, so a failure at the gate never reaches connected.
    /// </summary>
    private Action Start(SocialsvProtoGen.RecvSuccessCallback<Connect2ReceiveData?> connected) =>
        () => auth.Gatein(_ => auth.LoginAndConnect2(connected));

    /// <summary>
    /// A refusal gives a null record, which does not end the wait, so it shows up as a failure in
    /// Until rather than as a null result.
    /// </summary>
    private Connect2ReceiveData? Connect()
    {
        Connect2ReceiveData? answer = null;
        Until(Start(record => answer = record), () => answer is not null);
        return answer;
    }

    private void Until(Action start, Func<bool> over)
    {
        start();
        Until(over);
    }

    /// <summary>Runs frames while the servers do their part.</summary>
    private void Until(Func<bool> over)
    {
        var limit = Stopwatch.StartNew();
        while (!over())
        {
            // The log and the errors go into the message because a wait usually fails when the
            // reply was an error that nobody looked for.
            Assert.True(limit.Elapsed.TotalSeconds < 10,
                $"Nothing came. Shown: {string.Join('|', game.Shown.Log)}; errors: {string.Join('|', errors)}");
            game.Host.Step();
            // Gives the server's threads time between frames.
            Thread.Sleep(2);
        }
    }
}
