using Engine;

namespace Paperlight;

public partial class StageGroundSettings
{
    /// <summary>The angles to which the light on characters keeps, in degrees.</summary>
    [Authored]
    public class CharaLightLimitSettings
    {
        public bool enable;
        public float[] dirY = [];
    }
}
