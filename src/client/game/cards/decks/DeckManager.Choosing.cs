using System;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// Whether a battle card may come to the place that is being edited: nobody stands twice in one deck, but whoever is in it may move.
/// </summary>
public partial class DeckManager
{
    public bool IsCanSelect(long unique_id) =>
        IsCanSelect(unique_id, UserDeckInfoEx.PairCount, pair => GetEditUniqueId(editDeckIndex, CharacterType.Battle, pair));

    public bool IsCanSelectDeckTrinity(long unique_id) =>
        IsCanSelect(unique_id, UserDeckInfoEx.PairCount, pair => GetEditUniqueIdDeckTrinity(editDeckIndex, CharacterType.Battle, pair));

    private bool IsCanSelect(long uniqueId, int count, Func<int, long> getUniqueId)
    {
        if (!CardManager.isValid || CardManager.instance.GetCard(uniqueId) is not { } chosen)
            return true;
        bool isFree = true;
        for (int place = 0; place < count; place++)
        {
            long other = getUniqueId(place);
            if (other == uniqueId)
                return true;
            isFree &= place == editCardIndex || CardManager.instance.GetCard(other)?.battle_cardid != chosen.battle_cardid;
        }

        return isFree;
    }
}
