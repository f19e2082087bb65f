/*
 * Checks that software renderers are told from graphics cards by name, and that LLVM within a
 * card's driver name does not count against it.
 */
using Xunit;

namespace Engine.Tests.Platform;

public class GraphicsCardTests
{
    [Theory]
    [InlineData("llvmpipe (LLVM 19.1.7, 256 bits)", false)]
    [InlineData("softpipe", false)]
    [InlineData("Software Rasterizer", false)]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", true)]
    [InlineData("AMD Radeon RX 6600 (radeonsi, navi23, LLVM 15.0.7, DRM 3.54)", true)]
    public void DriversThatDrawWithTheProcessorAreKnownByName(string renderer, bool isCard) =>
    Assert.Equal(isCard, Gpu.IsNameOfCard(renderer));
}
