using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Pixels of pictures take ten times the room of their files, and most pictures that are loaded are not on the screen. When there are too
/// many, those go that were used longest ago. They are read from their files again when they are drawn.
/// </summary>
internal static class PixelBudget
{
    /// <summary>What was drawn a moment ago may come again with the next blink of an eye.</summary>
    private const int PicturesToStay = 60;

    private static readonly List<WeakReference<Texture>> textures = new();
    private static readonly List<Texture> old = new();

    /// <summary>Whether there is more than before, or more than there should be.</summary>
    private static bool isToCheck;

    /// <summary>In bytes. What is on the screen may take more.</summary>
    internal static long Limit { get; set; } = 64 << 20;

    /// <summary>Counts the pictures of the window.</summary>
    internal static int Now { get; private set; }

    /// <summary>May be called from any thread.</summary>
    internal static void Count(Texture texture)
    {
        lock (textures)
        {
            textures.Add(new WeakReference<Texture>(texture));
            isToCheck = true;
        }
    }

    /// <summary>Called before each new picture of the window.</summary>
    internal static void BeginPicture()
    {
        Now++;
        lock (textures)
        {
            if (isToCheck)
                isToCheck = !Fit();
        }
    }

    private static bool Fit()
    {
        long size = 0;
        foreach (var counted in textures)
        {
            if (!counted.TryGetTarget(out var texture))
                continue;
            size += texture.SparedSize;
            if (Now - texture.LastUse > PicturesToStay)
                old.Add(texture);
        }

        if (size > Limit)
            old.Sort(static (left, right) => left.LastUse.CompareTo(right.LastUse));
        for (int i = 0; i < old.Count && size > Limit; i++)
        {
            size -= old[i].SparedSize;
            old[i].DropPixels();
        }

        old.Clear();
        textures.RemoveAll(static counted => !counted.TryGetTarget(out var texture) || texture.SparedSize == 0);
        return size <= Limit;
    }
}
