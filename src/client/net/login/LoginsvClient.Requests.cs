/*
 * Sends the login server's requests and keeps from the replies what later ones need: the gate
 * data, the address, session ids, the key and the login data. Gatein comes first and, with the
 * account-link service in use, also opens a session through KestraClient. The other public
 * requests go through PassGate, which runs Gatein if needed, sends the request and judges its
 * answer. A negative result code means refusal throughout, and the caller's RecvCallback gets the
 * outcome, except when the session request stays unanswered.
 */
using System;
using Engine;
using Paperlight;
using proto;

namespace Qel;

/// <summary>The requests; each but the first passes gate-in when that has not happened yet.</summary>
public partial class LoginsvClient
{
    private const int Failed = -1;
    private const long Ok = 200;

    /// <summary>Opens the account-link session too when the reply asks for one. Without it nobody is let in.</summary>
    public void Gatein(string uuid, RecvCallback recv_callback, RecvCallback? error_callback = null)
    {
        GateOut();
        var request = new GateinSendData { cl_ver = GetCLVer(), market = (sbyte)GetMarket(), review_key = REVIEW_KEY };
        LoginsvProtoGen.Send(request, data =>
        {
            gateinData = data;
            // The address is followed before the result code is read, so even a refusing reply can
            // move later requests. An empty login_url keeps the present address.
            if (!string.IsNullOrEmpty(data.login_url) && !Follow(data.login_url))
                Refuse("");
            else if (data.res_code < 0)
                (error_callback ?? recv_callback)(data.res_code, data.res_str ?? "", false);
            else if (isKestra)
                kestraClient.NativeSessionCreate(uuid, data.native_token, TakeSession);
            else
                recv_callback(data.res_code, data.res_str ?? "", false);
        }, (_, text) => Refuse(text));

        void TakeSession(long code, string sessionId, string key)
        {
            // The player has already been asked about another try, so this goes to the shared
            // error call and neither callback runs.
            if (LoginRetry.IsUnanswered(code))
            {
                GateOut();
                LoginsvProtoGen.RecvErrorCall(code, "");
                return;
            }
            if (code != Ok)
            {
                Refuse(ErrorWords.Of(code, ""));
                return;
            }
            (nativeSessionId, sharedSecurityKey) = (sessionId, key);
            // The code here is 200 and not the gate's own res_code; receivers only need it not to
            // be negative.
            recv_callback((int)code, "", false);
        }

        // Leaves the gate before telling the caller, so a callback that starts a new request finds
        // the gate already left.
        void Refuse(string reason)
        {
            GateOut();
            (error_callback ?? recv_callback)(Failed, reason, false);
        }
    }

    public virtual void Login(string loginid, string loginpw, RecvCallback recv_callback) =>
        Login(loginid, recv_callback, loginid, loginpw);

    public void Login(string uuid, RecvCallback recv_callback, string? loginid = null, string? loginpw = null) =>
        PassGate(uuid, recv_callback, answer => _Login(uuid, answer, loginid, loginpw));

    public void KestraLinkAdd(string uuid, RecvCallback recv_callback) =>
        PassGate(uuid, recv_callback, answer => _KestraLinkAdd(uuid, answer));

    public void KestraSession(string uuid, RecvCallback recv_callback) =>
        PassGate(uuid, recv_callback, answer => _KestraSession(uuid, answer));

    /// <summary>
    /// 1 as long as no device id is stored, else 0.
    /// </summary>
    private static sbyte IsFirst() => (sbyte)(EncryptedPrefs.GetUuid().Length == 0 ? 1 : 0);

    /// <summary>
    /// A link session belongs to the uuid it was asked for, so another uuid has to pass the gate
    /// again.
    /// </summary>
    private bool HasPassed(string uuid) => gateined && (!isKestra || kestraClient.nativeUUID == uuid);

    /// <summary>
    /// A server that has started anew knows nobody who passed before. So whoever is refused passes the gate once more, and only then
    /// hears of it.
    /// </summary>
    private void PassGate(string uuid, RecvCallback recv_callback, Action<RecvCallback> enter)
    {
        // Read before sending, because Answer must know whether this request relied on an earlier
        // pass. Say an earlier pass exists and the reply is -1: isShutOut is set and PassGate
        // starts over. If HasPassed is then false, Gatein runs, the request is sent again, and a
        // second -1 goes to the caller.
        bool hadPassed = HasPassed(uuid);
        if (hadPassed)
            enter(Answer);
        else
            Gatein(uuid, (_, _, _) => enter(Answer), recv_callback);

        void Answer(int res_code, string res_str, bool regist_ok)
        {
            // Must come before the repeated PassGate, which asks HasPassed again. A failed send
            // counts too, since it arrives as -1.
            isShutOut |= res_code < 0;
            if (res_code < 0 && hadPassed)
                PassGate(uuid, recv_callback, enter);
            else
                recv_callback(res_code, res_str, regist_ok);
        }
    }

