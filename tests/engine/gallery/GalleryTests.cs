using System;
using System.IO;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

public sealed class GalleryTests : IDisposable
{
    private readonly TestHost host = new(1704, 960);
    private readonly Gallery gallery = new();

    public GalleryTests() => host.Step(2);

    public void Dispose() => host.Dispose();

    [Fact]
    public void Look()
    {
        File.WriteAllBytes("/tmp/text/gallery.png", host.ReadScreen().EncodePng());
    }
}
