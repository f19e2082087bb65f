/*
 * Drives a background on a small test host and judges it by the colour of the middle pixel. The
 * constructor builds the surroundings, lets the initialising routine run and sets a red picture,
 * so each test starts from "r". Tests act through Do, which runs an action inside a routine and
 * spends one frame, and then read the result through Look and Name. Further time passes by
 * host.Step, so the number of steps decides how far a fade has come.
 */
using System;
using System.Collections;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>The background of the game, as the eye sees it in the middle of the screen.</summary>
public sealed class BackGroundManagerTests : IDisposable
{
    private readonly TestHost host = new(320, 180);
    private readonly SceneObject root;
    private readonly BackGroundManager background;

    public BackGroundManagerTests()
    {
        root = new SceneObject("Game");
        root.Add<OutGameSettings>();
        var ui = root.Add<UIManager>();
        ui.CreateBackScreen(null, null, UISystemManager.BackscreenMatchMode.Stretch);
        ui.ForceVisibleBackScreenCanvas();
        background = EngineObject.Instantiate(Resources.Load<SceneObject>("System/BackGroundManager")!).Get<BackGroundManager>()!;
        // Initialising is a routine, so it gets two frames before the first picture is set.
        background.StartRoutine(background.DoInitialize());
        host.Step(2);
        background.SetImage(0f, Paint(Color.Red));
        host.Step();
    }

    private static Color Blue => new(0f, 0f, 1f);

    private static Color Green => new(0f, 1f, 0f);

    public void Dispose()
    {
        // The background was instantiated apart from root and needs its own call; both objects go
        // before the host they live in.
        EngineObject.DestroyNow(background.SceneObject);
        EngineObject.DestroyNow(root);
        host.Dispose();
    }

    [Fact]
    public void OnePictureFadesIntoTheOther()
    {
        int done = 0;
        Do(() => background.SetImage(0.5f, Paint(Blue), on_complete: () => done++));
        Assert.Equal("r", Name());
        host.Step(12);
        var half = Look();
        // Red leaves as blue arrives, so halfway both are present and their sum stays near 255, as
        // in 140 + 115. A dip through black or a doubled picture would leave the range.
        Assert.True(half.R > 20 && half.B > 20 && half.R + half.B is > 240 and < 270, $"{half}");
        Assert.Equal(0, done);
        host.Step(20);
        Assert.Equal(("b", 1), (Name(), done));
    }

    /// <summary>The default picture is drawn only behind those that let it through.</summary>
    [Theory]
    [InlineData(255, false)]
    [InlineData(254, true)]
    public void TheDefaultPictureRestsWhileNobodyCanSeeIt(byte alpha, bool isDrawn)
    {
        // Two pixels: the first is opaque, the second has the given alpha. A single pixel at 254
        // is enough to bring the default picture back.
        var picture = new Texture(new Picture(2, 1, [0, 0, 255, 255, 0, 0, alpha, alpha]).EncodePng());
        picture.Decode();
        Do(() => background.SetImage(0f, picture));
        Assert.Equal(isDrawn, background.img_DefaultBG.IsActiveAndEnabled);
        Do(() => background.SetImage(0f, null));
        Assert.True(background.img_DefaultBG.IsActiveAndEnabled);
    }

