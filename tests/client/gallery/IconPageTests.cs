using System;
using System.Linq;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Icons are read at a glance.</summary>
public sealed class IconPageTests : IDisposable
{
    private readonly IconPage page = new();

    public void Dispose() => page.Dispose();

    /// <summary>One column for each thing that the line below tells, and the last ones without their colours.</summary>
    [Fact]
    public void CardsTellWhatTheyAre()
    {
        page.Begin("Cards");
        page.Inventory.CreateInventory();
        var statuses = Enum.GetValues<CardIcon.Status>();
        var fighters = page.Inventory.battleCardList.AsSpan().ToArray();
        var partners = page.Inventory.assistCardList.AsSpan().ToArray();
        for (int i = 0; i < 18; i++)
        {
            var icon = page.Add<CharacterThumbnail>("characterthumbnail").icon;
            if (i < 12)
                icon.SetBattle(fighters[i % fighters.Length].info);
            else
                icon.SetAssist(partners[i % partners.Length].info);
            icon.Load(null, true);
            icon.ShowRarity(true, false, true);
            icon.ShowElement(true);
            icon.ShowArrow(true);
            icon.ShowStatus(true);
            icon.SetStatus(statuses[i % statuses.Length], 0);
            icon.ShowSelect(i == 3);
            icon.ShowNoSelect(i is 5 or 14);
            icon.SetGrayScale(i == 7);
            icon.ShowRegular(i == 8);
            icon.ShowCharacterBonus(i == 9);
            icon.ShowChallenged(i == 10);
        }

        StoredPictures.Compare("Icons", StoredPictures.Halve(page.Look()));
    }

    /// <summary>The smallest size at which they are used.</summary>
    [Fact]
    public void SmallCardsAreReadToo()
    {
        page.Begin("Small cards, characters and things", 64f, 84f);
        page.Inventory.CreateInventory();
        foreach (var card in page.Inventory.battleCardList)
        {
            var icon = page.Add<CharacterThumbnail>("characterthumbnail", 0.5f).icon;
            icon.SetBattle(card.info);
            icon.Load(null, true);
            icon.ShowRarity(true, false, true);
            icon.ShowElement(true);
            icon.ShowStatus(true);
            icon.SetStatus(CardIcon.Status.Rank, 0);
        }

        foreach (int chara in new[] { 1, 2, 3, 4 })
            page.Add<CharacterCPThumbnail>("charactercpthumbnail", 0.5f).SetChara(chara);
        foreach (var (type, id, param) in Things)
        {
            var icon = page.Add<ItemIcon>("itemicon", 0.5f);
            icon.SetParam(id, type, 12, param);
            icon.Load();
        }

        StoredPictures.Compare("Smallicons", page.Look());
    }

    [Fact]
    public void ThingsTellWhatTheyAreFor()
    {
        page.Begin("Things", 128f, 128f);
        foreach (var (type, id, param) in Things)
        {
            var icon = page.Add<ItemIcon>("itemicon");
            icon.SetParam(id, type, 12, param);
            icon.Load();
        }

        StoredPictures.Compare("Things", StoredPictures.Halve(page.Look()));
    }

    /// <summary>Lists use a few icons again and again; pictures of what they showed before may still be on their way.</summary>
    [Fact]
    public void AnIconUsedAgainIsLikeANewOne()
    {
        page.Begin("Again");
        var random = new Random(29);
        var again = page.Add<ItemIcon>("itemicon");
        for (int i = 0; i < 40; i++)
        {
            var (type, id, param) = Things[random.Next(Things.Length)];
            again.SetParam(id, type, i % 3, param);
            again.Load();
            if (random.Next(2) == 0)
                continue;
            var fresh = page.Add<ItemIcon>("itemicon");
            fresh.SetParam(id, type, i % 3, param);
            fresh.Load();
            page.WaitForPictures();
            Assert.Equal(IconPage.Describe(fresh.SceneObject), IconPage.Describe(again.SceneObject));
        }
    }

    [Theory]
    [InlineData(Rarity.None, 0, "***---")]
    [InlineData(Rarity.None, 5, "***++-")]
    [InlineData(Rarity.None, 6, "***+++")]
    [InlineData(Rarity.Ur, 0, "*****-")]
    public void StarsTellHowRareACardIsAndHowFarItHasRisen(Rarity rarity, int count, string stars)
    {
        page.Begin("Stars");
        var icon = page.Add<CharacterThumbnail>("characterthumbnail").icon;
        Assert.Equal(0, icon.SetBattle(BattleCardContainer.instance.items.First(static card => card.rarity == Rarity.Sr)));
        icon.SetRarity(rarity, count);
        icon.ShowRarity(true, false, true);
        Assert.Equal(stars, string.Concat(icon.img_Raritys.Select(static star => star.Sprite!.Name[^1] switch { 'n' => '*', 'k' => '+', _ => '-' })));
        icon.SetChara(1);
        icon.ShowRarity(true, false, true);
        Assert.All(icon.img_Raritys, static star => Assert.False(star.SceneObject.Active));
    }

    private static (RewardType Type, int Id, int Param)[] Things =>
    [
        (RewardType.BattleCard, 100111001, 0), (RewardType.AssistCard, 200111001, 0), (RewardType.Item, 110001001, 0), (RewardType.Item, 110011001, 0),
        (RewardType.Item, 110014001, 0), (RewardType.Item, 110035001, 3), (RewardType.Item, 110051001, 100111001), (RewardType.Item, 110051001, 200111001),
        (RewardType.Item, 110051001, 0), (RewardType.Money, 0, 0), (RewardType.Stamp, 1, 0), (RewardType.UserTitle, 2001, 0), (RewardType.Stamina, 0, 0),
    ];
}
