/*
 * Checks the icon path, name, held amount and description that RewardManager gives for each kind
 * of reward. The constructor builds the managers and fills tables, settings and store with numbers
 * that differ from one another, so that a wrong result shows which source was read. One theory
 * then runs through the kinds, with extra cases where id or param changes the answer.
 */
using System;
using System.Linq;
using cache;
using Engine;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>What each kind of reward looks like, is called and how much of it the player has.</summary>
public sealed class RewardKindTests : IDisposable
{
    private const int Battle = 100111001;
    /// <summary>
    /// These three ids serve both as events in the store and as owners of money, which is how an
    /// expected amount such as 2000 + StoryEvent names the event whose purse was read.
    /// </summary>
    private const int StoryEvent = 71;
    private const int RaidEvent = 72;
    private const int GuildEvent = 73;

    /// <summary>
    /// The gaps in the tables are needed. Item 70 has no image and falls back to picture 0. The
    /// empty assistcard table leaves card 200111001 with its raw id as icon and the general name 2.
    /// A title with an event text, such as 60013001, is called Winner and not Plain.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("item.csv", "key,name,image,type", "30,Torn piece,7,CardLimitBreak", "50,Stone,61,Statusup", "60,Growth,62,CharaStatusStr",
            "70,Thing,,Normal")
        .Add("battlecard.csv", "key,charaid,second_name,imageid", $"{Battle},1,Lantern,101")
        .Add("assistcard.csv", "key,charaid,second_name,imageid")
        .Add("chara.csv", "key,name", "1,Suzu")
        .Add("charaalias.csv", "key,name")
        .Add("costume.csv", "key,name", "1000101,Coat")
        .Add("stamp.csv", "key,iconid", "2,22")
        .Add("usertitle.csv", "key,title,event_user_title", "10012001,Bearer,", "60013001,Plain,Winner")
        .Add("guildtitle.csv", "key,title,event_guild_title", "10011001,Loud,", "20012001,Plain,First")
        .Add("cardstatusrank.json", "{}")
        .Add("string.json", $$"""
            { "card_name": { "1": "{0} {1}" }, "limit_break_item_name": { "1": "Piece of {0}" }, "money_eventshop": { "4": "Festival" },
              "stamina_special": { "3": "Deep breath" },
              "reward_type": { {{Numbers("name", Enumerable.Range(1, 61))}} },
              "reward_description": { {{Numbers("about", [.. Enumerable.Range(0, 62), 997, 998, 999])}} } }
            """);
    private readonly RewardManager rewards;

    /// <summary>
    /// The managers share one object, and each icon setting gets its own number, so an expected 932
    /// can only come from moneyIconLimitBreakBattleFestival. The events, purses, points and items
    /// that the held amounts are read from follow after that.
    /// </summary>
    public RewardKindTests()
    {
        var root = new SceneObject("game");
        root.Add<AssetLoadManager>();
        root.Add<UserManager>();
        root.Add<ItemManager>();
        root.Add<StoryManager>();
        rewards = root.Add<RewardManager>();
        var settings = root.Add<GlobalSettings>();
        (settings.moneyIcon, settings.moneyIconDungeon, settings.moneyIconArena, settings.moneyIconQuest) = (901, 902, 903, 904);
        (settings.moneyIconLimitBreakBattle, settings.moneyIconLimitBreakAssist, settings.userExpIcon) = (905, 906, 907);
        (settings.paypointIcon, settings.paypointFreeIcon) = (2, 911);
        (settings.moneyIconArenaTrinity, settings.moneyIconGuild, settings.moneyIconGuildBattleMedal) = (930, 931, 936);
        (settings.moneyIconLimitBreakBattleFestival, settings.moneyIconLimitBreakAssistFestival, settings.moneyIconGuildBattle) =
            (932, 933, 937);
        (settings.moneyIconLimitBreakBattleShopLimited, settings.moneyIconLimitBreakAssistShopLimited) = (938, 939);
        (settings.moneyIconRepublishes, settings.moneyIconRecapture, settings.moneyIconStaminaTradeTicket) = (942, 947, 948);
        settings.moneyIconArenaClass = 955;

        // Each kind of money is there once for everybody, and once for each event that could have it.
        int[] owners = [0, 5, StoryEvent, RaidEvent, GuildEvent];
        // The amount encodes its origin as kind times 100 plus owner. Kind 25 held for event 72 is
        // 2572, and kind 30 held for everybody is 3000. A result of 2005 for kind 20 thus proves
        // that param 5 was taken as the owner instead of the running event 71.
        player.Store.user_money.SetList([.. from kind in Enum.GetValues<RewardType>()
            from owner in owners
            select new UserMoneyInfo { type = kind, param = owner, num = (int)kind * 100 + owner }]);
        // Two kinds are counted in limited points and not in money: kind 27 finds its 13 under the
        // raid event, and kind 61 finds its 23 under the id of the reward, 6.
        player.Store.user_limited_point.SetList(
            [new() { type = LimitedPointType.RaidRescueTicket, id = RaidEvent, point = 13 },
                new() { type = LimitedPointType.DailyGachaPoint, id = 6, point = 23 }]);
        // The four pieces belong to one card, so they are found only when the reward carries that
        // card: as param for kind 10, as id for kind 22.
        player.Store.user_item.SetList(
            [new() { uniqid = 1, itemid = 30, param = Battle, num = 4 }, new() { uniqid = 2, itemid = 50, num = 9 }]);
        // Event 70 comes first and has stories, raids and guild battles, but its end time is long
        // past. A search that took the first match without looking at the schedule would read the
        // purses of owner 70, for which there are none.
        player.Store.event_top_cache.SetList(
        [
            new() { event_topid = 70, stories = [new()], raids = [new()], guild_battles = [new()], schedule = new() { end_time = 1 } },
            new() { event_topid = StoryEvent, stories = [new()] }, new() { event_topid = RaidEvent, raids = [new()] },
            new() { event_topid = GuildEvent, guild_battles = [new()] },
        ]);
    }

    public void Dispose() => player.Dispose();

    /// <summary>A number stands for the picture of an item; a name of a number for the text of that number.</summary>
    [Theory]
    [InlineData(0, 0, 0, "0", "", -1)]
    [InlineData(1, 0, 0, "901", "name 8", 100)]
    [InlineData(2, 0, 0, "902", "name 9", 200)]
    [InlineData(3, 0, 0, "903", "name 10", 300)]
    [InlineData(4, 0, 0, "904", "name 13", 400)]
    [InlineData(5, 0, 0, "905", "name 16", 500)]
    [InlineData(6, 0, 0, "906", "name 17", 600)]
    [InlineData(7, 0, 0, "907", "name 5", -1)]
    [InlineData(8, Battle, 0, "card_icon_000000101", "Suzu Lantern", -1)]
    [InlineData(8, 100999999, 0, "card_icon_100999999", "name 2", -1)]
    [InlineData(9, 200111001, 0, "card_icon_200111001", "name 2", -1)]
    [InlineData(10, 50, 0, "61", "Stone", 9)]
    [InlineData(10, 30, Battle, "card_icon_000000101", "Piece of Suzu Lantern", 4)]
    [InlineData(10, 30, 0, "7", "Torn piece", -1)]
    [InlineData(10, 60, 0, "62", "Growth", -1)]
    [InlineData(10, 70, 0, "0", "Thing", 0)]
    [InlineData(10, 99, 0, "0", "name 1", 0)]
    [InlineData(11, 0, 0, "911", "name 7", 0)]
    [InlineData(11, 2, 1, "2", "name 56", 0, 999)]
    [InlineData(11, 3, 1, "3", "name 57", 0, 998)]
    [InlineData(12, 0, 0, "0", "", -1)]
    [InlineData(13, 0, 0, "0", "name 6", -1)]
    [InlineData(14, 0, 0, "0", "", -1)]
    [InlineData(15, 1000101, 0, "150005001", "Coat", -1)]
    [InlineData(16, 1, 0, "150005001", "name 2", -1)]
    [InlineData(17, 0, 0, "150001001", "name 15", -1)]
    [InlineData(18, 10012001, 0, "150003002", "Bearer", -1)]
    [InlineData(19, 5, 0, "150003000", "", -1)]
    [InlineData(20, 0, 0, "0", "name 11", 2000 + StoryEvent)]
    [InlineData(20, 0, 5, "0", "name 11", 2005)]
    [InlineData(21, 0, 0, "0", "name 12", 2100 + StoryEvent)]
    [InlineData(22, Battle, 0, "0", "", 4)]
    [InlineData(23, 0, 0, "0", "", -1)]
    [InlineData(24, 0, 0, "150006001", "name 14", -1)]
    [InlineData(25, 0, 0, "140005001", "name 18", 2500 + RaidEvent)]
    [InlineData(26, 0, 0, "140004001", "name 19", 2600 + RaidEvent)]
    [InlineData(27, 0, 0, "140006001", "name 20", 13)]
    [InlineData(28, 0, 0, "150006001", "name 14", -1)]
    [InlineData(29, 60013001, 0, "150003006", "Winner", -1)]
    [InlineData(30, 0, 0, "930", "name 21", 3000)]
    [InlineData(31, 0, 0, "931", "name 22", 3100)]
    [InlineData(32, 0, 0, "932", "name 23", 3200)]
    [InlineData(33, 0, 0, "933", "name 24", 3300)]
    [InlineData(34, 2, 0, "icon_stamp_000000022", "name 25", -1)]
    [InlineData(34, 9, 0, "0", "name 25", -1)]
    [InlineData(35, 0, 0, "150006001", "name 14", -1)]
    [InlineData(36, 0, 0, "936", "name 26", 3600 + GuildEvent)]
    [InlineData(37, 0, 0, "937", "name 27", -1)]
    [InlineData(38, 0, 0, "938", "name 28", 3800)]
    [InlineData(39, 0, 0, "939", "name 29", 3900)]
    [InlineData(40, 0, 0, "0", "", -1)]
    [InlineData(41, 0, 0, "0", "", -1)]
    [InlineData(42, 0, 5, "942", "name 30", 4200)]
    [InlineData(43, 0, 0, "140010001", "name 31", 4300 + RaidEvent)]
    [InlineData(44, 0, 0, "140010002", "name 32", 4400 + RaidEvent)]
    [InlineData(45, 0, 4, "0", "Festival", -1)]
    [InlineData(46, 0, 0, "0", "", -1)]
    [InlineData(47, 0, 0, "947", "name 33", 4700)]
    [InlineData(47, 0, 5, "5", "name 33", 4705)]
    [InlineData(48, 0, 0, "948", "name 34", 4800)]
    [InlineData(49, 3, 12, "12", "Deep breath", -1)]
    [InlineData(50, 0, 0, "0", "", -1)]
    [InlineData(51, 0, 0, "0", "", -1)]
    [InlineData(52, 0, 0, "0", "", -1)]
    [InlineData(53, 0, 0, "0", "", -1)]
    [InlineData(54, 0, 0, "0", "", -1)]
    [InlineData(55, 0, 0, "955", "name 55", 5500)]
    [InlineData(56, 10011001, 0, "150003001", "Loud", -1)]
    [InlineData(57, 20012001, 0, "150003005", "First", -1)]
    [InlineData(58, 50, 0, "61", "Stone", 9)]
    [InlineData(59, 0, 5, "0", "name 59", 5905, 997)]
    [InlineData(60, 0, 0, "0", "", -1)]
    [InlineData(61, 6, 0, "0", "name 61", 23)]
    [InlineData(62, 0, 0, "0", "", -1, -1)]
    public void EachKindHasItsLook(int kind, int id, int param, string icon, string name, long held, int description = 0)
    {
        // The same kind can look different by id and param. Item 30 with a card as param shows the
        // card's icon, the name Piece of Suzu Lantern and 4 held; with param 0 it shows its own
        // picture 7, the name Torn piece and -1. Kind 47 uses the icon 947 and the common purse
        // for param 0, but icon 5 and the purse 4705 for param 5. A held amount of -1 means that
        // there is no number to tell, whereas 0 means that the player has none.
        var reward = new RewardSimple { type = (RewardType)kind, id = id, param1 = param };
        // The expected path is put together from the short form in the case: 61 is padded to
        // icon_item_000000061, while names that begin with card_ or icon_ are used whole in their
        // own folders. A plain 0 gives the picture with nine zeros.
        string path = icon.StartsWith("card_", StringComparison.Ordinal) ? "xor/one/card_icon/" + icon
            : icon.StartsWith("icon_", StringComparison.Ordinal) ? "xor/one/stamp/" + icon
            : $"xor/one/icon_item/icon_item_{int.Parse(icon):D9}";
        // The icon is asked for by type, id and param, the other two by the reward itself.
        // Comparing them as one tuple shows all three values when a case fails.
        Assert.Equal((path, name, held),
            (rewards.GetRewardIconPath(reward.type, id, param), rewards.GetRewardName(reward), rewards.GetRewardHaveNum(reward)));
        // A description of 0 in a case means the text with the number of the kind, so kind 10
        // expects about 10. A positive number names another text, as 999 does for kind 11 with id
        // 2, and -1 expects an empty text, since kind 62 has no entry.
        Assert.Equal(description < 0 ? "" : $"about {(description > 0 ? description : kind)}", rewards.GetRewardDescription(reward));
    }

    /// <summary>
    /// Gives only the members, such as "1": "name 1", "2": "name 2", because the surrounding braces
    /// stand in the JSON above. The word is not escaped, so it must not contain quotes or
    /// backslashes.
    /// </summary>
    private static string Numbers(string word, System.Collections.Generic.IEnumerable<int> numbers) =>
        string.Join(", ", numbers.Select(number => $"\"{number}\": \"{word} {number}\""));
}
