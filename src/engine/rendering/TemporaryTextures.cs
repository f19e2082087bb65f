/*
 * Keeps returned render textures for reuse: Take removes a match from the list, so it belongs to
 * the taker until GiveBack, and Trim destroys what has lain unused too long.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Render textures that are needed for a moment, kept for the next time.</summary>
internal static class TemporaryTextures
{
    private const int FramesKept = 30;

    private static readonly List<(RenderTexture Texture, int Frame)> free = new();

    internal static RenderTexture Take(int width, int height, int depthBits, TextureFormat format)
    {
        for (int i = 0; i < free.Count; i++)
        {
            var texture = free[i].Texture;
            // Depth is compared only as present or absent, so the texture found may have other
            // depth bits than were asked for.
            if (texture.Width != width || texture.Height != height || texture.Format != format || texture.DepthBits > 0 != depthBits > 0)
                continue;
            free.RemoveAt(i);
            return texture;
        }

        return new RenderTexture(width, height, depthBits, format) { Name = "Temporary" };
    }

    internal static void GiveBack(RenderTexture texture) => free.Add((texture, Time.Frame));

    /// <summary>Drops what nobody has asked for lately.</summary>
    internal static void Trim(bool all = false)
    {
        // Runs backwards, so that RemoveAt shifts only entries already seen.
        for (int i = free.Count - 1; i >= 0; i--)
        {
            if (!all && Time.Frame - free[i].Frame < FramesKept)
                continue;
            EngineObject.DestroyNow(free[i].Texture);
            free.RemoveAt(i);
        }
    }
}
