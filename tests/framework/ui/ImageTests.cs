/*
 * Checks what UI graphics hand to the renderer: the shader chosen and the vertices with their
 * places and colours. A test adds a graphic below a shared canvas, sets it up and calls Mesh,
 * which hangs a spy on the graphic, updates the canvases and returns the vertices the spy was
 * given. Vertices come in fours, one four for each picture drawn, so indexes such as 4 or 16 are
 * the first corners of later pictures.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.UI;

public sealed class ImageTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the host exists before the canvas is created.
    /// </summary>
    private readonly TestHost host = new();
    private readonly SceneObject canvas = new("Canvas", null, true);

    public ImageTests()
    {
        canvas.Add<Canvas>();
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(256, 512, false, UIMaterials.Type.SplitAlphaOneTexU)]
    [InlineData(512, 256, false, UIMaterials.Type.SplitAlphaOneTexV)]
    [InlineData(256, 256, false, UIMaterials.Type.SplitAlpha)]
    [InlineData(256, 512, true, UIMaterials.Type.SplitAlpha)]
    public void TheShaderSuitsThePicture(int width, int height, bool hasAlpha, UIMaterials.Type expected)
    {
        // Without an alpha texture the shape decides: a picture twice as high as wide gets the U
        // shader, one twice as wide as high the V shader, and a square one the plain split. An
        // alpha texture leads to the plain split even for the high picture.
        var image = Add<SplitAlphaImage>();
        image.Sprite = new Sprite(new Texture(width, height));
        image.alphaTexture = hasAlpha ? Texture.White : null;
        Assert.Equal(expected, image.GetDefaultShaderType());
        // Same asks for the identical object, so the image must use the shared material and not a
        // copy.
        Assert.Same(UIMaterials.Get(expected, false, expected), image.Material);
    }

    [Fact]
    public void ATransparentImageHasNoVertices()
    {
        var image = Add<ImageEx>();
        Assert.Equal(4, Mesh(image).Length);
        image.Color = Color.Clear;
        Assert.Empty(Mesh(image));
    }

    [Fact]
    public void ManyPicturesAreOneMesh()
    {
        var image = Add<MultiImage>();
        var sprite = new Sprite(new Texture(8, 8));
        var rect = new Rect(-10f, -10f, 20f, 20f);
        image.Color = new Color(1f, 0.5f, 1f);
        image.images!.Add(new MultiImage.ImageData(sprite, rect));
        // The picture's colour is multiplied by the graphic's: (0, 1, 1, 0.5) times (1, 0.5, 1, 1)
        // is (0, 0.5, 1, 0.5), or 0, 128, 255, 128 in bytes.
        image.images.Add(new MultiImage.ImageData(sprite, rect) { color = new Color(0f, 1f, 1f, 0.5f) });
        image.images.Add(new MultiImage.ImageData(sprite, rect) { color = Color.Clear });
        image.images.Add(new MultiImage.ImageData(null, rect));
        var mesh = Mesh(image);
        // Only two of the four pictures yield corners; the clear one and the one without a sprite
        // are left out.
        Assert.Equal(8, mesh.Length);
        Assert.Equal((new Color32(255, 128, 255), new Color32(0, 128, 255, 128)), (mesh[0].Color, mesh[4].Color));
        Assert.Equal(new Vector3(-10f, -10f, 0f), mesh[0].Position);

        // Extras belong to pictures by index, hence four of them. A quarter turn about the middle
        // takes the corner (-10, -10) to (10, -10), and hiding the second picture leaves four
        // vertices.
        image.extras = new Quarn.Collections.List<MultiImage.ExtraData> { Count = 4 };
        image.extras.datas[0].SetAngle(90);
        image.extras.datas[1].isInvisible = true;
        image.SetVerticesDirty();
        mesh = Mesh(image);
        Assert.Equal(4, mesh.Length);
        Assert.True(Vector3.Distance(new Vector3(10f, -10f, 0f), mesh[0].Position) < 1e-4f);
    }

    [Theory]
    [InlineData(1f, 1f, 255)]
    [InlineData(0.5f, 1f, 127)]
    [InlineData(1f, 0.5f, 68)]
    public void ShadowsLieBelowTheGraphicAndFadeWithIt(float alpha, float groupAlpha, int expected)
    {
        var image = Add<ImageEx>();
        image.Color = Color.White with { A = alpha };
        canvas.Add<CanvasGroup>().Alpha = groupAlpha;
        var white = new Color32(255, 255, 255);
        var shift = image.SceneObject.Add<MultiShift>();
        // Four shifts make four copies of four vertices, which come first so that they lie
        // beneath. The graphic's own four begin at 16, giving 20 in all.
        shift.shifts = [.. Enumerable.Range(0, 4).Select(i => new MultiShift.Data { offset = new Vector2(i, 0f), color = white })];
        shift.offsetScale = new Vector2(10f, 1f);
        var mesh = Mesh(image);
        Assert.Equal(20, mesh.Length);
        Assert.Equal(new Color32(0, 0, 0, (byte)expected), mesh[4].Color);
        // The second copy has offset (1, 0), which the scale (10, 1) turns into (10, 0).
        Assert.Equal(new Vector3(10f, 0f, 0f), mesh[4].Position - mesh[16].Position);
        Assert.Equal((Color32)image.Color, mesh[16].Color);
    }

    [Theory]
    [InlineData(0f, 0.75f)]
    [InlineData(0.5f, 0.25f)]
    public void SidesTintWhatLiesBetweenThem(float shift, float red)
    {
        var image = Add<MultiImage>();
        var sprite = new Sprite(new Texture(8, 8));
        // The picture's left edge is a quarter of the way across the graphic, so it is 0.75 red. A
        // shift of 0.5 moves it to three quarters, or 0.25 red.
        image.images!.Add(new MultiImage.ImageData(sprite, new Rect(-25f, -50f, 50f, 100f)));
        var side = image.SceneObject.Add<SideColor>();
        side.left = Color.Red;
        side.right = Color.Blue;
        side.shiftHorizontal = shift;
        Assert.Equal((Color32)new Color(red, 0f, 1f - red), Mesh(image)[0].Color);
        // Now the tint is measured over the picture itself. Its left edge is at 0 and takes the
        // shift alone, so without a shift it is pure red.
        side.rangeType = SideColor.RangeType.Quad;
        side.SetDirty();
        Assert.Equal((Color32)new Color(1f - shift, 0f, shift), Mesh(image)[0].Color);
    }

    [Fact]
    public void AMovingPictureLeavesCopiesThatFade()
    {
        var image = Add<ResidualImage>();
        image.Sprite = new Sprite(new Texture(8, 8));
        // While it stands still it must leave no copies, so there is just its own four.
        host.Step(10);
        Assert.Equal(4, Mesh(image).Length);

        for (int i = 0; i < 30; i++)
        {
            image.RectTransform.AnchoredPosition += new Vector2(3f, 0f);
            host.Step();
        }

        // Ten live at a time; the oldest has all but faded and lies half a second behind.
        var mesh = Mesh(image);
        Assert.InRange(mesh.Length / 4, 10, 12);
        Assert.InRange(mesh[0].Color.A, 0, 30);
        // The picture itself is last and the oldest copy first. At 3 units a frame, 39 to 46 units
        // are some 13 to 15 frames.
        Assert.InRange(mesh[^4].Position.X - mesh[0].Position.X, 39f, 46f);
        // Copies are 4.5 units apart, the way of one and a half frames, so they do not simply sit
        // at the places of past frames.
        Assert.Equal(4.5f, mesh[4].Position.X - mesh[0].Position.X, 2);

        // Sixteen frames at rest outlast the oldest copies, and only the picture is left.
        host.Step(16);
        Assert.Equal(4, Mesh(image).Length);
    }

    private T Add<T>() where T : Component, new() => new SceneObject(typeof(T).Name, canvas.Transform, true).Add<T>();

    /// <summary>The vertices as the renderer gets them.</summary>
    private static CanvasVertex[] Mesh(Graphic graphic)
    {
        // The spy is added last, so it sees the mesh as earlier modifiers left it. It is destroyed
        // at once so that the next call starts with a single spy; its array can still be read
        // afterwards. If no mesh is passed to it, the array stays empty.
        var spy = graphic.SceneObject.Add<Spy>();
        Engine.Canvas.UpdateAll();
        EngineObject.DestroyNow(spy);
        return spy.Seen;
    }

    private sealed class Spy : MeshModifier
    {
        internal CanvasVertex[] Seen = [];

        /// <summary>
        /// Takes a copy, so the result does not change with the builder later.
        /// </summary>
        public override void ModifyMesh(MeshBuilder mesh) => Seen = mesh.Vertices.ToArray();
    }
}
