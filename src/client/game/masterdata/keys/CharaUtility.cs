namespace Paperlight;

/// <summary>The names of characters, and how players find them.</summary>
public static class CharaUtility
{
    private const int VoiceCategory = 10000;

    /// <summary>The character's short name as the card gives it, and the card's own; empty for no card.</summary>
    public static string GetCharacterName(ICardRow? card) =>
        card is null ? "" : StringContainer.instance.Format("card_name", 1, card.shortName().Replace(" ", ""), card.second_name);

    public static string GetCharacterName(int card_id, CardManager.CharacterType character_type) => character_type switch
    {
        CardManager.CharacterType.Battle => GetCharacterName(CardContainerEx.Find(false, card_id)),
        CardManager.CharacterType.Assist => GetCharacterName(CardContainerEx.Find(true, card_id)),
        _ => "",
    };

    /// <summary>A typed text as names are searched with: without blanks, and with "う" for every "ゔ".</summary>
    public static string GetFilterCharacterName(string text) =>
        text.Replace(" ", "").Replace("\u3000", "").Replace('ゔ', 'う').Replace("う\"", "う").Replace('ヴ', 'う');

    /// <summary>Whether the search leaves the character out: neither its reading nor any of its names has the text in it.</summary>
    public static bool IsFilterName(string? filter, CharaContainer.Item? chara)
    {
        if (chara is null)
            return true;
        if (string.IsNullOrEmpty(filter) || FoldedText.Contains(chara.kana, filter) || IsInName(chara.name, filter))
            return false;
        foreach (var alias in OutGameSettings.instance.miscSettings.AliasNames)
        {
            if (chara.kana == alias.alias && FoldedText.Contains(alias.name, filter))
                return false;
        }

        return !CharaAliasContainer.instance.IsContainName(chara.key, filter);
    }

    /// <summary>The settings of a voice's whole category where there are some, or else its own.</summary>
    public static CharaVoiceSettingsContainer.Item? GetVoiceSetting(int id) =>
        CharaVoiceSettingsContainer.instance.Get(id - id % VoiceCategory) ?? CharaVoiceSettingsContainer.instance.Get(id);

    /// <summary>Names may have blanks in them, searched texts have none.</summary>
    internal static bool IsInName(string name, string filter) => FoldedText.Contains(name.Replace(" ", "").Replace("\u3000", ""), filter);
}
