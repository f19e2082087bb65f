using System.Numerics;

namespace Engine;

/// <summary>Stands on an object and decides whether pointers reach the graphics on it and below.</summary>
public interface IPointerFilter
{
    bool LetsThrough(Vector2 point, Camera? camera);
}
