/*
 * Keeps what is set on a sound and brings it to its voices. Setters such as SetVolume store the
 * value and then pass it to the present voices, so one set before playing is kept until AddVoice
 * applies it. Volume is the sound's own, while gain combines what surrounds it: bank, category,
 * master and distance. For a placed sound Update calls FollowPlace, where Hear works out gain, pan
 * and Doppler anew, and the voices are touched only if one of these changed.
 */
using System;
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>Everything that can be set on a sound, before and while it plays.</summary>
internal partial class Sound
{
    /// <summary>What the low-pass lets through at 0 and at 1.</summary>
    private const float LowestCutoff = 200f;
    private const float HighestCutoff = 20000f;

    /// <summary>
    /// In units of position per second, the same measure as the speed worked out in Hear.
    /// </summary>
    private const float SpeedOfSound = 340f;

    internal float Volume => settings.Volume;

    internal float Pitch => settings.Pitch;

    /// <summary>With all fades, its category and its distance.</summary>
    internal float NowSourceVolume => voices.Count > 0 ? voices[0].Loudness : 0f;

    /// <summary>Which of the recordings is played next, from 0 to 1.</summary>
    internal float SwitchValue
    {
        get => settings.SwitchValue;
        set => settings.SwitchValue = value;
    }

    /// <summary>
    /// Kept as its opposite, so that the false of a new Settings means smoothing is on.
    /// </summary>
    internal bool PanSmoothing
    {
        get => !settings.JumpsInPan;
        set => settings.JumpsInPan = !value;
    }

    internal bool VolumeSmoothing
    {
        get => !settings.JumpsInVolume;
        set => settings.JumpsInVolume = !value;
    }

    internal bool EnableLowpass
    {
        get => settings.HasLowpass;
        set
        {
            settings.HasLowpass = value;
            ApplyLowpass(0f);
        }
    }

    /// <summary>0 is the dullest, 1 the clearest.</summary>
    internal float LowpassValue => settings.Lowpass;

    /// <summary>From the listener, for a sound that has no place.</summary>
    internal float Distance
    {
        get => settings.Distance;
        set
        {
            settings.Distance = value;
            ApplyGain(FrameTime);
        }
    }

    private protected virtual float Speed => settings.Pitch * library.MasterPitch * settings.Doppler;

    /// <summary>
    /// The pan that was set and the one from the place add up: 0.7 and 0.6 are limited to 1.
    /// GetPanning gives this sum, not just the value set.
    /// </summary>
    private float Side => Math.Clamp(settings.Pan + settings.Heard.Pan, -1f, 1f);

    /// <summary>
    /// Rises by equal ratios, as pitch is heard: 0 gives 200, 0.5 gives 2000 and 1 gives 20000. The
    /// value is stored as given and limited only here; with the filter off the result is 0.
    /// </summary>
    private float Cutoff =>
        settings.HasLowpass ? LowestCutoff * MathF.Pow(HighestCutoff / LowestCutoff, Math.Clamp(settings.Lowpass, 0f, 1f)) : 0f;

    internal Result SetVolume(float vol, float fadeTime)
    {
        settings.Volume = Math.Max(vol, 0f);
        // Even a fade of 0 takes one FrameTime unless the volume may jump, since a sudden step can
        // be heard as a click.
        foreach (var voice in voices)
            voice.SetVolume(settings.Volume, MathF.Max(fadeTime, settings.JumpsInVolume ? 0f : FrameTime));
        return Result.Done;
    }

    internal Result SetPitch(float pitch, float fadeTime)
    {
        // Raises 0 and negative values to 0.01, so that the pitch set here can neither halt nor
        // reverse the sound.
        settings.Pitch = Math.Max(pitch, 0.01f);
        ApplyPitch(fadeTime);
        return Result.Done;
    }

    internal Result SetPanning(float pan, float fadeTime)
    {
        settings.Pan = pan;
        ApplyPan(fadeTime);
        return Result.Done;
    }

    internal Result GetPanning(out float pan, out float frpan, out float udpan)
    {
        (pan, frpan, udpan) = (Side, 0f, 0f);
        return Result.Done;
    }

    internal Result SetLowpassValue(float value, float fadeTime)
    {
        settings.Lowpass = value;
        ApplyLowpass(fadeTime);
        return Result.Done;
    }

    internal Result SetZeroOne(int slot, float zeroone, float fadeTime)
    {
        if ((uint)slot >= Settings.SlotCount)
            return Result.NotFound;
        settings.Slots[slot] = Math.Clamp(zeroone, 0f, 1f);
        return Result.Done;
    }

    internal Result GetZeroOne(int slot, out float zeroone)
    {
        bool exists = (uint)slot < Settings.SlotCount;
        zeroone = exists ? settings.Slots[slot] : 0f;
        return exists ? Result.Done : Result.NotFound;
    }

    internal Result SetPosition(float x, float y, float z, bool isMove)
    {
        var place = settings.Place ?? NewPlace();
        (place.posX, place.posY, place.posZ) = (x, y, z);
        SetPlace(place, isMove);
        return Result.Done;
    }

    internal Result AddPosition(float x, float y, float z, bool isMove)
    {
        var place = settings.Place ?? NewPlace();
        return SetPosition(place.posX + x, place.posY + y, place.posZ + z, isMove);
    }

