using Engine;

namespace Quarn;

/// <summary>Shared shapes of movement, from 0 to 1.</summary>
public static class Curves
{
    public static readonly Curve linear = Between(1f, 1f);
    public static readonly Curve easeInOut = Between(0f, 0f);
    public static readonly Curve easeOut = Between(2f, 0f);
    public static readonly Curve easeIn = Between(0f, 2f);

    private static Curve Between(float startSlope, float endSlope) =>
        new(new CurveKey(0f, 0f, startSlope, startSlope), new CurveKey(1f, 1f, endSlope, endSlope));
}
