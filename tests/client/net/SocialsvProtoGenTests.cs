/*
 * Checks how SocialsvProtoGen sends a record and takes a reply apart, without any network. The
 * constructor replaces the static hooks: the send hook keeps the body and the reply function, the
 * others write what they are told to heard. A test calls Send, then plays the server by calling
 * reply with a status and a text, and compares the order of the notes.
 */
using System;
using System.Collections.Generic;
using proto;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class SocialsvProtoGenTests : IDisposable
{
    private readonly List<string> heard = [];
    private HttpClient.RecvFunc? reply;
    private string? body;

    public SocialsvProtoGenTests()
    {
        SocialsvProtoGen.onSendCall = (text, _, recv) =>
        {
            (body, reply) = (text, recv);
            // An arbitrary value that can be recognised when Send passes it on.
            return 7;
        };
        SocialsvProtoGen.onErrorRecvCall = (code, text) => heard.Add($"error {code} {text}");
        SocialsvProtoGen.onWarningRecvCall = (code, text) => heard.Add($"warning {code} {text}");
        SocialsvProtoGen.onSuccessRecvCall = (_, _, _) => heard.Add("success");
        SocialsvProtoGen.onRecvCall = (status, text, _) => heard.Add($"done {status} {text}");
        SocialsvProtoGen.onCommonResultRecvCall = data => heard.Add($"common {data.session_time}");
    }

    public void Dispose()
    {
        // The hooks are static, so they would otherwise keep writing to this instance during other
        // tests.
        SocialsvProtoGen.onSendCall = null;
        SocialsvProtoGen.onErrorRecvCall = SocialsvProtoGen.onWarningRecvCall = null;
        SocialsvProtoGen.onSuccessRecvCall = null;
        SocialsvProtoGen.onRecvCall = null;
        SocialsvProtoGen.onCommonResultRecvCall = null;
    }

    /// <summary>
    /// A good reply has the common result on its first line and the caller's record on the second.
    /// An empty first line counts as a default record, but without a second line the reply is an
    /// error, and even a readable common result is not announced. With status 403 the caller's
    /// warning handler is told as well, with 405 only the general error hook.
    /// </summary>
    [Theory]
    [InlineData(200, "", "error -2 Response empty.|done 200 ")]
    [InlineData(200, "{ \"Offline Mode\": 1 }\n{}", "success|common 0|caller 0|done 200 {}")]
    [InlineData(200, "{\"session_time\":5}", "success|error -2 Response empty.|done 200 ")]
    [InlineData(200, "\n\n", "success|error -2 Response empty.|done 200 ")]
    [InlineData(200, "\n{\"inviteid\":3}\r\n\nfourth", "success|common 0|caller 3|done 200 {\"inviteid\":3}\r")]
    [InlineData(403, "{\"err_no\":-10010000,\"err_str\":\"no\"}", "warning -10010000 no|callers warning -10010000 no|done 403 *")]
    [InlineData(405, "{\"err_no\":-10000002,\"err_str\":\"no\"}", "error -10000002 no|done 405 *")]
    [InlineData(403, "", "error 403 |done 403 ")]
    [InlineData(405, "", "error 405 |done 405 ")]
    [InlineData(500, "<html>", "error 500 <html>|done 500 <html>")]
    [InlineData(500, "-210", "error 500 -210|done 500 -210")]
    [InlineData(0, "HttpClient on disconnection", "error 0 HttpClient on disconnection|done 0 *")]
    public void EachReplyIsToldInOrder(long status, string text, string expected)
    {
        SocialsvProtoGen.Send(new Connect2SendData(), data => heard.Add($"caller {data.inviteid}"),
            (code, why) => heard.Add($"callers warning {code} {why}"));
        // Sending alone must not tell anybody anything.
        Assert.Empty(heard);
        reply!(status, text);
        // An asterisk stands for the whole reply. After status 200 the "done" hook gets only the
        // second line, here with its carriage return still on it.
        Assert.Equal(expected.Replace("*", text), string.Join('|', heard));
    }

    /// <summary>
    /// The last number tells whether the caller is called. A broken first or third line does not
    /// keep the second from the caller, but a second line that is broken, null or an array does.
    /// </summary>
    [Theory]
    [InlineData(403, "<html>", 0)]
    [InlineData(405, "<html>", 0)]
    [InlineData(200, "{\n{\"inviteid\":3}", 1)]
    [InlineData(200, "{}\n{\"inviteid\":3}\n{", 1)]
    [InlineData(200, "{}\n{", 0)]
    [InlineData(200, "{}\nnull", 0)]
    [InlineData(200, "{}\n[1]", 0)]
    public void AnUnreadableLineIsReportedAndTheOthersStillCount(long status, string text, int callerHears)
    {
        // Gives a third line a receiver. Receivers are static too, so it is removed again below.
        SocialsvProtoGen.AddDiffResultReceiver<DiffUser>(Ignore);
        // Both callbacks write the same word, so a warning passed to the caller would be counted
        // as well.
        SocialsvProtoGen.Send(new Connect2SendData(), _ => heard.Add("caller"), (_, _) => heard.Add("caller"));
        reply!(status, text);
        SocialsvProtoGen.RemoveDiffResultReceiver<DiffUser>(Ignore);
        // One bad line makes one report, and "done" still comes last.
        Assert.Single(heard, line => line.StartsWith("error -1 ", StringComparison.Ordinal));
        Assert.Equal(callerHears, heard.FindAll(line => line == "caller").Count);
        Assert.StartsWith("done ", heard[^1]);
    }

    [Fact]
    public void ARecordIsSentOnlyWhereTheCallHasFields()
    {
        // Connect2 has no fields, so null is fine and the body is empty.
        Assert.Equal(7, SocialsvProtoGen.Send((Connect2SendData?)null));
        Assert.Equal("", body);
        Assert.Equal(7, SocialsvProtoGen.Send(new SearchUserSendData { inviteid = 12 }));
        Assert.Equal("""{"inviteid":12}""", body);
        // Forgets the reply function of the sends above, so that the check below shows whether the
        // hook ran again.
        reply = null;
        // A call with fields cannot do without its record: Send returns -1 and does not reach the
        // hook.
        Assert.Equal(-1, SocialsvProtoGen.Send((SearchUserSendData?)null));
        Assert.Null(reply);
    }

    [Fact]
    public void AHandlerThatThrowsStopsNobodyElse()
    {
        var others = SocialsvProtoGen.onCommonResultRecvCall;
        // The throwing handler stands first. A plain call of the combined delegate would end
        // there, so the others are heard only if the handlers are called one by one.
        SocialsvProtoGen.onCommonResultRecvCall = (_ => throw new InvalidOperationException("broken")) + others;
        SocialsvProtoGen.Send(new ActiveSendData(), _ => throw new InvalidOperationException("broken"));
        reply!(200, "{}\n{}");
        // The caller's callback throws too, and still "done" follows and no error is noted.
        Assert.Equal(["success", "common 0", "done 200 {}"], heard);
    }

    [Fact]
    public void NumbersNamesAndGapsOfTheCallsFit()
    {
        Assert.Equal(302, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME.Length);
        Assert.Equal("WebRequest", SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[(int)SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.WEBREQUEST]);
        Assert.Equal("GetHome2_2", SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[(int)SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.GETHOME2_2]);
        // The table is indexed by call number, so an unused number needs an empty name to keep the
        // later ones in place.
        Assert.Equal("", SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[222]);
    }

    /// <summary>
    /// A named method rather than a lambda, because removal has to find an equal delegate.
    /// </summary>
    private static void Ignore(DiffUser diff)
    {
    }
}
