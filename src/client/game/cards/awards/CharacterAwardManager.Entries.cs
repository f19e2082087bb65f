using System;
using Engine;
using proto;

namespace Paperlight;

/// <summary>Who can be voted for, as the player sorts them.</summary>
public partial class CharacterAwardManager
{
    /// <summary>Of the selected category, after <see cref="CreateFilterSortEntryCharaList"/>.</summary>
    public Lenient.List<EventVoteCharaInfo> filterSortCharaList { get; } = new();

    /// <summary>By category.</summary>
    public FilterSortData[]? filterSortDatas { get; private set; }

    public void ClearFilterSort()
    {
        foreach (var data in filterSortDatas ?? [])
            data.Clear();
    }

    /// <summary>Those whose name fits, in the order that the player has chosen.</summary>
    public void CreateFilterSortEntryCharaList()
    {
        filterSortCharaList.Clear();
        if (selectVoteCategoryEntryCharaData?.chara_infos is not { } entries || selectVoteCategoryFilterSortData is not { } wish)
            return;
        string filter = CharaUtility.GetFilterCharacterName(wish.filter_name);
        foreach (var entry in entries)
        {
            if (!CharaUtility.IsFilterName(filter, CharaContainer.instance.Get(entry.charaid)))
                filterSortCharaList.Add(entry);
        }

        if (Enum.IsDefined(wish.sort))
            filterSortCharaList.Sort((a, b) => Compare(a, b, wish.sort));
    }

    /// <summary>No two are equal, or they would change places whenever the list is made.</summary>
    private static int Compare(EventVoteCharaInfo a, EventVoteCharaInfo b, FilterSortData.Sort sort)
    {
        int order = sort switch
        {
            FilterSortData.Sort.Vote when a.self_count != b.self_count => b.self_count.CompareTo(a.self_count),
            FilterSortData.Sort.Vote => a.sort_order.CompareTo(b.sort_order),
            FilterSortData.Sort.CharaID => BookNumber(a).CompareTo(BookNumber(b)),
            _ => FoldedText.Compare(Kana(a), Kana(b)),
        };
        return order != 0 ? order : a.charaid.CompareTo(b.charaid);
    }

    private static int BookNumber(EventVoteCharaInfo entry) =>
        CharaContainer.instance.Get(entry.charaid) is { lyrinBookSortID: not 0 } row ? row.lyrinBookSortID : entry.charaid;

    private static string Kana(EventVoteCharaInfo entry) => CharaContainer.instance.Get(entry.charaid)?.kana ?? "";

    /// <summary>Which names are wanted, and in which order.</summary>
    public class FilterSortData
    {
        public string filter_name = "";
        public Sort sort;

        public enum Sort
        {
            /// <summary>Those first whom the player has voted for most.</summary>
            Vote,
            CharaID,
            Name,
        }

        public void Clear() => (filter_name, sort) = ("", Sort.Vote);

        public FilterSortData Clone() => new() { filter_name = filter_name, sort = sort };
    }
}
