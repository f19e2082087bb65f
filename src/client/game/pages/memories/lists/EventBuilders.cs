/*
 * Fills StoryListItem2 items with a cover, a label, a title and the event that a press sends. Each
 * builder takes its group from StoryManager.largeItems by index and leaves the item alone if there
 * is none. EventSideTopBuilder relies on the event's book, EventTopBuilder on what FindEventTop
 * knows of the event, and MemoriesExtraLargeBuilder on the group's category, where GetCeremonies
 * tells ceremonies from stories.
 */
using cache;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Events whose stories the player has.</summary>
public sealed class EventSideTopBuilder : StoryListItem2.IBuilder
{
    public void Build(StoryListItem2 item, int index, int x_index, int y_index)
    {
        if (!StoryManager.isValid || StoryEntry.Get(StoryManager.instance.largeItems, index) is not { } group)
            return;
        // A copy, since a guild label cuts it down to its last word. "Guild Battle Autumn" becomes
        // " Autumn", with the space kept; a title without a space stays whole, because -1 is
        // raised to 0.
        string title = group.title;
        var book = StoryEntry.FindBook(group.x, group.llll, 1);
        // A missing book and a book without an image both fall back to NoImage.
        item.SetEventChapterIcon(
            LoadSupportUtility.GetEventCoverTmbAssetPath(book is { imageid: > 0 } ? book.imageid : EventChapterBuilder.NoImage));
        if (book is not null)
        {
            var label = book.label.Length > 0 ? item.FindLabel(book.label) : null;
            item.ShowLabel(label);
            item.ShowExtra(false);
            // All battles of guilds share their first words.
            if (label != null && label == item.go_EventLabelGuild)
                title = title[int.Max(title.LastIndexOf(' '), 0)..];
        }

        item.Lead("ToEventStoryTop", group.llll);
        item.txt_LabelMain.Content = title;
    }
}

/// <summary>Events that are on, each with the way to what is played there.</summary>
public sealed class EventTopBuilder : StoryListItem2.IBuilder
{
    public void Build(StoryListItem2 item, int index, int x_index, int y_index)
    {
        if (!StoryManager.isValid || StoryEntry.Get(StoryManager.instance.largeItems, index) is not { } group)
            return;
        if (StoryManager.FindEventTop(group.llll) is not { } top)
        {
            if (StoryEntry.FindBook(group.x, group.llll, 1) is { } book)
                item.SetEventChapterIcon(GetCover(book.imageid));
            return;
        }

        var (label, leads) = Describe(item, top);
        item.SetEventChapterIcon(GetCover(top.imageid));
        item.ShowExtra(false);
        item.ShowLabel(label);
        item.Lead(leads, group.llll);
        item.txt_LabelMain.Content = group.title;
    }

    /// <summary>
    /// An image number of 0 or less gets the NoImage cover.
    /// </summary>
    private static AssetPath GetCover(int image) =>
        LoadSupportUtility.GetEventCoverTmbAssetPath(image > 0 ? image : EventChapterBuilder.NoImage);

    private static (SceneObject? Label, string Leads) Describe(StoryListItem2 item, EventTopCacheInfo top)
    {
        // Changes the label only for raids and plain stories; the other kinds look the same when
        // held again.
        bool isAgain = top.story_republishes is { Length: > 0 };
        // The first match wins, so the order is a ranking: an event with both guild battles and
        // raids is shown as a guild battle. The pattern [_, ..] needs at least one element, so
        // null and empty arrays fall through.
        return top switch
        {
            { guild_battles: [_, ..] } => (item.go_EventLabelGuild, "ToGuildBattle"),
            { arena_classes: [_, ..] } => (item.go_EventLabelPvp, ""),
            { recapture_battle: [_, ..] } => (item.go_EventLabelGuild, "ToRecaptureBattle"),
            { worlds: [_, ..] } => (item.go_EventLabelWorld, "ToWorldStepupCount"),
            { vote: [_, ..] } => (item.go_EventLabelCharacterAward, "ToCharacterAward"),
            { raids: [_, ..] } => (isAgain ? item.go_EventLabelReprintRaid : item.go_EventLabelRaid, "ToRaid"),
            _ => (isAgain ? item.go_EventLabelReprintStory : item.go_EventLabelStory, "ToEventStoryTop"),
        };
    }
}

