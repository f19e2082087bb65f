/*
 * Draws one two-coloured sprite and reads places around its pivot, first as it is, then flipped,
 * half transparent and turned. The steps build on each other, so each expectation includes the
 * changes made before it.
 */
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public class SpriteRendererTests
{
    /// <summary>A sprite of a red and a blue half, 200 points wide, stands with its left edge on the middle of the screen.</summary>
    [Fact]
    public void ASpriteStandsOnItsPivotAndIsFlippedAboutIt()
    {
        using var studio = new Studio();
        // Half the screen's height makes one unit one point.
        studio.Camera.OrthographicSize = Screen.Height / 2f;
        var texture = new Texture(4, 2) { Filter = TextureFilter.Point };
        byte[] pixels = new byte[32];
        // Columns 0 and 1 get red, 2 and 3 blue. Texel 6 is in column 2, so bytes 26 and 27 are
        // set.
        for (int i = 0; i < 8; i++)
            (pixels[i * 4 + (i % 4 < 2 ? 0 : 2)], pixels[i * 4 + 3]) = (255, 255);
        texture.SetPixels(pixels);
        var shown = new SceneObject("Sprite").Add<SpriteRenderer>();
        // 4 texels at 0.02 per unit give 200 units, and 2 give 100, so the sprite ends 50 above
        // the pivot.
        shown.Sprite = new Sprite(texture, new Rect(0f, 0f, 4f, 2f), pivot: new Vector2(0f, 0.5f), pixelsPerUnit: 0.02f);
        shown.Transform.Position = new Vector3(0f, 0f, 5f);

        Assert.Equal(Red, studio.Look(50, 40));
        Assert.Equal(Blue, studio.Read(150, -40));
        Assert.Equal(Black, studio.Read(-10, 0));
        Assert.Equal(Black, studio.Read(50, 60));

        shown.FlipX = true;
        Assert.Equal(Red, studio.Look(-50, 0));
        Assert.Equal(Blue, studio.Read(-150, 0));

        shown.Color = Color.White with { A = 0.5f };
        Assert.InRange(studio.Look(-50, 0).R, 126, 129);

        // The flipped sprite points left, and a quarter turn makes it point down.
        shown.Transform.EulerAngles = new Vector3(0f, 0f, 90f);
        Assert.Equal(0, studio.Look(-50, 0).R);
        Assert.InRange(studio.Read(0, -50).R, 126, 129);
    }
}
