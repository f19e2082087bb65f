using System;
using proto;

namespace Paperlight;

/// <summary>What the player has voted, day by day.</summary>
public partial class CharacterAwardManager
{
    /// <summary>The newest day is in front, and in front of each day its heading, which the present day does not have yet.</summary>
    private static HistoryData MakeHistory(GetEventVoteCategoryHistoryReceiveData data, long open_time)
    {
        var history = new HistoryData { data = data };
        if (data.histories is not [_, ..] votes)
            return history;
        Array.Sort(votes, static (a, b) => b.history_time.CompareTo(a.history_time));
        int current = GetDay(votes[^1].history_time);
        for (int i = votes.Length - 1; i >= 0; i--)
        {
            int day = GetDay(votes[i].history_time);
            EndDays(day);
            history.itemList.Insert(0, new HistoryItemData { type = HistoryItemData.TYPE.HISTORY, day = day, info = votes[i] });
        }

        EndDays(GetDay(UnixTime.Now));
        return history;

        int GetDay(long time) => Utility.GetProgressDay(open_time, time) + 1;

        void EndDays(int next)
        {
            if (current >= next)
                return;
            history.itemList.Insert(0, new HistoryItemData { type = HistoryItemData.TYPE.DATE, day = current, start_time = open_time });
            current = next;
        }
    }

    /// <summary>A row of the list: a vote, or the heading of a day.</summary>
    public class HistoryItemData
    {
        public TYPE type;
        public long start_time;
        public int day = -1;
        public VoteCategoryHistoryInfo? info;

        public enum TYPE
        {
            DATE,
            HISTORY,
        }
    }

    public class HistoryData
    {
        public readonly Lenient.List<HistoryItemData> itemList = new();
        public GetEventVoteCategoryHistoryReceiveData? data;
    }
}
