using System;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>What scripts do with the scene as a whole, and with those who stand on it.</summary>
public sealed class SceneTests : IDisposable
{
    private const string Talks = "1,Suzu,1000101,One,,11,\n2,Kaede,2000101,Two,,10,\n3,,,Three,,,\n";

    private readonly Theatre theatre = new(false);
    private int ends;

    public void Dispose() => theatre.Dispose();

    private static SkitTop Page => SkitTop.instanse!;

    /// <summary>Stage, figures and words move together, come back to their places, and the story waits for it.</summary>
    [Fact]
    public void AShakeMovesAllAndLeavesItWhereItWas()
    {
        Open("stage,#ffffff\nchara,1000101,suzu,10\nplace,suzu\ntalk,show\ntalk,1\nshake,\"0,12,0\",\"0,5,0\",0.4\ntalk,2\n");
        Transform[] parts = [Page.img_Stage!.Transform, Page.GetActor("suzu")!.Transform, Page.go_Front!.Transform];
        float[] places = [.. parts.Select(static part => part.Position.Y)];
        float furthest = 0f;
        ReadTo("Two", () =>
        {
            float[] moved = [.. parts.Select((part, i) => part.Position.Y - places[i])];
            Assert.Equal(moved[0], moved[1], 0.001f);
            Assert.Equal(moved[0], moved[2], 0.001f);
            furthest = float.Max(furthest, float.Abs(moved[0]));
        });
        Assert.True(furthest > 0f);
        Assert.Equal(places, parts.Select(static part => part.Position.Y), static (a, b) => float.Abs(a - b) < 0.001f);
    }

    [Fact]
    public void WhoIsWithAnotherMovesWithThemUntilTheyPart()
    {
        Open(
            "chara,1000101,suzu,10\nchara,2000101,kaede,10\nplace,suzu\nattach,kaede,suzu\ntalk,show\ntalk,1\nsuzu.move,\"(300,0,0)\",0.1\nplace,,suzu\ntalk,2\nattach,kaede\ntalk,3\n");
        var (suzu, kaede) = (Page.GetActor("suzu")!, Page.GetActor("kaede")!);
        var (before, between) = (suzu.Transform.Position, kaede.Transform.Position - suzu.Transform.Position);
        Assert.True(kaede.SceneObject.ActiveInScene);
        ReadTo("Two");
        Assert.True(kaede.SceneObject.ActiveInScene);
        Assert.True(Vector3.Distance(before, suzu.Transform.Position) > 1f);
        Assert.True(Vector3.Distance(between, kaede.Transform.Position - suzu.Transform.Position) < 0.1f);
        ReadTo("Three");
        Assert.Equal((true, false), (suzu.SceneObject.ActiveInScene, kaede.SceneObject.ActiveInScene));
    }

    /// <summary>Nobody waits for pictures line by line.</summary>
    [Fact]
    public void WhatATaleWillShowIsThereBeforeItsLines()
    {
        string picture = ImageCmd.GetPath(100010103, 3);
        Open($"talk,show\ntalk,1\nstage,bg_008001002\nimage,100010103,4\nimage_ex,{picture},9,9\nchara,2000101,kaede,11\ntalk,2\n");
        theatre.WaitFor("the pictures", static () => !AssetLoadManager.instance.isLoading);
        Assert.Null(Page.GetActor("kaede"));
        var cache = AssetLoadManager.instance.cache;
        Assert.All(
            ["xor/one/background/bg_008001002", ImageCmd.GetPath(100010103, 4), picture],
            path => Assert.NotNull(cache.GetAsset<Texture>(new AssetPath(path))));
        Assert.All(
            [0, 11], look => Assert.NotNull(cache.GetAsset<Sprite>(LoadSupportUtility.GetBustUpImageAssetPath(2000101, look))?.objs));
    }

