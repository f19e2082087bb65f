/*
 * Plays films through MovieManager and PyxMovie and checks the order of their callbacks, their
 * effect on music, screen and wakefulness, and their use as a background. The constructor builds
 * the needed part of the game, waiting for the asset manifest before anything is loaded from it.
 * Create makes a film whose callbacks write into the shared list heard, and Film makes its data in
 * memory. Most tests step the host until that list or the film's state shows the awaited event.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Testing;
using Quarn;
using SkiaSharp;
using Xunit;

namespace Paperlight.Tests.Render;

public sealed class MovieManagerTests : IDisposable
{
    private const string Shipped = "op_short";
    private const int Title = 10010001;

    private readonly TestHost host = new(320, 180);
    private readonly MovieManager movies;
    private readonly RawImageEx image;
    private readonly List<string> heard = [];

    public MovieManagerTests()
    {
        // A static flag outlives a test, so it is set here and again in Dispose.
        PyxMovie.isMoviePlayImpossible = false;
        var root = new SceneObject("Game");
        root.Add<GlobalSettings>();
        root.Add<OutGameSettings>();
        root.Add<InstantiateManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        host.StepUntil(() => !assets.isLoading);
        var ui = root.Add<UIManager>();
        ui.CreateBackScreen(null, null, UISystemManager.BackscreenMatchMode.Stretch);
        ui.ForceVisibleBackScreenCanvas();
        root.Add<SoundManagerEx>();
        // Keeps the sound manager from needing a real sound device; being static, it is taken away
        // again in Dispose.
        SoundManagerBase.controller = new SilentOutput();
        movies = EngineObject.Instantiate(Resources.Load<SceneObject>("System/MovieManager")!).Get<MovieManager>()!;
        movies.StartRoutine(movies.DoInitialize());
        image = new SceneObject("Shown", ui.backScreenCanvas.transform, true) { Layer = UIUtility.uiLayer }.Add<RawImageEx>();
        image.RectTransform.Stretch();
    }

    public void Dispose()
    {
        host.Dispose();
        SoundManagerBase.controller = null;
        PyxMovie.isMoviePlayImpossible = false;
    }

    [Theory]
    [InlineData(1, false, "prepared 0, ended 0")]
    [InlineData(3, false, "prepared 0, switched 1, switched 2, ended 0")]
    [InlineData(1, true, "prepared 0, switched 0, switched 0, switched 0")]
    [InlineData(2, true, "prepared 0, switched 1, switched 0, switched 1")]
    public void FilmsFollowOneAnother(int count, bool loops, string expected)
    {
        var movie = Create("films");
        // Each film has its own brightness: 60, 120 and 180 for three.
        for (int i = 0; i < count; i++)
            movie.SetData(Film(60 + 60 * i), true);
        movie.SetLoop(loops);
        movie.Play();
        // Commas separate the events, so their number plus one is the number to wait for. A
        // looping film never ends, so its end cannot be awaited.
        int wanted = expected.Count(static c => c == ',') + 1;
        host.StepUntil(() => heard.Count >= wanted);
        // More events may arrive in the last frame, so only the expected number is compared.
        Assert.Equal(expected, string.Join(", ", heard.Take(wanted)));
        host.Step(2);
        Assert.Equal(loops, movies.GetMovie("films") != null);
    }

    /// <summary>The second film is spoilt: it is waited for no longer than it takes to see that.</summary>
    [Fact]
    public void ASpoiltFilmEndsAllWithOneError()
    {
        var movie = Create("films");
        movie.SetData(Film(60), true);
        movie.SetData([1, 2, 3], true);
        movie.Play();
        // The local is never assigned again: the comparison turns true because a destroyed engine
        // object counts as null.
        host.StepUntil(() => movie == null);
        // Ending a film that is already gone must add neither an event nor an exception.
        movies.PlayEnd(movie);
        Assert.Equal(["prepared 0", "failed"], heard);
    }

    [Fact]
    public void WhoeverHearsThatAFilmIsReadyMayEndIt()
    {
        var movie = Create("films");
        // Takes the place of the callback that would write "prepared", which is why only the end
        // is heard.
        movie.cbPrepare = movies.PlayEnd;
        movie.SetData(Film(60));
        movie.Play();
        host.StepUntil(() => movie == null);
        Assert.Equal(["ended 0"], heard);
    }

    [Fact]
    public void AFilmIsSeenWhileTheMusicRestsAndTheScreenStaysOn()
    {
        SoundManagerEx.instance.ChangeBGM(Title);
        movies.settings.nameList.Add(Shipped);
        movies.settings.targetImage = image;
        var first = movies.Play(cb_prepare: _ => heard.Add("prepared"))!;
        // Clearing the settings directly after the call must not disturb the film already started
        // from them.
        movies.settings.Clear();
        host.StepUntil(() => first.status == PyxMovie.STATUS.Playing);
        host.Step(2);
        // No music is current, told by -1, while the film plays.
        Assert.Equal((-1, true), (SoundManagerEx.instance.GetBGMID(), Machine.KeepsAwake));
        var picture = host.ReadScreen();
        // One row across the screen must hold more than eight colours, which a plain background
        // would not.
        Assert.True(Enumerable.Range(0, 320).Select(x => picture[x, 60]).Distinct().Count() > 8,
            "The screen shows no picture of the film.");

        var second = Create("second");
        second.SetData(Film(100));
        second.SetLoop(true);
        second.Play();
        // The first film is paused when the second ends. Music must stay off and the screen on,
        // because a paused film has not ended.
        first.currentMovieMaterial!.Pause();
        movies.PlayEnd("second");
        host.Step(3);
        Assert.Equal((-1, true), (SoundManagerEx.instance.GetBGMID(), Machine.KeepsAwake));
        movies.PlayEnd(first);
        host.Step(3);
        Assert.Equal((Title, false), (SoundManagerEx.instance.GetBGMID(), Machine.KeepsAwake));
        Assert.False(image.SceneObject.Active);
        Assert.False(movies.IsNotPlayEnd());
    }

    [Fact]
    public void WhatIsMissingFailsOnce()
    {
        // With no names in the settings there is no film to return, and the error callback
        // receives null.
        Assert.Null(movies.Play(movie => heard.Add(movie == null ? "nothing to play" : "?")));
        movies.settings.nameList.Add(Shipped);
        movies.settings.nameList.Add("gacha_missing");
        // One of the two films exists, yet the missing one fails the whole: a single "failed" and
        // no "prepared".
        movies.Play(_ => heard.Add("failed"), _ => heard.Add("prepared"));
        host.StepUntil(() => !movies.IsNotPlayEnd());
        host.Step(5);
        Assert.Equal(["nothing to play", "failed"], heard);
    }

    [Fact]
    public void AFilmThatIsEndedWhileRoomIsMadeForItLoadsNothing()
    {
        GlobalSettings.instance.moviePlayClearCacheSize = -1;
        GameScreens.Current = new PageScreens(GlobalSettings.instance.SceneObject.Add<PageManager>());
        movies.settings.nameList.Add(Shipped);
        var film = new SceneObject("Film").Add<PyxMovie>();
        film.StartRoutine(film.SetPlaySettings(movies.settings));
        // Ended before any frame has run, while the routine is still under way; the sixty frames
        // below must show that it does not go on to load.
        film.PlayEnd();
        for (int i = 0; i < 60; i++)
        {
            host.Step();
            Assert.False(AssetLoadManager.instance.isLoading);
        }
    }

    [Fact]
    public void AFilmIsABackgroundUntilAnotherOneComes()
    {
        var background = EngineObject.Instantiate(Resources.Load<SceneObject>("System/BackGroundManager")!).Get<BackGroundManager>()!;
        background.StartRoutine(background.DoInitialize());
        host.Step(2);
        background.SetMovie(0.1f, Shipped, true, callback: () => heard.Add("seen"));
        host.StepUntil(() => heard.Count > 0);
        background.SetMovie(0.1f, Shipped, true, callback: () => heard.Add("still seen"));
        // No frame has run since the second request, so asking for the film already shown must
        // answer at once.
        Assert.Equal(["seen", "still seen"], heard);
        host.Step(20);
        var film = movies.GetMovie(Shipped)!;
        Assert.Equal(PyxMovie.STATUS.Playing, film.status);
        Assert.True(background.img_BGMovie.SceneObject.ActiveInScene);

        background.LoadImage(0.1f, "black");
        host.Step(20);
        // Another background both destroys the film and makes the manager forget its name.
        Assert.Equal((true, false), (film == null, background.IsSameMovie(Shipped)));
        Assert.Equal(new Color32(0, 0, 0, 255), host.ReadScreen()[160, 90]);

        background.SetMovie(0f, "story_missing", true, callback: () => heard.Add("went on"));
        // Two events were heard before, so a third means that the missing film has still called
        // back and keeps nobody waiting.
        host.StepUntil(() => heard.Count > 2);
        Assert.False(background.IsSameMovie("story_missing"));
        EngineObject.DestroyNow(background.SceneObject);
    }

    [Fact]
    public void EachFilmHasAnIdOfItsOwn()
    {
        Create("a");
        var second = Create("b");
        Create("c");
        movies.PlayEnd(second);
        host.Step(2);
        // Ending "b" sets its id free: the next film takes 1 again, and the one after it gets the
        // unused 3.
        Assert.Equal((1, 3), (Create("d").id, Create("e").id));
    }

    private static byte[] Film(int brightness)
    {
        using var bitmap = new SKBitmap(16, 8);
        // The number is cut to a byte, so brightness should stay within 0 to 255.
        bitmap.Erase(new SKColor((byte)brightness, (byte)brightness, (byte)brightness));
        using var file = bitmap.Encode(SKEncodedImageFormat.Jpeg, 90);
        byte[] frame = file.ToArray();
        return AviWriter.Write(16, 8, 10, [frame, frame]);
    }

    /// <summary>
    /// Events carry playNo, the position within the film's list, so a test can tell which of
    /// several pictures was reached.
    /// </summary>
    private PyxMovie Create(string name) => movies.CreateMovie(
        name,
        _ => heard.Add("failed"),
        movie => heard.Add($"prepared {movie.playNo}"),
        movie => heard.Add($"ended {movie.playNo}"),
        movie => heard.Add($"switched {movie.playNo}"));
}
