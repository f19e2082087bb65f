/*
 * Drives the game's own screens on a PageStage: a test opens a page, lets it settle, taps or sends
 * a key, and looks at what is open or what was answered. xUnit makes a new instance for each test,
 * so each has its own stage. Only static state outlives it, which is why Dispose puts the film
 * flag back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Tests;
using Paperlight.Tests.Shell;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Pages;

/// <summary>The screens that the game comes with, opened and used as a player would.</summary>
public sealed class ShippedScreensTests : IDisposable
{
    private readonly Screens screens = new();
    private readonly PageStage stage;

    public ShippedScreensTests() => stage = new PageStage(screens);

    /// <summary>
    /// Pairs every scene with each of its pages, read anew from the manager whenever it is
    /// enumerated.
    /// </summary>
    private IEnumerable<(PageSceneData Scene, PageData Page)> Pages =>
        stage.Manager.sceneContainer.scenes.SelectMany(static scene => scene!.pages.Select(page => (scene, page)));

    public void Dispose()
    {
        SkitMovieSkipYesNo.moviePlay = false;
        stage.Dispose();
    }

    [Fact]
    public void TheBackKeyClosesEveryDialog()
    {
        // Without a film the question about it goes by itself. Cards that are given and classes that change are shows rather than dialogs.
        SkitMovieSkipYesNo.moviePlay = true;
        stage.Open(stage.Main, "MenuTop");
        foreach (var (scene, page) in Pages.Where(
            static entry => entry.Scene.contextName.StartsWith("System", StringComparison.Ordinal)
                && entry.Page.name is not ("SystemReset" or "CommonGetCharacter" or "ArenaLeagueDirectingClass")))
        {
            // Declared inside the loop, so each dialog counts in a variable of its own and a late
            // callback cannot be taken for that of the next dialog.
            int closed = 0;
            var context = stage.Manager.GetContext(scene.contextName)!;
            context.Change(page.name, null, _ => closed++);
            stage.Settle();
            // Without this check a dialog that never opened would only show up as a wrong count
            // further down.
            Assert.True(context.hierarchy.last is { canvasItem.isOpen: true }, page.name);
            stage.Host.Tap(Key.Escape);
            stage.Host.Step(2);
            stage.Settle();
            // The name stands on both sides merely to appear in the failure message. The count
            // must be exactly one, so a callback that runs twice fails as well.
            Assert.Equal((page.name, 1), (page.name, closed));
        }
    }

    /// <summary>
    /// An empty path stands for a tap outside the box, which has to count as No.
    /// </summary>
    [Theory]
    [InlineData("Box/Body/Buttons/Yes", true)]
    [InlineData("Box/Body/Buttons/No", false)]
    [InlineData("", false)]
    public void AQuestionIsAnsweredByATap(string button, bool expected)
    {
        stage.Open(stage.Main, "MenuTop");
        // Stays null until the callback runs, so a question that is never answered fails even
        // where false is expected.
        bool? answer = null;
        stage.Manager.OpenSystemYesNo("Leave?", yes => answer = yes);
        stage.Settle();
        var page = stage.System.topPage!;
        if (button.Length == 0)
            stage.TapBeside();
        else
            stage.Tap(page.Transform.Find(button)!);
        Assert.Equal(expected, answer);
    }

    [Fact]
    public void ADialogIsAsHighAsItsWords()
    {
        // Closes the dialog again after measuring it, so that the next call finds its own box on
        // top and not this one.
        float Open(string message)
        {
            stage.Manager.OpenSystemMessage(message, static () => { }, "Title");
            stage.Settle();
            var box = (RectTransform)stage.System.topPage!.Transform.Find("Box")!;
            float height = box.Size.Y;
            stage.System.SendEvent("[OK]");
            stage.Settle();
            return height;
        }

        // Has to be in place before the first dialog opens, since the heights compared below
        // depend on the measured text.
        Text.DefaultFont = SampleFont.Load();
        float low = Open("Hello");
        float high = Open(string.Join('\n', Enumerable.Repeat("Hello", 8)));
        Assert.InRange(low, 200f, 320f);
        Assert.InRange(high, low + 60f, 620f);
        // Three times as many lines may not make the box lower, but it stops growing at 640.
        Assert.InRange(Open(string.Join('\n', Enumerable.Repeat("Hello", 24))), high, 640f);
    }

    [Fact]
    public void TheMenuLeadsFromScreenToScreen()
    {
        using var cards = new ShippedCards(stage);
        stage.Open(stage.Main, "MenuTop", "HomeTop");
        var menu = stage.Manager.GetGlobalMenu()!;
        Assert.True(stage.Manager.GetHeader()!.isVisible);
        // Home comes last because the test starts there: its button is then tapped from another
        // page and has something to do.
        foreach (var (button, page) in new[] { ("Characters", "CharacterList"), ("Memories", "MemoriesTop"), ("Home", "HomeTop") })
        {
            stage.Tap(menu.Transform.Find($"Places/{button}")!);
            Assert.Equal(page, stage.Main.hierarchy.last!.name);
            Assert.True(menu.Transform.Find($"Places/{button}/Glow")!.SceneObject.Active);
        }

        // Going back from MenuTop shows CharacterList again without a tap on its button, and the
        // glow has to follow the page all the same.
        stage.Open(stage.Main, "CharacterList", "MenuTop", "[BACK]");
        Assert.True(menu.Transform.Find("Places/Characters/Glow")!.SceneObject.Active);
        Assert.False(menu.Transform.Find("Places/Menu/Glow")!.SceneObject.Active);
    }
}
