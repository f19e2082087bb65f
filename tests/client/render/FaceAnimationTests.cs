/*
 * Checks how FaceAnimation reads a motion's face text and moves the textures of the mouth and eye
 * materials to match. AddFigure builds an animator whose speed is zero and a face renderer with
 * three named materials; Play puts the motion at a chosen time and runs one frame. Describe then
 * reads the texture's offset, and its scale if wanted, back as text.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Render;

/// <summary>A face of three parts, and a motion of one second.</summary>
public sealed class FaceAnimationTests : IDisposable
{
    /// <summary>
    /// Each line gives a frame and a face, at thirty frames a second: at 0.5 s frame 15 shows face
    /// 5. At 1.25 s a looping motion is back at 0.25 s, frame 7.5, and shows face 1 again.
    /// </summary>
    private const string Talk = "---mouth\n0f1\n15f5\n30f1\n";

    private readonly TestHost host = new();
    private Animator animator = null!;
    private Renderer renderer = null!;

    public void Dispose() => host.Dispose();

    /// <summary>What is told is the offset and scale of the texture on the mouth and on the left eye.</summary>
    [Theory]
    [InlineData(Talk, true, 0.4f, "0 1 x1 1", "0 1")]
    [InlineData(Talk, true, 0.5f, "0 0.875 x1 1", "0 1")]
    [InlineData(Talk, true, 1.25f, "0 1 x1 1", "0 1")]
    [InlineData(Talk, false, 1.25f, "0 1 x1 1", "0 1")]
    [InlineData("---mouth\n25f5", false, 7f, "0 0.875 x1 1", "0 1")]
    [InlineData("---L_EYE\r\n0f13,a note\r\n\r\n---mouth\r\n0f16", true, 0.1f, "0.75 0.625 x1 1", "0.75 1")]
    [InlineData("---mouth\n0f2\n---UExpansionRate\n0f1.2\n---VExpansionRate\n0f0.8\n---Uoffset\n0f0.1\n---Voffset\n0f0.2", true, 0f,
        "0.125 0.8875 x1.2 0.8", "0 1")]
    [InlineData("face_type_2\n---mouth\n0f8", true, 0f, "0.5 0.75 x1 1", "0 1")]
    [InlineData("face_type_9\nface_type_x\n---mouth\n0f2", true, 0f, "0.25 1 x1 1", "0 1")]
    [InlineData("0f4\n---nose\n0f4\n---mouth\nf4\n0f\nxf4\n0f3.5\n0f3\n---UExpansionRate\n0fnan", true, 0f, "0.5 1 x1 1", "0 1")]
    [InlineData("---mouth\n0f3\n10f99", true, 0.5f, "0 1 x1 1", "0 1")]
    public void AMotionShowsItsFaces(string text, bool loops, float time, string mouth, string eye)
    {
        var face = AddFigure(loops);
        face.AddFaceFrameInfo("talk", text);
        Play(time);
        // By default mouth faces run four to a row, with steps of 0.25 across and 0.125 down from
        // 1. Face 16 is column 3, row 3: 0.75 and 1 - 3 * 0.125 = 0.625.
        Assert.Equal((mouth, eye), (Describe("mouth", true), Describe("l_eye", false)));
    }

    [Fact]
    public void OthersMayMakeOtherFacesInTheSameMotion()
    {
        var face = AddFigure(true);
        face.AddFaceFrameInfo("talk", "---mouth\n0f2\nuse_mode_enemy\n0f3\n---R_EYE\n0f2");
        // Lines after use_mode_enemy count when isSelf is false: mouth 3 gives 0.5. Otherwise
        // mouth 2 gives 0.25 and the right eye keeps its first face.
        face.isSelf = false;
        Play(0f);
        Assert.Equal(("0.5 1", "0.25 1"), (Describe("mouth", false), Describe("r_eye", false)));
        face.isSelf = true;
        Play(0f);
        Assert.Equal(("0.25 1", "0 1"), (Describe("mouth", false), Describe("r_eye", false)));

        // An empty text leaves the old one, and a motion without a text the last face.
        face.AddFaceFrameInfo("talk", "");
        // Face 4 would stand at 0.75; the result of 0.25 shows that the old text is still there
        // and sets the mouth again.
        face.SetMouth(4);
        Play(0f);
        Assert.Equal("0.25 1", Describe("mouth", false));
    }

    private FaceAnimation AddFigure(bool loops)
    {
        var figure = new SceneObject("Figure");
        animator = figure.Add<Animator>();
        var state = new AnimationState { Name = "talk", Clip = new ClipBuilder(1f, loops).Build("talk") };
        animator.Controller = new AnimationController { Layers = [new AnimationLayer { Name = "Base", States = [state] }] };
        // Stops time from running on during the host step, so the face is that of the exact time
        // asked for.
        animator.Speed = 0f;
        renderer = new SceneObject("Suzu_face", figure.Transform).Add<MeshRenderer>();
        renderer.SharedMaterials = Array.ConvertAll<string, Material?>(
            ["mouth", "l_eye", "R_EYE"], static name => new Material(Shader.Find("Paper")) { Name = name });
        return figure.Add<FaceAnimation>();
    }

    private void Play(float time)
    {
        // The animator takes a share of the clip's length; as the clip lasts one second, shares
        // and seconds are equal.
        animator.Play("talk", 0, time);
        host.Step();
    }

    private string Describe(string part, bool withScale)
    {
        // Ignores case because one material is named R_EYE while the tests ask for r_eye.
        var material = Array.Find(
            renderer.SharedMaterials, material => material!.Name.StartsWith(part, StringComparison.OrdinalIgnoreCase))!;
        var (scale, offset) = material.GetTextureFrame("_MainTex");
        return Round(offset) + (withScale ? " x" + Round(scale) : "");
    }

    /// <summary>
    /// The invariant culture keeps the decimal point, and four digits hide the noise of float
    /// arithmetic.
    /// </summary>
    private static string Round(Vector2 value) => FormattableString.Invariant($"{MathF.Round(value.X, 4)} {MathF.Round(value.Y, 4)}");
}
