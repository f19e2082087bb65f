/*
 * Tests how textures are let go and brought back when the pixel budget is zero. Every test gets
 * its own studio with one image on a canvas, and DrawPictures runs enough frames for a texture
 * that is no longer shown to be dropped. The limit is static and shared, so the constructor lowers
 * it and Dispose puts it back.
 */
using System;
using System.Threading;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

/// <summary>Pictures that nobody looks at take no room, and look the same when they come back.</summary>
public sealed class PixelBudgetTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this holds the limit as it was before
    /// it is set to 0.
    /// </summary>
    private readonly long limit = PixelBudget.Limit;
    private readonly Studio studio = new();
    private readonly RawImage image;

    public PixelBudgetTests()
    {
        PixelBudget.Limit = 0;
        image = Studio.Add<RawImage>(studio.AddCanvas(), 0, 0, 100, 100);
    }

    public void Dispose()
    {
        studio.Dispose();
        PixelBudget.Limit = limit;
    }

    [Fact]
    public void WhatIsNotSeenGoesAndComesBack()
    {
        var seen = MakeTexture();
        var never = MakeTexture();
        never.Decode();
        image.Texture = seen;
        Assert.Equal((Color32)Green, studio.Look(0, 0));
        DrawPictures();
        Assert.True(seen.SparedSize > 0);
        Assert.Equal(0, never.SparedSize);

        image.Texture = never;
        DrawPictures();
        Assert.Equal(0, seen.SparedSize);
        Assert.True(SpinWait.SpinUntil(seen.Restore, TimeSpan.FromSeconds(10)));
        Assert.True(seen.SparedSize > 0);
        image.Texture = seen;
        Assert.Equal((Color32)Green, studio.Look(0, 0));
    }

    [Fact]
    public void WhatWasChangedStays()
    {
        var texture = MakeTexture();
        image.Texture = texture;
        studio.Host.Step();
        // Blue differs from the green in the encoded file, so pixels restored from that file would
        // be noticed.
        texture.SetPixels([0, 0, 255, 255]);
        image.Texture = MakeTexture();
        DrawPictures();
        image.Texture = texture;
        Assert.Equal((Color32)Blue, studio.Look(0, 0));
    }

    private static Texture MakeTexture() => new(new Picture(1, 1, [0, 255, 0, 255]).EncodePng());

    private void DrawPictures()
    {
        for (int i = 0; i < 70; i++)
        {
            // The place alternates between 0 and 1, because a frame in which nothing changes keeps
            // its last picture.
            image.RectTransform.AnchoredPosition = new(i % 2, 0);
            studio.Host.Step();
        }
    }
}
