/*
 * Sends one particle to a target with TargetLine and checks where it is after some frames: at once
 * without a move time, on its way, and long after it has arrived. The particle gets no speed of
 * its own, so what moves it is the line.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Render;

public sealed class TargetLineTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>After so many frames of 1/30 s.</summary>
    [Theory]
    [InlineData(0f, 1, 4f, 0f)]
    [InlineData(0.2f, 2, 2f, 1f)]
    [InlineData(0.2f, 20, 4f, 0f)]
    public void TheParticleFliesToItsTargetAndStaysThere(float moveTime, int frames, float x, float y)
    {
        // Away from the origin, so that mixing up local and world places would show in the result.
        var line = new SceneObject("Line") { Transform = { Position = new Vector3(5f, 5f, 5f) } };
        // With a rate of 0, Emit(1) makes the only particle, and its 9 s outlast the 20 frames of
        // the longest row.
        var particles = line.Add<ParticleSystem>();
        (particles.Rate, particles.Lifetime, particles.StartSpeed) = (0f, new(9f, 9f), Vector2.Zero);
        particles.Emit(1);
        line.Add<TargetLine>().Setup(new TargetLine.Settings { endPosition = new Vector3(4f, 0f, 0f), moveTime = moveTime });
        host.Step(frames);

        var found = new Particle[1];
        particles.GetParticles(found);
        var place = line.Transform.TransformPoint(found[0].Position);
        Assert.True(Vector2.Distance(new Vector2(x, y), new Vector2(place.X, place.Y)) < 0.01f, $"{place}");
    }
}
