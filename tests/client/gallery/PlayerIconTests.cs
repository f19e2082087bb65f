/*
 * Checks the titles and profile cards of players, through the texts, sprites and stars that are
 * active and through stored pictures. The tests for titles go through Add, which sets up and loads
 * an icon on the shared page; those for profile cards call Initialize themselves. Pictures arrive
 * later than the call that asks for them, so a test waits before it reads sprites, and one test
 * changes the title in between on purpose.
 */
using System;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>What players show of themselves.</summary>
public sealed class PlayerIconTests : IDisposable
{
    private readonly IconPage page = new();

    public void Dispose() => page.Dispose();

    [Fact]
    public void TitlesOfEveryKindAreRead()
    {
        page.Begin("Titles", 320f, 50f);
        int place = 0;
        // Event titles get the places 1, 2, 3 and so on, since the counter rises only for them;
        // other titles get 0.
        foreach (var title in UserTitleContainer.instance.Rows())
            Add(title.key, EnumGenEx.IsEvent(UserTitleId.Category(title.key)) ? ++place : 0);
        Add(80003001, 57);
        Add(100004001, 128);
        Add(90002001, 9).isNew = true;
        Add(10001001, 0).disable = true;
        StoredPictures.Compare("Titles", StoredPictures.Halve(page.Look()));
    }

    /// <summary>The first places have a picture (m), the others a number, as far as they count.</summary>
    [Theory]
    [InlineData(80003001, 0, "Crow Chase No. 0", "")]
    [InlineData(80003001, 2, "Crow Chase No. 2", "m2")]
    [InlineData(80003001, 999, "Crow Chase No. 999", "999")]
    [InlineData(80003001, 1000, "Crow Chase No. 1000", "")]
    [InlineData(100004001, 4, "Lantern League", "m4")]
    [InlineData(110003005, 5, "Paper Cup, high", "5")]
    [InlineData(110005001, 1, "Golden Paper Cup", "m1")]
    [InlineData(10001001, 1, "New in the Troupe", "")]
    public void TitlesTellWhichPlaceWasReached(int id, int param, string words, string seen)
    {
        page.Begin("Places");
        var icon = Add(id, param);
        page.WaitForPictures();
        // The rank picture is settled only when its object is active exactly if it has a sprite.
        page.WaitUntil(() => icon.img_RankIcon!.SceneObject.Active == (icon.img_RankIcon.Sprite != null));
        var shown = IconPage.GetAll<Graphic>(icon.SceneObject).Where(static part => part.SceneObject.ActiveInScene).ToArray();
        string league = shown.Contains(icon.img_ArenaLeagueSubTitle!)
            && icon.img_ArenaLeagueSubTitle!.Sprite!.Name.EndsWith("02", StringComparison.Ordinal) ? ", high" : "";
        // Empty texts are dropped here, which is what makes text[0] below valid.
        var texts = shown.Select(static part => part is ImageText drawn ? drawn.text : part is TextEx written ? written.Content : "")
            .Where(static text => text != "").ToArray();
        Assert.Equal(words, texts.First(static text => !char.IsDigit(text[0])) + league);
        // An active rank picture gives "m" and the last character of its sprite's name. Otherwise
        // the last text that starts with a digit is taken, so place 999 gives "999", while 1000
        // appears only within the title's words and gives an empty result.
        Assert.Equal(seen, shown.Contains(icon.img_RankIcon!)
            ? $"m{icon.img_RankIcon!.Sprite!.Name[^1]}" : texts.LastOrDefault(static text => char.IsDigit(text[0])) ?? "");
    }

    [Fact]
    public void APictureThatComesTooLateIsNotShown()
    {
        page.Begin("Late");
        var icon = Add(10001001, 0);
        // The title changes without a new Load while pictures of the first may still be coming.
        // Neither may appear afterwards, and only the Load below brings the picture of the second.
        icon.Setup(20011001, 0);
        page.WaitForPictures();
        Assert.False(icon.img_Icon!.SceneObject.Active || icon.img_CharaIcon!.SceneObject.Active);
        icon.Load(null);
        page.WaitForPictures();
        Assert.Equal("usertitle_icon_2001", icon.img_Icon.Sprite!.Name);
        icon.Setup(80003001, 2);
        // Place 2 has a picture and 57 has none, so whatever was asked for place 2 must not show
        // up.
        icon.Setup(80003001, 57);
        page.WaitForPictures();
        Assert.False(icon.img_RankIcon!.SceneObject.Active);
    }

    /// <summary>Stars for the first stage (*) and the second (+). The seventh place is for the secret trials.</summary>
    [Theory]
    [InlineData(-1, "")]
    [InlineData(0, "------")]
    [InlineData(0b0000000_0000101, "**----")]
    [InlineData(0b0000011_0111111, "++****")]
    [InlineData(0b0000000_1000001, "*-----*")]
    [InlineData(0b1111111_1111111, "+++++++")]
    public void StarsCountTheTrials(int flag, string stars)
    {
        page.Begin("Trials");
        var icon = page.Add<ProfileCardIcon>("profilecardicon");
        // The lower seven bits are the first stage, the upper seven the second. The first six
        // trials are counted, not placed: 0b0000101 has bits 0 and 2 set and gives "**----". Two
        // upper bits over six lower ones give "++****". With bit 6 set the row of seven is used,
        // and -1 shows no row.
        icon.Initialize(0, ArenaClassClass.None, flag, null);
        var row = icon.go_Layout7!.Active ? icon.go_Layout7Icons : icon.go_Layout6!.Active ? icon.go_Layout6Icons : [];
        Assert.Equal(stars, string.Concat(row.Select(static star => star.icon1!.Active ? '*' : star.icon2!.Active ? '+' : '-')));
    }

    [Fact]
    public void PlayersAreKnownByTheirCards()
    {
        page.Begin("Players of every class");
        var classes = Enum.GetValues<ArenaClassClass>();
        int[] cards = [100111001, 100211001, 100311001, 100411001, 500212001, 700112001];
        int loaded = 0;
        var players = Enumerable.Range(0, 15).Select(_ => page.Add<ProfileCardIcon>("profilecardicon")).ToArray();
        // The flags grow from 0 to 16383, which sets all 14 bits for the last player. The classes
        // are taken at the odd indexes 1 to 29, so the enum needs at least 30 values. Players 13
        // and 14 have card 0, and only the 13 others are expected to report.
        for (int i = 0; i < players.Length; i++)
            players[i].Initialize(i < 13 ? cards[i % cards.Length] : 0, classes[1 + i * 2], (1 << i) - 1, () => loaded++);
        players[14].ShowNone(true);
        var seen = page.Look();
        Assert.Equal(13, loaded);
        StoredPictures.Compare("Players", StoredPictures.Halve(seen));
    }

    private UserTitleIcon Add(int id, int param)
    {
        var icon = page.Add<UserTitleIcon>("usertitleicon", 0.88f);
        icon.Setup(id, param);
        icon.Load(null);
        return icon;
    }
}
