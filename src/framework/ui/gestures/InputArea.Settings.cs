using Engine;

namespace Quarn;

public partial class InputArea
{
    /// <summary>From when on a gesture is one. Lengths are units of the screen.</summary>
    [Authored]
    public class Settings
    {
        /// <summary>Further fingers are ignored; below 0 none is.</summary>
        public int inputMultiMax = 4;

        public float dragThresholdLength = 10f;

        /// <summary>Seconds.</summary>
        public float longThresholdTime = 0.8f;

        /// <summary>The last seconds of a finger's way, over which its speed is measured.</summary>
        public float flickCheckTime = 0.1f;

        /// <summary>Units a second.</summary>
        public float flickThresholdSpeed = 300f;

        /// <summary>The most seconds between the two presses.</summary>
        public float pinchThresholdPressTime = 0.5f;

        /// <summary>The least distance of the two fingers.</summary>
        public float pinchThresholdWidth = 10f;
    }
}
