using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Sends draws to the driver: to one target at a time, seen by one camera at a time.</summary>
internal static unsafe class Painter
{
    private static Material? canvasMaterial;
    private static Material? copyMaterial;
    private static Geometry? quad;
    private static GpuObject? frameBuffer;
    private static bool depthIsFar;

    /// <summary>Draws sent since the last frame began.</summary>
    internal static int DrawCount { get; set; }

    /// <summary>Whether any draw of the last picture used a shader that follows the time.</summary>
    internal static bool FollowsTime { get; set; }

    /// <summary>What is to be drawn now of all that is sent.</summary>
    internal static DrawRound Round { get; set; }

    internal static DrawTarget Target { get; private set; }

    internal static FrameValues Frame { get; private set; }

    /// <summary>What graphics are drawn with that have no material of their own.</summary>
    internal static Material CanvasMaterial =>
        canvasMaterial != null ? canvasMaterial : canvasMaterial = new Material(Shader.Find("Canvas")) { Name = "Canvas" };

    private static Material CopyMaterial =>
        copyMaterial != null ? copyMaterial : copyMaterial = new Material(Shader.Find("Copy")) { Name = "Copy" };

    internal static void SetTarget(DrawTarget target)
    {
        Target = target;
        depthIsFar = false;
        Gpu.UseFramebuffer(Framebuffers.Find(target));
        var area = target.Area;
        Gpu.Gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
    }

