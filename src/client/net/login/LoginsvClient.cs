using System;
using System.Security.Cryptography;
using System.Text;
using Paperlight;
using proto;

namespace Qel;

/// <summary>
/// Carries the calls of the login server and keeps its replies: first gate-in, which may lead elsewhere and may ask for an
/// account-link session, then the login.
/// </summary>
public partial class LoginsvClient
{
    /// <summary>Sent with gate-in.</summary>
    public static readonly string REVIEW_KEY = "Qm3rTa9LpV2e";

    private readonly KestraClient kestraClient = new();
    private string nativeSessionId = "";

    /// <summary>The server that was named. Its gate may lead elsewhere.</summary>
    private string gateUrl = "";

    /// <summary>Whoever was refused passes the gate anew. What it had said still counts.</summary>
    private bool isShutOut;

    public LoginsvClient()
    {
    }

    public LoginsvClient(string php_path, string host, string port, bool is_kestra_production, bool https) =>
        Open(php_path, host, port, is_kestra_production, https);

    /// <summary>What a login is for.</summary>
    public enum LOGIN_CASE
    {
        LOGIN,
        MAINTENANCE_CHECK,
        ACCOUNT_DELETE,
        PLAYER_DELETE,
        TITLEMENU_CHECK,
    }

    /// <summary>A result code below 0 is a failure.</summary>
    public delegate void RecvCallback(int res_code, string res_str, bool regist_ok);

    public LOGIN_CASE loginCase { get; set; }

    public GateinReceiveData? gateinData { get; private set; }

    public LoginReceiveData? loginData { get; private set; }

    public KestraSessionReceiveData? kestraSessionData { get; private set; }

    public string loginUrl { get; private set; } = "";

    /// <summary>The key for enciphered bodies.</summary>
    public string sharedSecurityKey { get; private set; } = "";

    /// <summary>The session of the last account-link page.</summary>
    public string linkSessionId { get; private set; } = "";

    /// <summary>The next request need not pass the gate first.</summary>
    public bool gateined => gateinData is { res_code: >= 0 } && !isShutOut;

    public bool logined => loginData is { res_code: >= 0 };

    public bool kestraSessioned => kestraSessionData is { res_code: >= 0 };

    /// <summary>The login made a new account.</summary>
    public bool isAccountCreate => loginData is { res_code: (int)SvErr.LoginNewAccount };

    public string webUrl => gateinData?.web_url ?? "";

    public string resourceUrl => (loginData is not null ? loginData.resource_url : gateinData?.resource_url) ?? "";

    public int patchVersion => loginData?.patch_version ?? gateinData?.patch_version ?? 0;

    /// <summary>Logins need a session of the account-link service.</summary>
    public bool isKestra => !string.IsNullOrEmpty(gateinData?.native_token);

    public bool isKestraProduction => kestraClient.isKestraProduction;

    public string nativeTagName => (loginData is not null ? loginData.native_tag_name : LinkSession?.native_tag_name) ?? "";

    public string linkTagName => (loginData is not null ? loginData.link_tag_name : LinkSession?.link_tag_name) ?? "";

    public bool isNativeTagName => nativeTagName.Length > 0;

    public bool isKestraLinked => linkTagName.Length > 0;

    private static GameScreens Screens => GameScreens.Current;

    private KestraSessionReceiveData? LinkSession => isKestra && kestraSessioned ? kestraSessionData : null;

    /// <summary>Takes its server and begins to carry requests.</summary>
    public void Open(string php_path, string host, string port, bool is_kestra_production, bool https)
    {
        ChangeHost(php_path, host, port, is_kestra_production, https);
        LoginsvProtoGen.onSendCall += ProtoSendCall;
        LoginsvProtoGen.onErrorRecvCall += ProtoErrorCall;
    }

    public void Dispose()
    {
        LoginsvProtoGen.onSendCall -= ProtoSendCall;
        LoginsvProtoGen.onErrorRecvCall -= ProtoErrorCall;
    }

