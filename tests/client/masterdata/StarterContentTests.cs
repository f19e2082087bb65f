/*
 * Loads every table that comes with the game and checks what holds between rows of different
 * tables. The constructor fills the table set and lets the importer look up references; the tests
 * then walk the containers through their static instances. Most checks follow an id, or a name
 * whose meaning hangs on a type column, to the row it must lead to. Others demand unbroken
 * numbering, matching voices or usable text.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.MasterData;

/// <summary>The rows that come with the game hold together, also where a reference hangs on another column.</summary>
public sealed class StarterContentTests : IDisposable
{
    private readonly TableSet tables = new();
    private readonly TableImporter importer = new();

    /// <summary>
    /// xUnit runs this before each test.
    /// </summary>
    public StarterContentTests()
    {
        foreach (string file in Directory.GetFiles(Repository.Find("content/xor/one/container")).Order())
        {
            // A file for which the importer gives no table is passed over.
            if (importer.Import(Path.GetFileName(file), File.ReadAllText(file)) is { } table)
                tables.Add(table);
        }

        // This has to wait for all tables, since a row may name one from a file read later.
        importer.CheckReferences();
    }

    public void Dispose() => tables.Dispose();

    /// <summary>
    /// Joining the faults into one text puts all of them into the failure message, not just their
    /// number.
    /// </summary>
    [Fact]
    public void EveryTableIsThereAndEveryKeyItNames() => Assert.Equal("", string.Join('\n', importer.Faults));

    [Fact]
    public void EveryStoryHasItsBook() =>
        Assert.All(StoryContainer.instance.Rows(), story => Assert.NotNull(StoryBookContainer.instance.Get(StoryId.BookId(story.key))));

    [Fact]
    public void RewardsAndAliasesNameWhatExists()
    {
        Assert.All(CharaRankRewardContainer.instance.Rows(), reward => Assert.NotNull(ItemContainer.instance.Get(reward.reward_id)));
        // A reaction voice must exist for every character, as any of them may reach the rank,
        // whereas a story is needed only once. Types that name no row pass unchecked.
        foreach (var rank in CharaRankBenefitContainer.instance.Rows())
        {
            Assert.All(Benefits(rank), benefit => Assert.True(benefit.Type switch
            {
                CharaRankBenefitType.Reward => CharaRankRewardContainer.instance.Get(benefit.Name) is not null,
                CharaRankBenefitType.ReactionVoice => CharaReactionVoiceContainer.instance.Rows()
                    .All(chara => chara.container.items.Any(voice => voice.indexName == benefit.Name)),
                CharaRankBenefitType.Story => StoryContainer.instance.Rows().Any(story => story.indexName == benefit.Name),
                _ => true,
            }, $"rank {rank.key}: {benefit}"));
        }

        // For card aliases it is not enough that the card exists: it must belong to the character
        // under whose key the alias stands. A missing card compares as null and fails.
        Assert.All(CharaAliasContainer.instance.items, alias => Assert.True(alias.type switch
        {
            CharaAliasType.BattleCard => BattleCardContainer.instance.Get(alias.param)?.charaid == alias.key,
            CharaAliasType.AssistCard => AssistCardContainer.instance.Get(alias.param)?.charaid == alias.key,
            CharaAliasType.StoryCharacter => StoryCharacterContainer.instance.Get(alias.param) is not null,
            _ => true,
        }, alias.name));
    }

    /// <summary>Cards grow by position in these lists, and only by nodes of the five stats.</summary>
    [Fact]
    public void GradesFollowOneAnotherWithoutGaps()
    {
        Assert.All(CardStatusGrowRateContainer.instance.Rows(),
            rates => AssertCounts(rates.container.items.Select(grade => grade.statusRank)));
        Assert.All(CardStatusRankNeedItemContainer.instance.Rows(), needs =>
        {
            AssertCounts(needs.container.items.Select(grade => grade.statusRank));
            Assert.All(needs.container.items, grade => Assert.All(
                [grade.itemId1, grade.itemId2, grade.itemId3, grade.itemId4, grade.itemId5],
                item => Assert.InRange(ItemContainer.instance.Get(item)!.statusup_param, StatusupParam.Str, StatusupParam.Dex)));
        });
        AssertCounts(SpotContainer.instance.Rows().Select(spot => spot.key));
        AssertCounts(RungameStageContainer.instance.Rows().Select(stage => stage.key));
        // The last stage has to loop, so that a run can go on after it.
        Assert.True(RungameStageContainer.instance.Rows()[^1].loop);
    }

    /// <summary>1 strikes, 2 casts; no rule knows another. The mark that a card wears fits what it is better at.</summary>
    [Fact]
    public void StrongCardsStrikeAndCleverOnesCast() =>
        Assert.All(BattleCardContainer.instance.items, card => Assert.Equal(card.str >= card.inte ? 1 : 2, card.attackSkillid));

    [Fact]
    public void TwoOnACardHaveAVoiceEach() => Assert.All(
        BattleCardContainer.instance.items.Where(static card => card.isCombinationChara),
        card => Assert.True(card is { mainVoiceCharaid: > 0, subVoiceCharaid: > 0 }));

    /// <summary>Also in a costume that could have voices of its own. Two on a card speak with those of each.</summary>
    [Fact]
    public void EveryCardHasTheVoicesThatItAsksFor()
    {
        using var assets = new PackedAssets(new TestHost());
        var lone = BattleCardContainer.instance.items.Where(static card => !card.isCombinationChara);
        // An occasion with a randomNum of 3 asks for three files, whose categories follow one
        // another from the first. With 0 it still asks for one, hence the lower bound of 1. Cards
        // whose voice character is 0 have no voice to look for.
        var voices = from card in lone.Concat<ICardRow>(AssistCardContainer.instance.items)
                     where card.GetVoiceCharaId() != 0
                     from occasion in CharaVoiceSettingsContainer.instance.Rows()
                     from number in Enumerable.Range(0, int.Max(occasion.randomNum, 1))
                     let first = CharaVoice.Unpack(SoundManagerEx.GetCharaVoiceIDFromCardID(card.key, occasion.key))
                     select (first with { Category = first.Category + number }).Path;
        // Several cards can lead to the same path, so each is loaded once.
        Assert.All(voices.Distinct(), voice => assets.Load<TextAsset>(voice + "_m.sab"));
    }

    /// <summary>A text with a broken place-holder would be shown with its braces.</summary>
    [Fact]
    public void EveryTextTakesItsValues()
    {
        // With four values, place-holders from {0} to {3} can be filled; a higher number or a
        // single brace makes string.Format throw, which fails the test.
        foreach (var group in StringContainer.instance.items)
            Assert.All(group.container.items, text => string.Format(text.text, 1, 2, 3, 4));
    }

    /// <summary>
    /// The numbers must be 1, 2, 3 and so on in the order of the rows: 1, 2, 4 fails at the third,
    /// and so does 2, 1 at the first. An empty list passes.
    /// </summary>
    private static void AssertCounts(IEnumerable<int> numbers) => Assert.Equal(Enumerable.Range(1, numbers.Count()), numbers);

    /// <summary>
    /// The five pairs of columns become one sequence, so that a single rule can check each name by
    /// the type beside it.
    /// </summary>
    private static IEnumerable<(CharaRankBenefitType Type, string Name)> Benefits(CharaRankBenefitContainer.Item rank) =>
    [
        (rank.charaRankOpenRewardType1, rank.charaRankOpenRewardIndexName1),
        (rank.charaRankOpenRewardType2, rank.charaRankOpenRewardIndexName2),
        (rank.charaRankOpenRewardType3, rank.charaRankOpenRewardIndexName3),
        (rank.charaRankOpenRewardType4, rank.charaRankOpenRewardIndexName4),
        (rank.charaRankOpenRewardType5, rank.charaRankOpenRewardIndexName5),
    ];
}
