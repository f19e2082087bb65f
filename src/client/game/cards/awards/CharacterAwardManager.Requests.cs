using System;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>
/// What the server knows of the event. Where there is nothing to ask about, the callback gets <see cref="ERR_TYPE.INVALID"/> at once.
/// </summary>
public partial class CharacterAwardManager
{
    public GetEventVoteTopReceiveData? voteTopData { get; private set; }

    /// <summary>Of the selected category.</summary>
    public HistoryData? voteCategoryHistoryData { get; private set; }

    /// <summary>Who can be voted for, by category.</summary>
    public EventVoteCategoryEntryCharaTopReceiveData?[]? voteCategoryEntryCharaDatas { get; private set; }

    /// <summary>Who voted most for a character.</summary>
    public GetEventVoteCategoryRankingCharaUserReceiveData? voteCategoryRankingCharaUserData { get; private set; }

    public GetEventGachaBoxReceiveData? voteGachaBoxData { get; private set; }

    /// <summary>Past events. They outlast a turn to another event.</summary>
    public GetMemoriesEventVoteListReceiveData? voteMemoriesListData { get; private set; }

    /// <inheritdoc cref="voteMemoriesListData"/>
    public GetMemoriesEventVoteCeremonyReceiveData? voteMemoriesCeremonyData { get; private set; }

    /// <summary>The pages of the interim ranking that were asked for, one after the other.</summary>
    public Lenient.List<EventVoteCategoryRankingInfo> rankingInterimReportList { get; } = new();

    /// <summary>When the interim ranking was counted.</summary>
    public long rankingInterimReportSummaryTime { get; private set; }

    /// <summary>The pages of the final ranking that were asked for, one after the other.</summary>
    public Lenient.List<EventVoteCategoryRankingInfo> rankingResultList { get; } = new();

    public void ClearRankingResult()
    {
        rankingInterimReportList.Clear();
        rankingResultList.Clear();
        rankingInterimReportSummaryTime = 0;
    }

    public void SendGetEventVoteTop(Action<ERR_TYPE>? cb, WarningCallback? cb_warning = null)
    {
        voteTopData = null;
        if (voteEventTopCache is not { } top)
        {
            cb?.Invoke(ERR_TYPE.INVALID);
            return;
        }

        SocialsvProtoGen.Send(new GetEventVoteTopSendData { event_topid = top.event_topid }, Current<GetEventVoteTopReceiveData>(data =>
        {
            voteTopData = data;
            cb?.Invoke(ERR_TYPE.NONE);
        }), cb_warning);
    }

    public void SendGetEventVoteCategoryHistory(Action<ERR_TYPE>? cb, WarningCallback? cb_warning = null)
    {
        voteCategoryHistoryData = null;
        if (selectVoteCategoryEventTopCache is not { } category)
        {
            cb?.Invoke(ERR_TYPE.INVALID);
            return;
        }

        SocialsvProtoGen.Send(
            new GetEventVoteCategoryHistorySendData { event_topid = category.event_topid },
            Current<GetEventVoteCategoryHistoryReceiveData>(data =>
            {
                voteCategoryHistoryData = MakeHistory(data, category.schedule?.open_time ?? 0);
                cb?.Invoke(ERR_TYPE.NONE);
            }), cb_warning);
    }

    /// <summary>A page that is there already is not asked for again.</summary>
    public void SendGetEventVoteCategoryRankingInterimReport(
        int page, Action<ERR_TYPE, GetEventVoteCategoryRankingInterimReportReceiveData?>? cb, WarningCallback? cb_warning = null)
    {
        if (selectVoteCategoryEventTopCache is not { } category || IsLoaded(rankingInterimReportList, page))
        {
            cb?.Invoke(selectVoteCategoryEventTopCache is null ? ERR_TYPE.INVALID : ERR_TYPE.NONE, null);
            return;
        }

        SocialsvProtoGen.Send(
            new GetEventVoteCategoryRankingInterimReportSendData { event_topid = category.event_topid, list_idx = page },
            Current<GetEventVoteCategoryRankingInterimReportReceiveData>(data =>
            {
                rankingInterimReportList.AddArray(data.info);
                rankingInterimReportSummaryTime = data.summary_time is [var time, ..] ? time : 0;
                cb?.Invoke(ERR_TYPE.NONE, data);
            }), cb_warning);
    }

