/*
 * Checks the figures of story scenes with real pictures: which body and face they show, and how
 * fading, silhouette and position affect them. The constructor starts a theatre, loads the actor's
 * template and places a copy on the canvas, so the theatre has to exist first. Pictures arrive
 * later than they are asked for, so tests make their wishes, wait until the loader is idle and
 * then look. GetNumber reads from the texture's name which picture an image shows.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>Figures with the pictures of the game.</summary>
public sealed class ActorTests : IDisposable
{
    private readonly Theatre theatre = new(false);
    private readonly AssetLoader loader;
    private readonly Actor actor;

    public ActorTests()
    {
        loader = new SceneObject("loader").Add<AssetLoader>();
        var template = loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/actor"));
        theatre.WaitFor("the template", () => !template.isLoading);
        actor = EngineObject.Instantiate(template.GetAsset<SceneObject>()!, UIManager.instance.canvasRoot).Get<Actor>()!;
    }

    public void Dispose() => theatre.Dispose();

    /// <summary>Whichever picture comes last, the last wish counts, and a body never wears the face of another one.</summary>
    [Theory]
    [InlineData("10", "00 10")]
    [InlineData("10 92", "01 92")]
    [InlineData("92 11", "00 11")]
    [InlineData("10 92 10", "00 10")]
    [InlineData("0", "00 10")]
    [InlineData("10 57", "00 10")]
    [InlineData("92 99", "00 10")]
    public void TheLastFaceIsWornByItsBody(string wishes, string worn)
    {
        int[] faces = [.. wishes.Split(' ').Select(int.Parse)];
        actor.Init(1000101, faces[0], loader);
        // All wishes are made before any waiting, so pictures of earlier ones may still be on
        // their way. Face 92 belongs to body 01, 10 and 11 to body 00. Unknown faces fall back to
        // 10 and its body: "92 99" ends as "00 10", not with 92.
        foreach (int face in faces[1..])
            actor.Facial(face, loader);
        theatre.WaitFor("the pictures", () => !loader.isLoading);
        Assert.Equal(worn, $"{GetNumber(actor.img_Base!)} {GetNumber(actor.img_Diff!)}");
    }

    [Fact]
    public void AFaceThatAThingLacksKeepsNobodyWaiting()
    {
        actor.Init(1000101, 10, loader);
        actor.CreateProp(1, 0, 0, "lamp", loader);
        actor.PropFace("lamp", 7, loader);
        // There is nothing to assert: the test passes once the loader is idle, although the face
        // doesn't exist.
        theatre.WaitFor("the pictures", () => !loader.isLoading);
    }

    /// <summary>A script may stand still for a face, and who is only about to come isn't there yet.</summary>
    [Fact]
    public void WhoFadesInIsNotSeenBefore()
    {
        // It starts at 1, so the 0 below proves that Exec itself has already set the colour,
        // before any frame has run.
        float seen = 1f;
        new AlphaCmd("ren", color => seen = color.A).Exec(new Reader(["in", "0.3"]));
        Assert.Equal(0f, seen);
    }

    [Fact]
    public void ASilhouetteKeepsWhatTheLightDoesForLater()
    {
        actor.Init(1000101, 10, loader);
        theatre.WaitFor("the pictures", () => !loader.isLoading);
        actor.Silhouette(true, 0f);
        // Losing the focus would dim the figure to 0.5, but a silhouette must stay black. The
        // dimming shows only after the silhouette has ended.
        actor.Focus(false);
        theatre.Run(0.5f);
        Assert.Equal((0f, false), (actor.img_Base!.Color.R, actor.img_Diff!.SceneObject.Active));
        actor.Silhouette(false, 0.2f);
        theatre.Run(0.5f);
        Assert.Equal((0.5f, true), (actor.img_Base!.Color.R, actor.img_Diff!.SceneObject.Active));
    }

    /// <summary>Body, shadow and face of a favourite are moved together.</summary>
    [Fact]
    public void AFavouriteStandsWhereItLooksBest()
    {
        var template = loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/characterawardactor"));
        theatre.WaitFor("the template", () => !template.isLoading);
        var favourite = EngineObject.Instantiate(template.GetAsset<SceneObject>()!, UIManager.instance.canvasRoot)
            .Get<ActorCharacterAward>()!;
        // The plain actor gets the same figure and face as a measure, because the face has a
        // position of its own on the body. The favourite's face must lie 40 below that one, just
        // as body and shadow lie 40 below zero.
        actor.Init(4000101, 12, loader);
        favourite.Init(4000101, 12, loader);
        theatre.WaitFor("the pictures", () => !loader.isLoading);
        var moved = new Vector2(0f, -40f);
        Assert.Equal((moved, moved),
            (favourite.img_Base!.RectTransform.AnchoredPosition, favourite.img_Shadow!.RectTransform.AnchoredPosition));
        Assert.Equal(actor.img_Diff!.RectTransform.AnchoredPosition + moved, favourite.img_Diff!.RectTransform.AnchoredPosition);
        Assert.Equal("00 12 00", $"{GetNumber(favourite.img_Base)} {GetNumber(favourite.img_Diff)} {GetNumber(favourite.img_Shadow)}");
    }

    /// <summary>
    /// An image that is switched off gives an empty text, so a hidden part can't pass for a shown
    /// one.
    /// </summary>
    private static string GetNumber(SplitAlphaImage image) => image.Enabled ? image.Sprite!.Texture.Name[^2..] : "";
}
