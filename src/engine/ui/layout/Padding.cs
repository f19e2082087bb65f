namespace Engine;

/// <summary>The room kept free inside the edges of a rectangle.</summary>
public record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all)
        : this(all, all, all, all)
    {
    }

    /// <summary>Both sides together along an axis: 0 for x, 1 for y.</summary>
    internal readonly float Along(int axis) => axis == 0 ? Left + Right : Top + Bottom;

    internal readonly float Before(int axis) => axis == 0 ? Left : Top;
}
