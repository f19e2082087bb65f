/*
 * Plays the login server, the account-link service and the game server for a single player held in
 * memory. Answer sends each request on by the first element of its path; the usual course is
 * gatein, a native session if links are used, login, and then the api calls. Login sets the
 * session and player that the api calls depend on, while three dictionaries connect sessions and
 * links to device ids. The public properties are switches that change how later calls are
 * answered.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Security.Cryptography;
using System.Text;
using Paperlight;
using proto;

namespace LocalServer;

/// <summary>The one player that lives here, the devices that may be them, and what each call answers.</summary>
public sealed partial class Accounts
{
    private const int Inviteid = 4711;
    private const string NativeToken = "a token & its suffix";
    /// <summary>
    /// OpenSession hands this to the client and Game builds its cipher from it, so both ends work
    /// with the same key.
    /// </summary>
    private const string SharedKey = "shared key";
    private const string Tag = "Mio & friends";

    private readonly string address;
    /// <summary>
    /// From a device's uuid to the link session that linked it. TagOf looks only at whether the key
    /// is there.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> linkedDevices = new();
    /// <summary>
    /// From a link session to the uuid that opened it. An entry goes when the "linked" page uses
    /// it.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> linkSessions = new();
    /// <summary>
    /// From a native session to the uuid that asked for it, which IsKnown compares with the uuid of
    /// later requests.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> devices = new();
    /// <summary>
    /// Only one session is valid at a time: each successful login replaces it, and the earlier
    /// cookie stops working.
    /// </summary>
    private string newSession = "";
    private string player = "";

    public Accounts(string address)
    {
        this.address = address;
    }

    /// <summary>Logins need a session of the account-link service.</summary>
    public bool UsesLink { get; set; }

    /// <summary>Bodies travel enciphered after the login.</summary>
    public bool UsesCipher { get; set; }

    /// <summary>The next login makes a new account.</summary>
    public bool IsNew { get; set; }

    /// <summary>The player has neither a name nor a card.</summary>
    public bool IsEmpty { get; set; }

    /// <summary>The login server to which the gate leads; empty when it leads nowhere else.</summary>
    public string LoginPath { get; set; } = "";

    /// <summary>Logins are refused with this result.</summary>
    public SvErr Refusal { get; set; }

    /// <summary>Which build of the assets the client is told to use.</summary>
    public int PatchVersion { get; set; } = 2;

    /// <summary>Follows the session's cookie in each reply.</summary>
    public string CookieEnd { get; set; } = "; Path=/";

    /// <summary>Cleared by a login with a wrong token, a wrong session or none.</summary>
    public bool IsTrusted { get; private set; } = true;

    /// <summary>
    /// A path of "doors/login" is split to "doors". Game takes the way itself because it spoils
    /// just one line of its reply, and pages are not spoiled at all.
    /// </summary>
    internal Answer Answer(Call call, Way way) => call.Path.Split('/')[0] switch
    {
        "doors" => Record(Login(call), way),
        "link" => Record(OpenSession(Read<NativeSessionCreateSendData>(call.Body)), way),
        "page" => ShowPage(call),
        "api" => Game(call, way),
        _ => new Answer(404, [], "text/plain"),
    };

    /// <summary>
    /// Each request gets a new session and older ones stay, so a device may hold several.
    /// </summary>
    private NativeSessionCreateReceiveData OpenSession(NativeSessionCreateSendData request)
    {
        var session = Guid.NewGuid().ToString("N");
        devices[session] = request.UUID;
        return new NativeSessionCreateReceiveData { nativeSessionId = session, sharedSecurityKey = SharedKey };
    }

    private static Answer Record(IRecord record, Way way) => new(200, Encoding.UTF8.GetBytes(Spoil(Json.Write(record), way)));

    /// <summary>
    /// Half rounds down: a record of 7 characters keeps its first 3. A way without a case here
    /// leaves the text whole.
    /// </summary>
    private static string Spoil(string record, Way way) => way switch
    {
        Way.Null => "null",
        Way.Empty => "",
        Way.Blank => "{}",
        Way.List => "[1]",
        Way.Half => record[..(record.Length / 2)],
        _ => record,
    };

    /// <summary>
    /// A body that reads as null gives a request with default values, so the handlers need no null
    /// check.
    /// </summary>
    private static T Read<T>(byte[] body) where T : class, IRecord, new() => Json.Read<T>(Encoding.UTF8.GetString(body)) ?? new T();

    /// <summary>
    /// Picks the reply by the call's name; a login goes on to the overload below. An unlisted name
    /// gets a RegisterReceiveData with default values.
    /// </summary>
    private IRecord Login(Call call) => call.Name switch
    {
        "gatein" => new GateinReceiveData
        {
            resource_url = address + "assets/",
            web_url = address,
            patch_version = PatchVersion,
            native_token = UsesLink ? NativeToken : "",
            login_url = LoginPath.Length > 0 ? address + LoginPath : "",
        },
        "login" => Login(Read<LoginSendData>(call.Body)),
        "getaddlinksession" => StartLink(Read<GetAddLinkSessionSendData>(call.Body)),
        "kestrasession" => TellTags(Read<KestraSessionSendData>(call.Body)),
        _ => new RegisterReceiveData(),
    };

    private LoginReceiveData Login(LoginSendData request)
    {
        // The expected token is the Base64 form of the SHA-1 of the uuid followed by TokenSuffix,
        // so it differs for each device.
        var token = Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes(request.uuid + NetworkSettings.TokenSuffix)));
        // Set by each login, so a good login after a bad one makes it true again.
        IsTrusted = request.hash_token == token && IsKnown(request.native_session_id, request.uuid);
        if (!IsTrusted)
            return new LoginReceiveData { res_code = (int)SvErr.LoginPassword, res_str = "This device is not known." };
        // Comes after the check of the device, so an unknown device gets LoginPassword whatever
        // the refusal is. Either way the current session stays valid.
        if (Refusal != SvErr.None)
            return new LoginReceiveData { res_code = (int)Refusal, res_str = $"The server says {Refusal}." };
        (newSession, player) = (Guid.NewGuid().ToString("N"), request.uuid);
        // A new account gets a non-zero res_code, yet the reply is filled in completely, as the
        // client needs the session and the api address to go on.
        return new LoginReceiveData
        {
            res_code = IsNew ? (int)SvErr.LoginNewAccount : 0,
            regist_ok = 1,
            sess_key = newSession,
            api_url = address + "api",
            resource_url = address + "assets/",
            patch_version = PatchVersion,
            auth_code = "auth code",
            auth_code_one_time_key = IsNew ? newSession : "",
            native_session_id = request.native_session_id,
            native_tag_name = "this device",
            link_tag_name = TagOf(request.uuid),
            is_crypt = (sbyte)(UsesCipher ? 1 : 0),
            is_in_refund_accept_schedule = 1,
            refund_accept_notice_start_time = InDays(-7),
            refund_accept_notice_end_time = InDays(30),
            offline_app_time = InDays(30),
        };
    }

    /// <summary>
    /// Unix time in seconds. The refund notice runs from InDays(-7) to InDays(30), so the present
    /// moment lies within it.
    /// </summary>
    private static int InDays(int days) => (int)DateTimeOffset.UtcNow.AddDays(days).ToUnixTimeSeconds();

    private string TagOf(string uuid) => linkedDevices.ContainsKey(uuid) ? Tag : "";

    /// <summary>Sessions from before this server was started are unknown.</summary>
    private bool IsKnown(string session, string uuid) => !UsesLink || devices.GetValueOrDefault(session) == uuid;

    /// <summary>
    /// IsKnown accepts every device while UsesLink is off, so the refusal here occurs only with
    /// links on.
    /// </summary>
    private GetAddLinkSessionReceiveData StartLink(GetAddLinkSessionSendData request) => !IsKnown(request.native_session_id, request.uuid)
        ? new() { res_code = (int)SvErr.LoginSession }
        : new()
        {
            link_session_id = OpenLink(request.uuid),
            native_session_id = request.native_session_id,
            regist_ok = 1,
        };

    /// <summary>
    /// Serves both StartLink and the game call GetRegisterLinkSession. Nothing is linked yet; that
    /// happens on the "linked" page.
    /// </summary>
    private string OpenLink(string uuid)
    {
        var link = Guid.NewGuid().ToString("N");
        linkSessions[link] = uuid;
        return link;
    }

    /// <summary>
    /// The link tag is empty until the device has been linked, so asking again after the page was
    /// used shows the change.
    /// </summary>
    private KestraSessionReceiveData TellTags(KestraSessionSendData request) => !IsKnown(request.native_session_id, request.uuid)
        ? new() { res_code = (int)SvErr.LoginSession }
        : new()
        {
            native_session_id = request.native_session_id,
            native_tag_name = "this device",
            link_tag_name = TagOf(request.uuid),
        };
}
