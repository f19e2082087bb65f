using System.Runtime.InteropServices;

namespace DWAL;

/// <summary>Where a sound is, and how far it carries. The whole numbers are 0 or 1.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM
{
    public float audibleRange;
    public float innerRange;
    public float interiorFactor;
    public float posX;
    public float posY;
    public float posZ;
    public int ignoreObstruction;
    public float dopplerFactor;

    /// <summary>So far above or below, a sound is as loud as on the listener's own level.</summary>
    public float yThickness;

    /// <summary>Plays even when all tracks are taken.</summary>
    public int isForcePlay;
    public int enableVolumeAttenuation;

    public void InitializeParameter() => this = new SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM { enableVolumeAttenuation = 1 };
}