    internal static void Clear(Color? color, bool depth)
    {
        var gl = Gpu.Gl;
        ClearBufferMask mask = 0;
        if (color is { } filling)
        {
            mask |= ClearBufferMask.ColorBufferBit;
            gl.ClearColor(filling.R * filling.A, filling.G * filling.A, filling.B * filling.A, filling.A);
        }

        if (depth)
        {
            mask |= ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
            depthIsFar = true;
        }

        if (mask == 0)
            return;

        // Clearing heeds the masks that the last draw has left.
        Gpu.UseState(DrawState.Canvas with { WritesDepth = depth });
        gl.StencilMask(0xff);
        if (Target.IsWindow)
        {
            var area = Target.Area;
            gl.Enable(EnableCap.ScissorTest);
            gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        }

        gl.Clear(mask);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Gives every shader what belongs to the camera and the moment.</summary>
    internal static void SetFrame(FrameValues values)
    {
        var gl = Gpu.Gl;
        Frame = values;
        if (frameBuffer is not { IsValid: true })
        {
            frameBuffer = new GpuObject(GpuKind.Buffer, gl.GenBuffer());
            gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.FrameBinding, frameBuffer.Name);
        }

        gl.BindBuffer(BufferTargetARB.UniformBuffer, frameBuffer.Name);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), &values, BufferUsageARB.StreamDraw);
    }

    /// <summary>Draws with every pass that does not fill shadows, in order.</summary>
    internal static void DrawAll(
        Geometry geometry, int firstIndex, int count, Material? material, PropertyBlock? block, in DrawValues values)
    {
        var used = Usable(material);
        int passes = used.PassCount;
        for (int i = 0; i < passes; i++)
        {
            if (!used.Shader!.Passes[i].FillsShadows)
                Draw(geometry, firstIndex, count, used, i, block, values);
        }
    }

    internal static void Draw(
        Geometry geometry, int firstIndex, int count, Material? material, int passIndex, PropertyBlock? block, in DrawValues values)
    {
        var used = Usable(material);
        var shader = used.Shader!;
        if (passIndex >= shader.PassCount)
            return;
        var pass = shader.Passes[passIndex];
        uint variant = used.GetVariant();
        if (values.ClipRect != DrawValues.NoClip)
            variant |= shader.ClippingBit;
        if (used.Stencil.WriteMask != 0)
            variant |= shader.CutoutBit;
        if (ReferenceEquals(values.MainTexture, Texture.White))
            variant |= shader.PlainBit;

        FollowsTime |= pass.FollowsTime;
        var state = pass.State;
        state.Stencil = used.Stencil;
        state.IgnoresPlanes = values.IgnoresPlanes;
        if (Round == DrawRound.Depth)
        {
            if (!state.IsSolid)
                return;
            state.WritesColor = false;
            variant |= ShaderPass.DepthOnly;
        }
        else if (Round == DrawRound.Color && state.IsSolid)
        {
            (state.WritesDepth, state.MatchesDepth) = (false, true);
            variant |= (values.Lit.Y == 0f ? ShaderPass.Unshaded : 0) | (values.IsNearLamp ? 0 : ShaderPass.FarFromLamps);
        }

        if (values.HasSharpShadows && (variant & (ShaderPass.DepthOnly | ShaderPass.Unshaded)) == 0)
            variant |= ShaderPass.SharpShadows;

        if (used.Stencil.HidesColor)
            state.WritesColor = false;
        if (depthIsFar && !state.WritesDepth)
            state.TestsDepth = false;
        else if (state.WritesDepth)
            depthIsFar = false;

        pass.GetProgram(variant).Use(used, block, values);
        Gpu.UseState(state);
        geometry.Draw(firstIndex, count);
        DrawCount++;
    }

    /// <summary>Fills a whole target with a texture, drawn by one pass of a material or simply copied.</summary>
    internal static void Fill(DrawTarget target, Texture source, Material? material = null, int pass = 0)
    {
        SetTarget(target);
        quad ??= new Geometry();
        if (!quad.IsValid)
            FillQuad(quad);
        var values = new DrawValues
        {
            Object = Matrix4x4.Identity,
            ObjectToClip = Matrix4x4.Identity,
            MainTexture = source,
            ClipRect = DrawValues.NoClip,
        };
        Draw(quad, 0, 6, material != null ? material : CopyMaterial, pass, null, values);
    }

    /// <summary>Blackens the bars around the picture too.</summary>
    internal static void ClearWindow()
    {
        SetTarget(default);
        Gpu.UseState(DrawState.Canvas);
        Gpu.Gl.ClearColor(0f, 0f, 0f, 1f);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    internal static Picture Read(Rect area)
    {
        var picture = new Picture((int)area.Width, (int)area.Height);
        fixed (byte* pixels = picture.Pixels)
            Gpu.Gl.ReadPixels((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height, PixelFormat.Rgba, PixelType.UnsignedByte,
                pixels);
        return picture;
    }

    /// <summary>Copies what the window shows inside its bars.</summary>
    internal static void CopyWindow(RenderTexture into)
    {
        var area = Screen.Viewport;
        Gpu.UseFramebuffer(0);
        Gpu.EditTexture(into.ToDriver());
        Gpu.Gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (int)area.X, (int)area.Y, (uint)into.Width, (uint)into.Height);
        SetTarget(Target);
    }

    /// <summary>The values for something that stands at this place in the world, seen by the present camera.</summary>
    internal static DrawValues Place(in Matrix4x4 place) => new()
    {
        Object = place,
        ObjectToClip = place * Frame.View * Frame.Projection,
        ClipRect = DrawValues.NoClip,
    };

    /// <summary>The values for a renderer: where it stands, and what it takes of the light.</summary>
    internal static DrawValues Place(Renderer renderer)
    {
        var values = Place(renderer.Place);
        DirectionalLight.Choose(renderer, ref values);
        values.IsNearLamp = PointLight.Reaches(renderer);
        return values;
    }

    private static Material Usable(Material? material) => material != null && material.Shader != null ? material : CanvasMaterial;

    private static void FillQuad(Geometry geometry)
    {
        Span<DrawVertex> corners = stackalloc DrawVertex[4];
        for (int i = 0; i < 4; i++)
        {
            var corner = new Vector2(i & 1, i >> 1);
            corners[i] = new DrawVertex
            {
                Place = new Vector3(corner * 2f - Vector2.One, 0f), Uv = corner, Uv1 = corner,
                Color = uint.MaxValue
            };
        }

        geometry.SetVertices(corners);
        geometry.SetIndices([0, 2, 1, 1, 2, 3]);
    }
}

/// <summary>Laid out as the shaders' block of the same name.</summary>
internal record struct FrameValues
{
    public Matrix4x4 View;
    public Matrix4x4 Projection;
    public Vector4 CameraPlace;
    public Vector4 CameraPlanes;
    public Vector4 PictureSize;
    public Vector4 PictureCorner;
    public Vector4 Time;
    public Vector4 Ambient;
    public Vector4 FogColor;
    public Vector4 FogRange;
    public Matrix4x4 LampPlaces;
    public Matrix4x4 LampColors;
    public Vector4 ColorScale;
}