    /// <summary>Gives the sound a place. One that only moves is heard passing by.</summary>
    internal void SetPlace(in SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM place, bool isMove)
    {
        settings.Place = place;
        // A negative distance means there is none to compare with. Hear then leaves out Doppler
        // once, where a leap to a new place would otherwise count as enormous speed.
        if (!isMove)
            settings.LastDistance = -1f;
    }

    internal SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM NewPlace()
    {
        var place = new SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM();
        // Comes before the ranges are written, so that those of the bank stand whatever it sets.
        place.InitializeParameter();
        (place.innerRange, place.audibleRange) = (Playing.InnerRange, Playing.AudibleRange);
        return place;
    }

    /// <summary>What surrounds one of its voices: the volumes of all that it belongs to, and its distance.</summary>
    private protected virtual float GainOf(int voice) => Playing.Volume * Category.Volume * library.MasterVolume * settings.Heard.Gain;

    /// <summary>
    /// Asks by index, because a subclass may override GainOf to give each voice a gain of its own.
    /// </summary>
    internal void ApplyGain(float fadeTime)
    {
        for (int i = 0; i < voices.Count; i++)
            voices[i].SetGain(GainOf(i), fadeTime);
    }

    internal void ApplyPitch(float fadeTime)
    {
        foreach (var voice in voices)
            voice.SetPitch(Speed, fadeTime);
    }

    private void ApplyPan(float fadeTime)
    {
        foreach (var voice in voices)
            voice.SetPan(Side, MathF.Max(fadeTime, settings.JumpsInPan ? 0f : FrameTime));
    }

    private void ApplyLowpass(float fadeTime)
    {
        foreach (var voice in voices)
            voice.SetLowpass(Cutoff, fadeTime);
    }

    private void FollowPlace()
    {
        // Hear also stores what it finds, so it has to run each frame for a placed sound; its
        // answer only decides whether the voices are told.
        if (settings.Place is null || !Hear())
            return;
        ApplyGain(FrameTime);
        // 0 is enough here: ApplyPan lengthens it to FrameTime unless the pan may jump.
        ApplyPan(0f);
        ApplyPitch(FrameTime);
    }

    /// <summary>Listens again. Whether anything is heard otherwise than before.</summary>
    private bool Hear()
    {
        var (heard, doppler) = (new Hearing(1f, 0f), 1f);
        if (settings.Place is { } place)
        {
            var way = new Vector3(place.posX, place.posY, place.posZ) - library.Listener.Position;
            // Takes the thickness off the height but not past 0, and keeps the direction: with a
            // thickness of 3, a height of 5 counts as 2 and one of -2 as 0.
            way.Y = MathF.CopySign(MathF.Max(MathF.Abs(way.Y) - place.yThickness, 0f), way.Y);
            heard = library.Listener.Hear(library.Listener.Position + way, place.innerRange, place.audibleRange);
            // Overrules the gain alone; the pan from the place stays.
            if (place.enableVolumeAttenuation == 0)
                heard = heard with { Gain = 1f };
            float distance = way.Length();
            if (settings.LastDistance >= 0f && place.dopplerFactor > 0f && Time.UnscaledDelta > 0f)
            {
                // Positive when the sound moves away, which lowers the pitch: 34 units per second
                // at a factor of 1 give 340 / 374, about 0.91. The lower limit of 1 keeps the
                // divisor positive when it approaches faster than sound.
                float speed = (distance - settings.LastDistance) / Time.UnscaledDelta * place.dopplerFactor;
                doppler = Math.Clamp(SpeedOfSound / MathF.Max(SpeedOfSound + speed, 1f), 0.5f, 2f);
            }

            settings.LastDistance = distance;
        }
        else if (settings.Distance > 0f)
        {
            // Set straight ahead of the listener just to measure the gain; the pan stays 0.
            var ahead = library.Listener.Position + library.Listener.Forward * settings.Distance;
            heard = new Hearing(library.Listener.Hear(ahead, Playing.InnerRange, Playing.AudibleRange).Gain, 0f);
        }

        // A sound that comes to rest still counts as changed once, as its Doppler goes back to 1.
        bool isChanged = heard != settings.Heard || doppler != settings.Doppler;
        (settings.Heard, settings.Doppler) = (heard, doppler);
        return isChanged;
    }

    /// <summary>As a new sound has them.</summary>
    private struct Settings()
    {
        internal const int SlotCount = 8;

        internal float Volume = 1f;
        internal float Pitch = 1f;
        internal float Pan = 0f;
        internal float SwitchValue = 0f;
        internal float Lowpass = 1f;
        internal bool HasLowpass = false;
        internal bool JumpsInPan = false;
        internal bool JumpsInVolume = false;
        internal ZeroOnes Slots = default;

        internal SOUNDSOURCEOBJECTDYNAMICPOINTSOUNDPARAM? Place = null;
        internal float Distance = 0f;
        internal float LastDistance = -1f;
        internal float Doppler = 1f;
        internal Hearing Heard = new(1f, 0f);

        /// <summary>
        /// Only what Suspend and Resume asked of this sound; IsHeld also takes in its category and
        /// the library.
        /// </summary>
        internal bool IsSuspended = false;

        /// <summary>For whatever reason.</summary>
        internal bool IsHeld = false;

        internal API.SoundCallback? Callback = null;
        internal nint UserData = 0;
    }

    /// <summary>
    /// Repeats the single field SlotCount times within the struct, so a new Settings clears the
    /// slots along with everything else.
    /// </summary>
    [System.Runtime.CompilerServices.InlineArray(Settings.SlotCount)]
    private struct ZeroOnes
    {
        private float first;
    }
}
