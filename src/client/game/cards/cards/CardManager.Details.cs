using Quarn;

namespace Paperlight;

/// <summary>
/// Opens the page that shows everything about a card. Cards have two numbers of different widths: say <c>uniq_id:</c> for one of the
/// player's own and <c>card_id:</c> for a kind of card, or the compiler chooses by the width of the variable. All answer whether there
/// was something to show.
/// </summary>
public partial class CardManager
{
    /// <param name="character_type">What kind of card it is.</param>
    /// <param name="menuname">The title of the page; its own when empty.</param>
    /// <param name="show_profile">With who the character is.</param>
    /// <param name="data_obj">The player's card, or an entry of a list of cards.</param>
    /// <param name="event_topid">The event from which the player comes; 0 for none.</param>
    /// <param name="is_maxparam">As strong as the card can be.</param>
    /// <param name="args">What else the page gets.</param>
    public bool OpenCharacterDetail(
        CharacterType character_type, string? menuname, bool show_profile, object? data_obj, int event_topid, bool is_maxparam,
        object?[]? args)
    {
        if (data_obj is null)
            return false;
        int[] ints = [(int)character_type, (int)CharacterDetail.DisplayMode.Card, show_profile ? 1 : 0, event_topid];
        OpenCharacterDetail(new Lenient.List<int>(), -1, menuname, is_maxparam, ints, [data_obj, .. args ?? []]);
        return true;
    }

    public bool OpenCharacterCardDetail(
        CharacterType character_type, object? card, string? menuname, bool show_profile = true, int event_topid = 0,
        bool is_maxparam = false) =>
        OpenCharacterDetail(character_type, menuname, show_profile, card, event_topid, is_maxparam, null);

    /// <summary>One of the player's own cards.</summary>
    public bool OpenCharacterCardDetail(
        CharacterType character_type, long uniq_id, string? menuname, bool show_profile = true, int event_topid = 0,
        bool is_maxparam = false) =>
        uniq_id > 0 && OpenCharacterCardDetail(
            character_type, character_type == CharacterType.Battle ? GetCard(uniq_id) : (object?)GetAssistCard(uniq_id), menuname,
            show_profile,
            event_topid, is_maxparam);

    /// <summary>Any card, owned or not.</summary>
    public bool OpenCharacterCardDetail(
        CharacterType character_type, int card_id, string? menuname, bool show_profile = true, int event_topid = 0,
        bool is_maxparam = false)
    {
        object? entry = character_type == CharacterType.Battle
            ? BattleCardContainer.instance.Get(card_id) is { } battle ? CardUtility.CreateBattleCardDataList([battle]).Front : null
            : AssistCardContainer.instance.Get(card_id) is { } assist ? CardUtility.CreateAssistCardDataList([assist]).Front : null;
        return OpenCharacterCardDetail(character_type, entry, menuname, show_profile, event_topid, is_maxparam);
    }

    /// <inheritdoc cref="OpenCharacterCardDetail(CharacterType, int, string, bool, int, bool)"/>
    public bool OpenCharacterCardDetail(
        int card_id, string? menuname, bool show_profile = true, int event_topid = 0, bool is_maxparam = false) =>
            OpenCharacterCardDetail(GetCharacterType(card_id), card_id: card_id, menuname, show_profile, event_topid, is_maxparam);

    /// <summary>A list of cards through which the player can turn.</summary>
    /// <param name="mode">Where the list comes from.</param>
    /// <param name="chara_list">The ids of the cards. The page reads the list itself.</param>
    /// <param name="index">The one to begin with.</param>
    /// <param name="menuname">The title of the page; its own when empty.</param>
    /// <param name="show_profile">With who the characters are.</param>
    /// <param name="is_maxparam">As strong as the cards can be.</param>
    public bool OpenCharacterCardDetails(
        CharacterDetail.DisplayMode mode, Lenient.List<int>? chara_list, int index, string? menuname, bool show_profile, bool is_maxparam)
    {
        if (chara_list is null || (uint)index >= (uint)chara_list.Count)
            return false;
        int[] ints = [(int)GetCharacterType(chara_list.datas[index]), (int)mode, show_profile ? 1 : 0];
        OpenCharacterDetail(chara_list, index, menuname, is_maxparam, ints, []);
        return true;
    }

    private static CharacterType GetCharacterType(int cardId) => CardId.IsBattle(cardId) ? CharacterType.Battle : CharacterType.Assist;

    private static void OpenCharacterDetail(
        Lenient.List<int> cards, int index, string? menuname, bool isMaxParam, int[] ints, object?[] objects)
    {
        CharacterDetail.characterList = cards;
        CharacterDetail.currentListIndex = index;
        CharacterDetail.isMaxParam = isMaxParam;
        var ev = (PageEvent?)PageEvent.Get();
        if (!string.IsNullOrEmpty(menuname))
            ev!.strings.Add(menuname);
        ev!.ints.AddArray(ints);
        ev.objects.AddArray(objects);
        PageManager.instance.mainContext?.Change("CharacterDetail", ev);
        PageEvent.Release(ref ev);
    }
}
