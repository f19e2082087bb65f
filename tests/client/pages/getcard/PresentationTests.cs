/*
 * Plays the page that presents a won card, and the one for a limit break, frame by frame, and
 * counts taps and closings. Show opens the first of them in the system context, taps it in a given
 * rhythm and returns both counts for the theories to compare. The constructor puts MenuTop into
 * the main context beforehand; finding just that name there afterwards shows that the presentation
 * neither left a page behind nor closed one too many.
 */
using System;
using Engine;
using Paperlight.Tests.Shell;
using proto;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages.GetCard;

/// <summary>However the player taps, a card that was won is presented once, and its page closes once.</summary>
public sealed class PresentationTests : IDisposable
{
    private const int Common = 100113001;
    private const int Rare = 100111001;
    private const int Frames = 1500;

    private readonly Screens screens = new();
    private readonly PageStage stage;
    private readonly ShippedCards cards;

    public PresentationTests()
    {
        stage = new PageStage(screens);
        cards = new ShippedCards(stage);
        cards.Store.user_battle_card.SetList(
            [new UserBattleCardInfo { battle_card_uniqid = 1, battle_cardid = Rare, card_grow_limit_break_count = 6 }]);
        stage.Open(stage.Main, "MenuTop");
    }

    public void Dispose()
    {
        stage.Dispose();
        cards.Dispose();
    }

    /// <summary>Common cards move, then wait; rare ones speak first.</summary>
    [Theory]
    [InlineData(Common, "CharacterGet", 20, 1, 2)]
    [InlineData(Common, "[BACK]", 20, 1, 2)]
    [InlineData(Common, "CharacterGet", 100, 1, 1)]
    [InlineData(Common, "CharacterGet", 1, 2, null)]
    [InlineData(Rare, "CharacterGet", 20, 1, 3)]
    [InlineData(Rare, "[BACK]", 20, 1, 3)]
    [InlineData(Rare, "CharacterGet", 1, 2, null)]
    [InlineData(Rare, "CharacterGet", 600, 1, 1)]
    public void EachTapEndsOneStage(int card, string tap, int pause, int atOnce, int? expected)
    {
        // Both settings share one expected count, so skipping the effect must not change how many
        // taps the page takes.
        foreach (bool isSkippedAtOnce in new[] { true, false })
        {
            OutGameSettings.instance.safetySettings.isGachaStar3EffectSkip = isSkippedAtOnce;
            var (closed, taps) = Show(card, tap, pause, atOnce);
            Assert.Equal((1, "MenuTop"), (closed, PageStage.Names(stage.Main)));
            // Where null is expected, taps is compared with itself: with two tries in every frame
            // the number is left open, and the single closing is what counts.
            Assert.Equal(expected ?? taps, taps);
        }
    }

    /// <summary>
    /// The pause equals Frames, but the loop in Show ends at frame 1499, so frame % 1500 is never 0
    /// and no tap is sent. The page has to close by itself.
    /// </summary>
    [Theory]
    [InlineData(Common)]
    [InlineData(Rare)]
    public void WhoOpensManyNeedNotTap(int card) => Assert.Equal((1, 0), Show(card, "", Frames, 1, isOpenAll: true));

    /// <summary>The card's great moment: it speaks, it is seen, its star falls into place.</summary>
    [Theory]
    [InlineData(Rare, true, 6)]
    [InlineData(Rare, false, 6)]
    [InlineData(Rare, false, 5)]
    [InlineData(Common, false, 6)]
    public void TheLastTapLeadsBackFromALimitBreak(int card, bool isSkipped, int limitBreak)
    {
        stage.Manager.PlayCharacterLimitBreak(card, limitBreak, isSkipped);
        stage.Settle();
        int taps = 0;
        for (int frame = 1; frame < Frames && stage.Main.hierarchy.count > 1; frame++)
        {
            stage.Host.Step();
            // No tap is tried while pages change, and one that the page refuses is not counted.
            if (frame % 15 == 0 && !stage.Manager.isChanging && stage.Main.topPage!.SendEvent("Next", 0))
                taps++;
        }

        stage.Settle();
        Assert.Equal("MenuTop", PageStage.Names(stage.Main));
        Assert.InRange(taps, 1, 7);
    }

    /// <summary>How often it has closed, and after how many taps.</summary>
    private (int Closed, int Taps) Show(int card, string tap, int pause, int atOnce, bool isOpenAll = false)
    {
        var (closed, taps) = (0, 0);
        var ev = PageEvent.Get(null, null, card);
        ev.ints.Add(0);
        stage.System.Change("CommonGetCharacter", ev, _ => closed++);
        stage.Settle();
        stage.System.topPage!.SceneObject.GetInChildren<GachaGetCharacter>(true)!.isOpenAll = isOpenAll;
        for (int frame = 1; frame < Frames && closed == 0; frame++)
        {
            stage.Host.Step();
            // The top page is looked up again before each tap, so a second one in the same frame
            // is sent only if the first left a quiet page on top.
            for (int i = 0; frame % pause == 0 && i < atOnce && stage.System.topPage is { isQuiet: true } page; i++)
                taps += page.SendEvent(tap, 0) ? 1 : 0;
        }

        // A second closing gets time to happen here and would make the count 2. A page that never
        // closes leaves it at 0 once the frames run out.
        stage.Settle();
        return (closed, taps);
    }
}
