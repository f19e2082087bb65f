using proto;

namespace Paperlight;

/// <summary>Changes a deck in place. What is no pair of it is left alone.</summary>
public static partial class UserDeckInfoEx
{
    public static void SetBattleCardUniqID(UserDeckInfo deck, int index, long uniq_id)
    {
        if (!IsPair(index))
            return;
        deck.battle_card_uniqid(index) = uniq_id;
        if (uniq_id <= 0)
            deck.assist_card_uniqid(index) = 0;
    }

    /// <summary>Beside nobody the place stays empty.</summary>
    public static void SetAssistCardUniqID(UserDeckInfo deck, int index, long uniq_id)
    {
        if (IsPair(index))
            deck.assist_card_uniqid(index) = deck.battle_card_uniqid(index) > 0 ? uniq_id : 0;
    }

    /// <summary>One for each pair in turn; pairs beyond the array get none.</summary>
    public static void SetAssistCardUniqIDs(UserDeckInfo deck, long[]? uniq_ids)
    {
        for (int i = 0; i < PairCount && uniq_ids is not null; i++)
            SetAssistCardUniqID(deck, i, i < uniq_ids.Length ? uniq_ids[i] : 0);
    }

    /// <summary>Sends away assist cards that stand alone.</summary>
    public static void CheckAssistCardSetCond(UserDeckInfo deck) => SetAssistCardUniqIDs(deck, GetAssistCardUniqIDs(deck));

    /// <summary>Two pairs change places, and what is left of their HP goes with them.</summary>
    public static void SwapPair(UserDeckInfo deck, int src, int dest)
    {
        var (battle, assist) = (GetBattleCardUniqID(deck, src), GetAssistCardUniqID(deck, src));
        var (otherBattle, otherAssist) = (GetBattleCardUniqID(deck, dest), GetAssistCardUniqID(deck, dest));
        SetBattleCardUniqID(deck, dest, battle);
        SetAssistCardUniqID(deck, dest, assist);
        SetBattleCardUniqID(deck, src, otherBattle);
        SetAssistCardUniqID(deck, src, otherAssist);
        if (GetKeep(deck)?.hp_cards is { } hps && (uint)src < (uint)hps.Length && (uint)dest < (uint)hps.Length)
            (hps[src], hps[dest]) = (hps[dest], hps[src]);
    }
}
