/*
 * Runs chains of bones hung from a carrier object and checks how they follow, react to pushes,
 * avoid colliders, pause and meet the wind. Hang builds the bones as a nested line, adds the
 * SwingerRoot once they exist and steps once, so each test starts from a running chain. The tests
 * then change forces or positions, step the host and compare bone positions with small tolerances.
 * The disable switch and the wind force are static and so outlive a single chain.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

/// <summary>A chain of bones one below the other, each 0.1 long.</summary>
public sealed class SwingTests : IDisposable
{
    private const float Length = 0.1f;

    private readonly TestHost host = new();
    private readonly SceneObject carrier = new("Head");

    public void Dispose()
    {
        // The switches are static. Were an assertion to fail between on and off, a number left set
        // would keep the chains of later tests at rest.
        SwingerRoot.SetAllDisable(false, 3);
        SwingerRoot.SetAllDisable(false, 5);
        host.Dispose();
    }

    [Fact]
    public void AChainFollowsLateKeepsItsLengthAndComesToRest()
    {
        var (_, bones) = Hang(4);
        carrier.Transform.Position = new Vector3(0.15f, 0f, 0f);
        host.Step();
        // After a single frame the last bone must still lag behind the carrier's 0.15.
        Assert.True(bones[^1].Position.X < 0.12f);
        for (int i = 0; i < 30; i++)
        {
            host.Step();
            AssertLengths(bones);
        }

        // At rest the bones hang straight below the carrier's new place: bone 3, for instance, at
        // (0.15, -0.4, 0).
        host.Step(150);
        for (int i = 0; i < bones.Length; i++)
            AssertNear(new Vector3(0.15f, -Length * (i + 1), 0f), bones[i].Position);
    }

    [Fact]
    public void APushActsOnce()
    {
        var (chain, bones) = Hang(1);
        // The chain sets this force back to zero once it has used it, so one step shows the push
        // and the 200 steps after it show the return to rest.
        chain.triceForce = new Vector3(3f, 0f, 0f);
        host.Step();
        Assert.True(bones[0].Position.X > 0.05f);
        Assert.Equal(Vector3.Zero, chain.triceForce);
        host.Step(200);
        AssertNear(new Vector3(0f, -Length, 0f), bones[0].Position);
    }

    [Fact]
    public void WhereNothingPullsNothingMoves()
    {
        // With stiffness, gravity and wind out of play, any drift would come from the simulation
        // itself, and the last bone has to stay at y -0.3.
        var (chain, bones) = Hang(3);
        (chain.stiffness, chain.drag, chain.enableGravity, chain.enableWind) = (0f, 1f, false, false);
        host.Step(20);
        AssertNear(new Vector3(0f, -3f * Length, 0f), bones[2].Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChainStaysOutOfWhatItIsBlownInto(bool isWall)
    {
        var (chain, bones) = Hang(4);
        chain.force = new Vector3(1f, 0f, 0f);
        var body = new SceneObject("Body").Transform;
        (body.Position, body.LocalScale) = (new Vector3(0.17f, -0.3f, 0f), new Vector3(2f));
        if (isWall)
        {
            // The plane gets its settings while its object is inactive, so they are in place when
            // it first switches on. Its normal is five long, yet the reach expected is 0.06 * 2 =
            // 0.12, so the length of the normal must not count.
            body.SceneObject.SetActive(false);
            chain.planeCollider = body.SceneObject.Add<SwingerPlaneCollider>();
            (chain.planeCollider.localNormal, chain.planeCollider.localOffset) = (new Vector3(-5f, 0f, 0f), 0.06f);
            body.SceneObject.SetActive(true);
        }
        else
        {
            var sphere = body.SceneObject.Add<SwingerSphereCollider>();
            sphere.datas = [new SwingerSphereCollider.Data { radius = 0.06f, offsets = [Vector3.Zero] }];
            chain.colliders = [sphere];
        }

        // The body reaches 0.12 far, for it has twice its size. Bones give way a little to keep their lengths.
        host.Step(60);
        foreach (var bone in bones)
        {
            // For the wall the distance is measured along x alone: its surface lies at 0.17 - 0.12
            // = 0.05, and the check lets a bone reach just short of 0.07.
            float distance = isWall ? body.Position.X - bone.Position.X : Vector3.Distance(body.Position, bone.Position);
            Assert.True(distance > 0.1f, $"{bone.Name} is {distance} away.");
        }

        AssertLengths(bones);
        // Without this the test would also pass if the force had moved nothing and the chain had
        // never come near the body.
        Assert.True(bones[1].Position.X > 0.005f);
    }

    [Fact]
    public void WhatWasNeverSwitchedOnDoesNotHoldUpAChain()
    {
        var (chain, bones) = Hang(1);
        var body = new SceneObject("Body");
        // Switched off before the colliders are added, so neither has ever been enabled when the
        // chain meets it.
        body.SetActive(false);
        var sphere = body.Add<SwingerSphereCollider>();
        sphere.datas = [new SwingerSphereCollider.Data { offsets = [Vector3.Zero] }];
        (chain.planeCollider, chain.colliders, chain.force) = (body.Add<SwingerPlaneCollider>(), [sphere], new Vector3(1f, 0f, 0f));
        host.Step(20);
        Assert.True(bones[0].Position.X > 0.01f);
    }

    [Fact]
    public void ChainsRestWhileAnybodyHasSwitchedThemOff()
    {
        var (chain, bones) = Hang(2);
        Push();
        // No step runs between this call and the check, so switching off must itself put the bones
        // back into their rest pose.
        SwingerRoot.SetAllDisable(true, 3);
        AssertNear(new Vector3(0f, -2f * Length, 0f), bones[1].Position);
        SwingerRoot.SetAllDisable(true, 5);
        // Number 5 still holds the chains off after 3 has let go; they move again once no number
        // is left.
        SwingerRoot.SetAllDisable(false, 3);
        Push();
        Assert.Equal(0f, bones[1].Position.X, 4);
        SwingerRoot.SetAllDisable(false, 5);
        Push();
        Assert.True(bones[1].Position.X > 0.01f);

        void Push()
        {
            chain.triceForce = new Vector3(2f, 0f, 0f);
            host.Step(2);
        }
    }

    [Fact]
    public void TheWindBlowsForwardUntilItIsSwitchedOff()
    {
        var wind = new SceneObject("Wind").Add<SwingerWind>();
        wind.Transform.EulerAngles = new Vector3(0f, 90f, 0f);
        // The first of the twelve frames carries the clock past 86400, where it starts again at 0
        // and drops the excess. The other eleven, a sixtieth of a second each, make 11/60.
        wind.time = 86399.99f;
        host.Step(12);
        Assert.Equal(11f / 60f, wind.time, 3);
        Assert.True(SwingerWind.windForce.X > 0.3f && MathF.Abs(SwingerWind.windForce.Z) < 1e-4f);
        wind.Enabled = false;
        Assert.Equal(Vector3.Zero, SwingerWind.windForce);
    }

    private (SwingerRoot Chain, Transform[] Bones) Hang(int count)
    {
        var bones = new Transform[count];
        for (int i = 0; i < count; i++)
        {
            bones[i] = new SceneObject($"Bone{i}", i == 0 ? carrier.Transform : bones[i - 1]).Transform;
            bones[i].LocalPosition = new Vector3(0f, -Length, 0f);
        }

        var chain = carrier.Add<SwingerRoot>();
        chain.radius = 0.01f;
        // One step runs before a test changes anything, so what it sets later acts on a chain that
        // is already going.
        host.Step();
        return (chain, bones);
    }

    private void AssertLengths(Transform[] bones)
    {
        // Pairs each bone with the one above it, the carrier standing above the first. Zip stops
        // at the shorter sequence, so the last bone is not taken as a parent.
        foreach (var (above, below) in bones.Prepend(carrier.Transform).Zip(bones))
            Assert.Equal(Length, Vector3.Distance(above.Position, below.Position), 3);
    }

    private static void AssertNear(Vector3 expected, Vector3 place) =>
        Assert.True(Vector3.Distance(expected, place) < 2e-3f, $"{place} is not {expected}.");
}
