/*
 * Orders lists of item entries in place through one shared comparison, to which each public pair
 * of overloads brings its own rules. The overload with one kind expands it into that kind and its
 * followers, and a helper builds the matching directions and hands both to the overload with
 * arrays. That one supplies two comparers, for a single kind and for ties, and the last helper
 * asks kind after kind until one tells two entries apart. Comparers for a kind answer lowest
 * first; the direction is applied afterwards.
 */
using System;

namespace Paperlight;

/// <summary>
/// The order of lists. A list can be sorted by several kinds at once, each with its direction, or by one, which brings those that
/// decide between equals. Kinds that mean nothing for a list are passed over; a request that does not match leaves it as it is.
/// </summary>
public static partial class ItemUtility
{
    /// <summary>Compares two entries in one kind, lowest first.</summary>
    private delegate int Order<in T>(ItemSort sort, T a, T b);

    /// <summary>
    /// Equal counts fall back to the item type, in the same direction. Any other kind stands alone,
    /// so its ties go straight to the tie-breaker below.
    /// </summary>
    public static void Sort(Lenient.List<ItemData> list, ItemSort sort, ItemSortDir dir) => Sort(list, sort switch
    {
        ItemSort.Common_Possession => [sort, ItemSort.Common_ItemType],
        _ => [sort],
    }, dir, dir, Sort);

    /// <summary>Of tickets for different grades, the higher grade comes first.</summary>
    public static void Sort(Lenient.List<ItemData> list, ItemSort[]? sorts, ItemSortDir[]? dirs) => Sort(
        list, sorts, dirs,
        static (sort, a, b) => sort switch
        {
            ItemSort.Common_ItemType => Compare((int)a.item!.type, (int)b.item!.type),
            ItemSort.Common_Possession => Compare(a.num, b.num),
            _ => 0,
        },
        static (a, b, dir) =>
        {
            int order = Directed(CompareItems(a, b), dir);
            // Equal keys are taken to mean the same item, so only the type of a is looked at. The
            // operands are swapped and the direction is left out: grade 3 stands before grade 1
            // under Up and Down alike.
            return order != 0 || !EnumGenEx.IsStatusupTicket(a.item!.type) ? order : Compare(b.info!.param, a.info!.param);
        });

    /// <summary>
    /// Followers share the one direction: levels sorted Down also list the categories, targets and
    /// item keys of equal levels from high to low.
    /// </summary>
    public static void SortStatusUpItem(Lenient.List<StatusUpItemData> list, ItemSort sort, ItemSortDir dir) => Sort(list, sort switch
    {
        ItemSort.Common_Possession => [sort, ItemSort.StatusUp_GrowTarget, ItemSort.StatusUp_Category, ItemSort.StatusUp_Lv],
        ItemSort.StatusUp_GrowTarget => [sort, ItemSort.StatusUp_Category, ItemSort.StatusUp_Lv],
        ItemSort.StatusUp_Lv => [sort, ItemSort.StatusUp_Category, ItemSort.StatusUp_GrowTarget],
        ItemSort.StatusUp_Category => [sort, ItemSort.StatusUp_GrowTarget, ItemSort.StatusUp_Lv],
        _ => [sort],
    }, dir, dir, SortStatusUpItem);

    public static void SortStatusUpItem(Lenient.List<StatusUpItemData> list, ItemSort[]? sorts, ItemSortDir[]? dirs) => Sort(
        list, sorts, dirs,
        static (sort, a, b) => sort switch
        {
            ItemSort.Common_Possession => Compare(a.num, b.num),
            ItemSort.StatusUp_GrowTarget => Compare((int)a.statusUpParam, (int)b.statusUpParam),
            ItemSort.StatusUp_Lv => Compare(a.lv, b.lv),
            ItemSort.StatusUp_Category => Compare((int)a.faction, (int)b.faction),
            _ => 0,
        },
        static (a, b, dir) => Directed(CompareItems(a, b), dir));

    public static void SortAbilityItem(Lenient.List<AbilityItemData> list, ItemSort sort, ItemSortDir dir) => Sort(list, sort switch
    {
        ItemSort.Common_Possession => [sort, ItemSort.Ability_Name],
        _ => [sort],
    }, dir, dir, SortAbilityItem);

    public static void SortAbilityItem(Lenient.List<AbilityItemData> list, ItemSort[]? sorts, ItemSortDir[]? dirs) => Sort(
        list, sorts, dirs,
        static (sort, a, b) => sort switch
        {
            ItemSort.Ability_Name => FoldedText.Compare(a.name, b.name),
            ItemSort.Common_Possession => Compare(a.num, b.num),
            _ => 0,
        },
        static (a, b, dir) => Directed(CompareItems(a, b), dir));

