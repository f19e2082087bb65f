/*
 * Asks the account-link service for a session and hands its id and key to one callback.
 * NativeSessionCreate builds address and body, and LoginRetry sits between the HTTP client and
 * Receive, so an unanswered request gets there only when no further try is under way. The reply
 * then passes a check of status and text, then the JSON reader; the step that fails reports to the
 * callback itself.
 */
using System;
using System.Text.Json;
using proto;
using Qel;

namespace Paperlight;

/// <summary>Opens a session with the service that links devices to accounts. Every outcome reaches the caller once.</summary>
public class KestraClient
{
    private const string Path = "native/session";
    private const int DeviceType = 2;
    private const long Ok = 200;
    private const long Unreadable = -1;
    private const long Empty = -2;

    /// <summary>200 with the session's id and the key for enciphered bodies, or a failure's code with empty texts.</summary>
    public delegate void OnResponse(long code, string nativeSessionId, string sharedSecurityKey);

    /// <summary>Whose session was asked for last.</summary>
    public string nativeUUID { get; private set; } = "";

    public bool isKestraProduction { get; private set; }

    public bool isBusy => HttpClient.isValid && HttpClient.instance.isBusy;

    public void setIsKestraProduction(bool is_kestra_production) => isKestraProduction = is_kestra_production;

    public void NativeSessionCreate(string uuid, string native_token, OnResponse on_res)
    {
        // Set before any reply, so it names who asked and proves no session.
        nativeUUID = uuid;
        var request = new NativeSessionCreateSendData { UUID = uuid, deviceType = DeviceType, nativeToken = native_token };
        // An empty id goes out as JSON null. The match is on exact text, so it depends on
        // Json.Write putting no space after the colon.
        var body = Json.Write(request).Replace("\"nativeSessionId\":\"\"", "\"nativeSessionId\":null");
        var uri = (UriInfo?)MakeAddress();
        if (HttpClient.instance.SendPost(ref uri, body, LoginRetry.Ask(Receive)) != 0)
            HttpClient.instance.Fail(Receive, "The session could not be asked for.");

        void Receive(long status, string text)
        {
            if (!RecvErrorCheck(status, text, on_res) && SafeFromJson<NativeSessionCreateReceiveData>(text, on_res) is { } session)
                on_res(Ok, session.nativeSessionId ?? "", session.sharedSecurityKey ?? "");
        }
    }

    /// <summary>True when the reply was a failure, which has then been reported.</summary>
    public static bool RecvErrorCheck(long http_status_code, string? response_text, OnResponse recv_cb)
    {
        if (http_status_code == Ok && !string.IsNullOrEmpty(response_text))
            return false;
        // A missing text outranks the status: 500 without text is reported as -2, 500 with text as
        // 500.
        RecvErrorCall(string.IsNullOrEmpty(response_text) ? Empty : http_status_code, response_text, recv_cb);
        return true;
    }

    public static void RecvErrorCall(long err_code, string? err_text, OnResponse recv_cb) => recv_cb(err_code, "", "");

    public static T? SafeFromJson<T>(string jsonstr, OnResponse recv_cb) where T : class, IRecord, new()
    {
        T? record = null;
        try
        {
            record = Json.Read<T>(jsonstr);
        }
        catch (JsonException error)
        {
            Engine.Log.Warning($"The account-link service's reply cannot be read: {error.Message}");
        }
        // Nothing is reported inside the catch, so a failed read is told here, once, as -1.
        if (record is null)
            RecvErrorCall(Unreadable, "", recv_cb);
        return record;
    }

    private UriInfo MakeAddress()
    {
        var service = NetworkSettings.LinkService(isKestraProduction);
        var uri = UriInfo.Https();
        // A value with a scheme is taken as the whole endpoint; a bare host gets https and,
        // through the empty port, no ":443".
        if (service.Contains("://", StringComparison.Ordinal))
            uri.endpoint = service;
        else
            (uri.host, uri.port) = (service, "");
        uri.path = Path;
        return uri;
    }
}