    public void ChangeHost(string php_path, string host, string port, bool is_kestra_production, bool https)
    {
        var uri = (UriInfo?)(https ? UriInfo.Https() : UriInfo.Http());
        (uri!.host, uri.port, uri.path) = (host, port, php_path);
        loginUrl = gateUrl = uri.url;
        UriInfo.Release(ref uri);
        kestraClient.setIsKestraProduction(is_kestra_production);
    }

    /// <summary>Begins anew at a server. Whoever has passed its gate already is not told again where it leads.</summary>
    internal void Return(string php_path, string host, string port, string uuid, bool is_kestra_production, bool https)
    {
        string before = gateUrl;
        ChangeHost(php_path, host, port, is_kestra_production, https);
        if (gateUrl == before && HasPassed(uuid) && gateinData!.login_url is { Length: > 0 } url)
            Follow(url);
    }

    public void ChangeHost(string url) => loginUrl = url;

    public void GateOut()
    {
        gateinData = null;
        isShutOut = false;
    }

    /// <summary>A page that has read the link's details writes them here.</summary>
    public void setLinkTagName(string link_tag_name)
    {
        if (loginData is not null)
            loginData.link_tag_name = link_tag_name;
    }

    public int ProtoSendCall(string send_jsonstr, LoginsvProtoGen.LOGINSV_PROTO_METHOD_DEF id, HttpClient.RecvFunc recv_func)
    {
        // What becomes of these requests is told by replies, not by questions to retry.
        HttpClient.instance.OnDisconnection = HttpClient.instance.OnTimeout = null;
        var uri = UriInfo.Http();
        uri.endpoint = loginUrl;
        uri.path = LoginsvProtoGen.LOGINSV_PROTO_METHOD_NAME[(int)id].ToLowerInvariant() + ".php";
        return OnSendPost(uri, send_jsonstr, recv_func);
    }

    public virtual string GetHashToken(string uuid) =>
        Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes(uuid + NetworkSettings.TokenSuffix)));

    public virtual string GetCLVer() => Device.AppVersion;

    public virtual OsType GetOS() => OsType.Android;

    public virtual CarrierType GetCarrier() => CarrierType.None;

    public virtual MarketType GetMarket() => MarketType.GooglePlay;

    public virtual LangType GetLang() => LangType.Jp;

    public virtual string GetDevice() => Device.Model;

    public virtual string GetOSVer() => Device.System;

    public virtual string GetToken() => "";

    public virtual string GetAuthCode() => AuthCode.Get();

    public virtual void SetAuthCode(string auth_code) => AuthCode.Set(auth_code);

    /// <summary>A request that cannot be sent is answered with a failure in the next frame.</summary>
    protected virtual int OnSendPost(UriInfo uri, string send_jsonstr, HttpClient.RecvFunc recv_func)
    {
        var address = (UriInfo?)uri;
        var result = HttpClient.instance.SendPost(ref address, send_jsonstr, LoginRetry.Ask(recv_func));
        if (result != 0)
            HttpClient.instance.Fail(recv_func, "The request could not be sent.");
        return result;
    }

    /// <summary>Shows what the login server had to say. The player stays where they are and can try again.</summary>
    protected virtual void OnProtoError(long code, string error)
    {
        isShutOut = true;
        if (LoginRetry.IsUnanswered(code))
            return;
        _ = int.TryParse(error, out var number);
        if ((SvErr)number == SvErr.LoginDeleteAccount)
            Screens.NetworkMessage("SystemMessage", DeletedAccountText(), static () => { });
        else
            Screens.NetworkMessage("SystemScrollMessage", Screens.NetworkText(4, ErrorWords.Of(code, error)), static () => { });
    }

    private void ProtoErrorCall(long err_code, string err_text) => OnProtoError(err_code, err_text);

    private string DeletedAccountText() => loginCase switch
    {
        LOGIN_CASE.LOGIN => Screens.NetworkText(9),
        LOGIN_CASE.MAINTENANCE_CHECK => Screens.NetworkText(11),
        LOGIN_CASE.ACCOUNT_DELETE => Screens.NetworkText(12),
        LOGIN_CASE.PLAYER_DELETE => Screens.NetworkText(10),
        _ => "",
    };
}
