using System;

namespace proto;

/// <summary>
/// The calls of the social server. A reply has three lines: what every reply tells, the call's own response, and what
/// changed in the player's data. The data is merged before the caller hears of the response.
/// </summary>
public partial class SocialsvProtoGen : ProtoGen<SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF>
{
    private static readonly Lenient.Dictionary<Type, Delegate?> diffResultDelegates = new();
    private static readonly CommonResultReceiveData EmptyCommonResult = new();

    public enum SOCIALSV_PROTO_RECV_LINE_DEF
    {
        COMMON,
        METHOD,
        DIFF_RESPONSE,
        sizeof_SOCIALSV_PROTO_RECV_LINE_DEF,
    }

    public delegate void CommonResultHook(CommonResultReceiveData data);

    public delegate void DiffResultDelegate<in T>(T data);

    public static CommonResultHook? onCommonResultRecvCall { get; set; }

    public static void AddDiffResultReceiver<M>(DiffResultDelegate<M> func) where M : class, IRecord =>
        diffResultDelegates[typeof(M)] = Delegate.Combine(diffResultDelegates[typeof(M)], func);

    public static void RemoveDiffResultReceiver<M>(DiffResultDelegate<M> func) where M : class, IRecord
    {
        if (diffResultDelegates.TryGetValue(typeof(M), out var receivers))
            diffResultDelegates[typeof(M)] = Delegate.Remove(receivers, func);
    }

    public static new void RecvCall<M>(long http_status_code, string? response_text, RecvSuccessCallback<M>? recv_success_cb,
        RecvWarningCallback? recv_warning_cb, SOCIALSV_PROTO_METHOD_DEF id, bool need_serialize) where M : class, IRecord, new()
    {
        var text = response_text ?? "";
        if (!HasFailed(http_status_code, text, recv_warning_cb, id))
        {
            Tell(onSuccessRecvCall, handler => handler("", text, id));
            var lines = text.Split('\n');
            text = Line(lines, SOCIALSV_PROTO_RECV_LINE_DEF.METHOD);
            if (text.Length == 0 && need_serialize && recv_success_cb is not null)
            {
                // Somebody waits for what is missing. It may be no reply of this server at all, so the rest is not believed.
                LogFailure(http_status_code, lines[0], id);
                ReportEmpty();
            }
            else
            {
                CommonResultRecvCall(Line(lines, SOCIALSV_PROTO_RECV_LINE_DEF.COMMON));
                DiffResultRecvCall(Line(lines, SOCIALSV_PROTO_RECV_LINE_DEF.DIFF_RESPONSE));
                MethodRecvCall(text, recv_success_cb, need_serialize);
            }
        }
        Tell(onRecvCall, handler => handler(http_status_code, text, id));
    }

    public static void CommonResultRecvCall(string jsonstr)
    {
        if (onCommonResultRecvCall is null)
            return;
        var data = jsonstr.Length == 0 ? EmptyCommonResult : SafeFromJson<CommonResultReceiveData>(jsonstr);
        if (data is not null)
            Tell(onCommonResultRecvCall, handler => handler(data));
    }

    public static void DiffResultRecvCall(string jsonstr)
    {
        if (diffResultDelegates.list.Count > 0 && SafeFromJson<DiffResultReceiveData>(jsonstr) is { } data)
            onDiffResultRecvCall(data);
    }

    /// <summary>Only the first element of a table's array counts.</summary>
    private static void TellDiff<M>(M[]? diffs) where M : class, IRecord
    {
        if (diffs is { Length: > 0 })
            Tell((DiffResultDelegate<M>?)diffResultDelegates[typeof(M)], handler => handler(diffs[0]));
    }

    private static string Line(string[] lines, SOCIALSV_PROTO_RECV_LINE_DEF number) =>
        (int)number < lines.Length ? lines[(int)number] : "";
}
