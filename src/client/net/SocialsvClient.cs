using System;
using Paperlight;
using proto;

namespace Qel;

/// <summary>
/// Carries the calls of the social server and owns the player's data. Once network use is over the offline manager answers
/// in the server's place.
/// </summary>
public partial class SocialsvClient
{
    private HttpSendQueue? sendQueue;

    public SocialsvClient()
    {
    }

    public SocialsvClient(string first_sess_key, string api_url, bool https) => Open(first_sess_key, api_url, https);

    /// <summary>What the last reply said to everyone; null while a request is out.</summary>
    public CommonResultReceiveData? commonData { get; private set; }

    public DiffResultDataManagerGen? DiffMgr { get; private set; }

    public HttpClient.ICrypt? crypt { get; set; }

    public string apiUrl { get; private set; } = "";

    public bool isHttps { get; private set; }

    public bool isBusy => (HttpClient.isValid && HttpClient.instance.isBusy) || sendQueue is { isBusy: true };

    /// <summary>Takes its server and begins to carry requests.</summary>
    public void Open(string first_sess_key, string api_url, bool https)
    {
        ChangeHost(first_sess_key, api_url, https);
        SocialsvProtoGen.onSendCall += ProtoSendCall;
        SocialsvProtoGen.onSuccessRecvCall += SuccessReceive;
        SocialsvProtoGen.onWarningRecvCall += WarningReceive;
        SocialsvProtoGen.onErrorRecvCall += ErrorReceive;
        SocialsvProtoGen.onCommonResultRecvCall += CommonResultReceive;
    }

    public void Dispose()
    {
        SocialsvProtoGen.onSendCall -= ProtoSendCall;
        SocialsvProtoGen.onSuccessRecvCall -= SuccessReceive;
        SocialsvProtoGen.onWarningRecvCall -= WarningReceive;
        SocialsvProtoGen.onErrorRecvCall -= ErrorReceive;
        SocialsvProtoGen.onCommonResultRecvCall -= CommonResultReceive;
        DiffDispose();
        HttpSendQueue.PoolDeleteAll();
    }

    /// <summary>Requests go to another server from now on; the player's data and the cipher stay.</summary>
    public void ChangeHost(string first_sess_key, string api_url, bool https)
    {
        Clear();
        if (HttpClient.isValid)
        {
            HttpClient.instance.cookieUrl = api_url;
            HttpClient.instance.AddCookie("sk", first_sess_key);
        }
        apiUrl = api_url;
        isHttps = https;
        SwitchSendQueue(true);
    }

    public void Clear()
    {
        sendQueue?.Clear();
        sendQueue = null;
        apiUrl = "";
        isHttps = false;
        commonData = null;
    }

    /// <summary>Creates the store of the player's data and asks the server to fill it when someone waits for that.</summary>
    public void EnableDiff<T>(SocialsvProtoGen.RecvSuccessCallback<GetOnceDiffResultAll2ReceiveData>? recv_success_cb,
        SocialsvProtoGen.RecvWarningCallback? recv_warning_cb) where T : DiffResultDataManagerGen, new()
    {
        if (DiffMgr is not null)
            return;
        EnableDiffOffline<T>();
        if (recv_success_cb is not null || recv_warning_cb is not null)
            DiffMgr!.SendGetOnceDiffResultAll(recv_success_cb, recv_warning_cb);
    }

    public void EnableDiffOffline<T>() where T : DiffResultDataManagerGen, new()
    {
        if (DiffMgr is null)
            PlayerData.Store = DiffMgr = new T();
    }

    public void DiffDispose()
    {
        DiffMgr?.Dispose();
        if (ReferenceEquals(PlayerData.Store, DiffMgr))
            PlayerData.Store = null;
        DiffMgr = null;
        Clear();
    }

    /// <summary>Whether the queue was switched; one that is busy stays on.</summary>
    public bool SwitchSendQueue(bool sw)
    {
        if (sw == (sendQueue is not null) || sendQueue is { isBusy: true })
            return false;
        sendQueue = sw ? new HttpSendQueue { OnPreSend = OnPreSendFromSendQueue } : null;
        return true;
    }

    /// <summary>Called once a frame.</summary>
    public void Poll() => sendQueue?.Poll();

    public int ProtoSendCall(string send_jsonstr, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc recv_func)
    {
        if (OfflineManager.isValid && OfflineManager.instance.isFinishNetwork)
        {
            OfflineManager.instance.ProtoSendCall(recv_func);
            return 0;
        }
        if (id >= SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF.sizeof_SOCIALSV_PROTO_METHOD_DEF)
            return 0;

        commonData = null;
        var uri = (UriInfo?)(isHttps ? UriInfo.Https() : UriInfo.Http());
        uri!.endpoint = apiUrl;
        uri.path = SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[(int)id];
        var cipher = crypt is { enabled: true } ? crypt : null;
        if (sendQueue is not null)
            return sendQueue.SendPost(ref uri, send_jsonstr, cipher, recv_func, Dropped);
        SetRetryHooks();
        var result = HttpClient.instance.SendPost(ref uri, send_jsonstr, cipher, recv_func, Dropped);
        if (result != 0)
            HttpClient.instance.Fail(recv_func, "The request could not be sent.");
        return result;

        void Dropped() => SocialsvProtoGen.DropCall(id);
    }

    public void CommonResultReceive(CommonResultReceiveData commonData) => this.commonData = commonData;

    private void SuccessReceive(string recv_head, string recv_jsonstr, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id)
    {
    }

    private void WarningReceive(long err_code, string err_text)
    {
    }

    /// <summary>Other clients use the same hooks, so they are set as late as can be.</summary>
    private string OnPreSendFromSendQueue(UriInfo uri, string body)
    {
        SetRetryHooks();
        return body;
    }

    private void SetRetryHooks()
    {
        HttpClient.instance.OnDisconnection = OnNetworkDisconnection;
        HttpClient.instance.OnTimeout = OnNetworkTimeout;
    }
}
