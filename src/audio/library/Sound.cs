/*
 * Takes a sound through its life: Begin makes it Ready, a start runs TryStart, AddVoice and
 * Started in that order, and Stop or the silence of its voices makes it Over. Update has to run
 * every frame, since it follows the place, notices when nothing is heard any more and reports the
 * finish. Voices are taken from the library's mixer and given back through Silence, which Music
 * extends to drop its plans as well.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace DWAL;

/// <summary>
/// Something that can be played once: a sound, or by its subclasses a piece of music or an instrument. When it has ended or was
/// stopped its handle names nothing any more.
/// </summary>
internal partial class Sound
{
    /// <summary>What is set anew every frame moves from one frame to the next.</summary>
    private const float FrameTime = 1f / 30f;

    private protected readonly Library library;
    private protected readonly List<Voice> voices = new(1);

    /// <summary>
    /// Stays null when a subclass uses the protected Begin. Play and ChooseMaterial need it, which
    /// is why Music overrides Play and Material.
    /// </summary>
    private BankSound? sound;
    private Settings settings;
    private Phase phase;

    internal Sound(Library library)
    {
        this.library = library;
    }

    private enum Phase
    {
        Ready,
        Playing,

        /// <summary>It fades out and takes no more orders.</summary>
        Stopping,
        Over,
    }

    internal ulong Handle { get; set; }

    internal Bank Bank { get; private set; } = null!;

    internal Category Category { get; private set; } = null!;

    internal Playing Playing { get; private set; } = null!;

    internal virtual int TrackCount => 1;

    /// <summary>
    /// True as soon as no voice is heard, even before Update has set the phase. A Ready sound has
    /// no voices yet and is exempt.
    /// </summary>
    internal bool IsOver => phase == Phase.Over || (phase != Phase.Ready && !IsHeard());

    internal DWAL_SOUND_STATE State => IsOver ? DWAL_SOUND_STATE.INVALID
        : phase == Phase.Ready ? DWAL_SOUND_STATE.READY
        : settings.IsHeld ? DWAL_SOUND_STATE.PAUSED
        : DWAL_SOUND_STATE.PLAYING;

    internal ulong ParentBankHandle => Bank.Handle;

    /// <summary>The place in the recording, in seconds.</summary>
    internal virtual float ElapsedTime => voices.Count > 0 ? (float)(voices[0].Frame / Material.Rate) : 0f;

    internal float PlayLength => Material.Length;

    private protected virtual Material Material => Bank.Image.Materials[ChooseMaterial()];

    private protected bool IsPlaying => phase == Phase.Playing;

    internal Sound Begin(Bank bank, BankSound sound)
    {
        this.sound = sound;
        Begin(bank, sound.Playing);
        return this;
    }

    internal virtual Result Play(float fadeInTime, float seekTime)
    {
        if (!TryStart())
            return Result.NoTrack;
        int number = ChooseMaterial();
        var material = Bank.Image.Materials[number];
        var voice = AddVoice(voices);
        if (sound!.IsLoop)
            voice.SetLoop(material.LoopStart, material.LoopEnd);
        voice.Play(Bank.Open(number), library.FindBus(Playing.Bus), ToFrame(seekTime, material), fadeInTime);
        Started();
        return Result.Done;
    }

    internal Result SetCallback(API.SoundCallback callback, nint userData)
    {
        settings.Callback = callback;
        settings.UserData = userData;
        return Result.Done;
    }

    internal Result Stop(float fadeOutTime)
    {
        if (phase == Phase.Over)
            return Result.NoObject;
        // A held sound would not get through its fade, so it is cut off like a silent one. Ending
        // at once skips OnFinished; after a fade Update calls it.
        bool isFading = fadeOutTime > 0f && IsHeard() && !settings.IsHeld;
        if (isFading)
        {
            foreach (var voice in voices)
                voice.Stop(fadeOutTime);
            phase = Phase.Stopping;
        }
        else
        {
            Silence(0f);
            phase = Phase.Over;
        }

        return Result.Done;
    }

    internal Result Suspend(float fadeOutTime)
    {
        settings.IsSuspended = true;
        FollowSuspension(fadeOutTime);
        return Result.Done;
    }

    internal Result Resume(float fadeInTime)
    {
        settings.IsSuspended = false;
        FollowSuspension(fadeInTime);
        return Result.Done;
    }

    /// <summary>The sound, its category or the whole library was held or let go.</summary>
    internal void FollowSuspension(float fadeTime)
    {
        // Any one of the three is enough, so resuming a sound in a suspended category leaves it
        // held.
        bool isHeld = settings.IsSuspended || Category.IsSuspended || library.IsSuspended;
        // A Ready sound is brought into line by Started when it begins, and a Stopping one goes on
        // with its fade.
        if (phase != Phase.Playing || isHeld == settings.IsHeld)
            return;
        settings.IsHeld = isHeld;
        library.Mixer.Hold();
        foreach (var voice in voices)
        {
            if (isHeld)
                voice.Pause(fadeTime);
            else
                voice.Resume(fadeTime);
        }

        library.Mixer.LetGo();
    }

    /// <summary>Gives its voices back.</summary>
    internal virtual void Silence(float fadeOutTime)
    {
        foreach (var voice in voices)
            voice.Release(fadeOutTime);
        // The voices leave the list even while they still fade, so later settings no longer reach
        // them.
        voices.Clear();
    }

    /// <summary>Once a frame.</summary>
    internal virtual void Update()
    {
        if (phase == Phase.Playing)
            FollowPlace();
        if (phase is not (Phase.Playing or Phase.Stopping) || IsHeard())
            return;
        Silence(0f);
        // Set before OnFinished, so that a callback which plays the sound again does not have its
        // new phase overwritten.
        phase = Phase.Over;
        OnFinished();
    }

    private protected virtual void OnStarted() => settings.Callback?.Invoke(API.SoundCallbackType.Start, settings.UserData);

    private protected virtual void OnFinished() => settings.Callback?.Invoke(API.SoundCallbackType.Finish, settings.UserData);

    private protected void Begin(Bank bank, Playing playing)
    {
        (Bank, Playing, Category) = (bank, playing, library.FindCategory(playing.Category));
        // Drops callback, place and suspension along with all values, so these can be set only
        // after Begin.
        settings = new Settings();
        phase = Phase.Ready;
    }

    /// <summary>Makes room for a start from the beginning. False when all tracks are taken; then it is over.</summary>
    private protected bool TryStart()
    {
        Silence(0f);
        // A place that forces playing goes ahead without asking for a free track.
        phase = settings.Place is { isForcePlay: not 0 } || library.HasTrack() ? Phase.Playing : Phase.Over;
        // New voices are not paused. Were this left true, FollowSuspension in Started would see no
        // change and let them run in a suspended category.
        settings.IsHeld = false;
        return phase == Phase.Playing;
    }

    private protected void Started()
    {
        FollowSuspension(0f);
        OnStarted();
    }

    /// <summary>A voice as everything is set now.</summary>
    private protected Voice AddVoice(List<Voice> to)
    {
        var voice = library.Mixer.Take();
        // Brings Heard and Doppler up to date first, as the gain, speed and pan below are worked
        // out from them.
        Hear();
        voice.SetVolume(settings.Volume);
        // Has to come before Add, while the count is still the index that this voice will get.
        voice.SetGain(GainOf(to.Count));
        to.Add(voice);
        voice.SetPitch(Speed);
        voice.SetPan(Side);
        voice.SetLowpass(Cutoff);
        return voice;
    }

    /// <summary>
    /// A time past the end gives the last frame: 3 seconds at a rate of 48000 in a recording of
    /// 96000 frames give 95999.
    /// </summary>
    private protected static double ToFrame(float seconds, Material material) =>
        Math.Clamp(seconds * (double)material.Rate, 0.0, material.Frames - 1);

    private protected virtual bool IsHeard()
    {
        foreach (var voice in voices)
        {
            if (voice.IsPlaying)
                return true;
        }

        return false;
    }

    private int ChooseMaterial()
    {
        var choices = sound!.Materials;
        // With four choices 0.5 picks index 2, while 1 would give 4 and is limited to 3. The
        // result is the number of a material in the bank, not the index.
        return choices[Math.Clamp((int)(settings.SwitchValue * choices.Count), 0, choices.Count - 1)];
    }
}
