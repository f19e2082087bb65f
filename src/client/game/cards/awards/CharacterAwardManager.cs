using System;
using cache;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>
/// One event in which players vote for their favourite characters, in several categories: what is known of it, of the category that a
/// screen has chosen, and of its rankings. <see cref="UpdateCache"/> turns to another event; what the server still answers about the last
/// one is dropped.
/// </summary>
public partial class CharacterAwardManager : SceneSingleton<CharacterAwardManager>
{
    /// <summary>Rows on a page of a ranking.</summary>
    public static readonly int RESULT_1PAGE_ITEM_COUNT = 100;

    /// <summary>How favourites look when they hear it.</summary>
    public static readonly int FINALRESULT_FACIAL_ID = 12;

    /// <summary>The category that the screen shows, as an index of the arrays here.</summary>
    public int selectCategoryIndex;

    /// <summary>Kept for the screens.</summary>
    public int focusCharaID = -1;

    /// <inheritdoc cref="focusCharaID"/>
    public EventVoteCharaInfo? selectCharaInfo;

    /// <summary>Counts the events that were turned to.</summary>
    private int generation;

    public enum ERR_TYPE
    {
        NONE,

        /// <summary>There is nothing to ask about.</summary>
        INVALID,
    }

    public EventTopCacheInfo? voteEventTopCache { get; private set; }

    public EventVoteTopCache? voteCache { get; private set; }

    /// <summary>By category; none for one that is not known.</summary>
    public EventTopCacheInfo?[]? voteCategoryEventTopCaches { get; private set; }

    /// <inheritdoc cref="voteCategoryEventTopCaches"/>
    public EventVoteCategoryCache?[]? voteCategoryCaches { get; private set; }

    public EventTopCacheInfo? selectVoteCategoryEventTopCache => Selected(voteCategoryEventTopCaches);

    public EventVoteCategoryCache? selectVoteCategoryCache => Selected(voteCategoryCaches);

    public EventVoteCategoryEntryCharaTopReceiveData? selectVoteCategoryEntryCharaData => Selected(voteCategoryEntryCharaDatas);

    public FilterSortData? selectVoteCategoryFilterSortData => Selected(filterSortDatas);

    public EventVoteCategoryInfo? selectVoteCategoryInfo => Selected(voteTopData?.categorys);

    public int selectVoteCategoryTicketNum => CountMoney(RewardType.MoneyVoteTicket);

    public int selectVoteCategoryPointNum => CountMoney(RewardType.MoneyEventPoint);

    /// <summary>Turns to an event that is announced or held; -1 for the first one.</summary>
    public void UpdateCache(int event_top_id)
    {
        Forget();
        voteEventTopCache = GetVoteTopCache(event_top_id, true);
        voteCache = voteEventTopCache?.vote[0];
        voteCategoryEventTopCaches = GetVoteCategoryTopCaches();
        if (voteCategoryEventTopCaches is not { } categories)
            return;
        voteCategoryCaches = Array.ConvertAll(categories, static category => category?.vote_category[0]);
        voteCategoryEntryCharaDatas = new EventVoteCategoryEntryCharaTopReceiveData?[categories.Length];
        filterSortDatas = Array.ConvertAll(categories, static _ => new FilterSortData());
    }

    /// <summary>
    /// 0 while the category is open, 1 while it is announced, 2 when others are still open, 3 when all are over, 4 when the results are
    /// out; -1 for nothing of that.
    /// </summary>
    public int GetOpenState(EventTopCacheInfo? category_topcache)
    {
        if (voteEventTopCache is null || category_topcache is null || voteCache is null)
            return -1;
        if (UnixTime.Now >= voteCache.result_start_time)
            return 4;
        if (EventTopCacheInfoEx.IsOpen(category_topcache))
            return 0;
        if (EventTopCacheInfoEx.IsNotice(category_topcache))
            return 1;
        if (!EventTopCacheInfoEx.IsAfter(category_topcache))
            return -1;
        bool areOthersOpen = Array.Exists(voteCategoryEventTopCaches ?? [], other =>
            other is not null && other.event_topid != category_topcache.event_topid && !EventTopCacheInfoEx.IsAfter(other));
        return areOthersOpen ? 2 : 3;
    }

    protected override void OnCreated()
    {
        Forget();
        base.OnCreated();
    }

    private static EventTopCacheInfo? GetVoteTopCache(int event_top_id, bool open_only)
    {
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            if (top.vote is [_, ..] && (event_top_id == -1 || top.event_topid == event_top_id)
                && (!open_only || EventTopCacheInfoEx.IsNotice(top) || EventTopCacheInfoEx.IsHeld(top)))
                return top;
        }

        return null;
    }

    /// <summary>In the order in which the event names them.</summary>
    private EventTopCacheInfo?[]? GetVoteCategoryTopCaches()
    {
        if (voteCache?.event_topids is not [_, ..] ids)
            return null;
        var found = new EventTopCacheInfo?[ids.Length];
        foreach (var top in PlayerData.Store?.event_top_cache ?? [])
        {
            int index = top.vote_category is [_, ..] ? Array.IndexOf(ids, top.event_topid) : -1;
            if (index >= 0)
                found[index] = top;
        }

        return found;
    }

    private T? Selected<T>(T?[]? all) where T : class =>
        all is not null && (uint)selectCategoryIndex < (uint)all.Length ? all[selectCategoryIndex] : null;

    private int CountMoney(RewardType type) =>
        selectVoteCategoryEventTopCache is { } category && UserManager.isValid
            ? (int)UserManager.instance.GetMoney(type, category.event_topid) : 0;

    private void Forget()
    {
        generation++;
        voteEventTopCache = null;
        voteCache = null;
        voteCategoryEventTopCaches = null;
        voteCategoryCaches = null;
        voteTopData = null;
        voteCategoryHistoryData = null;
        ClearRankingResult();
        voteCategoryEntryCharaDatas = null;
        voteCategoryRankingCharaUserData = null;
        voteGachaBoxData = null;
        selectCategoryIndex = 0;
        filterSortCharaList.Clear();
        selectCharaInfo = null;
        filterSortDatas = null;
    }
}
