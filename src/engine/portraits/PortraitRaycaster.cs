using System;
using System.Numerics;

namespace Engine;

/// <summary>Where a ray met a touch area.</summary>
public record struct PortraitHit(PortraitPart Part, Vector3 Point, float Distance);

/// <summary>Tells which touch areas of the <see cref="Portrait"/> on the same object a ray meets.</summary>
public sealed class PortraitRaycaster : Component
{
    /// <summary>Fills the caller's array, the foremost part first, and tells how many there are.</summary>
    public int Raycast(Ray ray, PortraitHit[] hits, float distance = float.PositiveInfinity)
    {
        var portrait = SceneObject.Get<Portrait>();
        if (portrait == null || portrait.Shapes == null)
            return 0;
        var toLocal = Transform.WorldToLocal;
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        float way = -origin.Z / direction.Z;
        if (!(way >= 0f && way <= distance))
            return 0;
        var point = origin + direction * way;
        int count = 0;
        for (int i = portrait.Shapes.Parts.Length - 1; i >= 0 && count < hits.Length; i--)
        {
            if (portrait.FindTouched(i, new Vector2(point.X, point.Y)) is { } part)
                hits[count++] = new PortraitHit(part, ray.At(way), way);
        }

        return count;
    }
}
