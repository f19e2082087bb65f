using System.Numerics;

namespace Engine;

/// <summary>The box around the middles of particles, and the size of the largest.</summary>
internal record struct ParticleReach(Vector3 Low, Vector3 High, float Largest)
{
    internal static readonly ParticleReach None = new(new Vector3(float.MaxValue), new Vector3(float.MinValue), 0f);

    internal void Include(Vector3 position, float size)
    {
        Low = Vector3.MinNative(Low, position);
        High = Vector3.MaxNative(High, position);
        Largest = float.MaxNative(Largest, size);
    }
}
