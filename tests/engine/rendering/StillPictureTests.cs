/*
 * Checks when a frame brings a new picture and when the last one is kept. The constructor builds a
 * scene with one image and lets it come to rest. The theory then applies one named change from the
 * table and expects exactly one new picture, while the other tests cover a group that returns from
 * being faded out and a shader that depends on time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

/// <summary>While nothing changes the last picture stays; every change that can be seen must bring a new one.</summary>
public sealed class StillPictureTests : IDisposable
{
    /// <summary>
    /// Each entry makes one change to the test object it is given. xUnit creates a new object for
    /// each case, so a change never meets the traces of another. A new kind of visible change needs
    /// only a new entry here.
    /// </summary>
    private static readonly Dictionary<string, Action<StillPictureTests>> changes = new()
    {
        ["graphic moved"] = test => test.image.RectTransform.AnchoredPosition += Vector2.One,
        ["color"] = test => test.image.Color = Green,
        ["tint"] = test => test.image.Renderer.Alpha = 0.5f,
        ["switched off"] = test => test.image.Enabled = false,
        ["group faded out"] = test => test.group.Alpha = 0f,
        ["canvas switched off"] = test => test.canvas.Enabled = false,
        ["order"] = test => test.canvas.SortingOrder++,
        ["pixels"] = test => test.texture.SetPixels([1, 2, 3, 255]),
        ["texture destroyed"] = test => EngineObject.Destroy(test.texture),
        ["material value"] = test => test.material.SetFloat("_Some", 3f),
        ["keyword"] = test => test.material.EnableKeyword("CLIPPING"),
        ["background"] = test => test.studio.Camera.Background = Blue,
        ["camera moved"] = test => test.studio.Camera.Transform.Position = Vector3.UnitX,
        ["camera switched off"] = test => test.studio.Camera.Enabled = false,
        ["commands"] = test => test.studio.Camera.AddCommandBuffer(CameraEvent.AfterEverything, new CommandBuffer()),
    };

    /// <summary>
    /// Field initialisers run from top to bottom, so the studio and its host exist before the
    /// material and the texture are made. Keep it first.
    /// </summary>
    private readonly Studio studio = new();
    private readonly Canvas canvas;
    private readonly CanvasGroup group;
    private readonly RawImage image;
    private readonly Material material = new(Shader.Find("Canvas"));
    private readonly Texture texture = new(1, 1);

    public StillPictureTests()
    {
        canvas = studio.AddCanvas();
        group = canvas.SceneObject.Add<CanvasGroup>();
        image = Studio.Add<RawImage>(canvas, 0, 0, 100, 100);
        image.Texture = texture;
        image.Material = material;

        // What no camera shows must not keep the others busy.
        var hidden = studio.AddCanvas();
        // The mask of 1 set below does not include layer 9, so this canvas is outside what the
        // camera draws.
        hidden.SceneObject.Layer = 9;
        studio.Camera.LayerMask = 1;
        Studio.Add<Image>(hidden, 0, 0, 10, 10);
        // The scene's own first picture has to be over, since the theory starts by asserting that
        // there is no new one.
        studio.Host.Step(2);
    }

    /// <summary>
    /// Only the names are handed to the theory, which looks the action up again by its name.
    /// </summary>
    public static TheoryData<string> Changes => new(changes.Keys);

    public void Dispose() => studio.Dispose();

    [Theory]
    [MemberData(nameof(Changes))]
    public void AChangeIsDrawnOnce(string change)
    {
        Assert.False(Drawing.HasNewPicture);
        changes[change](this);
        studio.Host.Step();
        Assert.True(Drawing.HasNewPicture);
        // The flag tells of the latest frame, so after two quiet frames it must have fallen back.
        studio.Host.Step(2);
        Assert.False(Drawing.HasNewPicture);
    }

    [Fact]
    public void AFadedOutGroupComesBack()
    {
        group.Alpha = 0f;
        Assert.Equal(Black, studio.Look(0, 0));
        group.Alpha = 1f;
        // The pixels change as the group returns, so red proves that both the group and the new
        // content are drawn.
        texture.SetPixels([255, 0, 0, 255]);
        Assert.Equal(Red, studio.Look(0, 0));
    }

    [Fact]
    public void ShadersThatFollowTheTimeAreDrawnInEveryFrame()
    {
        // Nothing is touched after this, so a new picture in the third frame can only come from
        // the shader's use of _Time.
        image.Material = new Material(
            Shader.Load("@shader Test/Pulse\n@pass\n@fragment\nvoid main() { result = vec4(fract(_Time.x), 0.0, 0.0, 1.0); }"));
        studio.Host.Step(3);
        Assert.True(Drawing.HasNewPicture);
    }
}
