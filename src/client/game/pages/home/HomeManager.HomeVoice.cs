using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

public partial class HomeManager
{
    /// <summary>One voice at a time, from its beginning to its end.</summary>
    private sealed class HomeVoice(HomeManager home)
    {
        private SoundHandler? voiceHandler;
        private Routine? voiceRoutine;

        /// <summary>The voice that is heard; 0 for none.</summary>
        internal long Id { get; private set; }

        /// <param name="id">A packed voice.</param>
        /// <param name="begin">Told when it begins.</param>
        /// <param name="end">Told when it has been heard to its end.</param>
        internal void Play(long id, Action<SoundHandler> begin, Action end) => SoundManagerEx.instance.PlayVoiceChara(id, 0, handler =>
        {
            if (home == null)
                return;
            (voiceHandler, Id) = (handler, id);
            begin(handler);
            voiceRoutine = home.StartRoutine(WaitVoice(end));
        });

        /// <returns>Whether something was heard until now.</returns>
        internal bool Stop()
        {
            voiceRoutine?.Stop();
            voiceRoutine = null;
            if (voiceHandler is not { } handler)
                return false;
            bool wasHeard = handler.IsPlaying();
            if (wasHeard)
                handler.Stop();
            (voiceHandler, Id) = (null, 0);
            return wasHeard;
        }

        private IEnumerator WaitVoice(Action end)
        {
            while (voiceHandler is { } handler && handler.IsPlaying())
                yield return null;
            (voiceHandler, voiceRoutine, Id) = (null, null, 0);
            end();
        }
    }
}
