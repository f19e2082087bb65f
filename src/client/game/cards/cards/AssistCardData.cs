/*
 * Joins an assist card's table row with the player's copy, null when not owned.
 */
using proto;

namespace Paperlight;

/// <inheritdoc cref="CardData"/>
public sealed class AssistCardData : CardData
{
    public UserAssistCardInfo? info;
    public AssistCardContainer.Item item = null!;

    internal override OwnedCard owned => info;

    internal override ICardRow row => item;
}
