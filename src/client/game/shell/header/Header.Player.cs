using System.Globalization;
using Engine;
using proto;
using Quarn;
using static Paperlight.RewardType;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The player's rank and possessions, and the machine's battery.</summary>
public partial class Header
{
    private const float BatteryInterval = 1f;

    /// <summary>The zeros before a rank.</summary>
    private const string PaleColor = "#b4bac8";

    /// <summary>Kinds of torn pieces, as the texts show them.</summary>
    private static readonly RewardType[] pieces =
    [
        MoneyLimitBreakPieceBattle, MoneyLimitBreakPieceAssist, MoneyLimitBreakPieceBattleFestival, MoneyLimitBreakPieceAssistFestival,
        MoneyLimitBreakPieceBattleShopLimited, MoneyLimitBreakPieceAssistShopLimited,
    ];

    public Text? txt_RankNum;

    /// <summary>The digits of a rank.</summary>
    public int lvDigit = 3;

    public SliderEx? go_Gauge;
    public SliderEx? go_StaminaGauge;
    public Text? txt_ExpNum;
    public Text? txt_PlayerLv;
    public Text?[] txt_LimitBreakPieceNums = [];

    public SceneObject? go_BatteryHigh;
    public SceneObject? go_BatteryMiddle;
    public SceneObject? go_BatteryLow;
    public Text? txt_Battery;

    private EventReceiver? onUserData;

    /// <summary>When the battery was last looked at.</summary>
    private double snap = double.MinValue;

    private float shownBattery = float.NaN;

    /// <summary>From 0 to 1.</summary>
    public void UpdateRankGauge(float rate) => SetGauge(go_Gauge, rate);

    /// <inheritdoc cref="UpdateRankGauge"/>
    public void UpdateStaminaGauge(float rate) => SetGauge(go_StaminaGauge, rate);

    /// <summary>The rank and the way to the next one.</summary>
    public void UpdateInfo()
    {
        if (!UserManager.isValid)
            return;
        Write(txt_RankNum, PyxUIUtility.CreateNumText(UserManager.instance.status?.rank ?? 0, lvDigit, PaleColor));
        UpdateRankGauge(UserManager.instance.ExpRate());
    }

    /// <summary>Experience within the present rank, and ranks, each with what there is to reach.</summary>
    public void UpdateExp()
    {
        if (!UserManager.isValid || UserManager.instance.status is not { } status)
            return;
        int maxRank = PlayerData.Store?.server_const?.user_rank_max ?? 0;
        var (gained, needed) = GetExp(status, PlayerData.Store?.server_const?.user_rank_max);
        Write(txt_ExpNum, $"{Number(gained)}/{Number(needed)}");
        if (txt_PlayerLv != null)
            txt_PlayerLv.Content = $"{Number(status.rank)}/{Number(maxRank)}";
    }

    public void UpdateLimitBreakPiece()
    {
        if (txt_LimitBreakPieceNums.Length < pieces.Length || !UserManager.isValid)
            return;
        for (int i = 0; i < pieces.Length; i++)
        {
            long owned = UserManager.instance.GetMoney(pieces[i]);
            if (txt_LimitBreakPieceNums[i] is { } text)
                text.Content = Utility.Text(
                    "limit_break_piece_num", owned >= 1 ? 1 : 2, owned.ToString("#,0", CultureInfo.InvariantCulture));
        }
    }

    public void UpdateBattery() => UpdateBattery(Machine.BatteryLevel);

    /// <param name="level">From 0 to 1; below 0 where there is no battery, which counts as full.</param>
    internal void UpdateBattery(float level)
    {
        if (level < 0f)
            level = 1f;
        Show(go_BatteryHigh, level >= 0.66f);
        Show(go_BatteryMiddle, level >= 0.33f);
        Show(go_BatteryLow, level >= 0.1f);
        Write(txt_Battery, string.Create(CultureInfo.InvariantCulture, $"{level * 100f:0}%"));
    }

    /// <summary>At the highest rank the gain stops at what the last rank took.</summary>
    private static (int Gained, int Needed) GetExp(UserStatusInfo status, int? maxRank)
    {
        if (UserRankContainer.instance.Get(status.rank) is not { } present
            || UserRankContainer.instance.Get(status.rank + 1) is not { } next)
            return default;
        int gained = status.total_exp - present.totalExp;
        int needed = next.totalExp - present.totalExp;
        return (maxRank < next.key ? int.Clamp(gained, 0, int.Max(needed, 0)) : gained, needed);
    }

    private static string Number(int value) => value.ToString(Utility.Text("item_num", 3), CultureInfo.InvariantCulture);

    private static void SetGauge(SliderEx? gauge, float rate)
    {
        if (gauge != null)
            gauge.Value = rate;
    }

    private void WatchBattery()
    {
        if (Time.Realtime - snap < BatteryInterval)
            return;
        snap = Time.Realtime;
        float level = Machine.BatteryLevel;
        if (level == shownBattery)
            return;
        shownBattery = level;
        UpdateBattery(level);
    }
}
