using System;
using System.Text.Json;
using Engine;
using Qel;

namespace proto;

/// <summary>
/// What the request classes of all servers share: a typed Send for each call, and hooks through which a transport carries
/// the text. The reply function must not run before the send hook has returned, since pages count busy marks in both.
/// </summary>
public abstract class ProtoGen<TMethod> where TMethod : struct, Enum
{
    private const long Ok = 200;
    private const long Warning = 403;
    private const long Error = 405;
    private const int Unreadable = -1;
    private const int Empty = -2;
    private const int NothingSent = -1;
    private const int LoggedLength = 200;

    public delegate int SendHook(string send_jsonstr, TMethod id, HttpClient.RecvFunc recv_func);

    public delegate void RecvHook(long http_status_code, string text, TMethod id);

    public delegate void SuccessHook(string recv_head, string recv_jsonstr, TMethod id);

    public delegate void FailureHook(long err_code, string err_text);

    public delegate void RecvSuccessCallback<in T>(T data);

    public delegate void RecvWarningCallback(long error_code, string error_string);

    /// <summary>Carries a request; the answer of the last handler counts.</summary>
    public static SendHook? onSendCall { get; set; }

    /// <summary>Told last after every reply, also a failed one.</summary>
    public static RecvHook? onRecvCall { get; set; }

    /// <summary>Told first of every reply that is no failure.</summary>
    public static SuccessHook? onSuccessRecvCall { get; set; }

    public static FailureHook? onErrorRecvCall { get; set; }

    /// <summary>Told before the caller's own warning callback.</summary>
    public static FailureHook? onWarningRecvCall { get; set; }

    /// <summary>-1 when a record is needed and missing, 0 when nothing carries requests.</summary>
    public static int SendCall<M>(M? data, TMethod id, HttpClient.RecvFunc recv_func, bool need_deserialize) where M : class, IRecord
    {
        if (need_deserialize && data is null)
            return NothingSent;
        var body = need_deserialize ? Json.Write(data) : "";
        var result = 0;
        Tell(onSendCall, handler => result = handler(body, id, recv_func));
        return result;
    }

    /// <summary>The whole body is the response record.</summary>
    public static void RecvCall<M>(long http_status_code, string? response_text, RecvSuccessCallback<M>? recv_success_cb,
        RecvWarningCallback? recv_warning_cb, TMethod id, bool need_serialize) where M : class, IRecord, new()
    {
        var text = response_text ?? "";
        if (!HasFailed(http_status_code, text, recv_warning_cb, id))
        {
            Tell(onSuccessRecvCall, handler => handler("", text, id));
            MethodRecvCall(text, recv_success_cb, need_serialize);
        }
        Tell(onRecvCall, handler => handler(http_status_code, text, id));
    }

    /// <summary>True when the reply was a failure, which has then been reported.</summary>
    public static bool RecvErrorCheck(long http_status_code, string? response_text, RecvWarningCallback? recv_warning_cb)
    {
        var text = response_text ?? "";
        switch (http_status_code, text.Length > 0)
        {
            case (Ok, true):
                return false;
            case (Ok, false):
                ReportEmpty();
                return true;
            case (Warning, true):
                if (SafeFromJson<ErrorResultReceiveData>(text) is { } warning)
                    RecvWarningCall(warning.err_no, warning.err_str, recv_warning_cb);
                return true;
            case (Error, true):
                if (SafeFromJson<ErrorResultReceiveData>(text) is { } error)
                    RecvErrorCall(error.err_no, error.err_str);
                return true;
            default:
                RecvErrorCall(http_status_code, text);
                return true;
        }
    }

    public static void RecvErrorCall(long err_code, string? err_text) =>
        Tell(onErrorRecvCall, handler => handler(err_code, err_text ?? ""));

    public static void RecvWarningCall(long err_code, string? err_text, RecvWarningCallback? recv_warning_cb)
    {
        Tell(onWarningRecvCall, handler => handler(err_code, err_text ?? ""));
        Tell(recv_warning_cb, handler => handler(err_code, err_text ?? ""));
    }

    /// <summary>A response without fields gives the caller no record.</summary>
    public static void MethodRecvCall<M>(string? jsonstr, RecvSuccessCallback<M>? recv_success_cb, bool need_serialize)
        where M : class, IRecord, new()
    {
        if (recv_success_cb is null)
            return;
        var data = need_serialize ? SafeFromJson<M>(jsonstr) : null;
        if (data is not null || !need_serialize)
            Tell(recv_success_cb, handler => handler(data!));
    }

    /// <summary>Null for an empty text, and for one that is no such record, which is reported.</summary>
    public static M? SafeFromJson<M>(string? jsonstr) where M : class, IRecord, new()
    {
        if (string.IsNullOrEmpty(jsonstr))
            return null;
        string fault = "null";
        try
        {
            if (Json.Read<M>(jsonstr) is { } record)
                return record;
        }
        catch (JsonException error)
        {
            fault = error.Message;
        }

        Log.Warning($"This is no {typeof(M).Name}: {fault}");
        RecvErrorCall(Unreadable, fault);
        return null;
    }

    protected static void ReportEmpty() => RecvErrorCall(Empty, "Response empty.");

    protected static bool HasFailed(long http_status_code, string text, RecvWarningCallback? recv_warning_cb, TMethod id)
    {
        bool hasFailed = RecvErrorCheck(http_status_code, text, recv_warning_cb);
        if (hasFailed)
            LogFailure(http_status_code, text, id);
        return hasFailed;
    }

    protected static void LogFailure(long http_status_code, string text, TMethod id) =>
        Log.Warning($"{id} has failed with {http_status_code}: {text[..int.Min(text.Length, LoggedLength)].ReplaceLineEndings(" ")}");

    /// <summary>Runs the handlers attached at this moment, in order. One that throws does not keep the others from hearing.</summary>
    protected static void Tell<T>(T? hook, Action<T> call) where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(hook))
        {
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
