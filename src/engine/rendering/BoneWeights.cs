using System.Numerics;

namespace Engine;

/// <summary>The bones that a vertex follows, by their numbers, and how much of it follows each. The shares add up to 1.</summary>
public record struct BoneWeights(ushort First, ushort Second, ushort Third, ushort Fourth, Vector4 Shares)
{
    /// <summary>All of the vertex follows one bone.</summary>
    public BoneWeights(int bone)
        : this((ushort)bone, 0, 0, 0, Vector4.UnitX)
    {
    }

    /// <summary>A vertex at a joint.</summary>
    public BoneWeights(int first, int second, float secondShare)
        : this((ushort)first, (ushort)second, 0, 0, new Vector4(1f - secondShare, secondShare, 0f, 0f))
    {
    }
}
