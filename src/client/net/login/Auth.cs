using System;
using proto;
using Qel;

namespace Paperlight;

/// <summary>
/// Runs the login for the title page, one operation at a time. A failure is told to the owner's callback and ends the
/// operation; its success callback is not called then.
/// </summary>
public partial class Auth
{
    /// <summary>The preference that holds the name of the chosen server.</summary>
    public static readonly string KeyServerName = "KeyServerName";

    private const long Ok = 200;

    private readonly ErrorCallback onError;
    private ErrorCallback? onResponseError;
    private Action<int>? onResponseSuccess;
    private string nowUUID = "";

    public Auth(ErrorCallback onError)
    {
        this.onError = onError;
        LoginsvProtoGen.onErrorRecvCall += OnErrorRecvCall;
        SocialsvProtoGen.onErrorRecvCall += OnErrorRecvCall;
    }

    /// <summary>The way's code and text, then the login server's result and its text.</summary>
    public delegate void ErrorCallback(long code, string error, SvErr res_code, string res_str);

    private static LoginsvClient Client => Network.ilogin!;

    /// <summary>The server in use, or null when the settings name none.</summary>
    public static GlobalSettings.ServerInfo? GetServerInfo() =>
        NetworkSettings.Server ?? (GlobalSettings.isValid ? GlobalSettings.instance.CurrentServerInfo() : null);

    public virtual void Dispose()
    {
        LoginsvProtoGen.onErrorRecvCall -= OnErrorRecvCall;
        SocialsvProtoGen.onErrorRecvCall -= OnErrorRecvCall;
    }

    /// <summary>The accepted id of this device, else a new one that waits to be accepted.</summary>
    public string GetUUID()
    {
        if (nowUUID.Length == 0)
            nowUUID = EncryptedPrefs.GetUuid();
        if (nowUUID.Length == 0)
            EncryptedPrefs.InitUUID(out nowUUID);
        return nowUUID;
    }

    public void Gatein(Action<int> callback)
    {
        if (GetServerInfo() is not { } info)
        {
            callback(0);
            return;
        }
        Expect(callback);
        Network.instance.HandshakeLoginsv(info.phpPath, info.phpHost, info.phpPort, GetUUID(), info.isKestraProduction,
            OnResponse, info.isHttps);
    }

    /// <summary>Passes the gate of the server that is in use already.</summary>
    public void GateinSimple(Action<int> callback)
    {
        Expect(callback);
        Client.Gatein(GetUUID(), OnResponse);
    }

    public void Login(Action<int> onSuccess)
    {
        Expect(onSuccess);
        Client.Login(GetUUID(), OnResponse);
    }

    /// <summary>Logs in and connects, without asking for the player's data.</summary>
    public void LoginAndConnect2(SocialsvProtoGen.RecvSuccessCallback<Connect2ReceiveData?> onSuccess) =>
        Login(_ => Connect(crypt => OfflineManager.instance.InitializeNetwork(crypt, onSuccess, false, true)));

    public void LoginAndConnect(SocialsvProtoGen.RecvSuccessCallback<ConnectReceiveData?> onSuccess) =>
        Login(_ => Connect(crypt => Network.instance.HandshakeSocialsv(crypt, onSuccess, false)));

    /// <summary>The receiver of every request made here.</summary>
    public void OnResponse(int res_code, string res_str, bool regist_ok)
    {
        if (regist_ok)
            EncryptedPrefs.RegistUUID();
        var (success, failure) = (onResponseSuccess, onResponseError);
        Expect(null);
        if (res_code >= 0)
        {
            success?.Invoke(res_code);
            return;
        }
        onError(Ok, "OK", (SvErr)res_code, res_str);
        failure?.Invoke(Ok, "OK", (SvErr)res_code, res_str);
    }

    public void OnErrorRecvCall(long code, string error) => onError(code, error, SvErr.None, "");

    private void Expect(Action<int>? success, ErrorCallback? failure = null) =>
        (onResponseSuccess, onResponseError) = (success, failure);

    /// <summary>Bodies never travel in clear when the server asks for a cipher.</summary>
    private void Connect(Action<HttpClient.ICrypt?> connect)
    {
        var crypt = Client.loginData is { is_crypt: not 0 } ? new HttpAESCrypt(Client.sharedSecurityKey) : null;
        if (crypt is { enabled: false })
        {
            onError(Ok, "OK", SvErr.Generic, "The server asks for a cipher and gave no key.");
            return;
        }
        if (!EncryptedPrefs.GetIsLoggedin())
            EncryptedPrefs.SetIsLoggedin(true);
        connect(crypt);
    }
}
