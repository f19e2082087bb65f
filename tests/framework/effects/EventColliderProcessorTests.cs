/*
 * Checks colliders that an animation event puts into the world for a moment to see what they
 * touch. The class is the receiver: OnAnimEvent asks for a shape, the processor's fixed and late
 * updates around a host step find the hits, and OnHitEventCollider notes them. The shapes are
 * children of the owner, which lets the test count them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class EventColliderProcessorTests : IDisposable, IEventColliderProcessor
{
    private readonly TestHost host = new();
    private readonly EventColliderProcessor processor = new();
    private readonly List<string> hits = new();

    public void Dispose() => host.Dispose();

    void IEventColliderProcessor.OnHitEventCollider(int id, Collider hit, CapsuleCollider collider, Transform transform) =>
        hits.Add($"{id} {hit.Name}");

    [Fact]
    public void EachHitIsReportedOnceAndItsShapeUsedAgain()
    {
        var owner = new SceneObject("Owner").Transform;
        foreach (float x in new[] { 2f, 5f })
            new SceneObject($"at {x}").Add<SphereCollider>().Transform.Position = new Vector3(x, 0f, 0f);
        processor.Initialize(this, owner);
        Hit(7, 2f);
        Hit(8, 5f);
        // One step reports both hits, in the order in which they were asked for.
        Step();
        Assert.Equal(["7 at 2", "8 at 5"], hits);
        Step();
        // A step after its hit, the shape is switched off but stays with the owner for later use.
        Assert.False(owner.GetChild(0).SceneObject.Active);

        Hit(9, 5f);
        Step();
        Assert.Equal("9 at 5", hits[^1]);
        // Three hits show that the second step reported nothing again; two children show that the
        // third event used an old shape.
        Assert.Equal((3, 2), (hits.Count, owner.ChildCount));
    }

    /// <summary>
    /// x matches the place of a sphere: 2 meets "at 2" and 5 meets "at 5".
    /// </summary>
    private void Hit(int id, float x) => processor.OnAnimEvent(new() { intParams = [id], floatParams = [x, 0f, 0f, 0.5f, 1f] });

    /// <summary>
    /// The order is that of a frame: the fixed update comes before the host's step and the late
    /// update after it.
    /// </summary>
    private void Step()
    {
        processor.OnFixedUpdate();
        host.Step();
        processor.OnLateUpdate();
    }
}
