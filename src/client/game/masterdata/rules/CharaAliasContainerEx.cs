namespace Paperlight;

/// <summary>The other names that characters carry on some cards and in some places.</summary>
public static class CharaAliasContainerEx
{
    public static CharaAliasContainer.Item? Get(this CharaAliasContainer? self, int chara_id, CharaAliasType type, int param)
    {
        if (self == null)
            return null;
        foreach (var alias in self.items)
        {
            if (alias.key == chara_id && alias.type == type && alias.param == param)
                return alias;
        }

        return null;
    }

    public static string shortName(this CharaAliasContainer.Item self) => self.short_name.Length > 0 ? self.short_name : self.name;

    /// <summary>Whether a searched text finds this alias: by its reading in either kana, or by its name without blanks.</summary>
    public static bool IsContainName(this CharaAliasContainer.Item? self, string? text)
    {
        if (self is null || string.IsNullOrEmpty(text))
            return false;
        bool isOfCard = self.type is CharaAliasType.BattleCard or CharaAliasType.AssistCard;
        if (isOfCard && !CardContainerEx.Find(self.param).IsValid())
            return false;
        return FoldedText.Contains(self.kana, text) || CharaUtility.IsInName(self.name, text);
    }

    /// <summary>Whether it finds any alias of a released character.</summary>
    public static bool IsContainName(this CharaAliasContainer? self, int chara_id, string? text)
    {
        if (self == null || CharaContainer.instance.Get(chara_id) is not { } chara || !chara.IsReleased())
            return false;
        foreach (var alias in self.items)
        {
            if (alias.key == chara_id && alias.IsContainName(text))
                return true;
        }

        return false;
    }

    /// <summary>The name that a card gives its character, or an empty text.</summary>
    public static string GetCharaNameAlias(this CharaAliasContainer? self, int cardid) => FindAlias(self, cardid)?.name ?? "";

    public static bool IsAliasCard(this CharaAliasContainer? self, int cardid) => self.GetCharaNameAlias(cardid).Length > 0;

    private static CharaAliasContainer.Item? FindAlias(CharaAliasContainer? self, int cardid)
    {
        if (CardId.IsBattle(cardid))
            return BattleCardContainer.instance.Get(cardid) is { } card ? self.Get(card.charaid, CharaAliasType.BattleCard, cardid) : null;
        return AssistCardContainer.instance.Get(cardid) is { } assist ? self.Get(assist.charaid, CharaAliasType.AssistCard, cardid) : null;
    }
}
