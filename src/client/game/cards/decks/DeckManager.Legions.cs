using System;
using proto;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// The same questions about legions. Their pairs fight in an order of their own: a place in it leads to a pair, or to none.
/// </summary>
public partial class DeckManager
{
    /// <summary>Those who fight and those right behind them.</summary>
    private const int LegionPlaces = 10;

    public UserLegionInfo? GetLegionInfo(LegionType legion_type, int idx) => PlayerData.Store?.user_legion.Find(
        static (legion, wanted) => (legion.legion_type, legion.idx) == wanted, (legion_type, idx));

    /// <summary>One of the kind that the screens work with.</summary>
    public UserLegionInfo? GetLegionInfo(int idx) => GetLegionInfo(legionType, idx);

    /// <summary>The selected one.</summary>
    public UserLegionInfo? GetLegionInfo() => GetLegionInfo(legionType, selectDeckIndex);

    public UserLegionInfo? GetEditLegionInfo(int legion_index) => Get(editLegions, legion_index);

    /// <summary>The player's card in a place of a legion that is being edited; -1 where the place leads to no pair.</summary>
    public long GetUniqueIdLegion(int legion_index, CharacterType character_type, int index)
    {
        if (index < 0)
            return -1;
        if (GetEditLegionInfo(legion_index) is not { } legion)
            return 0;
        int pair = UserLegionInfoEx.GetOrderIndex(legion, index);
        return pair < 0 ? -1 : GetUniqueId(legion, character_type, pair);
    }

    /// <summary>The player's card in a place of a legion that is being edited; 0 for every place without a card.</summary>
    public long GetEditUniqueIdLegion(int legion_index, CharacterType character_type, int index) =>
        long.Max(GetUniqueIdLegion(legion_index, character_type, index), 0);

    /// <summary>What card that is.</summary>
    public int GetCardIdLegion(int legion_index, CharacterType character_type, int index) =>
        GetCardId(character_type, GetUniqueIdLegion(legion_index, character_type, index));

    /// <param name="character_type">The kind of the card.</param>
    /// <param name="unique_id">The player's card.</param>
    /// <param name="legion_index">Below 0 for the first of the present kind, or for all while no kind is chosen.</param>
    public int IndexOfUseLegion(CharacterType character_type, long unique_id, int legion_index)
    {
        if (legionType != LegionType.None || legion_index >= 0)
            return Find(GetLegionInfo(int.Max(legion_index, 0)), character_type, unique_id);
        int place = -1;
        var legions = PlayerData.Store?.user_legion;
        for (int i = 0; i < (legions?.Count ?? 0) && place < 0; i++)
            place = Find(legions!.datas[i], character_type, unique_id);
        return place;
    }

    public bool IsUseLegion(CharacterType character_type, long unique_id, int legion_index) =>
        IndexOfUseLegion(character_type, unique_id, legion_index) != -1;

    /// <inheritdoc cref="IndexOfEditUseDeck"/>
    /// <param name="deck_number">The legion, or -1.</param>
    /// <param name="character_type"></param>
    /// <param name="unique_id"></param>
    /// <param name="legion_index">One of them, or below 0 for all.</param>
    public int IndexOfEditUseLegion(out int deck_number, CharacterType character_type, long unique_id, int legion_index)
    {
        if (legion_index < 0)
        {
            deck_number = Array.FindIndex(editLegions ?? [], legion => Find(legion, character_type, unique_id) >= 0);
            return Find(GetEditLegionInfo(deck_number), character_type, unique_id);
        }

        var legion = GetEditLegionInfo(legion_index);
        int place = Find(legion, character_type, unique_id);
        deck_number = place < 0 ? -1 : legion!.idx;
        return place;
    }

    public bool IsEditUseLegion(CharacterType character_type, long unique_id, int legion_index) =>
        IndexOfEditUseLegion(out _, character_type, unique_id, legion_index) >= 0;

    public bool IsCanSelectLegion(long unique_id) =>
        IsCanSelect(unique_id, LegionPlaces, place => GetEditUniqueIdLegion(editDeckIndex, CharacterType.Battle, place));

    private static long GetUniqueId(UserLegionInfo legion, CharacterType type, int pair) => type switch
    {
        CharacterType.Battle => UserLegionInfoEx.GetBattleCardUniqID(legion, pair),
        CharacterType.Assist => UserLegionInfoEx.GetAssistCardUniqID(legion, pair),
        _ => 0,
    };

    private static int Find(UserLegionInfo? legion, CharacterType type, long uniqueId) =>
        legion is null ? -1 : UserLegionInfoEx.FindCard(legion, type, uniqueId);
}
