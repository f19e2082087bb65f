/*
 * Holds the filters, sorting and displayed status of the card lists, and moves the last two to and
 * from Preferences. The current inventoryType decides which keys are used, so it has to be set
 * before anything is loaded or saved. The card list has keys of its own, other screens share the
 * inventory keys, and the class arena differs only in its status key. Because of that sharing,
 * loaded sorts pass through ConvertSafeCardSort(). Filter flags and searched texts live in memory
 * only.
 */
using Engine;
using static Paperlight.CardIcon.Status;

namespace Paperlight;

/// <summary>How the player wants to see the lists. The order, and what is shown of each card, are kept on the device.</summary>
public partial class CardInventoryManager
{
    public const string CARDLIST_STATUS_KEY = "cardlist_status";
    public const string CARDLIST_SORT_BATTLE_KEY = "cardlist_sort_battle";
    public const string CARDLIST_SORTDIR_BATTLE_KEY = "cardlist_sortdir_battle";
    public const string CARDLIST_SORT_ASSIST_KEY = "cardlist_sort_assist";
    public const string CARDLIST_SORTDIR_ASSIST_KEY = "cardlist_sortdir_assist";
    public const string CARDINVENTORY_STATUS_KEY = "cardinventory_status";
    public const string CARDINVENTORY_SORT_BATTLE_KEY = "cardinventory_sort_battle";
    public const string CARDINVENTORY_SORTDIR_BATTLE_KEY = "cardinventory_sortdir_battle";
    public const string CARDINVENTORY_SORT_ASSIST_KEY = "cardinventory_sort_assist";
    public const string CARDINVENTORY_SORTDIR_ASSIST_KEY = "cardinventory_sortdir_assist";
    /// <summary>
    /// Only the status has a key for the class arena; its sorting uses the inventory keys.
    /// </summary>
    public const string CARDDECKTRINITY_CLASSARENA_STATUS_KEY = "carddecktrinity_classarena_status";

    /// <summary>Of <see cref="CardFilterBit"/>.</summary>
    public uint filterFlags;

    /// <summary>Of <see cref="CardTextFilterBit"/>: which of the texts count.</summary>
    public uint textFilterFlags;

    /// <summary>
    /// These hold until LoadFilterSortInfo() replaces them.
    /// </summary>
    public CardSort sortBattle = CardSort.Time;
    public CardSort sortAssist = CardSort.Time;
    public CardSortDir sortDirBattle;
    public CardSortDir sortDirAssist;

    /// <summary>
    /// DeletePlayerPrefs() deletes just what is listed here, so a new key must be added to this
    /// array as well.
    /// </summary>
    private static readonly string[] preferenceKeys =
    [
        CARDLIST_STATUS_KEY, CARDLIST_SORT_BATTLE_KEY, CARDLIST_SORTDIR_BATTLE_KEY, CARDLIST_SORT_ASSIST_KEY, CARDLIST_SORTDIR_ASSIST_KEY,
        CARDINVENTORY_STATUS_KEY, CARDINVENTORY_SORT_BATTLE_KEY, CARDINVENTORY_SORTDIR_BATTLE_KEY, CARDINVENTORY_SORT_ASSIST_KEY,
        CARDINVENTORY_SORTDIR_ASSIST_KEY, CARDDECKTRINITY_CLASSARENA_STATUS_KEY,
    ];

    /// <summary>The searched texts, by <see cref="CardTextFilter"/>.</summary>
    public string[] textFilterTexts { get; } = ["", "", ""];

    /// <summary>
    /// This and the next two properties are views of textFilterTexts, so writing to the array
    /// changes them too.
    /// </summary>
    public string filterCharacterName
    {
        get => textFilterTexts[(int)CardTextFilter.Name];
        set => textFilterTexts[(int)CardTextFilter.Name] = value;
    }

    public string filterSkillExplan
    {
        get => textFilterTexts[(int)CardTextFilter.SkillExplan];
        set => textFilterTexts[(int)CardTextFilter.SkillExplan] = value;
    }

    public string filterSPExplan
    {
        get => textFilterTexts[(int)CardTextFilter.SPExplan];
        set => textFilterTexts[(int)CardTextFilter.SPExplan] = value;
    }

    /// <summary>
    /// Tells whether the text is switched on, not whether there is one: a text can stay in the
    /// array while its bit is off.
    /// </summary>
    public bool isFilterCharacterName => (textFilterFlags & (uint)CardTextFilterBit.Name) != 0;

    public bool isFilterSkillExplan => (textFilterFlags & (uint)CardTextFilterBit.SkillExplan) != 0;

    public bool isFilterSPExplan => (textFilterFlags & (uint)CardTextFilterBit.SPExplan) != 0;

    private bool isClassArena => inventoryType == InventoryType.DeckTrinity
        && DeckManager.instance.deckTrinityType is DeckTrinityType.ArenaClassDefence or DeckTrinityType.ArenaClassAttack;

    /// <summary>
    /// The class arena has its own key, so that AddDamage, a step which only its cycle reaches, is
    /// not loaded on other inventory screens.
    /// </summary>
    private string statusKey => inventoryType switch
    {
        InventoryType.List => CARDLIST_STATUS_KEY,
        _ when isClassArena => CARDDECKTRINITY_CLASSARENA_STATUS_KEY,
        _ => CARDINVENTORY_STATUS_KEY,
    };

