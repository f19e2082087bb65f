namespace Paperlight;

/// <summary>Arithmetic with angles in degrees.</summary>
public static class Degrees
{
    /// <summary>A direction as an angle from 0 up to 360.</summary>
    public static float ClampDegree(float deg)
    {
        float rest = deg % 360f;
        return rest < 0f ? rest + 360f : rest;
    }

    /// <summary>How far it is from one direction to the other, the shorter way and with its sign.</summary>
    public static float SubDegree(float toDeg, float fromDeg)
    {
        float difference = ClampDegree(toDeg) - ClampDegree(fromDeg);
        return difference switch
        {
            >= 180f => difference - 360f,
            <= -180f => difference + 360f,
            _ => difference,
        };
    }
}