    /// <summary>
    /// The direction is for the chosen kind alone; its followers run Up. Possession Down with
    /// counts 5, 5 and 2 puts both fives first, and of these the lower charaID leads.
    /// </summary>
    public static void SortLimitBreakItem(Lenient.List<LimitBreakItemData> list, ItemSort sort, ItemSortDir dir) => Sort(list, sort switch
    {
        ItemSort.Common_Possession => [sort, ItemSort.LimitBreak_Chara, ItemSort.LimitBreak_CardType, ItemSort.LimitBreak_Rarity],
        ItemSort.LimitBreak_Chara => [sort, ItemSort.LimitBreak_Rarity, ItemSort.LimitBreak_CardType],
        ItemSort.LimitBreak_Rarity => [sort, ItemSort.LimitBreak_Chara, ItemSort.LimitBreak_CardType],
        ItemSort.LimitBreak_CardType => [sort, ItemSort.LimitBreak_Chara, ItemSort.LimitBreak_Rarity],
        _ => [sort],
    }, dir, ItemSortDir.Up, SortLimitBreakItem);

    /// <summary>
    /// The tie-breaker ignores the direction it is given, so entries equal in each kind stand by
    /// rising cardID even under Down.
    /// </summary>
    public static void SortLimitBreakItem(Lenient.List<LimitBreakItemData> list, ItemSort[]? sorts, ItemSortDir[]? dirs) => Sort(
        list, sorts, dirs,
        static (sort, a, b) => sort switch
        {
            ItemSort.Common_Possession => Compare(a.num, b.num),
            ItemSort.LimitBreak_Chara => Compare(a.charaID, b.charaID),
            ItemSort.LimitBreak_Rarity => Compare((int)a.rarity, (int)b.rarity),
            ItemSort.LimitBreak_CardType => Compare((int)a.cardType, (int)b.cardType),
            _ => 0,
        },
        static (a, b, _) => Compare(a.cardID, b.cardID));

    /// <summary>
    /// With two kinds the last direction is Up, so ties stand by rising itemid. A kind without a
    /// follower is itself the last, so there the itemid turns with dir.
    /// </summary>
    public static void SortUseGradeItem(Lenient.List<UseGradeItemData> list, ItemSort sort, ItemSortDir dir) => Sort(list, sort switch
    {
        ItemSort.StatusUp_GrowTarget => [sort, ItemSort.Common_Possession],
        ItemSort.Common_Possession => [sort, ItemSort.StatusUp_GrowTarget],
        _ => [sort],
    }, dir, ItemSortDir.Up, SortUseGradeItem);

    /// <summary>Whatever is not the count means what the item makes stronger.</summary>
    public static void SortUseGradeItem(Lenient.List<UseGradeItemData> list, ItemSort[]? sorts, ItemSortDir[]? dirs) => Sort(
        list, sorts, dirs,
        static (sort, a, b) => sort == ItemSort.Common_Possession
            ? Compare(a.itemInfo!.num, b.itemInfo!.num)
            : Compare((int)a.statusup_param, (int)b.statusup_param),
        static (a, b, dir) => Directed(Compare(a.itemInfo!.itemid, b.itemInfo!.itemid), dir));

    /// <summary>Sorts by a kind and those that follow it, which have a direction of their own.</summary>
    private static void Sort<T>(
        Lenient.List<T> list, ItemSort[] sorts, ItemSortDir dir, ItemSortDir following,
        Action<Lenient.List<T>, ItemSort[], ItemSortDir[]> sort)
    {
        var dirs = new ItemSortDir[sorts.Length];
        // Fill covers the first slot too, so the direction of the chosen kind has to be written
        // after it. Possession Down with three followers running Up gives Down, Up, Up, Up.
        Array.Fill(dirs, following);
        dirs[0] = dir;
        sort(list, sorts, dirs);
    }

    /// <param name="list">Sorted in place.</param>
    /// <param name="sorts">The kinds, the most important first.</param>
    /// <param name="dirs">The direction of each.</param>
    /// <param name="order">Compares in one kind.</param>
    /// <param name="last">Decides between equals, with the last direction.</param>
    private static void Sort<T>(
        Lenient.List<T> list, ItemSort[]? sorts, ItemSortDir[]? dirs, Order<T> order, Func<T, T, ItemSortDir, int> last)
    {
        // Null directions fail the length test as well. The comparison relies on this guard: each
        // kind has its dirs[i], and dirs[^1] exists.
        if (sorts is not { Length: > 0 } || dirs?.Length != sorts.Length)
            return;
        list.Sort((a, b) =>
        {
            for (int i = 0; i < sorts.Length; i++)
            {
                int found = order(sorts[i], a, b);
                // The first kind that differs settles it. Counts 5 and 2 under Down give 1, turned
                // to -1, so the 5 comes first.
                if (found != 0)
                    return Directed(found, dirs[i]);
            }

            return last(a, b, dirs[^1]);
        });
    }

    /// <summary>
    /// A subtraction could overflow for numbers far apart and give the wrong sign.
    /// </summary>
    private static int Compare(int a, int b) => a.CompareTo(b);

    private static int CompareItems(ItemData a, ItemData b) => Compare(a.item!.key, b.item!.key);

    /// <summary>
    /// Anything but Up reverses. A 0 stays 0, so a tie passes on to the next kind in both
    /// directions.
    /// </summary>
    private static int Directed(int order, ItemSortDir dir) => dir == ItemSortDir.Up ? order : -order;
}