/// <summary>
/// What else there is to see again: groups of stories, then kinds of ceremonies and the book of the characters, which have a number below 0
/// in place of a category.
/// </summary>
public sealed class MemoriesExtraLargeBuilder : StoryListItem2.IBuilder
{
    internal const int CharacterBook = -1;
    internal const int GuildLeagues = -2;
    internal const int ArenaTournaments = -3;
    internal const int Votes = -4;

    public void Build(StoryListItem2 item, int index, int x_index, int y_index)
    {
        if (!StoryManager.isValid || StoryEntry.Get(StoryManager.instance.largeItems, index) is not { } group)
            return;
        // Comes first because the character book has neither a story book nor ceremonies, and the
        // lookup below would find nothing to show for it.
        if (group.x == CharacterBook)
        {
            int cover = OutGameSettings.instance.uiSettings.memoriesLyrinBookCoverID;
            Show(item, Utility.Text("lyrinbook", 1), LoadSupportUtility.GetStoryCoverIconAssetPath(cover));
            item.Lead("LyrinBook", 0);
            return;
        }

        var kind = GetCeremonies(group.x);
        // The pattern var (_, events) does not match null, so it also tells ceremonies from story
        // groups. A kind with no events yet gets no book, and the item is then left unfilled.
        var book = kind is var (_, events) ? FindCeremonyBook(events) : StoryEntry.FindBook(group.x, group.llll, 1);
        if (book is null)
            return;
        bool isEncore = group.x == (int)StoryType.Reproduce;
        int image = StoryEntry.Image(book);
        // Ceremonies are named by their text number, other groups by their own title. Ceremonies
        // and encores use event covers, the rest story covers.
        Show(
            item,
            kind is var (text, _) ? Utility.Text("memories_extra", text) : group.title,
            kind is not null || isEncore
                ? LoadSupportUtility.GetEventCoverTmbAssetPath(image) : LoadSupportUtility.GetStoryCoverIconAssetPath(image));
        // Sends the place in largeItems, not a category or a series number.
        item.Lead("Chapter", index);
        if (!isEncore)
            return;
        // Has to follow Show, which clears the label.
        item.ShowLabel(item.go_EventLabelReproduce);
        TemplateParts.Write(item.txt_ReproduceLabel, Utility.Text("memories_reproduce_title2", book.volume));
    }

    /// <summary>What a kind of ceremonies is called, and the events that had one; null for any other entry.</summary>
    internal static (int Text, int[] Events)? GetCeremonies(int kind)
    {
        // Missing list data turns into an empty array, so the kind is still known as a ceremony;
        // null is kept for entries that are none.
        var stories = StoryManager.instance;
        return kind switch
        {
            GuildLeagues => (10, stories.guildBattleLeagueListData?.event_topids ?? []),
            ArenaTournaments => (11, stories.arenaLeagueTournamentListData?.event_topids ?? []),
            Votes => (12, stories.voteListData?.event_topids ?? []),
            _ => null,
        };
    }

    /// <summary>That of the first event.</summary>
    internal static StoryBookContainer.Item? FindCeremonyBook(int[] events) =>
        events.Length > 0 ? StoryEntry.FindBook((int)StoryType.Event, events[0], 1) : null;

    private static void Show(StoryListItem2 item, string title, AssetPath icon)
    {
        item.txt_LabelMain.Content = title;
        item.SetEventChapterIcon(icon);
        item.ShowLabel(null);
        item.ShowExtra(true);
    }
}
