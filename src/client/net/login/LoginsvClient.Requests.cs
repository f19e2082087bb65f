using System;
using System.Globalization;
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
            if (!string.IsNullOrEmpty(data.login_url) && !Follow(data.login_url))
                Refuse(data.login_url);
            else if (data.res_code < 0)
                (error_callback ?? recv_callback)(data.res_code, data.res_str ?? "", false);
            else if (isKestra)
                kestraClient.NativeSessionCreate(uuid, data.native_token, TakeSession);
            else
                recv_callback(data.res_code, data.res_str ?? "", false);
        }, (_, text) => Refuse(text));

        void TakeSession(long code, string sessionId, string key)
        {
            if (LoginRetry.IsUnanswered(code))
            {
                GateOut();
                LoginsvProtoGen.RecvErrorCall(code, "");
                return;
            }
            if (code != Ok)
            {
                Refuse(code.ToString(CultureInfo.InvariantCulture));
                return;
            }
            (nativeSessionId, sharedSecurityKey) = (sessionId, key);
            recv_callback((int)code, "", false);
        }

        void Refuse(string reason)
        {
            GateOut();
            (error_callback ?? recv_callback)(Failed, reason, false);
        }
    }

    public virtual void Login(string loginid, string loginpw, RecvCallback recv_callback) =>
        Login(loginid, recv_callback, loginid, loginpw);

    public void Login(string uuid, RecvCallback recv_callback, string? loginid = null, string? loginpw = null) =>
        PassGate(uuid, recv_callback, () => _Login(uuid, recv_callback, loginid, loginpw));

    public void KestraLinkAdd(string uuid, RecvCallback recv_callback) =>
        PassGate(uuid, recv_callback, () => _KestraLinkAdd(uuid, recv_callback));

    public void KestraSession(string uuid, RecvCallback recv_callback) =>
        PassGate(uuid, recv_callback, () => _KestraSession(uuid, recv_callback));

    private static sbyte IsFirst() => (sbyte)(EncryptedPrefs.GetUuid().Length == 0 ? 1 : 0);

    private void PassGate(string uuid, RecvCallback recv_callback, Action enter)
    {
        if (gateined)
            enter();
        else
            Gatein(uuid, (_, _, _) => enter(), recv_callback);
    }

    /// <summary>Later requests go where the reply says, unless that would be less safe.</summary>
    private bool Follow(string url)
    {
        if (!Address.MayLead(loginUrl, url))
            return false;
        loginUrl = url;
        return true;
    }

    private void _Login(string uuid, RecvCallback recv_callback, string? loginid, string? loginpw)
    {
        loginData = null;
        if (isKestra && kestraClient.nativeUUID != uuid)
        {
            OnProtoError(Failed, "BAD-0010");
            return;
        }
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
            if (!string.IsNullOrEmpty(data.api_url) && !Address.MayLead(loginUrl, data.api_url))
            {
                recv_callback(Failed, data.api_url, false);
                return;
            }
            loginData = data;
            nativeSessionId = data.native_session_id ?? "";
            if (data.res_code >= 0)
                SetAuthCode(data.auth_code ?? "");
            recv_callback(data.res_code, data.res_str ?? "", data.regist_ok > 0);
        }, (_, text) => recv_callback(Failed, text, false));
    }

    private void _KestraLinkAdd(string uuid, RecvCallback recv_callback)
    {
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
            kestraSessionData = data;
            nativeSessionId = data.native_session_id ?? "";
            recv_callback(data.res_code, data.res_str ?? "", false);
        }, (_, text) => recv_callback(Failed, text, false));
    }
}
