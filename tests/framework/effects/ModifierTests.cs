/*
 * Checks components that bend the transform of the object they sit on: a billboard, a depth shift,
 * a constraint and one that undoes a grandparent's turn. The constructor builds a parent with a
 * child one unit along x, and a camera ten units in front of that child. Each test adds a
 * component, steps the host so that it runs, and then reads the resulting transform.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Effects;

public sealed class ModifierTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject above = new("Above");
    private readonly SceneObject own;

    public ModifierTests()
    {
        own = new SceneObject("Own", above.Transform);
        own.Transform.LocalPosition = Vector3.UnitX;
        new SceneObject("Camera").Add<Camera>().Transform.Position = new Vector3(1f, 0f, -10f);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void ABillboardTurnsToTheCameraUnlessThatIsAboveIt()
    {
        // The turned parent carries the object to x 0 while the camera stays at x 1. A forward of
        // -z is therefore the camera's view direction reversed, not the line to where it stands.
        own.Add<TransformBillboard>().type = TransformBillboard.Type.AxisY;
        above.Transform.EulerAngles = new Vector3(0f, 90f, 0f);
        host.Step();
        Assert.True(Vector3.Distance(-Vector3.UnitZ, own.Transform.Forward) < 1e-4f);

        // Looking straight down, the camera has no horizontal direction left to turn to about y,
        // so the earlier facing has to remain.
        Camera.Main!.Transform.EulerAngles = new Vector3(90f, 0f, 0f);
        host.Step();
        Assert.True(Vector3.Distance(-Vector3.UnitZ, own.Transform.Forward) < 1e-4f);
    }

    /// <summary>Switched off, each puts its object back to where it was.</summary>
    [Theory]
    [InlineData(typeof(TransformZShift), 1f, 0f, -0.25f)]
    [InlineData(typeof(TransformConstraint), 1f, 7f, 0f)]
    [InlineData(typeof(TransformGrandParentRotation), 2f, 0f, 0f)]
    public void ItMovesItsObjectOnlyWhileItIsOn(Type type, float x, float y, float z)
    {
        var turned = new SceneObject("Turned", own.Transform);
        turned.Transform.LocalPosition = Vector3.UnitX;
        turned.Transform.LocalRotation = Euler.ToRotation(0f, 90f, 0f);
        // The quarter turn would swing the child away from x 2. The expected (2, 0, 0) is 1 + 1,
        // as if the turn were not there.
        own.Transform.LocalRotation = Euler.ToRotation(0f, type == typeof(TransformGrandParentRotation) ? 90f : 0f, 0f);
        var moved = type == typeof(TransformGrandParentRotation) ? turned : own;
        // Taken before the component is added, because its first step already changes these
        // values.
        var before = (moved.Transform.LocalPosition, moved.Transform.LocalRotation);
        var modifier = (Component)Activator.CreateInstance(type)!;
        if (modifier is TransformConstraint constraint)
            constraint.position = new TransformConstraint.VectorKeepParam(0f, 7f, 0f) { enableY = true };
        moved.Add(modifier);
        host.Step();
        Assert.True(Vector3.Distance(new Vector3(x, y, z), moved.Transform.Position) < 1e-3f, $"{moved.Transform.Position}");

        modifier.Enabled = false;
        Assert.Equal(before, (moved.Transform.LocalPosition, moved.Transform.LocalRotation));
    }

    [Fact]
    public void AHeldScaleSurvivesAParentWithoutSize()
    {
        own.Add<TransformConstraint>().scale = new TransformConstraint.VectorKeepParam(2f, 2f, 2f) { enableX = true };
        // A world scale of 2 can't be reached under a parent of size 0, so the local scale stays
        // at one. Under a parent of size 4 it becomes 2 / 4 = 0.5, and y and z, which are not
        // enabled, keep 1.
        above.Transform.LocalScale = new Vector3(0f, 1f, 1f);
        host.Step();
        Assert.Equal(Vector3.One, own.Transform.LocalScale);
        above.Transform.LocalScale = new Vector3(4f, 1f, 1f);
        host.Step();
        Assert.Equal(new Vector3(0.5f, 1f, 1f), own.Transform.LocalScale);
    }
}
