/*
 * These tests run the shipped game, open the motion viewer page, load cards into it and play their
 * motions. A Run drives the game and a Player steers it to HomeTop before each test. Open, Play,
 * IsReady and IsSeen carry the common steps: a card must be loaded and ready before a motion is
 * played, and the page's base showing again marks the motion's end. Several tests compare
 * SharedState.Describe texts taken before and after, so whatever an act leaves changed appears as
 * a differing line.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Paperlight.Tests.Boot;
using Quarn;
using Xunit;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight.Tests.Pages.Viewer;

/// <summary>Cards on the stage, in the game as it ships.</summary>
public sealed class MotionViewerTests : IDisposable
{
    private readonly Run run = new();

    public MotionViewerTests() => new Player(run.Host).GoOnTo("HomeTop");

    private static PageContextBase Context => PageManager.instance.mainContext!;

    /// <summary>
    /// The cast fails while another page is on top, so this is read only once the viewer has been
    /// opened.
    /// </summary>
    private static MotionViewer Viewer => (MotionViewer)Context.topPage!;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Whatever an act does to the stage, the picture, the camera and the music is undone when the player sees the page again.
    /// </summary>
    [Fact]
    public void EveryMotionOfEveryCardGivesTheStageBack()
    {
        Open();
        // Taken with the page already open, so the comparison covers what the motions change and
        // not what opening the page changes.
        string before = SharedState.Describe();
        var seen = new HashSet<string>();
        // A card without a model id has nothing to show. The others are reduced to one for each
        // combination of animations and skill motions, because a repeat would only cost time.
        foreach (var card in BattleCardContainer.instance.items.Where(static card => card.modelid > 0))
        {
            // Costumes move alike.
            if (!seen.Add(
                $"{card.animid} {card.subAnimid} {SkillContainer.instance.GetSkillSpName(card.skillid2)} {SkillContainer.instance.Get(card.skillid1)?.skill_motion}"))
                continue;
            Viewer._LoadCard(card.key);
            run.WaitFor("the card", IsReady);
            // Motions are numbered from 0 without gaps here: the first index without a name ends
            // the loop.
            for (int motion = 0; Viewer.GetMotionName(motion) is { } name; motion++)
            {
                Play(motion);
                run.WaitFor(name, IsSeen);
                // Leaves thirty frames for whatever fades back after the page is shown again.
                run.Host.Step(30);
                // Both sides carry the card and motion, so a failure names the act that left
                // something behind.
                Assert.Equal($"{card.key} {name}: {before}", $"{card.key} {name}: {SharedState.Describe()}");
            }
        }

        // Without this the test would pass even if the card list were empty and no motion had been
        // played.
        Assert.True(seen.Count >= 8);
    }

    [Theory]
    [InlineData(100111001, 30)]
    [InlineData(100111001, 110)]
    [InlineData(100311001, 110)]
    [InlineData(100511001, 190)]
    public void WhoeverLeavesInTheMiddleOfAnActLeavesNothingBehind(int card, int frames)
    {
        run.Host.Step(30);
        // Taken before the page is opened, because leaving must undo the page's own changes as
        // well as those of the act.
        string before = SharedState.Describe();
        Open();
        Viewer._LoadCard(card);
        run.WaitFor("the card", IsReady);
        // Picks the highest index from 0 to 8 that has a name, so the card's last motion is the
        // one interrupted.
        Play(Enumerable.Range(0, 9).Last(static motion => Viewer.GetMotionName(motion) is not null));
        run.Host.Step(frames);
        // Shows that something really was changed at this frame; otherwise the equality at the end
        // would prove nothing.
        Assert.NotEqual(before, SharedState.Describe());
        Context.Change("HomeTop");
        run.WaitFor("home", static () => Run.IsOpen(Context, "HomeTop"));
        run.Host.Step(60);
        Assert.Equal(before, SharedState.Describe());
        // The managers of the act must be gone too, since the described state says nothing about
        // them.
        Assert.False(InGameManager.isValid || InGameLinkResources.isValid || StageCameraManager.isValid || StageObjectManager.isValid);
        Assert.False(UISystemManager.instance.canvasContainer.GetCanvasItem("CutinCanvas", out _)
            || UISystemManager.instance.canvasContainer.GetCanvasItem("CutinFrontCanvas", out _));
        Assert.Null(Main.go_Resident!.Transform.Find("MotionViewer"));
    }

    [Theory]
    [InlineData(100111001)]
    [InlineData(100511001)]
    public void EscapeCallsOffAMotion(int card)
    {
        Open();
        Viewer._LoadCard(card);
        run.WaitFor("the card", IsReady);
        run.Host.Step(30);
        string before = SharedState.Describe();
        for (int motion = 0; Viewer.GetMotionName(motion) is { } name; motion++)
        {
            Play(motion);
            // Play has hidden the page, and Escape should meet a running motion, so loading has to
            // finish first.
            run.WaitFor("the cut-in", IsReady);
            run.Host.Step(40);
            run.Host.Tap(Key.Escape);
            run.Host.Step(2);
            // Two frames after the key the page must already be showing; the thirty frames that
            // follow are only for the shared state to settle.
            Assert.True(IsSeen(), name);
            run.Host.Step(30);
            Assert.Equal($"{name}: {before}", $"{name}: {SharedState.Describe()}");
        }
    }

    /// <summary>The page is busy while somebody comes, but the player need not wait for that.</summary>
    [Fact]
    public void AMotionThatIsTappedWhileSomebodyComesIsPlayedByThem()
    {
        Open();
        Viewer._LoadCard(100211001);
        // Asked before any frame has run, so the page must be busy from the call itself.
        Assert.True(Viewer.isBusy);
        run.Host.Step();
        var button = Viewer.lst_Motion.SceneObject.GetInChildren<MotionViewerMotionListItem>()!.btn_Button;
        // Turns the button's place into screen coordinates, so that the click takes the same way
        // as a player's tap.
        var place = UIManager.instance.uiCamera.WorldToScreen(button.Transform.Position);
        run.Host.Click(place.X, place.Y);
        // The tap alone starts nothing visible: the card is still coming and the page is still
        // shown.
        Assert.Equal((true, true), (Viewer.isBusy, IsSeen()));
        run.WaitFor("the card", IsReady);
        run.Host.Step(2);
        // The remembered tap has now been played: the page is hidden and the arrived main
        // character performs the attack.
        Assert.Equal((false, Viewer.mainCharaInfo.character, "attack"), (IsSeen(), Viewer.actionChara, Viewer.lastMotionName));
    }

    /// <summary>The album and the stage share one filter; whoever meets an empty list here learns why, and can widen it again.</summary>
    [Fact]
    public void AFilterThatHidesEveryCardCanBeUndoneOnStage()
    {
        // The filter is set before the page opens, so the viewer meets an empty list from the
        // start.
        var inventory = CardInventoryManager.instance;
        (inventory.textFilterFlags, inventory.filterCharacterName) = ((uint)CardTextFilterBit.Name, "Nobody");
        Open();
        Assert.True(Viewer.txt_CautionText!.Active);
        new Player(run.Host).Press(Viewer, "Base/Cards/Sort", "CharacterListFilter");
        var filter = (CharacterListFilter)Context.topPage!;
        Assert.True(filter.go_Filter[(int)CharacterListFilter.Filter.Favorite]!.Active);
        filter.SendEvent("Reset", 0);
        new Player(run.Host).Press(filter, "Sheet/Apply", "MotionViewer");
        Assert.False(Viewer.txt_CautionText!.Active);
        // With the filter reset, the list of shown ids is as long as the whole inventory.
        Assert.Equal(inventory.battleCardList.Count, inventory.battleCardIdList.Count);
    }

    /// <summary>Two are sent away before they are there, and somebody has no model.</summary>
    [Fact]
    public void WhoeverDoesNotComeKeepsNobodyWaiting()
    {
        Open();
        // Must precede the loads, because asking for a missing model reports errors that would
        // otherwise count against the test.
        run.Host.ExpectsErrors = true;
        // Three requests follow without a frame between them, so each later one arrives while the
        // earlier is still pending.
        Viewer._LoadCard(100511001);
        Viewer._LoadCard(100211001);
        Viewer._LoadCharacter(1, 0, 9999999, 0, 0, 0, "none");
        run.WaitFor("the answer", IsReady);
        Assert.Null(Viewer.enemyCharaInfo.character);
        // A motion must still run to its end although there is no enemy character to receive it.
        Play(0);
        run.WaitFor("the end of the attack", IsSeen);
    }

    /// <summary>Those who belong to the side of the owner stay, but for the owner alone and the partner.</summary>
    [Fact]
    public void ActsHideThoseWhoWouldBeInTheWay()
    {
        Open();
        Viewer._LoadCard(100511001);
        run.WaitFor("the card", IsReady);
        var main = Viewer.mainCharaInfo.character!;
        (string Name, InGameCharacterObject Who)[] all =
            [("main", main), ("partner", Viewer.GetCombiCharacter(main)!), ("enemy", Viewer.enemyCharaInfo.character!)];
        // Partnership holds in both directions: the partner's partner is the main character.
        Assert.Equal(main, Viewer.GetCombiCharacter(all[1].Who));
        foreach (var (type, owner, hidden) in new[]
        {
            (SetModelVisible_Type.Self, "main", "main"),
            (SetModelVisible_Type.Self, "enemy", "enemy"),
            (SetModelVisible_Type.SubChara, "main", "partner"),
            (SetModelVisible_Type.SubChara, "enemy", ""),
            (SetModelVisible_Type.All, "main", "enemy"),
            (SetModelVisible_Type.All, "enemy", "main partner"),
            (SetModelVisible_Type.All, "", "main partner enemy"),
            (SetModelVisible_Type.Target, "main", "enemy"),
            (SetModelVisible_Type.Target, "enemy", "main partner"),
            (SetModelVisible_Type.MemberSelf, "main", ""),
            (SetModelVisible_Type.MemberOther, "main", "enemy"),
            (SetModelVisible_Type.MemberOther, "", ""),
        })
        {
            // An owner of "" matches no entry, so Array.Find returns the default tuple and its Who
            // is null. That is how the rows without an owner are made.
            Viewer.SetActionModelVisible(type, false, Array.Find(all, one => one.Name == owner).Who);
            // Names are joined in the order of the list, so a row must say "main partner" and not
            // "partner main".
            Assert.Equal($"{type} {owner}: {hidden}",
                $"{type} {owner}: {string.Join(' ', all.Where(static one => one.Who.rendererOffFlag != 0).Select(static one => one.Name))}");
            // Shows everybody again, or those hidden by one row would still be counted in the
            // next.
            Viewer.SetActionModelVisible(SetModelVisible_Type.All, true, null);
        }
    }

    private static bool IsReady() => !Viewer.isBusy && !AssetLoadManager.instance.isLoading;

    /// <summary>
    /// Play switches the base off and the page brings it back, so this also tells whether a motion
    /// is over.
    /// </summary>
    private static bool IsSeen() => Viewer.go_Base.Active;

    private void Open()
    {
        Context.Change("MotionViewer");
        run.WaitFor("the page", static () => Run.IsOpen(Context, "MotionViewer") && IsReady());
        run.Host.Step(30);
    }

    private void Play(int motion)
    {
        // The page is hidden by hand after the motion is requested, which makes a later wait for
        // IsSeen a wait for the motion's end.
        Viewer.PlayMotion(motion);
        Viewer.SwitchUI(false);
    }
}
