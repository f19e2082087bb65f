/*
 * Checks how many particles a system holds over time, how bursts, stopping and deactivation work,
 * how written particles move and where they are drawn among canvases. AddSystem gives a stopped
 * system with rounds of one second and lives of two, and the tests set the rest. Where time
 * matters, it passes in steps of a thirtieth of a second, so that counts can be worked out
 * beforehand.
 */
using System;
using System.Numerics;
using Engine.Testing;
using Engine.Tests.Rendering;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Particles;

public class ParticleSystemTests
{
    [Theory]
    [InlineData(true, 0f, 30, 30, true)]
    [InlineData(true, 0.5f, 30, 15, true)]
    [InlineData(true, 0f, 90, 60, true)] // each lives for two seconds
    [InlineData(false, 0f, 45, 30, false)]
    [InlineData(false, 0f, 100, 0, false)]
    public void ComesAndGoesInTime(bool loops, float delay, int frames, int living, bool isPlaying)
    {
        // Without looping, 30 particles come in the first second and all still live at frame 45;
        // by frame 100, after 3.33 seconds, the last has died.
        using var host = new TestHost();
        var system = AddSystem();
        (system.Loops, system.StartDelay, system.Rate) = (loops, delay, 30f);
        system.Play();
        host.Step(frames);
        // One more or less is allowed for a birth or death on the edge of a frame.
        Assert.InRange(system.Count, living - 1, living + 1);
        Assert.Equal(isPlaying, system.IsPlaying);
        Assert.Equal(isPlaying || living > 0, system.IsAlive);
    }

    [Fact]
    public void BurstsComeOnceInEveryRound()
    {
        using var host = new TestHost();
        var system = AddSystem();
        system.Rate = 0f;
        system.Bursts = [new ParticleBurst { Count = 3 }, new ParticleBurst { Time = 0.5f, Count = 4 }];
        system.Play();
        host.Step();
        Assert.Equal(3, system.Count);
        // 20 frames in all pass the burst at 0.5 seconds; 32 pass the start of the second round,
        // which brings three more.
        host.Step(19);
        Assert.Equal(7, system.Count);
        host.Step(12);
        Assert.Equal(10, system.Count);

        system.Stop();
        host.Step(10);
        Assert.Equal(10, system.Count);
        // After 102 frames, or 3.4 seconds, even the particles born at 1 second have outlived
        // their two.
        host.Step(60);
        Assert.False(system.IsAlive);
    }

    [Fact]
    public void SwitchedOffItForgetsAndStartsAnew()
    {
        using var host = new TestHost();
        var system = AddSystem();
        system.PlaysAutomatically = true;
        system.Play();
        host.Step(10);
        system.SceneObject.SetActive(false);
        Assert.Equal(0, system.Count);
        Assert.False(system.IsPlaying);
        system.SceneObject.SetActive(true);
        Assert.True(system.IsPlaying);
    }

    [Fact]
    public void ParticlesCanBeWrittenAndMoveOnFromThere()
    {
        using var host = new TestHost();
        var system = AddSystem();
        system.Force = new Vector3(0f, -30f, 0f);
        // A stopped system still moves what it holds: in 10 frames, a third of a second, speed 3
        // goes 1 far, force -30 gives -10 and spin 90 gives 30.
        system.SetParticles([new Particle { Velocity = Vector3.UnitX * 3f, Spin = new Vector3(0f, 90f, 0f), Lifetime = 1f, Size = 1f }]);
        host.Step(10);
        var read = new Particle[5];
        Assert.Equal(1, system.GetParticles(read));
        Assert.Equal(1f, read[0].Position.X, 3);
        Assert.Equal(-10f, read[0].Velocity.Y, 3);
        Assert.Equal(30f, read[0].Rotation.Y, 2);
    }

    [Theory]
    [InlineData(5, false, false)]
    [InlineData(10, true, false)] // the canvas of the same order comes first
    [InlineData(15, true, false)]
    [InlineData(25, true, true)]
    public void OnACanvasTheyHaveItsUnitsAndStandAtTheirOrder(int order, bool hidesBack, bool hidesFront)
    {
        using var studio = new Studio();
        var back = studio.AddCanvas(10);
        Studio.Add<Image>(back, 0, 0, 400, 400, Red);
        var front = studio.AddCanvas(20);
        Studio.Add<Image>(front, 0, 0, 20, 400, Green);
        var system = new SceneObject("Sparks", back.Transform, rect: true).Add<ParticleSystem>();
        system.Stop();
        system.SortingOrder = order;
        system.SetParticles([new Particle { Lifetime = 100f, Size = 100f, Color = Blue }]);

        Assert.Equal(hidesFront ? Blue : Green, studio.Look(0, 0));
        // The particle reaches 50 to each side and the front image only 10, so 40 shows the
        // particle against the back alone, and 60 lies beyond it.
        Assert.Equal(hidesBack ? Blue : Red, studio.Read(40, 0));
        Assert.Equal(Red, studio.Read(60, 0));
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        using var host = new TestHost();
        var system = AddSystem();
        system.Rate = 300f;
        system.Play();
        // 100 frames outlast the life of two seconds, so births and deaths balance before the
        // measuring begins.
        host.Step(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Stepping the host instead would count its allocations too.
        for (int i = 0; i < 20; i++)
            system.Simulate(1f / 30f);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>One that does not play yet; particles live for two seconds, a round takes one.</summary>
    private static ParticleSystem AddSystem()
    {
        var system = new SceneObject("Sparks").Add<ParticleSystem>();
        system.Stop();
        system.PlaysAutomatically = false;
        (system.Duration, system.Lifetime) = (1f, new Vector2(2f, 2f));
        return system;
    }
}
