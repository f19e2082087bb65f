using System.Numerics;

namespace Engine;

/// <summary>How a figure as a whole moves and then turns, seen from where it stood.</summary>
internal readonly record struct RootMotion(Vector3 Step, Quaternion Turn)
{
    internal static readonly RootMotion None = new(Vector3.Zero, Quaternion.Identity);

    internal bool IsNone => Step == Vector3.Zero && Turn == Quaternion.Identity;

    internal static RootMotion Blend(in RootMotion from, in RootMotion to, float share) =>
        new(Vector3.Lerp(from.Step, to.Step, share), Quaternion.Slerp(from.Turn, to.Turn, share));

    internal RootMotion Then(in RootMotion next) => new(Step + Vector3.Transform(next.Step, Turn), Quaternion.Normalize(Turn * next.Turn));

    /// <summary>What leads from the end of this motion to the end of another that began at the same place.</summary>
    internal RootMotion To(in RootMotion other)
    {
        var back = Quaternion.Conjugate(Turn);
        return new RootMotion(Vector3.Transform(other.Step - Step, back), Quaternion.Normalize(back * other.Turn));
    }
}
