using System.Numerics;
using System.Text;
using Engine;

namespace Quarn;

/// <summary>Small helpers for vectors, for the tree of objects and for texts being built.</summary>
public static partial class Extension
{
    public static Vector2 ToVector2(this Vector3 from) => new(from.X, from.Y);

    /// <summary>A place seen on the ground.</summary>
    public static Vector2 ToVector2z(this Vector3 from) => new(from.X, from.Z);

    public static Vector3 ToVector3(this Vector2 from, float z = 0f) => new(from, z);

    /// <summary>A point of the ground, put at a height.</summary>
    public static Vector3 ToVector3z(this Vector2 from, float y = 0f) => new(from.X, y, from.Y);

    public static Vector3 ToVector3(this Vector4 from) => new(from.X, from.Y, from.Z);

    public static Vector4 ToVector4(this Vector3 from, float w = 0f) => new(from, w);

    public static void SetLayerDeep(this Transform transform, int layer) => transform.SceneObject.SetLayerDeep(layer);

    /// <summary>The first object of this name, or path, below: own children first, then those of each child in turn.</summary>
    public static Transform? FindDeep(this Transform transform, string name)
    {
        var found = transform.Find(name);
        for (int i = 0; found == null && i < transform.ChildCount; i++)
            found = transform.GetChild(i).FindDeep(name);
        return found;
    }
}
