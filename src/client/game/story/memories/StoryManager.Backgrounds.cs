using System;
using Engine;
using proto;

namespace Paperlight;

/// <summary>What lies behind the pages of an event: the backgrounds of its book or else its own, which take turns.</summary>
public partial class StoryManager
{
    public const int RaidDefaultBgId = 6001;

    public void LoadEventBackground(bool is_raid, StoryBookContainer.Item? book, EventTopCacheInfo? top, int event_topid)
    {
        if (book is null)
        {
            int id = event_topid != 0 ? event_topid : top?.event_topid ?? 0;
            book = id == 0 ? null : StoryBookContainer.instance.Get(StoryId.BookId((int)StoryType.Event, id, EVENT_STORY_MIDDLE_NUM));
        }

        if (book is { bgid: not 0 } or { bgcardid: not 0 })
            LoadEventBackground(is_raid, book);
        else
            LoadEventBackground(is_raid, top);
    }

    public void LoadEventBackground(bool is_raid, StoryBookContainer.Item? book)
    {
        ResetEventBackGround(out int place);
        if (book is null)
        {
            Add(GetDefault(is_raid));
        }
        else
        {
            Add(Of(book.bgcardid));
            foreach (int card in (ReadOnlySpan<int>)[book.bgcardid2, book.bgcardid3, book.bgcardid4])
            {
                if (card == 0)
                    break;
                Add(Of(card));
            }
        }

        Show(place);

        BackGroundManager.BGInfo Of(int card) => new() { is_mask = book.bgmask, bgtype = book.bgtype, bgid = book.bgid, cardid = card };
    }

    /// <summary>
    /// The cards of the event's stories, each on a background; the last background serves all that have none of their own.
    /// </summary>
    public void LoadEventBackground(bool is_raid, EventTopCacheInfo? top)
    {
        ResetEventBackGround(out int place);
        if (top?.page_backgrounds is { Length: > 0 } backgrounds)
        {
            var cards = EventTopCacheInfoEx.GetEventTopCardImageIDs(top);
            for (int i = 0; i < int.Max(backgrounds.Length, cards.Count); i++)
            {
                var background = backgrounds[int.Min(i, backgrounds.Length - 1)];
                Add(new BackGroundManager.BGInfo
                {
                    is_mask = background.mask != 0,
                    bgtype = background.bgtype,
                    bgid = background.bgid,
                    cardid = i < cards.Count ? cards.datas[i] : 0,
                });
            }
        }
        else
        {
            Add(GetDefault(is_raid));
        }

        Show(place);
    }

    public void LoadEventBackground(int index) => BackGroundManager.instance.ChangeBackGround(index, false);

    public void ResetEventBackGround() => ResetEventBackGround(out _);

    /// <summary>To be called once a frame.</summary>
    public void UpdateEventBackGround(Action? cb) => BackGroundManager.instance.UpdateBackGround(cb);

    /// <summary>The card on the background that is shown, or else the background itself; 0 for none.</summary>
    public int GetEventRewardImageId()
    {
        var backgrounds = BackGroundManager.instance;
        if ((uint)backgrounds.bgIndex >= (uint)backgrounds.bgInfoList.Count)
            return 0;
        var shown = backgrounds.bgInfoList.datas[backgrounds.bgIndex];
        return shown.cardid > 0 ? shown.cardid : shown.bgid;
    }

    /// <param name="place">Where the turns had come to. Who loads the same backgrounds again goes on there.</param>
    private static void ResetEventBackGround(out int place)
    {
        var backgrounds = BackGroundManager.instance;
        place = backgrounds.bgIndex;
        backgrounds.ResetBGInfo();
        backgrounds.bgInterval = OutGameSettings.instance.uiSettings.eventStoryBackgroundInterbal;
        backgrounds.bgLastTime = Time.Realtime;
    }

    private static void Add(BackGroundManager.BGInfo info) => BackGroundManager.instance.bgInfoList.Add(info);

    private static BackGroundManager.BGInfo GetDefault(bool isRaid) => new() { bgid = isRaid ? RaidDefaultBgId : 0 };

    private void Show(int place) => LoadEventBackground(place < BackGroundManager.instance.bgInfoList.Count ? place : 0);
}
