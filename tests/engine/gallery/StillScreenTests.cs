/*
 * Checks that a hundred frames of an unchanging gallery allocate no managed memory on this thread.
 */
using System;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

public sealed class StillScreenTests
{
    [Fact]
    public void AStillScreenAllocatesNothing()
    {
        using var host = new TestHost();
        var gallery = new Gallery();
        var place = gallery.Find("Controls/Start");
        host.Move(place.X, place.Y);
        // These frames let the pointer's arrival over the button and first-time work pass before
        // counting begins.
        host.Step(60);

        long before = GC.GetAllocatedBytesForCurrentThread();
        host.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
