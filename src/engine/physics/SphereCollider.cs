/*
 * Builds a world-space sphere from the object's transform whenever the shape is asked for, so it
 * follows movement and scaling.
 */
using System.Numerics;

namespace Engine;

public sealed class SphereCollider : Collider
{
    [Authored]
    public float Radius { get; set; } = 0.5f;

    internal override ColliderShape Shape
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            // The largest scale wins: radius 0.5 at scale (1, -3, 2) becomes 1.5.
            return ColliderShape.Sphere(Transform.TransformPoint(Center), Radius * float.Max(scale.X, float.Max(scale.Y, scale.Z)));
        }
    }
}
