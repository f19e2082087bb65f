/*
 * Describes what can be drawn to and keeps one driver framebuffer for each pair of colour and
 * depth textures. Find turns a target into a framebuffer name and makes the object at first use.
 * Pairs are known by the textures' driver names, so Forget must be called when a texture is
 * deleted, before its name can be used again.
 */
using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Something to draw to: a colour texture, a depth texture or both. Neither stands for the window.</summary>
internal readonly record struct DrawTarget(RenderTexture? Color, RenderTexture? Depth)
{
    internal bool IsWindow => (object?)Color is null && (object?)Depth is null;

    /// <summary>
    /// The colour texture decides the size when both are present.
    /// </summary>
    internal Rect Area => Color is { } color ? new Rect(0f, 0f, color.Width, color.Height)
        : Depth is { } depth ? new Rect(0f, 0f, depth.Width, depth.Height)
        : Screen.Viewport;
}

/// <summary>The driver's objects for pairs of colour and depth.</summary>
internal static class Framebuffers
{
    private static readonly Dictionary<(uint Color, uint Depth), GpuObject> known = new();
    private static readonly List<(uint Color, uint Depth)> stale = new();

    internal static uint Find(DrawTarget target)
    {
        if (target.IsWindow)
            return 0;
        // A missing half is 0, which no real texture has as its name.
        var key = ((object?)target.Color is null ? 0 : target.Color.ToDriver(),
            (object?)target.Depth is null ? 0 : target.Depth.ToDriver());
        // An entry that is no longer valid is made anew under the same key.
        if (!known.TryGetValue(key, out var found) || !found.IsValid)
            known[key] = found = Make(key.Item1, key.Item2);
        return found.Name;
    }

    /// <summary>A texture is gone, and its name may soon stand for another one.</summary>
    internal static void Forget(uint texture)
    {
        foreach (var (key, framebuffer) in known)
        {
            if (key.Color != texture && key.Depth != texture)
                continue;
            framebuffer.Free();
            stale.Add(key);
        }

        // The keys are gathered first so that the dictionary is not changed while it is walked.
        foreach (var key in stale)
            known.Remove(key);
        stale.Clear();
    }

    private static GpuObject Make(uint color, uint depth)
    {
        var gl = Gpu.Gl;
        var made = new GpuObject(GpuKind.Framebuffer, gl.GenFramebuffer());
        // Attaching works on the bound framebuffer, so the new one is bound first, and it stays
        // bound afterwards. Going through Gpu keeps the remembered binding right.
        Gpu.UseFramebuffer(made.Name);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, color, 0);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, depth, 0);
        // Without a colour texture the framebuffer must be told to use no colour buffer, or a
        // driver may call it incomplete.
        if (color == 0)
        {
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
        }

        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        // Thrown before the pair is stored, so the next request for it tries again.
        if (status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The device cannot draw to this pair of textures: {status}.");
        return made;
    }
}
