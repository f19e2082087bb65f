/*
 * Places a box in the world; the absolute value keeps mirrored scales from giving negative half
 * extents.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    [Authored]
    public Vector3 Size { get; set; } = Vector3.One;

    internal override ColliderShape Shape =>
        ColliderShape.Box(Transform.TransformPoint(Center), Transform.Rotation, Vector3.Abs(Transform.WorldScale * Size) * 0.5f);
}
