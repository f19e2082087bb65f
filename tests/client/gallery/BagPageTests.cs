/*
 * Tests how rewards, titles, items, stars and card pictures appear to the player. Each test gets a
 * new BagPage, fills it through the game's managers and then checks names, faults or bundles, or
 * compares a halved screenshot with a stored picture. FindFaults is called after Look, because the
 * pictures must have loaded by then. Sample supplies a reward for each kind, with a real id where
 * the kind cannot do without one.
 */
using System;
using System.Linq;
using cache;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>What the player gets and has is there to be seen.</summary>
public sealed class BagPageTests : IDisposable
{
    /// <summary>
    /// Serves as a battle card, and as the parameter of the sample item.
    /// </summary>
    private const int Card = 100111001;

    private readonly BagPage page = new();

    public void Dispose() => page.Dispose();

    /// <summary>Some kinds stand for things that no player gets to see; they have no names.</summary>
    [Fact]
    public void EveryKindOfRewardHasItsPictureAndItsWords()
    {
        // Counts from 1 to the last kind before SizeofRewardType, so kind 0 is left out.
        var kinds = Enumerable.Range(1, (int)RewardType.SizeofRewardType - 1).Select(kind => Sample((RewardType)kind)).ToArray();
        // A description is demanded of every kind, a name only of those that the player can see.
        Assert.All(kinds, reward => Assert.NotEqual("", RewardManager.instance.GetRewardDescription(reward)));
        var named = kinds.Where(static reward => RewardManager.instance.GetRewardName(reward).Length > 0).ToArray();
        // Pins the number, since a kind that lost its name would otherwise just drop out of the
        // pictures. The 48 are split into sheets of 30 and 18.
        Assert.Equal(48, named.Length);
        foreach (var (name, part) in new[] { ("Rewards", named[..30]), ("Rewards2", named[30..]) })
        {
            page.ShowRewards("What there is to get", part);
            var seen = page.Look();
            Assert.Empty(page.FindFaults());
            StoredPictures.Compare(name, StoredPictures.Halve(seen));
        }
    }

    [Fact]
    public void TitlesOfEveryRarityHavePictures()
    {
        // Goes through both categories with every rarity from 0 up, and asks only whether the
        // bundle exists, without loading it.
        var titles = from category in new[] { UserTitleCategory.Player, UserTitleCategory.Event }
                     from rarity in Enumerable.Range(0, (int)Rarity.SizeofRarity)
                     select RewardManager.instance.GetRewardIconPath(
                         RewardType.UserTitle, UserTitleId.CreateUserTitleId(category, 1, rarity, 1), 0);
        Assert.All(titles, path => Assert.True(AssetLoadManager.instance.CheckBundleExist(path), path));
    }

    [Fact]
    public void ABagHasEverythingInIt()
    {
        var items = ItemManager.instance;
        items.CreateItemDataList();
        items.CreateStatusUpItemDataList();
        items.CreateLimitBreakItemDataList();
        // The two other lists are added to the manager's own list, so all three must have been
        // created before, and the sort below orders them as one.
        foreach (var entry in items.statusUpItemDataList.Concat<ItemData>(items.limitBreakItemDataList))
            items.itemDataList.Add(entry);
        ItemUtility.Sort(items.itemDataList, ItemSort.Common_ItemType, ItemSortDir.Up);
        page.ShowItems("The bag, by kind", items.itemDataList);
        var seen = page.Look();
        Assert.Empty(page.FindFaults());
        StoredPictures.Compare("Bag", StoredPictures.Halve(seen));
    }

    [Fact]
    public void StarsTellTheRarityAndHowFarACardHasRisen()
    {
        // Three counts, each with and without empty stars, make six rows.
        page.ShowStars(
            "A card of three stars",
            from count in new[] { 0, 3, 5 }
            from isEmptyShown in new[] { true, false }
            select ($"Risen to {count}{(isEmptyShown ? "" : ", lit stars only")}", Rarity.Sr, count, isEmptyShown));
        StoredPictures.Compare("Stars", StoredPictures.Halve(page.Look()));
    }

    [Fact]
    public void OfThePicturesOfCardsTheOneAskedForLastIsShown()
    {
        var image = page.AddImage();
        // The second request comes while the first is still loading, and a late 101 must not
        // replace 102.
        page.Cards.SetCardCutinImage(image, 101, false);
        page.Cards.SetCardCutinImage(image, 102, false);
        Assert.Equal("card_cutin_000000102", page.WaitFor(image));
        // The same again now that both have been loaded once. This time the image must be enabled
        // at once, without any wait.
        page.Cards.SetCardCutinImage(image, 101, false);
        page.Cards.SetCardCutinImage(image, 102, false);
        Assert.True(image.Enabled);
        Assert.Equal("card_cutin_000000102", page.WaitFor(image));
        // No card has this picture, so the image must end up disabled, which WaitFor gives as an
        // empty name, and must not keep 102.
        page.Cards.SetCardCutinImage(image, 999999, false);
        Assert.Equal("", page.WaitFor(image));
    }

    [Fact]
    public void ACardIsShownFirstAndThenEverythingTogether()
    {
        bool isTold = false;
        var rewards = RewardManager.instance;
        // The money is added first, yet the page of the card must open before the page with
        // everything.
        rewards.AddReward(
            [new RewardSimple { type = RewardType.Money, num = 500 },
                new RewardSimple { type = RewardType.BattleCard, id = Card, num = 1 }]);
        var read = page.Read(() => rewards.ShowReward2(() => isTold = true), (name, seen) =>
        {
            if (name != "SystemItemsGet")
                return;
            // Added while the page is still open. Closing it must clear only what was shown, so
            // this one reward has to be left at the end.
            rewards.AddReward(new RewardSimple { type = RewardType.Stamina, num = 10 });
            StoredPictures.Compare("Got", StoredPictures.Halve(seen));
        });
        Assert.Equal(["CommonGetCharacter", "SystemItemsGet"], read);
        Assert.Equal((true, RewardType.Stamina), (isTold, Assert.Single(rewards.GetRewards()).type));
    }

    /// <summary>One that exists, where the kind needs one.</summary>
    private static RewardSimple Sample(RewardType type) => type switch
    {
        RewardType.BattleCard => new() { type = type, id = Card },
        RewardType.AssistCard => new() { type = type, id = 200111001 },
        RewardType.Item => new() { type = type, id = 110051001, param1 = Card },
        RewardType.ItemStatusupTicket => new() { type = type, id = 110035001, param1 = 3 },
        RewardType.CostumeAnime or RewardType.CostumeAdventure => new() { type = type, id = 1000101 },
        RewardType.UserTitle or RewardType.UserTitleRanking => new() { type = type, id = 50003001 },
        RewardType.UserTitleWithChara => new() { type = type, id = 30011001 },
        RewardType.GuildTitle or RewardType.GuildTitleRanking => new() { type = type, id = 10011001 },
        RewardType.Stamp or RewardType.MoneyEventShop => new() { type = type, id = 1, param1 = 1 },
        RewardType.StaminaSpecial => new() { type = type, id = 1, param1 = 12 },
        _ => new() { type = type },
    };
}
