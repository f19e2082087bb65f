using System;
using System.IO;

namespace Engine.Tests.Gallery;

internal static class PictureComparison
{
    // Display drivers soften edges in slightly different ways: what counts is a patch of some pixels, not each one.
    private const int Patch = 6;

    internal static Picture Read(Stream file)
    {
        using var copy = new MemoryStream();
        file.CopyTo(copy);
        return Picture.Decode(copy.ToArray());
    }

    internal static Picture Cut(Picture whole, int x, int y, int width, int height)
    {
        var part = new Picture(width, height);
        for (int row = 0; row < height; row++)
            whole.Pixels.AsSpan(((y + row) * whole.Width + x) * 4, width * 4).CopyTo(part.Pixels.AsSpan(row * width * 4));
        return part;
    }

    /// <summary>The mean difference of the colours in the patch where it is largest, from 0 to 255.</summary>
    internal static float FindLargestDifference(Picture a, Picture b)
    {
        if (a.Width != b.Width || a.Height != b.Height)
            return 255f;
        float largest = 0f;
        for (int y = 0; y + Patch <= a.Height; y += Patch)
        {
            for (int x = 0; x + Patch <= a.Width; x += Patch)
                largest = MathF.Max(largest, Compare(a, b, x, y));
        }

        return largest;
    }

    private static float Compare(Picture a, Picture b, int left, int bottom)
    {
        int sum = 0;
        for (int y = bottom; y < bottom + Patch; y++)
        {
            for (int x = left; x < left + Patch; x++)
            {
                var (first, second) = (a[x, y], b[x, y]);
                sum += Math.Abs(first.R - second.R) + Math.Abs(first.G - second.G) + Math.Abs(first.B - second.B);
            }
        }

        return sum / (3f * Patch * Patch);
    }
}
