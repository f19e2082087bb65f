using System.Numerics;

namespace Engine;

/// <summary>A cylinder with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    [Authored]
    public float Radius { get; set; } = 0.5f;

    /// <summary>From end to end. Below twice the radius it is a sphere.</summary>
    [Authored]
    public float Height { get; set; } = 2f;

    /// <summary>The axis along which it stands: 0 for x, 1 for y, 2 for z.</summary>
    [Authored]
    public int Direction { get; set; } = 1;

    internal override ColliderShape Shape
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            float along = scale[Direction];
            float radius = Radius * float.Max(scale[(Direction + 1) % 3], scale[(Direction + 2) % 3]);
            var axis = Vector3.Zero;
            axis[Direction] = float.Max(Height * along * 0.5f - radius, 0f);
            var reach = Transform.TransformDirection(axis);
            var center = Transform.TransformPoint(Center);
            return ColliderShape.Capsule(center - reach, center + reach, radius);
        }
    }
}
