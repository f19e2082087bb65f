using proto;

namespace Paperlight;

/// <summary>What ranks are reached, and what those of characters and factions add to their cards.</summary>
public partial class CardManager
{
    private const int FirstRank = 1;

    /// <summary>By stat, then by rank. Tables do not change while the manager lives.</summary>
    private readonly int[]?[] giftSums = new int[]?[(int)StatusupParam.SizeofStatusupParam];

    /// <summary>The growth of one grade; null for an unknown one.</summary>
    public CardStatusGrowRateContainer.ContainerItem.Item? GetCardStatusGrowRate(string statusGrowName, int statusRank)
    {
        foreach (var grade in CardStatusGrowRateContainer.instance.Get(statusGrowName)?.container.items ?? [])
        {
            if (grade.statusRank == statusRank)
                return grade;
        }

        return null;
    }

    public CardRankContainer.Item? GetCardRankData(int rank) => CardRankContainer.instance.Get(rank);

    /// <summary>The highest rank that a card of this rarity reaches with its experience; null when it does not reach the first.</summary>
    public CardRankContainer.Item? GetCardRankData(long exp, Rarity rarity)
    {
        int rate = GetExpRate(rarity);
        CardRankContainer.Item? reached = null;
        for (int rank = FirstRank; rank <= CardStatus.CardRankMax; rank++)
        {
            if (GetCardRankData(rank) is not { } row)
                continue;
            if (row.totalExp * rate / 100 > exp)
                break;
            reached = row;
        }

        return reached;
    }

    /// <summary>How much experience the ranks of cards of this rarity take, in percent.</summary>
    public int GetExpRate(Rarity rarity) => PlayerData.Store?.server_const is not { } constants ? 0 : rarity switch
    {
        Rarity.N => constants.card_rank_exp_rate_rarity_n,
        Rarity.R => constants.card_rank_exp_rate_rarity_r,
        Rarity.Sr => constants.card_rank_exp_rate_rarity_sr,
        Rarity.Ssr => constants.card_rank_exp_rate_rarity_ssr,
        Rarity.Ur => constants.card_rank_exp_rate_rarity_ur,
        _ => 0,
    };

    /// <summary>The rank that a character reaches with its points.</summary>
    public int GetCPRank(int exp) =>
        CharaRankContainer.instance.GetFromCp(exp)?.key ?? FirstRank;

    /// <summary>What all ranks of a character up to this one add to a stat of its cards.</summary>
    public int CpRewardStatusUp(int CpRank, StatusupParam param)
    {
        if (GetGift(param) == ItemType.None || CpRank < FirstRank)
            return 0;
        int[] sums = giftSums[(int)param] ??= AddGifts(param);
        return sums[int.Min(CpRank, sums.Length - 1)];
    }

    /// <summary>What the ranks that a character has add to a stat of its cards.</summary>
    public int CpRewardStatusUpForCharaId(int charaId, StatusupParam param) =>
        CpRewardStatusUp(UserCharaInfoEx.GetCharaInfo(charaId)?.chara_rank ?? FirstRank, param);

    /// <summary>What one reward for a character's rank adds to a stat.</summary>
    public int GetCpRewardParamNum(string name, StatusupParam param) =>
        CharaRankRewardContainer.instance.Get(name) is { reward_type: RewardType.Item } reward
        && ItemContainer.instance.Get(reward.reward_id) is { } item && item.type == GetGift(param)
            ? item.param1
            : 0;

    /// <summary>What a faction's rank adds to a stat. Who is of magic and science has from both.</summary>
    public int GetFactionGrowStatusUp(Faction faction, StatusupParam param)
    {
        if (faction == Faction.MagicAndScience)
            return GetFactionGrowStatusUp(Faction.Magic, param) + GetFactionGrowStatusUp(Faction.Science, param);
        int rank = CardStatus.FIX_FACTION_RANK > 0 ? CardStatus.FIX_FACTION_RANK : GetFactionRank(faction);
        return (FactionRankStatusContainer.instance.Get(rank), param) switch
        {
            ({ } row, StatusupParam.Str) => row.str,
            ({ } row, StatusupParam.Inte) => row.inte,
            ({ } row, StatusupParam.Vit) => row.vit,
            ({ } row, StatusupParam.Mind) => row.mind,
            ({ } row, StatusupParam.Dex) => row.dex,
            _ => 0,
        };
    }

    public int GetFactionRank(Faction faction)
    {
        foreach (var row in PlayerData.Store?.user_faction ?? [])
        {
            if (row.faction == faction)
                return row.faction_rank;
        }

        return FirstRank;
    }

    /// <summary>The rank that counts for the cards of a character.</summary>
    internal static int GetCharaRank(int charaId) =>
        CardStatus.FIX_CP_RANK > 0 ? CardStatus.FIX_CP_RANK : UserCharaInfoEx.GetCharaInfo(charaId)?.chara_rank ?? FirstRank;

    /// <summary>For each rank what it and all before it add. Lists ask for this thousands of times.</summary>
    private int[] AddGifts(StatusupParam param)
    {
        var ranks = CharaRankBenefitContainer.instance.Rows();
        int[] sums = new int[ranks is [.., var last] ? int.Max(last.key, 0) + 1 : FirstRank];
        foreach (var rank in ranks)
        {
            if (rank.key < FirstRank)
                continue;
            sums[rank.key] = Get(rank.charaRankOpenRewardType1, rank.charaRankOpenRewardIndexName1)
                + Get(rank.charaRankOpenRewardType2, rank.charaRankOpenRewardIndexName2)
                + Get(rank.charaRankOpenRewardType3, rank.charaRankOpenRewardIndexName3)
                + Get(rank.charaRankOpenRewardType4, rank.charaRankOpenRewardIndexName4)
                + Get(rank.charaRankOpenRewardType5, rank.charaRankOpenRewardIndexName5);
        }

        for (int rank = 1; rank < sums.Length; rank++)
            sums[rank] += sums[rank - 1];
        return sums;

        int Get(CharaRankBenefitType type, string name) => type == CharaRankBenefitType.Reward ? GetCpRewardParamNum(name, param) : 0;
    }

    private static ItemType GetGift(StatusupParam param) => param switch
    {
        StatusupParam.Str => ItemType.CharaStatusStr,
        StatusupParam.Inte => ItemType.CharaStatusInte,
        StatusupParam.Vit => ItemType.CharaStatusVit,
        StatusupParam.Mind => ItemType.CharaStatusMind,
        StatusupParam.Dex => ItemType.CharaStatusDex,
        _ => ItemType.None,
    };
}
