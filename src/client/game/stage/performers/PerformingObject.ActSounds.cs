/*
 * Carries out the sound events of an act: voices, another piece of music, and how loud it is.
 * PlayEvent asks Play first, and a false answer lets the look events and then the remaining
 * changes try the same event. Two flags remember whether the music was touched, and a table keeps
 * the handlers of voices, so that End knows what to give back.
 */
using System;
using System.Collections.Generic;
using Quarn;
using static Paperlight.ProceduralEventFormat;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

public abstract partial class PerformingObject
{
    /// <summary>What is heard of its acts.</summary>
    private sealed class ActSounds(PerformingObject owner)
    {
        private const string BankEnding = "_m";

        /// <summary>By their names, until the direction ends. They are heard to their end.</summary>
        private readonly Dictionary<string, SoundHandler> voiceHandlers = new();

        /// <summary>
        /// Follows the latest CHANGE_BGM: a number below 1 has already restored the music, so End
        /// has no more to do for it.
        /// </summary>
        private bool isChangeBGM;
        private bool isChangeBGMVolume;

        /// <summary>False for events of other kinds.</summary>
        internal bool Play(EventInfo info)
        {
            switch ((ID)info.enumValue)
            {
                // Counts as carried out though nothing sounds, which keeps the event from going on
                // to the base.
                case ID.PLAY_VOICE:
                    return true;
                case ID.PLAY_VOICE2:
                    if (owner.hasTimeToSpeak)
                        StartVoice(CutEnding(info), info.GetIntParamSafe(0));
                    return true;
                case ID.STOP_VOICE2:
                    if (voiceHandlers.Remove(CutEnding(info), out var voice))
                        voice.Stop();
                    return true;
                case ID.CHANGE_BGM:
                    isChangeBGM = info.GetIntParamSafe(0) >= 1;
                    if (!isChangeBGM)
                        owner.RestoreMusic();
                    else if (SoundManagerEx.isValid)
                        SoundManagerEx.instance.ChangeBGM(info.GetIntParamSafe(0));
                    return true;
                case ID.BGM_VOLUME:
                    // The event gives a share of the player's own volume: 0.5 where GetMusicVolume
                    // gives 0.8 fades to 0.4.
                    if (SoundManagerEx.isValid)
                        SoundManagerEx.instance.SetBGMVolumeFade(float.Clamp(info.GetFloatParamSafe(0), 0f, 1f) * GetMusicVolume());
                    isChangeBGMVolume = true;
                    return true;
                default:
                    return false;
            }
        }

        /// <summary>Gives back the music; voices are heard to their end.</summary>
        internal void End()
        {
            if (isChangeBGMVolume && SoundManagerEx.isValid)
                SoundManagerEx.instance.SetBGMVolumeFade(GetMusicVolume());
            if (isChangeBGM)
                owner.RestoreMusic();
            isChangeBGMVolume = isChangeBGM = false;
            // Only forgets the handlers without stopping them; a later STOP_VOICE2 no longer finds
            // these voices.
            voiceHandlers.Clear();
        }

        private static float GetMusicVolume() =>
            GlobalSettings.isValid ? GlobalSettings.Option.ToVolume(GlobalSettings.instance.option.volumeBGM) : 1f;

        /// <summary>
        /// Cuts at the first "_m", so "hello_m01" becomes "hello"; a missing name becomes an empty
        /// one.
        /// </summary>
        private static string CutEnding(EventInfo info)
        {
            string name = info.GetStringParamSafe(0) ?? "";
            int end = name.IndexOf(BankEnding, StringComparison.Ordinal);
            return end < 0 ? name : name[..end];
        }

        /// <summary>Of several ways to say it one is drawn; they differ in the last two digits.</summary>
        private void StartVoice(string name, int variations)
        {
            if (!SoundManagerEx.isValid || SoundManagerEx.GetVoicePath(name) is null)
                return;
            // With 3 variations "hello_01" becomes "hello_01", "hello_02" or "hello_03", since
            // Next gives 0 to 2. The name needs at least two characters here; below 2 variations
            // it stays as given.
            if (variations >= 2)
                name = $"{name.AsSpan(0, name.Length - 2)}{Random.Shared.Next(variations) + 1:D2}";
            SoundManagerEx.instance.PlayVoice2FileName(name, handler =>
            {
                if (voiceHandlers.TryGetValue(name, out var before))
                    before.Stop();
                voiceHandlers[name] = handler;
            });
        }
    }
}
