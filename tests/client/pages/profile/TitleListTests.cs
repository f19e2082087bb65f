/*
 * Checks how ProfileManager filters, sorts and explains titles, using small tables and a list of
 * owned titles written here. The constructor sets the schedule version and fills the player's
 * store; each test adds the ProfileManager itself, so that it starts with this data in place.
 * Sorting is compared through Shown, which joins the one-letter titles into a string such as
 * "ABDC".
 */
using System;
using System.Linq;
using Engine;
using proto;
using Xunit;
using static Paperlight.ProfileManager;

namespace Paperlight.Tests.Pages.Profile;

/// <summary>Which titles the player has, in which order, and how each is earned.</summary>
public sealed class TitleListTests : IDisposable
{
    private const int OfCharacter = 30011007;

    /// <summary>
    /// Several rows are there to be left out or to fail a lookup. Story 100990101 has no row in the
    /// story table, and story 100030101 has one but no book 1000301, so both end in the text
    /// "Elsewhere".
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("usertitle.csv", "key,title,yomigana,info,scheduleTag", "10001001,A,う,For {0} of [PARAM],", "10001002,B,い,,", "10002004,D,あ,,",
            "10002005,Not theirs,,,", "10002006,Not yet,,,never", "10003003,C,ア,,", $"{OfCharacter},E,え,Near <chara_name> {{,",
            "30999001,Nobody’s,,Near <chara_name>,", "40009001,F,か,Near <chara_name>,")
        .Add("usertitlelookup.csv", "key,contentType,contentid", "1,Home,", "2,ArenaTrinity,", "3,StoryMain,100010203",
            "4,StorySide,200020101", "5,StoryGrow,400010101",
            "6,StoryOriginal,1000010102", "7,Mission,", "8,StoryMain,100990101", "9,StoryMain,100030101")
        .Add("story.csv", "key,main", "100010203,Rain", "100030101,No book", "200020101,Tea", "400010101,Steps", "1000010102,Owls")
        .Add("storybook.csv", "key,volume", "1000102,2", "2000201,1", "10000101,4")
        .Add("chara.csv", "key,name", "1,Suzu of the Lantern")
        .Add("scheduletaglist.csv", "key,scheduleVer", "never,9")
        .Add("string.json", """
            { "usertitle_lookup": { "1": "Home", "3": "Main: {0}", "4": "Side: {0}", "5": "Grow: {0}", "20": "Arena", "35": "Own: {0}", "99": "Elsewhere" },
              "story_chapter_name": { "1": "{0}-{1} {2}", "2": "{0} {1}", "3": "{0}" }, "story_type_name": { "10": "Original" } }
            """);

    private readonly SceneObject root = new("game");

    public TitleListTests()
    {
        // Version 1 is below the 9 that the tag "never" asks for, so title 10002006 stays hidden
        // although the player owns it. That leaves four titles to count.
        root.Add<GameManager>().OnUpdateScheduleVersion(1);
        root.Add<UserManager>();
        player.Store.user_user_title.SetList(
            [.. new[] { (10001001, 30u), (10001002, 10u), (10003003, 20u), (10002004, 30u), (10002006, 5u) }
            .Select(static title => new UserUserTitleInfo { user_titleid = title.Item1, received_time = title.Item2 })]);
    }

    private static ProfileManager Titles => ProfileManager.instance;

    /// <summary>
    /// Reads only the first Count entries, so whatever datas may hold beyond them is ignored.
    /// </summary>
    private static string Shown =>
        string.Concat(Titles.userTitles.datas.Take(Titles.userTitles.Count).Select(static title => title.item.title));

    public void Dispose()
    {
        EngineObject.DestroyNow(root);
        player.Dispose();
    }

    /// <summary>A and B are equally rare, A and D came together, and C is read like D.</summary>
    [Theory]
    [InlineData(UserTitleSortType.Rarity, 1, "ABDC")]
    [InlineData(UserTitleSortType.Rarity, 0, "CDAB")]
    [InlineData(UserTitleSortType.Name, 1, "DCBA")]
    [InlineData(UserTitleSortType.Name, 0, "ABDC")]
    [InlineData(UserTitleSortType.Time, 1, "BCAD")]
    [InlineData(UserTitleSortType.Time, 0, "ADCB")]
    [InlineData((UserTitleSortType)5, 1, "CDAB")]
    public void TitlesThatThePlayerHasAreSortedAsChosenAlsoNextTime(UserTitleSortType type, int dir, string expected)
    {
        // Equal titles come out with the lower id first in both directions. By time, A and D share
        // 30, so direction 1 gives B (10), C (20), A, D and direction 0 gives A, D, C, B.
        root.Add<ProfileManager>().SortUserTitleList(type, dir);
        Assert.Equal((expected, 4), (Shown, Titles.haveUserTitleCount));
        // A new manager has to find the chosen type and direction again by itself. For the
        // undefined type 5 only that choice is compared, not the order.
        EngineObject.DestroyNow(Titles);
        root.Add<ProfileManager>();
        Assert.Equal((type, dir), (Titles.userTitleSortType, Titles.userTitleSortDir));
        if (Enum.IsDefined(type))
            Assert.Equal(expected, Shown);
    }

    /// <summary>
    /// Story 100010203 belongs to book 1000102, volume 2, and its last two digits give "2-03 Rain".
    /// The number 12 replaces [PARAM], while a literal {0} is kept. Where the character is found,
    /// the blanks of the whole text become no-break spaces; where it is not, the text stays as it
    /// was. An id without a row gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(1, "Home")]
    [InlineData(2, "Arena")]
    [InlineData(3, "Main: 2-03 Rain")]
    [InlineData(4, "Side: 01 Tea")]
    [InlineData(5, "Grow: Steps")]
    [InlineData(6, "Own: Original　4-02 Owls")]
    [InlineData(7, "Elsewhere")]
    [InlineData(8, "Elsewhere")]
    [InlineData(9, "Elsewhere")]
    [InlineData(77, "")]
    [InlineData(10001001, "For {0} of 12")]
    [InlineData(OfCharacter, "Near\u00a0Suzu\u00a0of\u00a0the\u00a0Lantern\u00a0{")]
    [InlineData(40009001, "Near <chara_name>")]
    [InlineData(30999001, "Near <chara_name>")]
    public void EveryTitleTellsHowItIsEarned(int id, string expected) =>
        Assert.Equal(expected, root.Add<ProfileManager>().GetUserTitleLookupText(id, 12));
}
