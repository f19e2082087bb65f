/*
 * Gives other code plain values from the player's data, so that callers need no null checks of
 * their own. Profile values come from userinfo, userProfile and status, while money, points,
 * titles and the guild are looked up in PlayerData.Store at each call, so nothing here can go
 * stale. The booked meeting is one time and one index in status: isAppointment tells whether there
 * is one, and the rest of its members build on that time or on the favorite characters.
 */
using System;
using System.Globalization;
using Engine;
using proto;
using Qel;

namespace Paperlight;

/// <summary>What the player is and has. Whatever is missing reads as 0, an empty text or null.</summary>
public partial class UserManager
{
    public string username => userinfo?.name ?? "";

    public string userComment => userinfo?.comment ?? "";

    public int userID => userinfo?.userid ?? 0;

    public int userProfileCardId => userinfo?.profile_cardid ?? 0;

    public int trialCompleteFlag => userProfile?.user?.trial_object_complete_flag ?? 0;

    public int userTitle => status?.select_user_titleid ?? 0;

    public int userTitleParam => status?.select_user_title_param ?? 0;

    /// <summary>The id that other players know this one by, as stored on this machine.</summary>
    public int playerID =>
        int.TryParse(Preferences.GetText(USER_ID_KEY, "0"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <summary>Points bought with money; which shop counts depends on how the player logged in.</summary>
    public long chargesPaypoint => (Network.ilogin, userinfo) switch
    {
        (null, _) or (_, null) => 0,
        ({ isKestra: true }, { } user) => user.paypoint_kestra_ref,
        (_, { } user) => (long)user.paypoint_appstore + user.paypoint_googleplay,
    };

    /// <summary>Points that the game gave away.</summary>
    public long freePaypoint => (Network.ilogin, userinfo) switch
    {
        (null, _) or (_, null) => 0,
        ({ isKestra: true }, { } user) => user.paypoint_kestra_free_ref,
        (_, { } user) => (long)user.paypoint_appstore_free + user.paypoint_googleplay_free + user.paypoint_free,
    };

    /// <summary>
    /// Both parts choose their fields by the same login, so points of different shops never mix.
    /// Paid 100 and 50 with free 10, 5 and 20 make 185 outside Kestra; with it, only its two own
    /// fields count.
    /// </summary>
    public long paypoint => chargesPaypoint + freePaypoint;

    public long money => GetMoney(RewardType.Money);

    public long moneyDungeon => GetMoney(RewardType.MoneyDungeon);

    public long moneyArena => GetMoney(RewardType.MoneyArena);

    public long moneyQuest => GetMoney(RewardType.MoneyQuest);

    public long moneyArenaTrinity => GetMoney(RewardType.MoneyArenaTrinity);

    public long moneyGuild => GetMoney(RewardType.MoneyGuild);

    public long moneyLimitBreakPieceBattle => GetMoney(RewardType.MoneyLimitBreakPieceBattle);

    public long moneyLimitBreakPieceAssist => GetMoney(RewardType.MoneyLimitBreakPieceAssist);

    public long moneyLimitBreakPieceBattleFestival => GetMoney(RewardType.MoneyLimitBreakPieceBattleFestival);

    public long moneyLimitBreakPieceAssistFestival => GetMoney(RewardType.MoneyLimitBreakPieceAssistFestival);

    public long moneyLimitBreakPieceBattleShopLimited => GetMoney(RewardType.MoneyLimitBreakPieceBattleShopLimited);

    public long moneyLimitBreakPieceAssistShopLimited => GetMoney(RewardType.MoneyLimitBreakPieceAssistShopLimited);

    /// <summary>
    /// The stored row, whose point is that of the last reply; stamina works out the present value
    /// from it.
    /// </summary>
    public UserLimitedPointInfo? staminaInfo => FindPoint(LimitedPointType.Stamina, 0);

    /// <summary>The stamina of this moment.</summary>
    public int stamina => staminaInfo is { } info ? UserLimitedPointInfoEx.Point(info) : 0;

    public UserGuildInfo? guild => PlayerData.Store?.user_guild;

    public GuildPostType guildPost => guild?.post_type ?? GuildPostType.None;

    /// <summary>A meeting with a character is booked.</summary>
    public bool isAppointment => status is { chara_meet_time: not 0 };

    /// <summary>The booked meeting's time has come.</summary>
    public bool isAppointmentTime => isAppointment && !SvTime.AvailableReal(status!.chara_meet_time);

    /// <summary>Negative once the time has come.</summary>
    public TimeSpan remainAppointmentTime
    {
        get
        {
            // Without a status the time is 0, the start of 1970, which reads as long past. A
            // status without a booking gives the same, so ask isAppointment first to tell the
            // cases apart.
            SvTime.RemainReal(status?.chara_meet_time ?? 0, out var remain);
            return remain;
        }
    }

    /// <summary>
    /// Counts from 0 like the index of Slot; -1 without a status leads to character 0.
    /// </summary>
    public int appointmentCharaIndex => status?.meet_favorite_chara_idx ?? -1;

    /// <summary>
    /// Looks up whoever holds that place now, so a change of favorites changes the answer too.
    /// </summary>
    public int GetAppointmentCharaID() => GetFavoriteCharaId(appointmentCharaIndex);

    /// <summary>
    /// A kind of money without a row counts as 0, the same as an empty purse.
    /// </summary>
    public long GetMoney(RewardType type, int param = 0) =>
        UserMoneyInfoListEx.FindMoenyByRewardType(PlayerData.Store?.user_money, type, param)?.num ?? 0;

    /// <inheritdoc cref="CardId.GetPieceMoney"/>
    public RewardType GetMoneyLimitBreakPieceTypeByCardID(int cardid) => CardId.GetPieceMoney(cardid);

    /// <summary>As last told, without what came back since.</summary>
    public int GetLimitedPoint(LimitedPointType type, int param) => FindPoint(type, param)?.point ?? 0;

    public float StaminaRate(int now, int max)
    {
        // GetMaxStamina gives 0 when the rank has no row, and this keeps that from being a
        // divisor.
        if (max == 0 || status is null)
            return 0f;
        // The cast keeps the fraction, and anything over the maximum stops at 1: 50 of 100 gives
        // 0.5, 150 of 100 gives 1.
        return now < max ? (float)now / max : 1f;
    }

    public UserUserTitleInfo? GetUserTitleInfo(int id)
    {
        var titles = PlayerData.Store?.user_user_title;
        // A missing store gives null and an unknown id a negative place; the pattern turns both
        // into null before the row is read.
        return titles?.FindIndexByKeys(id) is { } place and >= 0 ? titles.datas[place] : null;
    }

    private static UserLimitedPointInfo? FindPoint(LimitedPointType type, int id) =>
        UserLimitedPointInfoListEx.FindPoint(PlayerData.Store?.user_limited_point, type, id);
}
