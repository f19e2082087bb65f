/*
 * Plays from home through a whole run with keys, clicks and swipes, keeps what was saved, and
 * starts the program a second time to see whether the best score is still there. Press and Find
 * work the buttons of the page in front, Swipe steers the runner, and Open brings a fresh Run to
 * the page where runs begin. The two starts share nothing but the kept folder and the number in
 * best. Waiting is done on conditions, since loading and page changes take an unknown number of
 * frames.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Paperlight.Tests.Boot;
using Quarn;
using Xunit;

namespace Paperlight.Tests.RunGame;

/// <summary>A whole run, from home and back, with what a player presses.</summary>
public sealed class BestRunTests : IDisposable
{
    /// <summary>
    /// A folder of its own for each test instance, deleted with its contents in Dispose.
    /// </summary>
    private readonly string kept = Directory.CreateTempSubdirectory("best-run-").FullName;

    /// <summary>
    /// Looked up each time, because the instance comes and goes with the run.
    /// </summary>
    private static RunGameMainManager course => RunGameMainManager.instance;

    public void Dispose() => Directory.Delete(kept, true);

    [Fact]
    public void TheBestRunIsRememberedWhenTheProgramStartsAgain()
    {
        long best;
        using (var run = Open(null))
        {
            Press(run, "ToChallenge", static () => RunGameMainManager.isValid);
            run.WaitFor("the start", static () => course.IsPlay());

            run.Host.Tap(Key.Escape);
            run.WaitFor("the break", static () => IsOpen("RunGamePause"));
            double before = course.stage!.preRoadMove;
            run.Host.Step(20);
            // The road must not have moved at all in 20 frames, which shows that the break stops
            // the run and not just the display.
            Assert.Equal((true, before), (course.IsPause(), course.stage.preRoadMove));
            // With the window out of focus, closing the break has to lead into another one. Focus
            // must return before the next press, or play would not go on.
            run.Host.SetFocused(false);
            Press(run, "BLOCKER", static () => !IsOpen("RunGamePause"));
            run.WaitFor("the next break, for nobody is there", static () => IsOpen("RunGamePause"));
            run.Host.SetFocused(true);
            Press(run, "BLOCKER", static () => course.IsPlay());
            Swipe(run, 150f, 0f);
            // From the middle lane, 1, a swipe to the right leads to 2.
            Assert.Equal(2, course.laneIndex);
            Swipe(run, 0f, -150f);
            Assert.True(course.characterPlayer!.IsSliding());

            // Fills the gauge by hand, since collecting enough on a drawn course would depend on
            // luck.
            course.feverValue = RunGameSettings.instance.common.feverMax;
            Press(run, "fever", static () => course.isFever);
            run.WaitFor("fever", static () => course.IsPlay());
            // Also ends when the fever does, so a fever without a score cannot hold up the wait;
            // the check of the score follows at the end.
            run.WaitFor("something won", static () => course.score > 0 || !course.isFever);
            // Leaves almost nothing in the gauge. From here nobody steers, and the run goes on
            // until it is lost.
            course.feverValue = 1f;

            run.WaitFor("the end", static () => IsOpen("RunGameResult"));
            best = RunGameManager.instance.score;
            Assert.Equal((true, true, best), (best > 0, RunGameManager.instance.isNewRecode, RunGameManager.instance.scoreBest));
            Press(run, "OK", static () => IsOpen("RunGameTop"));
            Assert.Equal((false, 1f), (RunGameMainManager.isValid, Time.Scale));
            // Kept while the run is still open, after the result has been confirmed.
            run.Keep(kept);
        }

        using var later = Open(kept);
        Press(later, "ToBestScore", static () => IsOpen("RunGameBestScore"));
        Assert.Equal(best, RunGameManager.instance.scoreBest);
    }

    /// <summary>Comes from the title to where runs begin.</summary>
    private static Run Open(string? earlier)
    {
        var run = new Run(earlier: earlier);
        new Player(run.Host).GoOnTo("HomeTop");
        Press(run, "ToRunGame", static () => IsOpen("RunGameTop"));
        return run;
    }

    private static bool IsOpen(string page) => Run.IsOpen(PageManager.instance.mainContext, page);

    /// <summary>Presses a button of the page in front until that has led somewhere.</summary>
    private static void Press(Run run, string name, Func<bool> isOver)
    {
        // Counts the looks at the page, whether or not a button was found, and clicks on the first
        // and then every tenth one. That gives a click time to work but repeats it if it got lost.
        int frame = 0;
        run.WaitFor(name, () =>
        {
            if (!isOver() && frame++ % 10 == 0 && Find(name).Alive is { } button)
            {
                var part = button.RectTransform;
                // The click goes through the screen like a real one, at the centre of the button's
                // rectangle.
                var middle = UISystemManager.instance.uiCamera.WorldToScreen(part.TransformPoint(new Vector3(part.Rect.Center, 0f)));
                run.Host.Click(middle.X, middle.Y);
            }

            return isOver();
        });
    }

    /// <summary>As quick as it can be.</summary>
    private static void Swipe(Run run, float x, float y)
    {
        // Press, move and release come without a frame between them; the ten frames after that let
        // the runner respond. The start is the middle of a screen of 1704 by 960.
        run.Host.Press(852f, 480f);
        run.Host.Move(852f + x, 480f + y);
        run.Host.Release(852f + x, 480f + y);
        run.Host.Step(10);
    }

    private static ButtonEx? Find(string name)
    {
        var buttons = new List<ButtonEx>();
        // While pages change or are busy the list stays empty, so Press simply tries again later.
        if (PageManager.instance is { isChanging: false, isBusyTotal: false, mainContext.topPage: { } page })
            page.SceneObject.GetAllInChildren(buttons, false);
        // Buttons are told apart by the event they send, not by the name of their object.
        return buttons.FirstOrDefault(button => button.clickEventName == name);
    }
}
