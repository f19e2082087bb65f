using System.Collections.Generic;
using Silk.NET.OpenGL;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public class RenderTextureTests
{
    /// <summary>The driver may give the names of pictures that are gone to new ones, which must not be mistaken for them.</summary>
    [Fact]
    public void PicturesThatComeAndGoAreAllDrawnAndLeaveNothingBehind()
    {
        using var studio = new Studio(64, 36);
        var shown = Studio.Add<RawImage>(studio.AddCanvas(), 0, 0, 400, 400);
        var inner = Studio.AddCamera("Inner", -1);
        inner.LayerMask = 0;
        var counts = new List<int>();
        foreach (var color in new[] { Red, Green, Blue, Red, Green })
        {
            var picture = new RenderTexture(16, 16, 24);
            (inner.TargetTexture, inner.Background, shown.Texture) = (picture, color, picture);
            Assert.Equal(color, studio.Look(0, 0));

            // Given back to the device, it is made anew at its next use.
            picture.Discard();
            Assert.Equal(color, studio.Look(0, 0));

            (inner.TargetTexture, shown.Texture) = (null, null);
            EngineObject.DestroyNow(picture);
            studio.Host.Step(2);
            counts.Add(CountObjects());
        }

        Assert.All(counts, count => Assert.Equal(counts[0], count));
    }

    private static int CountObjects()
    {
        int count = 0;
        for (uint name = 1; name < 1000; name++)
            count += (Gpu.Gl.IsTexture(name) ? 1 : 0) + (Gpu.Gl.IsFramebuffer(name) ? 1 : 0);
        return count;
    }
}