    /// <summary>However far the first change has come, the one without a fade is seen in the next frame and stays.</summary>
    [Theory]
    [InlineData("change", 0)]
    [InlineData("change", 1)]
    [InlineData("change", 2)]
    [InlineData("change", 10)]
    [InlineData("blur", 0)]
    [InlineData("blur", 1)]
    [InlineData("blur", 2)]
    [InlineData("blur", 10)]
    public void AChangeWithoutFadeEndsWhatIsUnderWay(string before, int frames)
    {
        int replaced = 0;
        int prepared = 0;
        int done = 0;
        if (before == "change")
            Do(() => background.SetImage(1f, Paint(Blue), on_complete: () => replaced++));
        else
            Do(() => background.PretreatScreenShot(() => prepared++));
        // Do has already spent one frame, so even 0 means the earlier change has had one frame to
        // begin.
        host.Step(frames);
        Do(() => background.SetImage(0f, Paint(Green), on_complete: () => done++));
        Assert.Equal(("g", 1), (Name(), done));
        host.Step(60);
        // The callback of a replaced fade never comes, not even 60 frames later, while that of a
        // screenshot still comes exactly once.
        Assert.Equal(("g", 0, before == "blur" ? 1 : 0), (Name(), replaced, prepared));
        Assert.Same(UIManager.instance.uiCamera, UIManager.instance.backScreenCanvas.canvas.Camera);

        // The next change fades from what is seen now.
        Do(() => background.SetImage(1f, Paint(Color.Red)));
        // Four frames into a one-second fade the pixel has barely moved, so it still counts as the
        // old colour.
        host.Step(4);
        Assert.Equal("g", Name());
        host.Step(60);
        Assert.Equal("r", Name());
    }

    /// <summary>Also when the frozen picture's memory was given back before, as during a run.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFrozenPictureIsGoneWithTheBackground(bool isReleased)
    {
        // Giving the texture back first means that PretreatScreenShot has to work without the one
        // from before.
        if (isReleased)
            Do(background.DestroyBGScreenRenderer);
        Do(() => background.PretreatScreenShot(null));
        host.Step(10);
        Assert.Equal("r", Name());
        Do(background.Disable);
        Assert.NotEqual("r", Name());
    }

    /// <summary>However far the picture has come that the next change was to fade from.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(10)]
    public void NothingFrozenStaysWhenTheBackgroundIsSwitchedOffOrItsTextureIsGivenBack(int frames)
    {
        Do(() => background.PretreatScreenShot(null));
        host.Step(frames);
        Do(background.DestroyBGScreenRenderer);
        host.Step(10);
        Assert.Equal("r", Name());

        Do(() => background.PretreatScreenShot(null));
        host.Step(frames);
        Do(background.Disable);
        host.Step(10);
        Assert.NotEqual("r", Name());

        // What comes then fades in all the same.
        Do(() => background.SetImage(0f, Paint(Blue)));
        // Blue is set without a fade and the texture is given back, so the fade to green has to
        // find its starting picture anew.
        Do(background.DestroyBGScreenRenderer);
        Do(() => background.SetImage(1f, Paint(Green)));
        host.Step(4);
        Assert.Equal("b", Name());
        host.Step(60);
        Assert.Equal("g", Name());
    }

    /// <summary>Does it where the game would: in a frame, before it is drawn.</summary>
    private void Do(Action action)
    {
        background.StartRoutine(Wait());
        host.Step();

        IEnumerator Wait()
        {
            // The yield puts the action off until the routine is resumed, which happens within the
            // host.Step above.
            yield return null;
            action();
        }
    }

    private static Texture Paint(Color color)
    {
        // One opaque pixel, whose channels are scaled from 0..1 to bytes; full alpha keeps the
        // default picture from mixing in.
        var texture = new Texture(1, 1);
        texture.SetPixels([(byte)(color.R * 255f), (byte)(color.G * 255f), (byte)(color.B * 255f), 255]);
        return texture;
    }

    private Color32 Look()
    {
        var picture = host.ReadScreen();
        return picture[picture.Width / 2, picture.Height / 2];
    }

    /// <summary>
    /// The limits leave room for the first frames of a fade: (240, 0, 15) is still "r". A real
    /// mixture such as (128, 0, 127) matches no colour and returns its own numbers, which then show
    /// in the failed assertion.
    /// </summary>
    private string Name() => Look() switch
    {
        { R: > 200, G: < 60, B: < 60 } => "r",
        { R: < 60, G: > 200, B: < 60 } => "g",
        { R: < 60, G: < 60, B: > 200 } => "b",
        var other => $"{other}",
    };
}
