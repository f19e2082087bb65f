using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public enum CameraClear
{
    /// <summary>Colour and depth.</summary>
    Color,

    /// <summary>Only the depth: what cameras before this one drew stays.</summary>
    Depth,
    Nothing,
}

/// <summary>Draws what its layer mask lets through, looking along its z axis. Cameras draw in the order of their depth.</summary>
public sealed partial class Camera : Component
{
    private const float SmallestNear = 0.001f;

    /// <summary>
    /// Shaders count with single precision, so their seconds begin anew after this many. Waves go on without a leap where their speed is a
    /// whole number of tenths.
    /// </summary>
    private const double ShaderTime = 2000.0 * Math.PI;

    private static readonly List<Camera> active = new();

    private RenderTexture? targetTexture;
    private DrawTarget target;

    /// <summary>The first active camera whose object is named "MainCamera", else the first active one.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in active)
            {
                if (camera.Name == "MainCamera")
                    return camera;
            }

            return active.Count > 0 ? active[0] : null;
        }
    }

    /// <summary>Every active camera, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> Active => active;

    [Authored]
    public float Depth { get; set; }

    [Authored]
    public CameraClear Clear { get; set; }

    [Authored]
    public Color Background { get; set; } = Color.Black;

    /// <summary>One bit for each layer that is drawn.</summary>
    [Authored]
    public int LayerMask { get; set; } = -1;

    [Authored]
    public bool Orthographic { get; set; }

    /// <summary>Half the height of what an orthographic camera sees.</summary>
    [Authored]
    public float OrthographicSize { get; set; } = 5f;

    /// <summary>The angle between the lower and the upper edge of the picture, in degrees.</summary>
    [Authored]
    public float FieldOfView { get; set; } = 60f;

    [Authored]
    public float Near { get; set; } = 0.3f;

    [Authored]
    public float Far { get; set; } = 1000f;

    /// <summary>
    /// What the colours of things, and of what floats between them, are multiplied by. Where that is less than 1 there is room for
    /// lights brighter than white, and commands scale the finished picture back.
    /// </summary>
    public Vector2 ColorScale { get; set; } = Vector2.One;

    /// <summary>Nobody can see what it would draw, so that it draws nothing by itself.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Drawn to in place of the screen.</summary>
    [Authored]
    public RenderTexture? TargetTexture
    {
        get => targetTexture;
        set
        {
            targetTexture = value;
            target = value != null ? new DrawTarget(value, value.DepthBuffer.Texture) : default;
        }
    }

    /// <summary>The logical size of the picture: the target's, or the screen's.</summary>
    public Vector2 PictureSize => target.IsWindow ? Screen.Size : target.Area.Size;

    internal bool DrawsToScreen => target.IsWindow;

    public float Aspect => PictureSize.X / PictureSize.Y;

    /// <summary>From the world to the camera's own space, for row vectors.</summary>
    public Matrix4x4 View
    {
        get
        {
            var place = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            place.Translation = Transform.Position;
            Matrix4x4.Invert(place, out var view);
            return view;
        }
    }

    /// <summary>From the camera's own space to the picture, whose corners lie at -1 and 1.</summary>
    public Matrix4x4 Projection => Orthographic ? OrthographicProjection() : PerspectiveProjection();

    /// <summary>Draws to these in place of the screen, until a target texture is set.</summary>
    public void SetTargetBuffers(RenderBuffer color, RenderBuffer depth)
    {
        targetTexture = null;
        target = new DrawTarget(color.Texture, depth.Texture);
    }

    /// <summary>A point of the picture from its lower left, with the distance along the view as z.</summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var seen = Vector3.Transform(world, View);
        var clip = Vector4.Transform(new Vector4(seen, 1f), Projection);
        var share = new Vector2(clip.X, clip.Y) / (clip.W == 0f ? 1e-6f : clip.W) * 0.5f + new Vector2(0.5f);
        return new Vector3(share * PictureSize, seen.Z);
    }

    /// <summary>The place in the world at a point of the picture, <c>z</c> away along the view.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var (x, y) = HalfExtents(point.Z);
        var share = new Vector2(point.X, point.Y) / PictureSize * 2f - Vector2.One;
        return Transform.Position + Vector3.Transform(new Vector3(share.X * x, share.Y * y, point.Z), Transform.Rotation);
    }

    /// <summary>The half line into the picture at one of its points.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var start = ScreenToWorld(new Vector3(point, Orthographic ? Near : 0f));
        var end = ScreenToWorld(new Vector3(point, 1f + (Orthographic ? Near : 0f)));
        return new Ray(start, Vector3.Normalize(end - start));
    }

    internal override void OnSwitched(bool nowOn) => Drawing.TakePart(active, this, nowOn);

    /// <summary>Half the width and height of what is seen at this distance.</summary>
    internal (float X, float Y) HalfExtents(float distance)
    {
        float height = Orthographic ? OrthographicSize : distance * MathF.Tan(FieldOfView * MathF.PI / 360f);
        return (height * Aspect, height);
    }

    private Matrix4x4 OrthographicProjection()
    {
        var (x, y) = HalfExtents(0f);
        float range = MathF.Max(Far - Near, SmallestNear);
        return new Matrix4x4(
            1f / x, 0f, 0f, 0f,
            0f, 1f / y, 0f, 0f,
            0f, 0f, 2f / range, 0f,
            0f, 0f, -(Far + Near) / range, 1f);
    }

    private Matrix4x4 PerspectiveProjection()
    {
        var (x, y) = HalfExtents(1f);
        float near = MathF.Max(Near, SmallestNear);
        float range = MathF.Max(Far - near, SmallestNear);
        return new Matrix4x4(
            1f / x, 0f, 0f, 0f,
            0f, 1f / y, 0f, 0f,
            0f, 0f, (Far + near) / range, 1f,
            0f, 0f, -2f * Far * near / range, 0f);
    }
}
