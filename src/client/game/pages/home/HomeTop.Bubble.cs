using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.HomeManager.CharaReactionData;

namespace Paperlight;

public partial class HomeTop
{
    /// <summary>The bubble with a line in it, and the line's voice.</summary>
    private sealed class Bubble(HomeTop page)
    {
        /// <summary>The voice that belongs to the line.</summary>
        private long playVoiceId;
        private SoundHandler? voice;
        private Routine? waitSerifRoutine;

        internal bool IsShown => page.go_CharaSerif is { Active: true };

        /// <param name="name">Who says it.</param>
        /// <param name="line">What is said.</param>
        /// <param name="end">Called when it has had its time, unless the voice is stopped before.</param>
        internal void Say(string name, Reaction line, Action end)
        {
            StopVoice();
            TemplateParts.Write(page.txt_Name, name);
            TemplateParts.Show(page.go_CharaSerif, true);
            if (page.txt_Serif != null)
                page.txt_Serif.text = line.text;
            if (page.txtsp_Serif != null)
                page.txtsp_Serif.Init();
            PlayVoice(line.voice_id);
            waitSerifRoutine = page.StartRoutine(WaitSerif(end));
        }

        /// <summary>Nothing more of the conversation follows, and its voice ends.</summary>
        internal void StopVoice()
        {
            waitSerifRoutine?.Stop();
            waitSerifRoutine = null;
            playVoiceId = 0;
            voice?.Stop();
            voice = null;
        }

        internal void Hide()
        {
            StopVoice();
            TemplateParts.Show(page.go_CharaSerif, false);
        }

        /// <summary>A voice that comes too late for its line is not heard.</summary>
        private void PlayVoice(long id)
        {
            playVoiceId = id;
            if (id <= 0 || !SoundManagerEx.isValid)
                return;
            SoundManagerEx.instance.PlayVoiceChara(id, 0, handler =>
            {
                if (page != null && playVoiceId == id)
                    voice = handler;
                else
                    handler.Stop();
            });
        }

        private IEnumerator WaitSerif(Action end)
        {
            yield return Wait.Seconds(page.wait_Serif);
            waitSerifRoutine = null;
            end();
        }
    }
}
