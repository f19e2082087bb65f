namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The voice of what was said last.</summary>
    private sealed class Voice
    {
        /// <summary>The kind of voice after which automatic reading waits until it has ended.</summary>
        private const long TalkVoice = 1;

        private long voicePlayType;
        private SoundHandler? voiceHandler;

        /// <summary>Counts what was said: a voice that comes after the next words is not heard.</summary>
        private int spoken;

        internal bool HasBegun => voiceHandler is not null;

        /// <summary>It belongs to the words, and was heard with them.</summary>
        internal bool WasHeard => voicePlayType == TalkVoice && HasBegun;

        internal bool IsHeard => voicePlayType == TalkVoice && voiceHandler is { } voice && voice.IsPlaying();

        internal void Speak(StoryText.Item row)
        {
            Stop();
            int own = spoken;
            voicePlayType = row.talkid != -1 ? TalkVoice : row.voice;
            OnStoryTextPlayVoice(row, voice =>
            {
                if (own != spoken)
                {
                    voice.Stop();
                    return;
                }

                voiceHandler?.Stop();
                voiceHandler = voice;
            });
        }

        internal void Stop()
        {
            spoken++;
            voiceHandler?.Stop();
            voiceHandler = null;
        }
    }
}
