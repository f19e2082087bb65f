/*
 * Resolves what the commands of one run read from and draw to, and holds the textures borrowed for
 * it. Begin sets the camera's target, the commands then add temporaries, copy and look up
 * textures, and End gives the borrowed textures back and forgets the target. A lookup by name
 * tries the run's own temporaries before the shader globals.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// What the commands of a buffer work with while they run: the camera's target, and textures that live no longer than the run.
/// </summary>
internal sealed class CommandRun
{
    private readonly Dictionary<int, RenderTexture> temporaries = new();
    private DrawTarget cameraTarget;
    /// <summary>
    /// At most one copy of the window is held; taking the next one gives this one back, so a
    /// texture from an earlier lookup must not be kept.
    /// </summary>
    private RenderTexture? snapshot;

    internal void Begin(DrawTarget target) => cameraTarget = target;

    internal void End()
    {
        foreach (var temporary in temporaries.Values)
            TemporaryTextures.GiveBack(temporary);
        temporaries.Clear();
        if (snapshot != null)
            TemporaryTextures.GiveBack(snapshot);
        snapshot = null;
        cameraTarget = default;
    }

    internal void AddTemporary(PropertyName name, TemporaryShape shape)
    {
        // A name that is added twice would otherwise overwrite its entry, and the first texture
        // would never be given back.
        ReleaseTemporary(name);
        // A width or height of zero or less becomes 1, so 0 by 256 is taken as 1 by 256.
        var texture = TemporaryTextures.Take(Math.Max(shape.Width, 1), Math.Max(shape.Height, 1), shape.DepthBits, shape.Format);
        texture.Filter = shape.Filter;
        temporaries[name.Id] = texture;
        Shader.Globals.SetTexture(name, texture);
    }

    internal void ReleaseTemporary(PropertyName name)
    {
        if (temporaries.Remove(name.Id, out var texture))
            TemporaryTextures.GiveBack(texture);
    }

    internal void Copy(CommandTarget source, CommandTarget target, Material? material, int pass)
    {
        // A source that leads to no texture makes the copy do nothing.
        if (FindTexture(source) is { } from)
            Painter.Fill(FindTarget(target), from, material, pass);
    }

    /// <summary>The texture behind a name; for a camera that draws to the window a copy of what it has drawn so far.</summary>
    internal Texture? FindTexture(CommandTarget source)
    {
        if (source.IsCamera)
            return cameraTarget.Color is { } target ? target : TakeSnapshot();
        if (source.Texture is { } texture)
            return texture;
        return temporaries.TryGetValue(source.Name.Id, out var temporary) ? temporary : Shader.Globals.GetTexture(source.Name);
    }

    private DrawTarget FindTarget(CommandTarget wanted)
    {
        if (wanted.IsCamera)
            return cameraTarget;
        var colors = FindTexture(wanted) as RenderTexture;
        // A depth texture goes into the depth half of the target, with no colour beside it.
        if (colors is { Format: TextureFormat.Depth })
            return new DrawTarget(null, colors);
        return new DrawTarget(colors, colors != null ? colors.DepthBuffer.Texture : null);
    }

    private Texture TakeSnapshot()
    {
        var area = Screen.Viewport;
        if (snapshot != null)
            TemporaryTextures.GiveBack(snapshot);
        snapshot = TemporaryTextures.Take((int)area.Width, (int)area.Height, 0, TextureFormat.Rgba8);
        Painter.CopyWindow(snapshot);
        return snapshot;
    }
}
