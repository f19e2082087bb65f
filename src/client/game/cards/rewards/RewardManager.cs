using Quarn;

namespace Paperlight;

/// <summary>What the player gets, and how each kind of it looks.</summary>
public partial class RewardManager : SceneSingleton<RewardManager>
{
    public AssetPath GetRewardIconAssetPath(RewardType type, int rewardId, int param) => LoadSupportUtility.GetItemIconAssetPath(GetMoneyIcon(type));

    /// <summary>The number of a currency's icon; 0 for other kinds.</summary>
    private static int GetMoneyIcon(RewardType type)
    {
        var settings = GlobalSettings.instance;
        return type switch
        {
            RewardType.Money => settings.moneyIcon,
            RewardType.MoneyDungeon => settings.moneyIconDungeon,
            RewardType.MoneyArena => settings.moneyIconArena,
            RewardType.MoneyQuest => settings.moneyIconQuest,
            RewardType.MoneyLimitBreakPieceBattle => settings.moneyIconLimitBreakBattle,
            RewardType.MoneyLimitBreakPieceAssist => settings.moneyIconLimitBreakAssist,
            RewardType.PaypointFree => settings.paypointFreeIcon,
            RewardType.MoneyArenaTrinity => settings.moneyIconArenaTrinity,
            RewardType.MoneyGuild => settings.moneyIconGuild,
            RewardType.MoneyLimitBreakPieceBattleFestival => settings.moneyIconLimitBreakBattleFestival,
            RewardType.MoneyLimitBreakPieceAssistFestival => settings.moneyIconLimitBreakAssistFestival,
            RewardType.MoneyEventGuildBattleRaid => settings.moneyIconGuildBattleMedal,
            RewardType.MoneyGuildBattle => settings.moneyIconGuildBattle,
            RewardType.MoneyLimitBreakPieceBattleShopLimited => settings.moneyIconLimitBreakBattleShopLimited,
            RewardType.MoneyLimitBreakPieceAssistShopLimited => settings.moneyIconLimitBreakAssistShopLimited,
            RewardType.MoneyRepublish => settings.moneyIconRepublishes,
            RewardType.MoneyRecapture => settings.moneyIconRecapture,
            RewardType.MoneyStaminaTradeTicket => settings.moneyIconStaminaTradeTicket,
            RewardType.MoneyArenaClass => settings.moneyIconArenaClass,
            _ => 0,
        };
    }
}
