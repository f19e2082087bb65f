using proto;

namespace Paperlight;

public static partial class UserCardInfoEx
{
    /// <summary>How much more the card is worth because it strikes in several directions; 0 for an unknown card.</summary>
    public static float GetDirCoef(UserBattleCardInfo card) =>
        BattleCardContainer.instance.Get(card.battle_cardid) is { } row ? CardStatus.GetDirCoef(row.attackDir) : 0f;
}