    /// <summary>
    /// Whatever it lies before then, the words are in front of the figures and the menu in front of all, also after a question.
    /// </summary>
    [Theory]
    [InlineData("front_fader,1", 17)]
    [InlineData("front_fader,2", 19)]
    [InlineData("front_fader,2\nfront_fader", 10)]
    public void AStoryComesForwardAsAWhole(string lines, int depth)
    {
        Open($"{lines}\ntalk,show\ntalk,1\nchoice,Yes.:[Y]\n[Y]\ntalk,2\n");
        AssertInOrder();
        theatre.WaitFor("the question", () =>
        {
            theatre.Tap(Page.RectTransform);
            return Page.IsChoice();
        });
        theatre.Run(1f);
        theatre.Tap(Page.c_Choice!.btn_Choices[0].RectTransform);
        theatre.WaitFor("the answer", () => theatre.Words == "Two");
        AssertInOrder();

        void AssertInOrder()
        {
            int[] orders = [.. new[] { "Stage", "Container", "Front", "SkitTop", "MenuBase2" }.Select(static name =>
                UIManager.instance.canvasContainer.GetCanvasItem(name, out var item) ? item.canvas.SortingOrder : -1)];
            Assert.Equal(orders.Order(), orders);
            Assert.All(orders, order => Assert.Equal(depth, order / CanvasContainer.sortBlockSize));
        }
    }

    /// <summary>The story goes on when it has gone.</summary>
    [Fact]
    public void ACardThatExplainsSomethingLeavesTheScene()
    {
        Open("talk,show\ntalk,1\ntips,0\ntalk,2\n");
        var card = Page.go_TipsImage!.GetInChildren<SplitAlphaRawImage>(true)!;
        float outside = card.RectTransform.AnchoredPosition.Y;
        (card.Texture, card.Enabled) = (Texture.White, true);
        card.RectTransform.AnchoredPosition = Vector2.Zero;
        ReadTo("Two");
        Assert.Equal((outside, false), (card.RectTransform.AnchoredPosition.Y, card.Enabled));
    }

    /// <summary>A guide hides the stage as well, and then shows it again.</summary>
    [Fact]
    public void AHiddenStageStaysHiddenAfterAChoice()
    {
        Open("stage,hide\ntalk,show\ntalk,1\nchoice,Yes.:[Y]\n[Y]\ntalk,2\n");
        theatre.Run(0.5f);
        theatre.Tap(Page.RectTransform);
        theatre.WaitFor("the question", static () => Page.IsChoice());
        theatre.Tap(Page.c_Choice!.btn_Choices[0].RectTransform);
        theatre.WaitFor("the words after it", () => theatre.Words == "Two");
        Assert.False(Page.img_Stage!.SceneObject.Active);
    }

    /// <summary>
    /// Nothing more is read of the first one. Its words stay in the log, and what it wanted skipped does not hold for the other.
    /// </summary>
    [Fact]
    public void AScriptCanGoOnInAnother()
    {
        const string First = "Nine in the evening, in the bell tower of Hollow Hill.";
        Open("chara,5000101,guest,10\nlabel,skip,[Z]\ntalk,show\ntalk,1\njump_script,600010102\ntalk,2\n[Z]\ntalk,3\n");
        var guest = Page.GetActor("guest");
        string seen = "One";
        theatre.WaitFor("the other story", () =>
        {
            if (seen == "One")
                theatre.Tap(Page.RectTransform);
            return (seen = theatre.Words).StartsWith(First, StringComparison.Ordinal) || seen is "Two" or "Three";
        });
        Assert.StartsWith(First, seen);
        Assert.Equal((600010102, guest), (SkitTop.scriptId, Page.GetActor("guest")));
        Page.SendEvent("Skip", 0);
        theatre.WaitFor("the end", static () => !SkitTop.isPlaying);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void AScriptThatGoesOnNowhereIsOver()
    {
        theatre.Host.ExpectsErrors = true;
        Open("talk,show\ntalk,1\njump_script,123456789\ntalk,2\n");
        theatre.WaitFor("the end", () =>
        {
            Assert.NotEqual("Two", theatre.Words);
            if (Page.Alive is { } page)
                page.SendEvent("BLOCKER", 0);
            return !SkitTop.isPlaying;
        });
        Assert.Equal(1, ends);
    }

    /// <summary>Has a story begin, and waits for its first words.</summary>
    private void Open(string script)
    {
        SkitTop.PlayInstance(script, Talks, _ => ends++);
        theatre.WaitFor("the first words", () => theatre.Words == "One" && PageManager.instance.isQuiet);
    }

    /// <summary>Taps until those words come, and watches every frame until then.</summary>
    private void ReadTo(string words, Action? watch = null)
    {
        string before = theatre.Words;
        theatre.Run(0.5f);
        theatre.Tap(Page.RectTransform);
        theatre.WaitFor(words, () =>
        {
            watch?.Invoke();
            return theatre.Words == words;
        });
        Assert.NotEqual(before, theatre.Words);
    }
}