    /// <summary>Shows the next thing of each card. The steps differ between screens.</summary>
    public void SwitchStatus()
    {
        bool isList = inventoryType == InventoryType.List;
        // The steps run in a circle from Rank to Power and part there: the card list goes on to
        // LimitBreak, the class arena to AddDamage, and other screens straight back to Rank. The
        // guarded Power cases must stand before the plain one, which would otherwise take them
        // all.
        status = status switch
        {
            Rank => Grade,
            Grade => AttackType,
            AttackType => Str,
            Str => Int,
            Int => Vit,
            Vit => Mind,
            Mind => Hp,
            Hp => Dex,
            Dex => Power,
            Power when isList => LimitBreak,
            Power when isClassArena => AddDamage,
            Power => Rank,
            LimitBreak when isList => Rank,
            AddDamage when !isList => Rank,
            _ => status,
        };
        SaveStatusInfo();
    }

    /// <summary>What a list is sorted by is seen on its cards, where it is a number.</summary>
    public void ShowSorted(CardSort sort)
    {
        // A sort without a number to show, such as Time, leaves the status as it was.
        status = sort switch
        {
            CardSort.Rank => Rank,
            CardSort.Grade => Grade,
            CardSort.Power => Power,
            CardSort.Hp => Hp,
            CardSort.Str => Str,
            CardSort.Inte => Int,
            CardSort.Vit => Vit,
            CardSort.Mind => Mind,
            CardSort.Dex => Dex,
            _ => status,
        };
        SaveStatusInfo();
    }

    public void SaveStatusInfo() => Preferences.Set(statusKey, (int)status);

    /// <summary>
    /// Reads the key of the current screen, so it is to be called again after inventoryType has
    /// changed.
    /// </summary>
    public void LoadStatusInfo() => status = (CardIcon.Status)Preferences.GetInt(statusKey);

    public void SaveFilterSortInfo()
    {
        // Everything but the card list shares one set of keys, so sorting chosen on one of those
        // screens appears on the others.
        bool isList = inventoryType == InventoryType.List;
        Preferences.Set(isList ? CARDLIST_SORT_BATTLE_KEY : CARDINVENTORY_SORT_BATTLE_KEY, (int)sortBattle);
        Preferences.Set(isList ? CARDLIST_SORTDIR_BATTLE_KEY : CARDINVENTORY_SORTDIR_BATTLE_KEY, (int)sortDirBattle);
        Preferences.Set(isList ? CARDLIST_SORT_ASSIST_KEY : CARDINVENTORY_SORT_ASSIST_KEY, (int)sortAssist);
        Preferences.Set(isList ? CARDLIST_SORTDIR_ASSIST_KEY : CARDINVENTORY_SORTDIR_ASSIST_KEY, (int)sortDirAssist);
    }

    /// <summary>What another screen stored, or another version, is replaced where this one has no use for it.</summary>
    public void LoadFilterSortInfo()
    {
        bool isList = inventoryType == InventoryType.List;
        // Used when nothing is stored yet: the card list starts with Available, downwards, the
        // other screens with BaseRarity, upwards. The default sort goes through the same check as
        // a stored one; directions are taken as they are.
        int sort = isList ? (int)CardSort.Available : (int)CardSort.BaseRarity;
        int dir = isList ? (int)CardSortDir.Down : (int)CardSortDir.Up;
        sortBattle = ConvertSafeCardSort(
            (CardSort)Preferences.GetInt(isList ? CARDLIST_SORT_BATTLE_KEY : CARDINVENTORY_SORT_BATTLE_KEY, sort), isList, true);
        sortDirBattle = (CardSortDir)Preferences.GetInt(isList ? CARDLIST_SORTDIR_BATTLE_KEY : CARDINVENTORY_SORTDIR_BATTLE_KEY, dir);
        sortAssist = ConvertSafeCardSort(
            (CardSort)Preferences.GetInt(isList ? CARDLIST_SORT_ASSIST_KEY : CARDINVENTORY_SORT_ASSIST_KEY, sort), isList, false);
        sortDirAssist = (CardSortDir)Preferences.GetInt(isList ? CARDLIST_SORTDIR_ASSIST_KEY : CARDINVENTORY_SORTDIR_ASSIST_KEY, dir);
    }

    /// <summary>The lists are shown as on the first day again.</summary>
    public static void DeletePlayerPrefs()
    {
        // Only the stored values go; the fields of a living manager keep theirs until they are
        // loaded again.
        foreach (string key in preferenceKeys)
            Preferences.Delete(key);
    }

    /// <summary>
    /// Gives back the sort if this screen can use it, otherwise Available for the card list and
    /// Rank elsewhere. For example, a stored Time becomes Available in the card list, and Arrow for
    /// assist cards in the inventory becomes Rank.
    /// </summary>
    private static CardSort ConvertSafeCardSort(CardSort sort, bool is_list, bool is_battle)
    {
        // The last case goes by the numeric order of CardSort: a new kind is accepted on both
        // screens only if it lies between Available and Arrow, and values outside the enum's range
        // are rejected.
        bool isSafe = sort switch
        {
            CardSort.Available => is_list,
            CardSort.Selected or CardSort.Time => !is_list,
            CardSort.Arrow => is_battle,
            _ => sort is > CardSort.Available and < CardSort.Arrow,
        };
        return isSafe ? sort : is_list ? CardSort.Available : CardSort.Rank;
    }
}
