using Quarn;

namespace Paperlight;

public partial class PyxMovie
{
    /// <summary>How the picture fits the image that shows it.</summary>
    public enum ResolutionType
    {
        /// <summary>For pictures made at the size of the oldest screens.</summary>
        Windowsed_Old = -1,
        Windowsed_New = 0,
        FullScreen = 1,
    }

    /// <summary>What is to be played, and how.</summary>
    public sealed class PlaySettings
    {
        /// <summary>Films that follow one another without a gap.</summary>
        public Lenient.List<string> nameList = new();

        /// <summary>Shows the film.</summary>
        public RawImageEx? targetImage;

        /// <summary>Whether it waits, ready, until somebody starts it.</summary>
        public bool prepare;

        /// <summary>Whether the first film follows the last one.</summary>
        public bool loop;

        /// <summary>A share of the volume that the player has chosen.</summary>
        public float vol = 1f;
        public ResolutionType resolutionType = ResolutionType.FullScreen;

        /// <summary>Whether the music rests meanwhile.</summary>
        public bool bgmCtrl = true;

        /// <summary>Whether the screen stays on meanwhile.</summary>
        public bool ignoreSleep = true;

        /// <summary>Whether the game can go on without it. Nobody is asked when it cannot be loaded.</summary>
        public bool mayBeMissing;

        public bool IsValid() => nameList.Count > 0;

        public void Clear()
        {
            nameList.Clear();
            targetImage = null;
            prepare = loop = mayBeMissing = false;
            vol = 1f;
            resolutionType = ResolutionType.FullScreen;
            bgmCtrl = ignoreSleep = true;
        }
    }
}
