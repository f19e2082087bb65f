/*
 * Compares a drawn picture with the one embedded in the test assembly under the lower-case name. A
 * picture that differs too much, or has none stored, is written to the temporary folder and fails
 * the test with its path.
 */
using System.IO;
using Engine;
using Engine.Tests.Gallery;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>What was looked at and found good.</summary>
internal static class StoredPictures
{
    internal static void Compare(string name, Picture seen)
    {
        string file = $"{name.ToLowerInvariant()}.png";
        using var stored = typeof(StoredPictures).Assembly.GetManifestResourceStream(file);
        if (stored is not null && PictureComparison.FindLargestDifference(PictureComparison.Read(stored), seen) < 24f)
            return;
        string path = Path.Combine(Path.GetTempPath(), file);
        File.WriteAllBytes(path, seen.EncodePng());
        Assert.Fail(
            $"{name} looks different. What was drawn is in {path}; when it is right, it replaces the picture in tests/client/gallery.");
    }

    /// <summary>Half as wide and high, which is enough to see what matters.</summary>
    internal static Picture Halve(Picture picture)
    {
        var half = new Picture(picture.Width / 2, picture.Height / 2);
        int row = picture.Width * 4;
        for (int i = 0; i < half.Pixels.Length; i++)
        {
            var (y, x) = (i / (half.Width * 4), i % (half.Width * 4));
            // Here x counts bytes, not pixels. For x = 5, the green of the second pixel, 5 / 4 * 8
            // + 5 % 4 gives 9, the green of the third source pixel. The added 2 rounds the mean of
            // four to the nearest.
            int from = y * 2 * row + x / 4 * 8 + x % 4;
            half.Pixels[i] =
                (byte)((picture.Pixels[from] + picture.Pixels[from + 4] + picture.Pixels[from + row] + picture.Pixels[from + row + 4] + 2)
                    / 4);
        }

        return half;
    }
}
