using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>When a camera runs attached commands.</summary>
public enum CameraEvent
{
    AfterOpaque,
    AfterEffects,
    AfterEverything,
}

public sealed partial class Camera
{
    private readonly List<(CameraEvent When, CommandBuffer Commands)> commands = new();
    private Look shown;
    private string? complaint;

    /// <summary>Runs after those that are already attached at the same point.</summary>
    public void AddCommandBuffer(CameraEvent when, CommandBuffer buffer)
    {
        commands.Add((when, buffer));
        Drawing.MarkStale();
    }

    /// <summary>Takes away every attachment of this buffer at this point.</summary>
    public void RemoveCommandBuffer(CameraEvent when, CommandBuffer buffer)
    {
        for (int i = commands.Count - 1; i >= 0; i--)
        {
            if (commands[i].When == when && ReferenceEquals(commands[i].Commands, buffer))
                commands.RemoveAt(i);
        }

        Drawing.MarkStale();
    }

    /// <summary>Draws a picture at once, whether the camera is active or not, with all canvases up to date.</summary>
    public void Draw()
    {
        Canvas.UpdateAll();
        DrawFrame();
    }

    internal void DrawFrame()
    {
        if (!Gpu.IsOpen || IsGone || target.Color is { IsGone: true } || target.Depth is { IsGone: true })
            return;
        try
        {
            DrawPicture();
        }
        catch (Exception error)
        {
            // The next picture would most likely end in the same way: one line is enough.
            if (complaint != error.Message)
                Log.Exception(error, this);
            complaint = error.Message;
        }

        DrawList.Clear();
        Drawing.MarkStale();
    }

    private void DrawPicture()
    {
        DrawList.Gather(this);
        var frame = GetFrame();
        DirectionalLight.Prepare(this, ref frame);
        Painter.SetTarget(target);
        Painter.SetFrame(frame);
        Painter.Clear(Clear == CameraClear.Color ? ScaledBackground() : null, Clear != CameraClear.Nothing);
        DrawList.DrawOpaque();
        Run(CameraEvent.AfterOpaque);
        DrawList.DrawTransparent();
        Run(CameraEvent.AfterEffects);
        Run(CameraEvent.AfterEverything);
    }

    /// <summary>Whether it looks another way, at other things or to another target than when this was last asked.</summary>
    internal bool TakeChanges()
    {
        var now = new Look(Transform.World, Projection, LayerMask, Clear, Background, ColorScale, Depth, target);
        if (now == shown)
            return false;
        shown = now;
        return true;
    }

    private FrameValues GetFrame()
    {
        float near = MathF.Max(Near, SmallestNear);
        var area = target.Area;
        return new FrameValues
        {
            View = View,
            Projection = Projection,
            CameraPlace = new Vector4(Transform.Position, Orthographic ? 1f : 0f),
            CameraPlanes = new Vector4(Near, Far, 1f / near, 1f / Far),
            PictureSize = new Vector4(area.Width, area.Height, 1f / area.Width, 1f / area.Height),
            PictureCorner = new Vector4(area.X, area.Y, 0f, 0f),
            Time = new Vector4((float)(Time.Now % ShaderTime), (float)(Time.UnscaledNow % ShaderTime), Time.Delta, 0f),
            ColorScale = new Vector4(ColorScale, 0f, 0f),
        };
    }

    private Color ScaledBackground() =>
        new(Background.R * ColorScale.X, Background.G * ColorScale.X, Background.B * ColorScale.X, Background.A);

    private void Run(CameraEvent when)
    {
        for (int i = 0; i < commands.Count; i++)
        {
            if (commands[i].When != when)
                continue;
            commands[i].Commands.Run(target);
            Painter.SetTarget(target);
        }
    }

    private record struct Look(
        Matrix4x4 Place, Matrix4x4 Projection, int Layers, CameraClear Clear, Color Background, Vector2 ColorScale, float Depth,
        DrawTarget Target);
}