    /// <summary>Later requests go where the reply says, unless that would be less safe.</summary>
    private bool Follow(string url)
    {
        // On refusal loginUrl stays as it was, and Gatein turns the false into a failure.
        if (!MayLead(url))
            return false;
        loginUrl = url;
        return true;
    }

    private bool MayLead(string url)
    {
        if (Address.MayLead(loginUrl, url))
            return true;
        Log.Warning($"{loginUrl} leads to {url}, which is not safe.");
        return false;
    }

    private void _Login(string uuid, RecvCallback recv_callback, string? loginid, string? loginpw)
    {
        // Cleared first, so a failed send or a refused api_url leaves no data of an earlier login
        // behind.
        loginData = null;
        var request = new LoginSendData
        {
            uuid = uuid,
            hash_token = GetHashToken(uuid),
            cl_ver = GetCLVer(),
            os = (sbyte)GetOS(),
            carrier = (sbyte)GetCarrier(),
            market = (sbyte)GetMarket(),
            lang = (sbyte)GetLang(),
            device = GetDevice(),
            os_ver = GetOSVer(),
            token = GetToken(),
            auth_code = GetAuthCode(),
            id = loginid,
            pw = loginpw,
            is_first = IsFirst(),
            native_session_id = nativeSessionId,
        };
        LoginsvProtoGen.Send(request, data =>
        {
            // Checked before anything of the reply is kept. A refusing reply skips the check,
            // since its own code is what the caller must hear.
            if (data.res_code >= 0 && !MayLead(data.api_url ?? ""))
            {
                recv_callback(Failed, "", false);
                return;
            }
            // Refusing replies are kept as well, so loginData being present does not prove an
            // accepted login.
            loginData = data;
            nativeSessionId = data.native_session_id ?? "";
            if (data.res_code >= 0)
                SetAuthCode(data.auth_code ?? "");
            // A positive regist_ok becomes true, on which Auth stores the device id as accepted.
            recv_callback(data.res_code, data.res_str ?? "", data.regist_ok > 0);
        }, (_, text) => recv_callback(Failed, text, false));
    }

    private void _KestraLinkAdd(string uuid, RecvCallback recv_callback)
    {
        // Tested only after the gate. The -1 passes through Answer like a server's refusal.
        if (!isKestra)
        {
            recv_callback(Failed, "", false);
            return;
        }
        var request = new GetAddLinkSessionSendData
        {
            uuid = uuid,
            market = (sbyte)GetMarket(),
            native_session_id = nativeSessionId,
            cl_ver = GetCLVer(),
            is_first = IsFirst(),
        };
        LoginsvProtoGen.Send(request, data =>
        {
            (nativeSessionId, linkSessionId) = (data.native_session_id ?? "", data.link_session_id ?? "");
            recv_callback(data.res_code, data.res_str ?? "", data.regist_ok > 0);
        }, (_, text) => recv_callback(Failed, text, false));
    }

    private void _KestraSession(string uuid, RecvCallback recv_callback)
    {
        if (!isKestra)
        {
            recv_callback(Failed, "", false);
            return;
        }
        var request = new KestraSessionSendData
        {
            uuid = uuid,
            hash_token = GetHashToken(uuid),
            os = (sbyte)GetOS(),
            carrier = (sbyte)GetCarrier(),
            market = (sbyte)GetMarket(),
            lang = (sbyte)GetLang(),
            native_session_id = nativeSessionId,
        };
        LoginsvProtoGen.Send(request, data =>
        {
            // The reply is kept whatever its code, and the session id is replaced even when the
            // reply has none. The last argument is always false, so this request never gets a
            // device id registered.
            kestraSessionData = data;
            nativeSessionId = data.native_session_id ?? "";
            recv_callback(data.res_code, data.res_str ?? "", false);
        }, (_, text) => recv_callback(Failed, text, false));
    }
}
