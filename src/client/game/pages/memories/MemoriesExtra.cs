/*
 * Shows groups of stories, kinds of ceremonies and the character album in one list, and in the
 * same list the contents of the opened group or kind. The field display says which of these is
 * seen, and Stories.selectStoryId which story or event; UpdateDisplay draws from both. OnPretreat
 * first asks for the lists of ceremonies, since ShowGroups offers only kinds that have some.
 * Several lists arrive through callbacks, so the rows are filled there and not when the method
 * returns.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;
using Quarn;
using static Paperlight.MemoriesExtraLargeBuilder;

namespace Paperlight;

/// <summary>
/// All that belongs to no other book: first groups of stories, kinds of ceremonies and the album of the characters, then what is in one of
/// them.
/// </summary>
public partial class MemoriesExtra : Page
{
    private const string Quiz = "QuizTop";

    public DynamicList lst_Items = null!;

    /// <summary>Where the list is, and where what is alone in it stands large.</summary>
    public RectTransform rt_Many = null!;

    public RectTransform rt_One = null!;

    // What stands over the second list.
    public SceneObject go_Title = null!;
    public TextEx txt_ChapterTitle = null!;

    /// <summary>Leads to the quiz of an event, in versions of the game that have one.</summary>
    public SceneObject? go_ToQuizBtn;

    /// <summary>
    /// Starts as CHAPTER, unless OnInitialize gets a story id and opens that story's group
    /// directly.
    /// </summary>
    private DISPLAY display;

    /// <summary>The page that the player came from, and what was shown there.</summary>
    private string lastPageName = "";
    private int lastPageParam;

    /// <summary>The player is on the way home, and is not asked about quizzes.</summary>
    private bool isHomeReturn;

    private enum DISPLAY
    {
        CHAPTER,
        STORY,
        GUILDBATTLELEAGUE,
        ARENALEAGUETORNAMENT,
        VOTE,
    }

    private static StoryManager Stories => StoryManager.instance;

    /// <summary>
    /// Taken from the selected story, so selectStoryId has to be set before the story view is
    /// drawn.
    /// </summary>
    private static int SelectedEvent => StoryId.LargeId(Stories.selectStoryId);

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // The requests run one after the other. Each goes on to the next even when it is refused,
        // so one missing list does not stop the others, and isHomeReturn is read only after the
        // third answer.
        GetGuildBattleLeagueList(() => GetArenaLeagueList(() => GetVoteList(() => isHomeReturn = GameManager.instance.IsHomeReturn())));
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        (lastPageName, lastPageParam) = (ev is { name: "[BACK]", page: Quiz } ? "" : ev.page ?? "", ev.id);
        if (lastPageName == Quiz && header is { } bar)
            bar.help = Header.Help.Memories;
        // An id other than 0 names a story, and its group opens at once without the list of
        // groups.
        if (ev.id != 0)
            (display, Stories.selectStoryId) = (DISPLAY.STORY, ev.id);
        UpdateDisplay();
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // Neither display nor selectStoryId is reset, so after a story the same view comes back
        // with the list at that story.
        UpdateDisplay();
        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Chapter":
                Open(StoryEntry.Get(Stories.largeItems, ev.id));
                return true;
            case "ToStory":
                Stories.selectStoryId = ev.id;
                TaleReplay.Play(ev.id, this);
                return true;
            case "ToGuildBattleLeague":
                PlayGuildBattleLeagueCeremony(ev.id);
                return true;
            case "ToArenaLeagueTournament":
                PlayArenaLeagueTournamentCeremony(ev.id);
                return true;
            case "ToVote":
                PlayVoteCeremony(ev.id);
                return true;
            // The quiz page needs the event's top id. The event is changed here and then left to
            // the base page.
            case "ToQuiz":
                ev.id = StoryId.EventTopId(SelectedEvent);
                break;
            // The order of the three back cases matters: the list of groups leaves for MemoriesTop
            // first of all, then a visit from the quiz goes back there, and any other view returns
            // to the groups.
            case "[BACK]" when display == DISPLAY.CHAPTER:
                PageManager.instance.mainContext?.Change("MemoriesTop");
                return true;
            // After a "[BACK]" from the quiz OnInitialize leaves lastPageName empty, so this does
            // not match. Otherwise the two pages would send the player to and fro.
            case "[BACK]" when lastPageName == Quiz:
                PostEvent("ToQuiz", lastPageParam);
                return true;
            case "[BACK]":
                display = DISPLAY.CHAPTER;
                UpdateDisplay();
                return true;
        }

        return base.OnEvent(ev);
    }

    private void Open(Detail.LargeItem? group)
    {
        switch (group)
        {
            // Groups of stories have x from 0 up, while the kinds of ceremonies are negative
            // constants, so this case cannot catch them.
            case { x: >= 0 }:
                // Opens with chapter 1, the one whose book ShowGroups requires before it lists a
                // group.
                Stories.selectStoryId = StoryId.CreateStoryId(group.x, group.llll, 1, 0);
                display = DISPLAY.STORY;
                break;
            case { x: GuildLeagues }:
                display = DISPLAY.GUILDBATTLELEAGUE;
                break;
            case { x: ArenaTournaments }:
                display = DISPLAY.ARENALEAGUETORNAMENT;
                break;
            case { x: Votes }:
                display = DISPLAY.VOTE;
                break;
            // Without an entry, or with another kind, the view stays as it is and is not drawn
            // again.
            default:
                return;
        }

        UpdateDisplay();
    }

    private void UpdateDisplay()
    {
        // Hidden for every view first; only ShowStories turns it on again.
        ShowQuiz(false);
        go_Title.SetActive(display != DISPLAY.CHAPTER);
        switch (display)
        {
            case DISPLAY.CHAPTER:
                ShowGroups();
                break;
            case DISPLAY.STORY:
                ShowStories();
                break;
            case DISPLAY.GUILDBATTLELEAGUE:
                ShowCeremonies(GuildLeagues, new MemoriesExtraGuildBattleLeagueSmallBuilder());
                break;
            case DISPLAY.ARENALEAGUETORNAMENT:
                ShowCeremonies(ArenaTournaments, new MemoriesExtraArenaLeagueSmallBuilder());
                break;
            case DISPLAY.VOTE:
                ShowCeremonies(Votes, new MemoriesExtraVoteSmallBuilder());
                break;
        }
    }

    /// <summary>The newest group first, then each kind of ceremony that there was, and the album.</summary>
    private void ShowGroups()
    {
        var settings = OutGameSettings.instance;
        BackGroundManager.instance.LoadImage(settings.bgFadeTime, settings.story.bg_name_extra);
        StoryListItem2.builder = new MemoriesExtraLargeBuilder();
        Stories.GetLargeItems((int)StoryType.Other, groups =>
        {
            // Groups without a book for chapter 1 are left out, and the highest sortid comes
            // first.
            var written = groups.Where(static group => StoryEntry.FindBook(group.x, group.llll, 1) is not null)
                .OrderByDescending(static group => group.sortid);
            // With guild leagues and votes but no tournaments this gives GuildLeagues, Votes,
            // CharacterBook. The album stands outside the condition and is there even when no
            // ceremony is.
            int[] others = [.. ((int[])[GuildLeagues, ArenaTournaments, Votes]).Where(
                static kind => GetCeremonies(kind) is (_, { Length: > 0 })), CharacterBook];
            // The query reads groups lazily, but its results are gathered before SetArray replaces
            // the content. The entries go back into the list that was handed in because the
            // "Chapter" event finds them by index in Stories.largeItems.
            groups.SetArray([.. written, .. others.Select(static kind => new Detail.LargeItem(kind, 0, true))]);
            Fill(groups.Count, nameof(StoryListItem2));
        });
    }

    private void ShowStories()
    {
        int mm = StoryId.MiddleId(Stories.selectStoryId);
        var book = StoryEntry.FindBook((int)StoryType.Other, SelectedEvent, mm);
        txt_ChapterTitle.Content = book?.title ?? "";
        var quizzes = QuizManager.instance;
        float fadeTime = OutGameSettings.instance.bgFadeTime;
        // A quiz's background goes before that of the book. With neither, the present one stays.
        if (quizzes.GetQuizCacheAll(SelectedEvent) is { } quiz)
            BackGroundManager.instance.LoadImage(fadeTime, LoadSupportUtility.GetQuizBGAssetPath(quiz.bgid));
        else if (book is not null)
            BackGroundManager.instance.LoadImage(fadeTime, book.bgid, book.bgmask);
        // Without a quiz to ask about, the information of an earlier one is cleared and the
        // stories are shown at once.
        if (isHomeReturn || !quizzes.IsQuizEventTopId(SelectedEvent))
        {
            quizzes.ClearEventNowQuizStoryIdInfo();
            Show();
            return;
        }

        ShowQuiz(true);
        // Ends the hold on the page when called, so the answer and the refusal both have to call
        // it, and do so first.
        var answered = Hold();
        quizzes.SendGetEventNowQuizStoryId(
            SelectedEvent,
            () =>
            {
                answered();
                Show();
            },
            (code, text) =>
            {
                answered();
                CommonWarningCallback(code, text);
            });

        // Used both at once and after the quiz has answered. The builder is set just before the
        // stories are asked for, so it is in place when Fill creates rows.
        void Show()
        {
            StoryListItem1.builder = new MemoriesExtraSmallBuilder();
            Stories.GetSmallItems((int)StoryType.Other, SelectedEvent, mm, stories => Fill(stories.Count, "StoryTopListItem"));
        }
    }

    private void ShowCeremonies(int kind, StoryListItem1.IBuilder builder)
    {
        // A kind without an entry in GetCeremonies ends here, before the background, title or rows
        // change.
        if (GetCeremonies(kind) is not var (title, events))
            return;
        Stories.LoadEventBackground(false, FindCeremonyBook(events), null, events.FirstOrDefault());
        txt_ChapterTitle.Content = Utility.Text("memories_extra", title);
        StoryListItem1.builder = builder;
        // The count of events is the count of rows, so the builder has to go by the same events in
        // the same order.
        Fill(events.Length, "StoryTopListItem");
    }

    private void Fill(int count, string item)
    {
        // A single entry stands in rt_One; none or several use rt_Many. The list moves before it
        // is initialized, so that it is fitted where it will stand.
        lst_Items.Transform.SetParent(count == 1 ? rt_One : rt_Many, false);
        lst_Items.OnInitialized = FocusList;
        lst_Items.InitializeToFit(count, GetPrefab(item));
    }

    /// <summary>Where the player was is at the top of the list.</summary>
    private void FocusList()
    {
        // Ceremonies have no remembered place, and their -1 leaves the list at its beginning, as
        // does a story that is not found.
        int index = display switch
        {
            DISPLAY.CHAPTER => Stories.GetIndexLargeList(Stories.selectStoryId),
            DISPLAY.STORY => Stories.GetIndexSmallList(Stories.selectStoryId),
            _ => -1,
        };
        if (index >= 0)
            lst_Items.FocusIndex(index, true);
    }

    private void ShowQuiz(bool isShown) => TemplateParts.Show(go_ToQuizBtn, isShown);
}
