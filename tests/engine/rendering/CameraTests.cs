/*
 * Draws small scenes with a Studio and compares single pixels, to check how cameras project, sort,
 * draw to textures and run command buffers. Each test changes the scene, calls Look for the new
 * picture and Read for further places in it. Image sizes and places are chosen so that the colour
 * at one point tells which thing lies on top. The projection and window tests compare numbers
 * instead and draw nothing.
 */
using System;
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public sealed class CameraTests : IDisposable
{
    private readonly Studio studio = new();

    public void Dispose() => studio.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PointsGoToTheScreenAndBack(bool orthographic)
    {
        var camera = studio.Camera;
        camera.Orthographic = orthographic;
        camera.Transform.Position = new Vector3(3, 4, -5);
        camera.Transform.EulerAngles = new Vector3(10, 30, 0);
        // The point lies 1 to the right, 2 up and 8 ahead as the camera sees it. So Z must come
        // out as 8, and X and Y beyond the middle of the screen, in both projections.
        var world = camera.Transform.TransformPoint(new Vector3(1, 2, 8));

        var point = camera.WorldToScreen(world);
        Assert.Equal(8f, point.Z, 3);
        Assert.True(point.X > Screen.Width / 2 && point.Y > Screen.Height / 2);
        Assert.True(Vector3.Distance(world, camera.ScreenToWorld(point)) < 1e-3f);
        var ray = camera.ScreenToRay(new Vector2(point.X, point.Y));
        // The cross product vanishes when the point lies on the ray, wherever on the camera's side
        // the ray begins.
        Assert.True(Vector3.Cross(ray.Direction, world - ray.Origin).Length() < 1e-3f);
    }

    [Fact]
    public void MeshesStandBetweenCanvasesByTheirOrder()
    {
        var back = studio.AddCanvas(10);
        Studio.Add<Image>(back, 0, 0, 300, 300, Red);
        var front = studio.AddCanvas(20);
        Studio.Add<Image>(front, 50, 0, 100, 100, Green);
        var square = AddSquare(Blue, 10);

        // The same order as the back canvas: the canvas comes first.
        Assert.Equal(Blue, studio.Look(-20, 0));
        // Green covers x from 0 to 100 and has order 20, so it hides the square of order 10 here,
        // while -20 lies outside it.
        Assert.Equal(Green, studio.Read(20, 0));
        // Beyond the edge of the square but within the red image, which reaches to -150. It shows
        // that the back canvas is drawn at all.
        Assert.Equal(Red, studio.Read(-140, 0));

        square.SortingOrder = 21;
        Assert.Equal(Blue, studio.Look(20, 0));

        // One less than the back canvas, so the canvas now covers the square.
        square.SortingOrder = 9;
        Assert.Equal(Red, studio.Look(-20, 0));

        // What is opaque is drawn first, and hides canvases that lie behind it.
        square.Material!.Shader =
            Shader.Load("@shader Test/Solid\n@queue 2000\n@pass\n@blend off\n@depth test write\n@fragment\nvoid main() { result = tint; }");
        square.Transform.Position = new Vector3(0, 0, 6);
        Assert.Equal(Red, studio.Look(-20, 0));
        // The sorting order is still 9, so only depth can bring the square forward: the canvas
        // lies between the distances 4 and 6.
        square.Transform.Position = new Vector3(0, 0, 4);
        Assert.Equal(Blue, studio.Look(-20, 0));
    }

    [Fact]
    public void APictureDrawnToATextureLooksTheSameOnACanvas()
    {
        var texture = new RenderTexture(200, 100, 24);
        var inner = Studio.AddCamera("Inner", -1);
        inner.TargetTexture = texture;
        inner.Background = Color.Clear;
        var source = studio.AddCanvas();
        source.Camera = inner;
        // Fills the left half of the texture, from -100 to 0, and leaves the right half clear.
        Studio.Add<Image>(source, -50, 0, 100, 100, new Color(1f, 0f, 0f, 0.5f));

        var canvas = studio.AddCanvas(1);
        Studio.Add<Image>(canvas, 0, 0, 400, 400);
        Studio.Add<RawImage>(canvas, 0, 0, 200, 100).Texture = texture;

        // A canvas takes its size from the texture its camera draws to, not from the screen.
        Assert.Equal(new Vector2(200, 100), source.RectTransform.Size);
        var mixed = studio.Look(-50, 0);
        // Half red over white keeps red at 255 and halves green to about 127. If alpha were
        // applied once in the texture and again on the canvas, red would fall to about 191.
        Assert.Equal(255, mixed.R);
        Assert.InRange(mixed.G, 126, 129);
        Assert.Equal(White, studio.Read(50, 0));

        EngineObject.DestroyNow(texture);
        // With the texture gone the RawImage must draw nothing, so the white behind it shows.
        Assert.Equal(White, studio.Look(-50, 0));
    }

    [Fact]
    public void ThePictureKeepsItsShapeInAnyWindow()
    {
        using var wide = new Window("Wide", 1000, 240, offscreen: true);
        Screen.Fit(wide.PixelSize);
        // The height of 240 decides: 240 * 1704 / 960 = 426 wide, and the remaining 574 are split
        // into two bars of 287. The scale is 240 / 960.
        Assert.Equal(new Rect(287, 0, 426, 240), Screen.Viewport);
        Assert.Equal(0.25f, Screen.PixelScale, 2);
        // The place is given as a share of the window. As the bars are equal, the middle of the
        // window is the middle of the picture.
        Assert.Equal(Screen.Size * 0.5f, Screen.FromWindow(new Vector2(0.5f), wide.PixelSize));
    }

    [Fact]
    public void CommandsReadWhatTheCameraHasDrawnAndDrawOverIt()
    {
        var canvas = studio.AddCanvas();
        Studio.Add<Image>(canvas, 0, 0, 100, 100, Red);
        // Pass 0 discards all and pass 1 does the work, so choosing the wrong pass would show.
        // Reading .gbr turns red (1, 0, 0) into (0, 0, 1), which is blue.
        var swap = new Material(Shader.Load("""
            @shader Test/Swap
            @property _Amount 1
            @pass
            @fragment
            void main() { discard; }
            @pass
            @blend off
            @fragment
            uniform float _Amount;
            void main() { result = vec4(texture(_MainTex, uv).gbr * _Amount, 1.0); }
            """));
        var commands = new CommandBuffer("Swap");
        commands.GetTemporary("_Half", 100, 50);
        // The picture takes a way round through a texture of its own, so that the shader does not
        // read the target it is drawing to.
        commands.Copy(CommandTarget.Camera, "_Half", swap, 1);
        commands.Copy("_Half", CommandTarget.Camera);
        commands.ReleaseTemporary("_Half");
        studio.Camera.AddCommandBuffer(CameraEvent.AfterEverything, commands);
        Assert.Equal(Blue, studio.Look(0, 0));

        // The commands are not recorded again: the material's value is read when they run.
        swap.SetFloat("_Amount", 0f);
        Assert.Equal(Black, studio.Look(0, 0));

        studio.Camera.RemoveCommandBuffer(CameraEvent.AfterEverything, commands);
        Assert.Equal(Red, studio.Look(0, 0));
    }

    /// <summary>Each adds a colour to what it finds, so that what was drawn later hides it.</summary>
    [Fact]
    public void CommandsRunAfterWhatIsOpaqueAfterEffectsAndLast()
    {
        var square = AddSquare(Red, 0);
        // Queue 2000 puts the square among what is opaque, so AfterOpaque has to come behind it.
        square.Material!.Queue = 2000;
        var canvas = studio.AddCanvas();
        Studio.Add<Image>(canvas, 100, 0, 100, 100, Blue);
        // They are added in another order than they run in, so the event has to decide and not the
        // order of adding.
        foreach (var (when, color) in (ReadOnlySpan<(CameraEvent, Color32)>)[
            (CameraEvent.AfterEverything, new Color32(0, 100, 0)), (CameraEvent.AfterOpaque, new Color32(0, 0, 100)),
            (CameraEvent.AfterEffects, new Color32(0, 50, 0))])
        {
            var paint = new Material(
                Shader.Load(
                    "@shader Test/Add\n@pass\n@blend add\n@depth off\n@fragment\nuniform vec4 _Color;\nvoid main() { result = _Color; }"));
            paint.SetColor("_Color", color);
            var commands = new CommandBuffer();
            commands.Copy(Texture.White, CommandTarget.Camera, paint);
            studio.Camera.AddCommandBuffer(when, commands);
        }

        // Red 255 comes from the square, green is 50 + 100 and blue the 100 of AfterOpaque. Had
        // that run before the square, the square would have hidden it.
        Assert.Equal(new Color32(255, 150, 100), studio.Look(0, 0));
        // Green is complete on the canvas image too, so both later events run after the canvas,
        // which would otherwise cover what they add.
        Assert.Equal(new Color32(0, 150, 255), studio.Read(100, 0));
    }

    /// <summary>
    /// Makes a square of one unit around the origin, five ahead, from two triangles that share a
    /// diagonal. Apply comes after the lists are filled. Each square gets its own material, so a
    /// test can change queue or shader without touching others.
    /// </summary>
    private static MeshRenderer AddSquare(Color32 color, int order)
    {
        var mesh = new Mesh();
        mesh.Vertices.AddRange([new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)]);
        mesh.Colors.AddRange([color, color, color, color]);
        mesh.Triangles.Add([0, 1, 2, 2, 3, 0]);
        mesh.Apply();
        var renderer = new SceneObject("Square").Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = new Material(Shader.Find("Canvas"));
        renderer.SortingOrder = order;
        renderer.Transform.Position = new Vector3(0, 0, 5);
        return renderer;
    }
}