    /// <inheritdoc cref="SendGetEventVoteCategoryRankingInterimReport"/>
    public void SendGetEventVoteCategoryRankingResult(
        int page, Action<ERR_TYPE, GetEventVoteCategoryRankingResultReceiveData?>? cb, WarningCallback? cb_warning = null)
    {
        if (selectVoteCategoryEventTopCache is not { } category || IsLoaded(rankingResultList, page))
        {
            cb?.Invoke(selectVoteCategoryEventTopCache is null ? ERR_TYPE.INVALID : ERR_TYPE.NONE, null);
            return;
        }

        SocialsvProtoGen.Send(
            new GetEventVoteCategoryRankingResultSendData { event_topid = category.event_topid, list_idx = page },
            Current<GetEventVoteCategoryRankingResultReceiveData>(data =>
            {
                rankingResultList.AddArray(data.info);
                cb?.Invoke(ERR_TYPE.NONE, data);
            }), cb_warning);
    }

    public void SendEventVoteCategoryEntryCharaTop(Action<ERR_TYPE>? cb, WarningCallback? cb_warning = null)
    {
        // The player may have chosen another category by the time of the answer.
        int index = selectCategoryIndex;
        if (voteCategoryEntryCharaDatas is { } all && (uint)index < (uint)all.Length)
            all[index] = null;
        if (selectVoteCategoryEventTopCache is not { } category)
        {
            cb?.Invoke(ERR_TYPE.INVALID);
            return;
        }

        SocialsvProtoGen.Send(
            new EventVoteCategoryEntryCharaTopSendData { event_topid = category.event_topid },
            Current<EventVoteCategoryEntryCharaTopReceiveData>(data =>
            {
                voteCategoryEntryCharaDatas![index] = data;
                cb?.Invoke(ERR_TYPE.NONE);
            }), cb_warning);
    }

    public void SendGetEventVoteCategoryRankingCharaUser(
        EventVoteCharaInfo chara_info, Action<ERR_TYPE>? cb, WarningCallback? cb_warning = null)
    {
        voteCategoryRankingCharaUserData = null;
        if (selectVoteCategoryEventTopCache is not { } category)
        {
            cb?.Invoke(ERR_TYPE.INVALID);
            return;
        }

        SocialsvProtoGen.Send(
            new GetEventVoteCategoryRankingCharaUserSendData { event_topid = category.event_topid, charaid = chara_info.charaid },
            Current<GetEventVoteCategoryRankingCharaUserReceiveData>(data =>
            {
                voteCategoryRankingCharaUserData = data;
                cb?.Invoke(ERR_TYPE.NONE);
            }), cb_warning);
    }

    /// <param name="chara_info">For whom; it gets the new number of the player's votes.</param>
    /// <param name="count">How many tickets.</param>
    /// <param name="cb">Called when the votes have been counted.</param>
    /// <param name="cb_warning">Called when they have not.</param>
    public void SendUseEventVoteTicket(EventVoteCharaInfo chara_info, int count, Action<ERR_TYPE>? cb, WarningCallback? cb_warning = null)
    {
        if (selectVoteCategoryEventTopCache is not { } category)
        {
            cb?.Invoke(ERR_TYPE.INVALID);
            return;
        }

        var votes = new UseEventVoteTicketSendData
        {
            event_topid = category.event_topid, charaid = chara_info.charaid, self_count = chara_info.self_count, add_count = count,
        };
        SocialsvProtoGen.Send(votes, data =>
        {
            chara_info.self_count = data.self_count;
            cb?.Invoke(ERR_TYPE.NONE);
        }, cb_warning);
    }

    public void SendGetMemoriesEventVoteList(Action? cb, WarningCallback? cb_warning = null)
    {
        voteMemoriesListData = null;
        SocialsvProtoGen.Send(new GetMemoriesEventVoteListSendData(), data =>
        {
            voteMemoriesListData = data;
            cb?.Invoke();
        }, cb_warning);
    }

    public void SendGetMemoriesEventVoteCeremony(int event_topid, Action? cb, WarningCallback? cb_warning = null)
    {
        voteMemoriesCeremonyData = null;
        SocialsvProtoGen.Send(new GetMemoriesEventVoteCeremonySendData { event_topid = event_topid }, data =>
        {
            voteMemoriesCeremonyData = data;
            cb?.Invoke();
        }, cb_warning);
    }

    private static bool IsLoaded(Lenient.List<EventVoteCategoryRankingInfo> rows, int page) =>
        rows.Count > 0 && page < rows.Count / RESULT_1PAGE_ITEM_COUNT;

    /// <summary>Takes an answer only as long as it is about the event that is shown.</summary>
    private SocialsvProtoGen.RecvSuccessCallback<T> Current<T>(Action<T> take)
    {
        int own = generation;
        return data =>
        {
            if (own == generation && this != null)
                take(data);
        };
    }
}
