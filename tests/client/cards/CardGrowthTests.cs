/*
 * Checks CardManager.IsGrowup on a single battle card whose tables, player and state are chosen so
 * that no way of growing is open at first. Each case is a line of gifts, which Give turns into
 * changes of the store or of the card, status and tutorial objects kept as fields. Most ways have
 * a case that just suffices and others that miss by one. A second test reads the costs and steps
 * of a grade directly.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using proto;
using Xunit;

namespace Paperlight.Tests.Cards;

/// <summary>Whether a card can grow now. The card of these tests cannot, until something is given to the player.</summary>
public sealed class CardGrowthTests : IDisposable
{
    /// <summary>
    /// Also the key of the only row in battlecard.csv and the param of the pieces that Give hands
    /// out.
    /// </summary>
    private const int Card = 100111001;

    /// <summary>
    /// The costs behind the cases: a step of grade 2 takes 50 money and 3 of its item, and the next
    /// grade takes 2 of item 6. Level 11 starts at 1500 experience, and items 7 and 8 bring 100 and
    /// 10. The first limit break of an R card takes 5 pieces, the first rank of a hidden talent 4
    /// of item 9.
    /// </summary>
    private readonly StoredPlayer player = new StoredPlayer()
        .Add("battlecard.csv", "key,charaid,rarity,statusTypeName,statusGrowName,skillid1,potentialSkillid1,potentialSkillid2",
            $"{Card},1,R,kind,kind,11,21,22")
        .Add("chara.csv", "key,faction", "1,Other")
        .Add("item.csv", "key,type,param1,statusup_param",
            "1,Statusup,,Str", "2,Statusup,,Inte", "3,Statusup,,Vit", "4,Statusup,,Mind", "5,Statusup,,Dex", "6,Normal,,",
            "7,CardAddExp,100,", "8,CardAddExp,10,", "9,PotentialSkill,,",
            "30,CardLimitBreak,,")
        .Add("cardstatusrank.json", """
            { "2": [{ "rarity": "N", "battleUseMoney": 1 }, { "rarity": "R", "needCardRank": 5, "battleUseMoney": 50 }],
              "3": [{ "rarity": "R", "needCardRank": 10, "battleUseMoney": 90 }] }
            """)
        .Add("cardstatusrankneeditem.json", """
            { "kind": [{ "statusRank": 1, "itemId1": 1, "itemId2": 1, "itemId3": 1, "itemId4": 1, "itemId5": 1 },
                { "statusRank": 2, "rankupItemId": 6, "rankupNum": 2, "itemId1": 1, "num1": 3, "itemId2": 2, "num2": 3, "itemId3": 3, "num3": 3,
                  "itemId4": 4, "num4": 3, "itemId5": 5, "num5": 3 }] }
            """)
        .Add("cardrank.csv", "key,totalExp", "10,1000", "11,1500")
        .Add("cardlimitbreakcost.csv", "key,needNum1,needNum2", "R,5,9")
        .Add("cardskillrankcost.csv", "key,useMoney", "10,200", "11,300")
        .Add("cardpotentialskillrankcost.json",
            """{ "Science": { "1": { "itemid": 9, "num": 4 }, "2": { "itemid": 9, "num": 8 } }, "Magic": {} }""");
    private readonly CardManager cards;

    /// <summary>
    /// At 1100 experience the card lacks 1500 - 1100 = 400 for level 11. It has risen once, one
    /// short of what opens the first hidden talent.
    /// </summary>
    private readonly UserBattleCardInfo card = new()
    {
        battle_card_uniqid = 7,
        battle_cardid = Card,
        card_grow_rank = 10,
        card_grow_exp = 1100,
        card_grow_status_rank = 2,
        card_grow_limit_break_count = 1,
        card_grow_skill_rank1 = 3,
        card_grow_potential_skill_rank1 = 1,
        card_grow_potential_skill_rank2 = 1,
    };

    /// <summary>
    /// The same as the card's level, which holds the card back: "7 4" brings the full 400
    /// experience and still fails until the rank is 11.
    /// </summary>
    private readonly UserStatusInfo status = new() { rank = 10 };
    private readonly UserTutorialInfo tutorial = new();

    public CardGrowthTests()
    {
        var root = new SceneObject("game");
        cards = root.Add<CardManager>();
        root.Add<ItemManager>();
        root.Add<UserManager>();
        root.Add<TutorialManager>();
        player.Store.user_battle_card.SetList([card]);
        // Status and tutorial stay at hand as fields, since Give changes them after they have been
        // stored.
        player.Store.SetMemberByName("_user_status", status);
        player.Store.SetMemberByName("_user_tutorial", tutorial);
        player.Store.SetMemberByName("_server_const", new ServerConstInfo { card_status_rank_max = 9 });
        UserManager.instance.GetUserOffline();
    }

    public void Dispose() => player.Dispose();

    /// <param name="given">"money 50", "rank 11", "nodes 31", "risen 2", "taught 1" or, by its number, an item.</param>
    /// <param name="expected">Whether the card can grow then.</param>
    [Theory]
    [InlineData("", false)]

    // One of the five steps, which also cost money.
    [InlineData("money 50, 4 3", true)]
    [InlineData("money 49, 4 3", false)]
    [InlineData("money 50, 4 2", false)]
    [InlineData("money 50, 4 3, nodes 8", false)]

    // The next grade, once all five are taken.
    [InlineData("money 50, 6 2, nodes 31", true)]
    [InlineData("money 50, 6 1, nodes 31", false)]
    [InlineData("money 50, 6 2, nodes 30", false)]
    [InlineData("money 50, 6 2, nodes 31, level 9", false)]

    // The next level: 400 are missing.
    [InlineData("rank 11, 7 3, 8 10", true)]
    [InlineData("rank 11, 7 3, 8 9", false)]
    [InlineData("7 4", false)]

    // Skills, which have to be taught first.
    [InlineData("taught 1, money 200, nodes 31", true)]
    [InlineData("taught 1, money 199, nodes 31", false)]
    [InlineData("money 200, nodes 31", false)]
    [InlineData("taught 1, money 200, nodes 31, skill 10", false)]

    // Hidden talents: the first slot opens when the card has risen twice, and the second has no costs.
    [InlineData("risen 2, 9 4", true)]
    [InlineData("risen 2, 9 3", false)]
    [InlineData("risen 1, 9 4", false)]
    [InlineData("risen 4, 9 3", false)]

    // A card that can rise shows that instead.
    [InlineData("money 50, 4 3, 30 4", true)]
    [InlineData("money 50, 4 3, 30 5", false)]
    public void ACardGrowsByWhatThePlayerCanAfford(string given, bool expected)
    {
        // No gifts at all must give no entries; an empty one would have no second word and fail at
        // gift[1].
        foreach (string[] gift in given.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(gift => gift.Split(' ')))
            Give(gift[0], int.Parse(gift[1]));
        Assert.Equal(expected, cards.IsGrowup(Card, 7));
    }

    /// <summary>
    /// Row 1 names item 1 for all five steps and row 2 the items 1 to 5, so five different
    /// parameters prove that the card's own grade 2 was read. Asking for grade 0 also means the
    /// card's own, hence 50, while 3 gives 90. Grade 10 has no row and number 8 no card, and both
    /// give null.
    /// </summary>
    [Fact]
    public void AGradeTellsWhatItsStepsMakeStronger()
    {
        Assert.Equal([StatusupParam.Str, StatusupParam.Inte, StatusupParam.Vit, StatusupParam.Mind, StatusupParam.Dex],
            cards.GetCardStatusRankNode(7, CardManager.CharacterType.Battle));
        Assert.Equal((50, 90),
            (cards.GetCardStatusRank(7, CardManager.CharacterType.Battle, 0)!.battleUseMoney,
                cards.GetCardStatusRank(7, CardManager.CharacterType.Battle, 3)!.battleUseMoney));
        Assert.Null(cards.GetCardStatusRank(7, CardManager.CharacterType.Battle, 10));
        Assert.Null(cards.GetCardStatusRankNode(8, CardManager.CharacterType.Battle));
    }

    /// <summary>
    /// The first word picks what changes; anything that is no known word is read as the number of
    /// an item.
    /// </summary>
    private void Give(string what, int number)
    {
        switch (what)
        {
            case "money": player.Store.user_money.SetList([new() { type = RewardType.Money, num = number }]); break;
            case "rank": status.rank = number; break;
            case "level": card.card_grow_rank = number; break;
            // One bit for each step: 8 is the fourth, the one item 4 pays for, 31 is all five, and
            // 30 leaves the first one open.
            case "nodes": card.card_grow_statusup_node_flag = number; break;
            case "risen": card.card_grow_limit_break_count = (sbyte)number; break;
            case "skill": card.card_grow_skill_rank1 = number; break;
            // Only the bit of this tutorial is set; the number is not used.
            case "taught": tutorial.complete_flag = 1 << (int)TutorialType.GrowSkill; break;
            default:
                int item = int.Parse(what);
                // Each item has its own uniqid, since gifts have to add up: "7 3, 8 10" is 300 +
                // 100 experience and needs both. Pieces, item 30, belong to one card, which their
                // param names.
                player.Store.user_item.SetList([new() { uniqid = item, itemid = item, param = item == 30 ? Card : 0, num = number }]);
                break;
        }
    }
}
