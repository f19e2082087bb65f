/*
 * Joins a battle card's table row with the player's copy, null when not owned.
 */
using proto;

namespace Paperlight;

/// <inheritdoc cref="CardData"/>
public sealed class BattleCardData : CardData
{
    public UserBattleCardInfo? info;
    public BattleCardContainer.Item item = null!;

    internal override OwnedCard owned => info;

    internal override ICardRow row => item;
}
