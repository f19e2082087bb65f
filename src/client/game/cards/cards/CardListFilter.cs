namespace Paperlight;

/// <summary>What a list of cards is narrowed by.</summary>
/// <param name="flags">What is hidden or asked for.</param>
/// <param name="texts">Which of the texts count.</param>
/// <param name="name">A character's name, as <see cref="CharaUtility.GetFilterCharacterName"/> makes it.</param>
/// <param name="skillExplan">Words that the description of a skill must have.</param>
/// <param name="spExplan">The same for special moves.</param>
public readonly record struct CardListFilter(
    CardFilterBit flags, CardTextFilterBit texts = CardTextFilterBit.None, string name = "", string skillExplan = "", string spExplan = "");
