/*
 * Checks casts, trigger notices and body movement against distances that can be worked out by
 * hand. Add builds a collider at the origin under a parent scaled by two: in the world a sphere of
 * radius 1, a box of 4 x 2 x 2, or a capsule 6 long with radius 1, lying along x. Casts write into
 * the shared array of four hits and return their number. The trigger test steps the host and
 * counts the calls that Guard receives.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Physical;

public sealed class PhysicsTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly RayHit[] hits = new RayHit[4];

    public void Dispose() => host.Dispose();

    /// <summary>Shape, then from where to where a body of which radius and half length (along y) moves, and how far it gets.</summary>
    [Theory]
    [InlineData("sphere", 0f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4f)]
    [InlineData("sphere", 0.6f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4.2f)]
    [InlineData("sphere", 1.1f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, float.NaN)]
    [InlineData("sphere", 1.2f, 0f, -5f, 0f, 0f, 1f, 0.5f, 0f, 4.1f)]
    [InlineData("sphere", 0f, 2f, -5f, 0f, 0f, 1f, 0f, 3f, 4f)]
    [InlineData("sphere", 0f, 0.5f, 0f, 0f, 0f, 1f, 0f, 0f, 0f)]
    [InlineData("sphere", 0f, 0f, 5f, 0f, 0f, 1f, 0f, 0f, float.NaN)]
    [InlineData("box", 0f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4f)]
    [InlineData("box", 1.9f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4f)]
    [InlineData("box", 2.1f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, float.NaN)]
    [InlineData("box", 2.3f, 0f, -5f, 0f, 0f, 1f, 0.5f, 0f, 3.6f)]
    [InlineData("box", 0f, 0f, -5f, 0f, 3f, 4f, 0f, 0f, float.NaN)]
    [InlineData("box", 0f, 2.5f, -5f, 0f, 0f, 1f, 0.5f, 2f, 3.5f)]
    [InlineData("capsule", 0f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4f)]
    [InlineData("capsule", 2.6f, 0f, -5f, 0f, 0f, 1f, 0f, 0f, 4.2f)]
    [InlineData("capsule", -2f, 0f, -5f, 3f, 0f, 4f, 0f, 0f, 5f)]
    public void CastsStopAtTheFirstContact(
        string shape, float x, float y, float z, float toX, float toY, float toZ, float radius, float half, float expected)
    {
        // The tall shapes lie along x, and the parent makes everything twice as large.
        var collider = Add(shape);
        // The direction need not have length one: (3, 0, 4) is 5 long, and the expected 5 is still
        // a distance in the world, from (-2, 0, -5) to (1, 0, -1).
        var direction = new Vector3(toX, toY, toZ);
        var (low, high) = (new Vector3(x, y - half, z), new Vector3(x, y + half, z));
        // With no radius and no length the body is a mere ray. A radius of 0.5 passing the sphere
        // at x = 1.2 touches it when the centres are 1.5 apart: 5 - sqrt(2.25 - 1.44) = 4.1.
        int count = Physics.CapsuleCast(low, high, radius, direction, hits);
        Assert.Equal(float.IsNaN(expected) ? 0 : 1, count);
        if (count == 0)
            return;
        Assert.Equal(expected, hits[0].Distance, 3);
        Assert.Equal(collider, hits[0].Collider);
        // A limit just short of the contact finds nothing, but a body that touches from the start
        // is reported even with a limit of -0.01.
        Assert.Equal(expected > 0f ? 0 : 1, Physics.CapsuleCast(low, high, radius, direction, hits, expected - 0.01f));
    }

    [Fact]
    public void AHitTellsWhereAndHow()
    {
        Add("box").Transform.EulerAngles = new Vector3(0f, 0f, 30f);
        Physics.RayCast(new Ray(new Vector3(0f, 5f, 0f), -Vector3.UnitY), hits);
        // The top face is tilted by 30 degrees, so its normal is (-sin 30, cos 30) and not the
        // ray's direction turned round.
        Assert.True(Vector3.Distance(new Vector3(-0.5f, 0.866f, 0f), hits[0].Normal) < 1e-3f, $"{hits[0]}");
        Assert.Equal(0f, hits[0].Point.X, 3);
        Assert.Equal(5f - hits[0].Distance, hits[0].Point.Y, 3);
    }

    [Fact]
    public void LayersTriggersAndRoomLimitWhatIsHit()
    {
        for (int i = 0; i < 6; i++)
        {
            var collider = Add("sphere");
            collider.SceneObject.Layer = i;
            collider.IsTrigger = i == 0;
        }

        var ray = new Ray(new Vector3(0f, 0f, -5f), Vector3.UnitZ);
        // Five solid spheres lie on the ray, but the array has room for four, and the count stops
        // there.
        Assert.Equal(4, Physics.RayCast(ray, hits));
        // The mask lets layers 0, 1 and 3 through; layer 0 holds the trigger, which is passed over
        // unless asked for.
        Assert.Equal(2, Physics.RayCast(ray, hits, layerMask: 0b1011));
        Assert.Equal(3, Physics.RayCast(ray, hits, layerMask: 0b1011, triggers: TriggerQuery.Include));
        // This has to be the sphere added first, the only one on layer 0, which the mask below
        // asks for.
        Collider.Active[0].Enabled = false;
        Assert.Equal(0, Physics.RayCast(ray, hits, layerMask: 1, triggers: TriggerQuery.Include));
    }

    [Theory]
    [InlineData("sphere", "sphere", 1.9f, 2.1f)]
    [InlineData("sphere", "box", 2.9f, 3.1f)]
    [InlineData("box", "sphere", 2.9f, 3.1f)]
    [InlineData("box", "box", 3.9f, 4.1f)]
    [InlineData("capsule", "box", 4.9f, 5.1f)]
    [InlineData("capsule", "capsule", 5.9f, 6.1f)]
    public void TriggersTellOnceWhoComesIn(string shape, string other, float near, float far)
    {
        var watched = Add(shape);
        watched.IsTrigger = true;
        var guard = watched.SceneObject.Add<Guard>();
        var guest = Add(other);
        // Both shapes begin at the origin, so the guest must be moved away before the first step,
        // or it would count as coming in. Near and far lie 0.1 to either side of where the shapes
        // just touch: 1 + 2 = 3 for sphere and box, 3 + 3 = 6 for two capsules.
        guest.Transform.Position = new Vector3(far, 0f, 0f);
        host.Step(2);
        Assert.Equal(0, guard.Count);

        guest.Transform.Position = new Vector3(near, 0f, 0f);
        host.Step(3);
        Assert.Equal((1, guest), (guard.Count, guard.Last));

        // Coming back counts again, as does waking up among others, even within a step.
        guest.Transform.Position = new Vector3(far, 0f, 0f);
        host.Step();
        guest.Transform.Position = new Vector3(near, 0f, 0f);
        host.Step();
        watched.Enabled = false;
        host.Step();
        watched.Enabled = true;
        host.Step();
        Assert.Equal(3, guard.Count);
        guest.SceneObject.SetActive(false);
        guest.SceneObject.SetActive(true);
        host.Step();
        Assert.Equal(4, guard.Count);
    }

    [Fact]
    public void ABodyMovesByItsVelocity()
    {
        var body = new SceneObject("Body").Add<RigidBody>();
        body.Velocity = new Vector3(3f, 0f, 0f);
        // One second in steps of a thirtieth, so a speed of 3 goes 3 far.
        host.Step(30);
        Assert.Equal(3f, body.Position.X, 3);
    }

    private static Collider Add(string shape)
    {
        var parent = new SceneObject("Parent").Transform;
        parent.LocalScale = new Vector3(2f);
        var owner = new SceneObject(shape, parent);
        switch (shape)
        {
            case "sphere":
                return owner.Add<SphereCollider>();
            case "box":
                var box = owner.Add<BoxCollider>();
                box.Size = new Vector3(2f, 1f, 1f);
                return box;
            default:
                var capsule = owner.Add<CapsuleCollider>();
                (capsule.Height, capsule.Direction) = (3f, 0);
                return capsule;
        }
    }

    public class Guard : Component
    {
        public int Count;
        public Collider? Last;

        protected internal override void OnTriggerEntered(Collider other) => (Count, Last) = (Count + 1, other);
    }
}
