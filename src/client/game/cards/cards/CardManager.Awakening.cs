using Step = Paperlight.CardAwakenStatusParamContainer.ContainerItem.Item;

namespace Paperlight;

/// <summary>What cards gained by awakening, and whether they can gain more. A draw costs star dust.</summary>
public partial class CardManager
{
    private const int NoStarDust = 1;
    private const int IsBest = 2;

    /// <summary>The step that the card drew, -1 for none; 0 without a card.</summary>
    public int GetCardAwakenSkillIndex(long unique_id, CharacterType type, CardStatusAwakenType status_type) =>
        GetOwned(type, unique_id) is { exists: true } card ? UserCardInfoEx.GetAwakenIndex(card, status_type) : 0;

    public Step? GetCardAwakenSkillRate(long unique_id, CharacterType type, CardStatusAwakenType status_type) =>
        CardAwakenStatusParamContainer.instance.Get((int)status_type, GetCardAwakenSkillIndex(unique_id, type, status_type));

    /// <summary>The step that the player's first card of that kind drew.</summary>
    public Step? GetCardAwakenSkillRateByCardId(int cardid, CardStatusAwakenType status_type) => GetOwned(cardid) is { exists: true } card
        ? CardAwakenStatusParamContainer.instance.Get((int)status_type, UserCardInfoEx.GetAwakenIndex(card, status_type))
        : null;

    /// <param name="unique_id">The player's card.</param>
    /// <param name="type">Its kind.</param>
    /// <param name="status_type">What it would draw for.</param>
    /// <param name="bMessage">Tells the player why not.</param>
    public bool IsCanLotteryAwakenStatus(long unique_id, CharacterType type, CardStatusAwakenType status_type, bool bMessage)
    {
        if (!HasStarDust())
            return Refuse(NoStarDust);
        if (GetCardAwakenSkillRate(unique_id, type, status_type) is not { } step)
            return false;
        return step != CardAwakenStatusParamContainer.instance.GetMax((int)status_type) || Refuse(IsBest);

        bool Refuse(int reason)
        {
            if (bMessage)
                PageManager.instance.OpenSystemMessageBelt(Utility.Text("status_awaken_lottery_disable", reason));
            return false;
        }
    }

    /// <summary>It can for something. A card that has not been awakened cannot.</summary>
    public bool IsCanLotteryAwakenStatus(long unique_id, CharacterType type)
    {
        if (!HasStarDust())
            return false;
        for (var status = CardStatusAwakenType.Hp; status < CardStatusAwakenType.SizeofCardStatusAwakenType; status++)
        {
            if (GetCardAwakenSkillRate(unique_id, type, status) is not { } step)
                return false;
            if (step != CardAwakenStatusParamContainer.instance.GetMax((int)status))
                return true;
        }

        return false;
    }

    private static bool HasStarDust() => ItemManager.instance.GetHaveNum(OutGameSettings.instance.cardSettings.awakenStatusItemId, 0) > 0;
}
