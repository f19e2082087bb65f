/*
 * Answers the calls a client makes after its login. Game checks the body and the session cookie,
 * asks Response for the JSON of the named call, lets Spoil damage it on request, and enciphers the
 * result last. The session and the player it relies on are set by a successful login, which
 * therefore has to come first.
 */
using System;
using System.Linq;
using System.Text;
using Paperlight;
using proto;

namespace LocalServer;

/// <summary>The game server: a session, then a few calls with an answer of their own and an empty success for the rest.</summary>
public sealed partial class Accounts
{
    private Answer Game(Call call, Way way)
    {
        var cipher = new HttpAESCrypt(UsesCipher ? SharedKey : "");
        // The deciphered text is thrown away; this only proves that the body can be deciphered.
        // Empty bodies are let through.
        if (cipher.enabled && call.Body.Length > 0 && cipher.DecryptBytesToString(call.Body) is null)
            return Error(SvErr.Generic, "The body is not enciphered.");
        var mayOpen = IsNew && call.Name == "CreateAccount";
        // Whole cookies are compared after trimming, so "a=1; sk=abc" matches session abc while
        // "sk=abcd" does not. Only CreateAccount on a new account goes without.
        if (!mayOpen && !call.Cookie.Split(';', StringSplitOptions.TrimEntries).Contains("sk=" + newSession))
            return Error(SvErr.NoSessionErr, "There is no such session.");
        // Only the second line is spoiled; the first stays a valid "{}". As enciphering follows, a
        // spoiled reply can still be deciphered.
        var text = "{}\n" + Spoil(Response(call.Name), way) + "\n";
        var body = cipher.enabled ? cipher.EncryptStringToBytes(text)! : Encoding.UTF8.GetBytes(text);
        return new Answer(200, body, "text/plain", $"sk={newSession}{CookieEnd}");
    }

    private static Answer Error(SvErr number, string text) =>
        new(405, Encoding.UTF8.GetBytes(Json.Write(new ErrorResultReceiveData { err_no = (int)number, err_str = text })));

    /// <summary>
    /// Calls not named here succeed with an empty object. GetRegisterLinkSession also changes
    /// state, since it opens a link session for the player.
    /// </summary>
    private string Response(string call) => call switch
    {
        "Connect" or "Connect2" => Json.Write(new Connect2ReceiveData { inviteid = Inviteid }),
        "GetOfflineUserInfo" => ReadPlayer(),
        "GetRegisterLinkSession" => Json.Write(new GetRegisterLinkSessionReceiveData { link_sessionid = OpenLink(player) }),
        "GetKestraLinkDetail" => Json.Write(new GetKestraLinkDetailReceiveData { link_tag_name = [TagOf(player)] }),
        "GetRefundFormInfo" => Json.Write(new GetRefundFormInfoReceiveData { paypoint_num = 1200, paypoint_yen = 1500 }),
        _ => "{}",
    };

    /// <summary>One line, as replies are made of lines. The file says in how many hours from now an item is lost.</summary>
    private string ReadPlayer()
    {
        // Read anew for each call, so the changes below never pile up and the hours count from the
        // present.
        var player = Json.Read<GetOfflineUserInfoReceiveData>(Shipped.Read("player.json"));
        if (IsEmpty)
        {
            player.user_profile_info.name = "";
            player.user_battle_card_infos = [];
            player.user_assist_card_infos = [];
        }

        // An entry of 24 becomes the Unix time in seconds one day from now; a missing list becomes
        // an empty one.
        foreach (var item in player.user_item_infos)
            item.limit_time = Array.ConvertAll(
                item.limit_time ?? [], hours => (uint)DateTimeOffset.UtcNow.AddHours(hours).ToUnixTimeSeconds());
        var past = Json.Read<OfflineManager.CeremonieReceiveData>(Shipped.Read("past_events.txt"));
        player.guild_battle_league_ceremonies = past.guildBattleLeagueCeremonies;
        player.arena_class_tournament_ceremonies = past.arenaClassTournamentCeremonies;
        player.vote_ceremonies = past.voteCeremonies;
        return Json.Write(player);
    }
}
