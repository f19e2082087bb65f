using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>
/// Holds some axes of an object's place in the world, whatever those above do: at fixed values, or beside another object.
/// </summary>
public class TransformConstraint : TransformModifierBase
{
    public VectorKeepParam position;

    /// <summary>In degrees.</summary>
    public VectorKeepParam rotation;
    public VectorKeepParam scale = new(1f, 1f, 1f);

    /// <summary>What is held counts from here.</summary>
    public Transform? traceTransform;

    private (Vector3 Position, Quaternion Rotation, Vector3 Scale)? before;

    public override void ResetTransform()
    {
        if (before is { } kept)
            (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = kept;
        before = null;
    }

    public override void OnUpdate()
    {
        before ??= (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale);
        bool traces = traceTransform != null;
        if (position.enableSome)
            Transform.Position = position.Hold(Transform.Position, traces ? traceTransform!.Position : Vector3.Zero);
        if (rotation.enableSome)
            Transform.Rotation =
                Euler.ToRotation(rotation.Hold(Transform.EulerAngles, traces ? traceTransform!.EulerAngles : Vector3.Zero));
        if (scale.enableSome)
            Transform.LocalScale = HoldScale(traces ? traceTransform!.WorldScale : Vector3.One);
    }

    /// <summary>What stands below something without size on an axis keeps its own there.</summary>
    private Vector3 HoldScale(Vector3 traced)
    {
        var above = Transform.Parent is { } parent ? parent.WorldScale : Vector3.One;
        var own = Transform.LocalScale;
        return new Vector3(
            scale.enableX && above.X != 0f ? scale.x / above.X * traced.X : own.X,
            scale.enableY && above.Y != 0f ? scale.y / above.Y * traced.Y : own.Y,
            scale.enableZ && above.Z != 0f ? scale.z / above.Z * traced.Z : own.Z);
    }

    /// <summary>Which axes are held, and where.</summary>
    [Authored]
    public struct VectorKeepParam(float x, float y, float z)
    {
        public bool enableX;
        public float x = x;
        public bool enableY;
        public float y = y;
        public bool enableZ;
        public float z = z;

        public readonly bool enableSome => enableX || enableY || enableZ;

        internal readonly Vector3 Hold(Vector3 present, Vector3 from) => new(
            enableX ? x + from.X : present.X, enableY ? y + from.Y : present.Y, enableZ ? z + from.Z : present.Z);
    }
}
