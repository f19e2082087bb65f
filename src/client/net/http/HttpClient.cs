using System;
using System.Collections;
using System.Text;
using Engine;
using Quarn;

namespace Qel;

/// <summary>
/// Sends one POST at a time and tells its outcome in one call, never inside the call that sent it. The last request stays
/// until it is answered, so that it can be sent again.
/// </summary>
public partial class HttpClient : SceneSingleton<HttpClient>
{
    public const long Timeout = 1000408;
    public const long Disconnected = 0;

    /// <summary>The request could not be sent, or its reply could not be deciphered.</summary>
    public const long Failed = -1;

    private const int NotSent = -1;
    private const int LongestAnswer = 64 << 20;
    private const long Ok = 200;

    private string? retryUrl;
    private string? retryBody;
    private RecvFunc? retryCallback;
    private ICrypt? retryCrypt;
    private Action? retryDropped;
    private WebRequest? request;

    public delegate int RetryFunc();

    public delegate void RetryHook(RetryFunc retry);

    /// <summary>Takes the place of the reply when a request times out. Whoever sends sets or clears it first.</summary>
    public RetryHook? OnTimeout { get; set; }

    /// <summary>Takes the place of the reply when there is no response at all.</summary>
    public RetryHook? OnDisconnection { get; set; }

    public Action<long, string>? OnError { get; set; }

    public float timeoutTime { get; set; } = 30f;

    public bool acceptCompressEnable { get; set; }

    /// <summary>A request is out, or waits to be sent again.</summary>
    public bool isBusy => request is not null || retryUrl is not null;

    /// <summary>The server takes requests that it may have answered already.</summary>
    public bool enableRetryFlag => Network.isoc?.DiffMgr?.server_const is { retry_request_flag_enable: not 0 };

    /// <summary>
    /// 0 when the request is on its way, -1 when not. <paramref name="dropped"/> is called when it is given up without a reply.
    /// </summary>
    public int SendPost(string url, string? body, ICrypt? crypt, RecvFunc? callback, Action? dropped = null)
    {
        if (request is not null)
            return Refuse("Send busy. now sendding... " + request.Address);
        if (!Address.IsSafe(url))
            return Refuse("Not a safe address: " + url);
        crypt = crypt is { enabled: true } ? crypt : null;
        byte[]? bytes = null;
        if (!string.IsNullOrEmpty(body) && (bytes = ToBytes(body, crypt)) is null)
            return Refuse("The body could not be enciphered.");

        DropRetry();
        request = MakeRequest(url, bytes);
        if (crypt is not null && bytes is not null)
            crypt.ReleaseEncryptedBytes(ref bytes);
        (retryUrl, retryBody, retryCallback, retryCrypt, retryDropped) = (url, body, callback, crypt, dropped);
        StartRoutine(Send(request, callback, crypt));
        return 0;
    }

    public int SendPost(string url, string? body, RecvFunc? callback) => SendPost(url, body, null, callback);

    /// <summary>Takes the address over, unless a request is out.</summary>
    public int SendPost(ref UriInfo? uri, string? body, ICrypt? crypt, RecvFunc? callback, Action? dropped = null)
    {
        if (request is not null)
            return Refuse("Send busy. now sendding... " + request.Address);
        var url = uri!.url;
        UriInfo.Release(ref uri);
        return SendPost(url, body, crypt, callback, dropped);
    }

    public int SendPost(ref UriInfo? uri, string? body, RecvFunc? callback) => SendPost(ref uri, body, null, callback);

    /// <summary>Forgets the request that is out or waits to be sent again; its reply function will not be called.</summary>
    public void ClearSend()
    {
        var given = request;
        request = null;
        given?.Dispose();
        DropRetry();
    }

    /// <summary>Sends the last request again. -1 when it has been answered.</summary>
    public int Retry()
    {
        if (retryUrl is not { } url)
            return NotSent;
        if (enableRetryFlag)
            AddCookie("rf", "1");
        else
            RestoreCookies();
        var dropped = retryDropped;
        retryDropped = null;
        var result = SendPost(url, retryBody, retryCrypt, retryCallback, dropped);
        retryDropped = dropped;
        return result;
    }

    /// <summary>Answers in the next frame, for a request that cannot be sent.</summary>
    public void Fail(RecvFunc callback, string reason)
    {
        StartRoutine(Answer());

        IEnumerator Answer()
        {
            yield return null;
            callback(Failed, reason);
        }
    }

    protected override void OnDestroyed()
    {
        ClearSend();
        base.OnDestroyed();
    }

    private WebRequest MakeRequest(string url, byte[]? body)
    {
        var made = new WebRequest(url, "POST", body) { FollowsRedirects = false, MaxBytes = LongestAnswer };
        made.SetHeader("Content-Type", "application/x-www-form-urlencoded");
        RequestCookie(made);
        RequestAcceptEncoding(made);
        SetAcceptAllCertificateHandler(made);
        return made;
    }

    private IEnumerator Send(WebRequest sent, RecvFunc? callback, ICrypt? crypt)
    {
        var start = Time.Realtime;
        sent.Send();
        do
        {
            yield return null;
            if (sent != request)
                yield break;
        }
        while (!sent.IsDone && Time.Realtime - start < timeoutTime);

        // The client is idle before anyone hears of the outcome, so that the next request is accepted.
        request = null;
        using (sent)
        {
            if (!sent.IsDone)
                Unanswered(OnTimeout, Timeout, "HttpClient on Timeout", callback);
            else if (sent.Status == 0)
                Disconnect(sent, callback);
            else
                Answered(sent, callback, crypt);
        }
    }

    private void Disconnect(WebRequest sent, RecvFunc? callback)
    {
        Log.Warning($"No answer from {new Uri(sent.Address).Authority}: {sent.Error}");
        Unanswered(OnDisconnection, Disconnected, "HttpClient on disconnection", callback);
    }

    /// <summary>The request stays to be sent again.</summary>
    private void Unanswered(RetryHook? hook, long code, string text, RecvFunc? callback)
    {
        if (hook is not null)
        {
            hook(Retry);
            return;
        }
        retryDropped = null;
        callback?.Invoke(code, text);
    }

    private void Answered(WebRequest reply, RecvFunc? callback, ICrypt? crypt)
    {
        ResponseCookie(reply);
        retryDropped = null;
        DropRetry();
        var bytes = Uncompress(reply) ?? reply.Bytes;
        long status = reply.Status;
        string? text;
        if (status != Ok)
        {
            text = Encoding.UTF8.GetString(bytes);
            Error(status, text);
        }
        else if (crypt is null || bytes.Length == 0)
        {
            text = Encoding.UTF8.GetString(bytes);
        }
        else if ((text = crypt.DecryptBytesToString(bytes)) is null)
        {
            (status, text) = (Failed, "The reply could not be deciphered.");
            Error(status, text);
        }
        callback?.Invoke(status, text);
        crypt?.ReleaseDecryptedString(ref text);
    }

    private int Refuse(string reason)
    {
        Error(Failed, reason);
        return NotSent;
    }

    private void Error(long status, string text) => OnError?.Invoke(status, text.Length > 0 ? text : "network initialize error");

    private void DropRetry()
    {
        var dropped = retryDropped;
        retryUrl = retryBody = null;
        retryCallback = null;
        retryCrypt = null;
        retryDropped = null;
        dropped?.Invoke();
    }

    private static byte[]? ToBytes(string body, ICrypt? crypt) =>
        crypt is null ? Encoding.UTF8.GetBytes(body) : crypt.EncryptStringToBytes(body);
}
