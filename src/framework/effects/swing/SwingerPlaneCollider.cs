using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>A plane above which swinging bones stay.</summary>
public class SwingerPlaneCollider : QuarnSceneBase
{
    public Vector3 localNormal = Vector3.UnitY;

    /// <summary>From this object to the plane, along the normal.</summary>
    public float localOffset;

    private Vector3 normalizedLocalNormal;
    private Vector3 calcdNormal;
    private Vector3 calcdPosition;
    private double calcdTime = -1.0;

    /// <summary>The plane in the world, found once in a fixed step.</summary>
    public void GetParam(out Vector3 position, out Vector3 normal)
    {
        if (calcdTime != Time.FixedNow)
        {
            calcdTime = Time.FixedNow;
            calcdNormal = Transform.TransformDirection(normalizedLocalNormal);
            calcdPosition = Transform.Position + calcdNormal * (localOffset * Transform.WorldScale.X);
        }

        (position, normal) = (calcdPosition, calcdNormal);
    }

    protected override void OnCreated() => normalizedLocalNormal = SwingerRoot.DirectionOf(localNormal);
}
