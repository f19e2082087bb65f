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

        /// <summary>How many frames back each finger's way is remembered.</summary>
        public int recordPositionNum = 30;

        /// <summary>The frames over which the speed of a flick is measured, without the newest ones.</summary>
        public int flickCheckFrameCount = 3;

        public int flickUnCheckFrameCount = 1;

        /// <summary>Units a second.</summary>
        public float flickThresholdSpeed = 300f;

        /// <summary>The most seconds between the two presses.</summary>
        public float pinchThresholdPressTime = 0.5f;

        /// <summary>The least distance of the two fingers.</summary>
        public float pinchThresholdWidth = 10f;
    }
}
