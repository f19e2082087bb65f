/*
 * Creates, holds and releases the login, social and real-time clients. The login handshake comes
 * first, because its reply brings the session key and address with which the social client is
 * opened; the offline variants do without that reply. If the login calls for a new account, it is
 * created on the social server before the connect request goes out. OnFrame polls the social and
 * real-time clients, and OnDestroyed lets go of all three.
 */
using System;
using Paperlight;
using proto;
using Quarn;

namespace Qel;

/// <summary>
/// Holds the clients of all servers. A handshake creates its client; before that, and after a restart of the game, the static
/// accessors answer null.
/// </summary>
public class NetworkTmpl<LoginT, SocialT, ActionT> : SceneSingleton<NetworkTmpl<LoginT, SocialT, ActionT>>
    where LoginT : LoginsvClient, new()
    where SocialT : SocialsvClient, new()
    where ActionT : ActionsvClient, new()
{
    /// <summary>
    /// Thirty seconds, used for sending and for receiving alike.
    /// </summary>
    private const int ActionTimeoutMsec = 30000;

    private LoginT? login;
    private SocialT? soc;
    private ActionT? act;

    public static LoginT? ilogin => isValid ? instance.login : null;

    public static SocialT? isoc => isValid ? instance.soc : null;

    public static ActionT? iact => isValid ? instance.act : null;

    public static bool isValidLogin => ilogin is not null;

    public static bool isValidSoc => isoc is not null;

    public static bool isValidAct => iact is not null;

    public static bool isConnectedAct => iact is { connected: true };

    /// <summary>Passes the gate of a login server, once for each client.</summary>
    public void HandshakeLoginsv(string phpPath, string phpHost, string phpPort, string uuid, bool is_kestra_production,
        LoginsvClient.RecvCallback callback, bool https)
    {
        if (login is null)
        {
            login = new LoginT();
            login.Open(phpPath, phpHost, phpPort, is_kestra_production, https);
        }
        else
        {
            // A client from an earlier handshake is kept and given the new address and id, so its
            // gateined state decides below whether the gate is needed again.
            login.Return(phpPath, phpHost, phpPort, uuid, is_kestra_production, https);
        }
        // A client already through the gate answers at once with code 0 and no text, so callback
        // can run before this method returns.
        if (login.gateined)
            callback(0, "", false);
        else
            login.Gatein(uuid, callback);
    }

    /// <summary>Installs a login client that never sends.</summary>
    public void HandshakeLoginsvOffline()
    {
        // A fresh client takes the old one's place, so nothing of an earlier login carries over.
        login?.Dispose();
        login = new LoginT();
        login.Open("OflineSession", "OfflineHost", "OfflinePort", false, false);
    }

    public void HandshakeSocialsv(SocialsvProtoGen.RecvSuccessCallback<ConnectReceiveData?> cb, bool https) =>
        HandshakeSocialsv(null, cb, https);

    /// <summary>Needs a login reply. The callback gets no record when the server refuses.</summary>
    public void HandshakeSocialsv(HttpClient.ICrypt? crypt, SocialsvProtoGen.RecvSuccessCallback<ConnectReceiveData?> cb, bool https)
    {
        // The social client must be open before CreateAccount, which may send through it straight
        // away.
        OpenSocial(crypt, login!.loginData!.sess_key, login.loginData.api_url, https);
        CreateAccount(() => ConnectSocialsv(cb), () => cb(null));
    }

    /// <summary>
    /// Needs no login reply: without one, nothing is sent to any server. The callback gets no record when the server refuses.
    /// </summary>
    public void HandshakeSocialsvOffline(HttpClient.ICrypt? crypt, SocialsvProtoGen.RecvSuccessCallback<Connect2ReceiveData?>? cb,
        bool https)
    {
        // Key and address fall back separately, so a login reply that holds just one of them still
        // supplies that one.
        OpenSocial(crypt, login?.loginData?.sess_key ?? "OfflineSession", login?.loginData?.api_url ?? "Offline", https);
        CreateAccount(() => ConnectSocialsv2(cb), () => cb?.Invoke(null));
    }

    /// <summary>
    /// Turns the warning callback into a null record, so the caller handles both outcomes in one
    /// place.
    /// </summary>
    public void ConnectSocialsv(SocialsvProtoGen.RecvSuccessCallback<ConnectReceiveData?>? cb) =>
        SocialsvProtoGen.Send(new ConnectSendData(), data => cb?.Invoke(data), (_, _) => cb?.Invoke(null));

    public void ConnectSocialsv2(SocialsvProtoGen.RecvSuccessCallback<Connect2ReceiveData?>? cb) =>
        SocialsvProtoGen.Send(new Connect2SendData(), data => cb?.Invoke(data), (_, _) => cb?.Invoke(null));

    public void HandshakeActionsv(string host, int port, TcpByteStreamClient.ConnectedCallback cb) =>
        HandshakeActionsv(host, port, null, cb);

    public void HandshakeActionsv(string host, int port, MsgPackProtocolClient<ActionsvMsgPackGen>.ICrypt? crypt,
        TcpByteStreamClient.ConnectedCallback cb)
    {
        // The client is reused, so crypt and both flags are set anew each time; otherwise offline
        // mode from HandshakeActionsvOffline would last into this connection.
        act ??= new ActionT();
        (act.crypt, act.offlineMode, act.pausePolling) = (crypt, false, false);
        // The attempt runs as a routine, so its outcome comes through cb and not with the return
        // of this method.
        StartRoutine(act.TryConnectEx(host, port, cb, ActionTimeoutMsec, ActionTimeoutMsec));
    }

    public void HandshakeActionsvOffline()
    {
        act ??= new ActionT();
        (act.crypt, act.offlineMode, act.pausePolling) = (null, true, false);
    }

    /// <summary>Gives the current account an id and a password. Needs a login reply.</summary>
    public void RegisterAccount(int userid, Action recv_callback, string registerid, string registerpw)
    {
        var request = new RegisterSendData
        {
            auth_code = AuthCode.Get(),
            sess_key = login!.loginData!.sess_key,
            register_id = registerid,
            register_pw = registerpw,
        };
        // Registration takes one or two steps. Without a one-time key the login server's reply
        // completes it; with one, the key must also go to the social server, and recv_callback
        // waits for that second reply.
        LoginsvProtoGen.Send(request, data =>
        {
            if (string.IsNullOrEmpty(data.register_one_time_key))
                recv_callback();
            else
                Register(data.register_one_time_key);
        });

        void Register(string key) =>
            SocialsvProtoGen.Send(new RegisterAccountSendData { register_one_time_key = key }, _ => recv_callback());
    }

    protected override void OnFrame()
    {
        // Either client may still be missing here, since each exists only from its first handshake
        // on.
        soc?.Poll();
        act?.Poll();
    }

    protected override void OnDestroyed()
    {
        login?.Dispose();
        soc?.Dispose();
        act?.Close();
        base.OnDestroyed();
    }

    private void OpenSocial(HttpClient.ICrypt? crypt, string sessionKey, string apiUrl, bool https)
    {
        // While an account is still to be created, the client opens with an empty key: a
        // sessionKey of "abc" becomes "", and stays "abc" in other cases.
        var key = login is { isAccountCreate: true } ? "" : sessionKey;
        if (soc is null)
        {
            soc = new SocialT();
            soc.Open(key, apiUrl, https);
        }
        else
        {
            // Changing the host keeps the same object, so references taken from isoc stay good.
            soc.ChangeHost(key, apiUrl, https);
        }
        // Set on a reused client too, so passing null removes an earlier crypt.
        soc.crypt = crypt;
    }

    /// <summary>
    /// Runs connect at once when no account is to be created, which includes having no login
    /// client, as the offline path may. Otherwise connect waits for the server's reply, and refused
    /// takes its place on a warning.
    /// </summary>
    private void CreateAccount(Action connect, Action refused)
    {
        if (login is not { isAccountCreate: true })
        {
            connect();
            return;
        }
        var request = new CreateAccountSendData { auth_code_one_time_key = login.loginData!.auth_code_one_time_key };
        SocialsvProtoGen.Send(request, _ => connect(), (_, _) => refused());
    }
}
