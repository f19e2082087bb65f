/*
 * Plays a piece of music in sections. Start prepares one voice per layer, starts them joined, and
 * PlanNext then queues what follows. GoOn fills nextVoices for another section and gives its first
 * voice to the playing one, so the mixer makes the change by itself; Update notices afterwards
 * that the new voice has begun and has Enter bring section and voices up to date. GoOn and
 * SetNextMusic call Forget first, so a new plan replaces the old one.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace DWAL;

/// <summary>
/// A piece of music that plays: a voice for each layer, all in step. The mixer itself goes on to the next section, at its very sample.
/// </summary>
internal sealed partial class Music : Sound
{
    private readonly BankMusic music;
    private readonly float[] layers;

    /// <summary>What comes after the present section, and when. Its voices wait for the mixer.</summary>
    private readonly List<Voice> nextVoices = new();
    /// <summary>
    /// -1 while nothing is queued; NextSectionIndex then gives the Next of the section itself,
    /// which is negative where the music ends.
    /// </summary>
    private int nextSection = -1;
    private Music? nextMusic;
    private double nextAt;

    private int section;
    private float changeLength;
    private double changedAt = double.NegativeInfinity;
    /// <summary>
    /// Where ReportMarkers last looked; markers after it, up to the present frame, are due.
    /// </summary>
    private double lastFrame;
    private API.MusicCallback? callback;
    private nint callbackData;

    internal Music(Library library, Bank bank, BankMusic music)
        : base(library)
    {
        this.music = music;
        layers = new float[music.Layers.Count];
        Array.Fill(layers, 1f);
        Begin(bank, music.Playing);
    }

    internal override int TrackCount => layers.Length;

    internal int SectionIndex => section;

    /// <summary>The present one when nothing else was asked.</summary>
    internal int NextSectionIndex => nextSection >= 0 ? nextSection : Section.Next;

    internal int NumSections => music.Sections.Count;

    internal int NumModes => music.Modes.Count;

    internal int NumLayers => layers.Length;

    /// <summary>
    /// The first layer stands for all of them: its rate turns seconds into frames for the whole
    /// piece.
    /// </summary>
    private protected override Material Material => Bank.Image.Materials[music.Layers[0]];

    private MusicSection Section => music.Sections[section];

    private double Frame => voices.Count > 0 ? voices[0].Frame : Section.Start;

    internal override Result Play(float fadeInTime, float seekTime) => PlayFrom(0, 0, fadeInTime, seekTime);

    /// <summary>
    /// The seek time counts from the start of the section, not of the recording: at a rate of
    /// 48000, 0.5 is an offset of 24000 frames.
    /// </summary>
    internal Result PlayFrom(int sectionIndex, int modeIndex, float fadeInTime, float seekTime) =>
        Start(sectionIndex, modeIndex, fadeInTime, seekTime * (double)Material.Rate);

    internal Result PlayFromTiming(int bar, int beat, int unit, float fadeInTime, int sectionIndex, int modeIndex) =>
        Start(sectionIndex, modeIndex, fadeInTime, ToFrames(bar, beat, unit));

    internal Result SetCallback(API.MusicCallback callback, nint userData)
    {
        this.callback = callback;
        callbackData = userData;
        return Result.Done;
    }

    internal Result SetNextSection(int sectionIndex) => GoOn(sectionIndex, Section.End, 0.0, 0f);

    /// <summary>
    /// An unknown name becomes -1, which GoOn refuses before it touches what is already queued.
    /// </summary>
    internal Result SetNextSectionByName(string? sectionName) => SetNextSection(FindSection(sectionName));

    /// <summary>Enters the section at a place of its own when the present one ends, and may begin to fade it in before.</summary>
    internal Result SetNextSectionAndTiming(
        int nextSectionIndex, int bar, int beat, int unit, float fadeInOffset, float fadeInTime, bool useTransitionEffect)
    {
        // Never later than the section's end nor earlier than now: with the end at 96000, Frame at
        // 90000 and a rate of 48000, -0.5 asks for -24000 and gets -6000. The same offset is added
        // to the entry point, so that the asked bar and beat still fall on the section's end.
        double offset = Math.Clamp(fadeInOffset * (double)Material.Rate, Frame - Section.End, 0.0);
        return GoOn(nextSectionIndex, Section.End + offset, ToFrames(bar, beat, unit) + offset, fadeInTime);
    }

    internal Result SetNextSectionAndTimingByName(
        string? sectionName, int bar, int beat, int unit, float fadeInOffset, float fadeInTime, bool useTransitionEffect) =>
        SetNextSectionAndTiming(FindSection(sectionName), bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    /// <summary>Goes there at once.</summary>
    internal Result JumpTo(int sectionIndex, int bar, int beat, int unit) =>
        GoOn(sectionIndex, Frame, ToFrames(bar, beat, unit), ShortestFade);

    /// <summary>Goes to the section with the next bar.</summary>
    internal Result SyncTo(int nextSectionIndex, float fadeInTime) =>
        GoOn(nextSectionIndex, Math.Min(NextPoint(DwalSyncType.NEXT_BAR), Section.End), 0.0, fadeInTime);

    internal Result SyncToByName(string? nextSectionName, float fadeInTime) => SyncTo(FindSection(nextSectionName), fadeInTime);

    /// <summary>Lets another piece begin where the present section ends. It has to be ready, and is heard under its own handle.</summary>
    internal Result SetNextMusic(ulong targetMusicHandle, int sectionIndex, int modeIndex)
    {
        if (Library.Find<Music>(targetMusicHandle) is not { } target || target.State != DWAL_SOUND_STATE.READY || !IsPlaying)
            return Result.NoObject;
        if ((uint)sectionIndex >= (uint)target.NumSections)
            return Result.NotFound;
        Forget();
        target.mode = modeIndex;
        target.section = sectionIndex;
        // TryStart empties the target's voices, so Prepare has to come after it.
        if (!target.TryStart())
            return Result.NoTrack;
        target.Prepare(target.voices, sectionIndex, 0.0);
        nextMusic = target;
        Schedule(target.voices[0], Section.End, 0f);
        return Result.Done;
    }

    internal override void Silence(float fadeOutTime)
    {
        // Has to come first: Forget withdraws the plan from the voices in the list, which the base
        // then clears.
        Forget();
        base.Silence(fadeOutTime);
    }

    internal override void Update()
    {
        // Enter goes before the rest, so that markers are looked up with the voices and bounds of
        // the section now heard.
        if (nextVoices.Count > 0 && nextVoices[0].HasBegun)
            Enter();
        if (IsPlaying)
            ReportMarkers();
        base.Update();
    }

    /// <summary>
    /// Between the mixer's change and the next Update the old voices may have ended while the new
    /// ones still wait in nextVoices. Without this case the piece would count as over.
    /// </summary>
    private protected override bool IsHeard() =>
        base.IsHeard() || (nextVoices.Count > 0 && nextVoices[0] is { HasBegun: true, IsPlaying: true });

    private protected override void OnStarted()
    {
        base.OnStarted();
        callback?.Invoke(API.MusicCallbackType.OnStart, 0, callbackData);
    }

    private protected override void OnFinished()
    {
        base.OnFinished();
        callback?.Invoke(API.MusicCallbackType.OnFinish, 0, callbackData);
    }

    private Result Start(int sectionIndex, int modeIndex, float fadeInTime, double offset)
    {
        // As an unsigned number a negative index is huge, so one comparison refuses both -1 and
        // anything past the end.
        if ((uint)sectionIndex >= (uint)NumSections)
            return Result.NotFound;
        (section, mode) = (sectionIndex, modeIndex);
        if (!TryStart())
            return Result.NoTrack;
        library.Mixer.Hold();
        Prepare(voices, sectionIndex, offset);
        voices[0].Start(fadeInTime);
        library.Mixer.LetGo();
        // Keeps markers before the place of entry from being reported as passed.
        lastFrame = Section.Start + offset;
        // Planned before the callback is called, so that a section queued from within it replaces
        // this plan and not the reverse.
        PlanNext();
        Started();
        return Result.Done;
    }

    /// <summary>Makes the voices of all layers ready to begin together.</summary>
    private void Prepare(List<Voice> voices, int sectionIndex, double offset)
    {
        // The parameter hides the field of the same name: this fills voices for a start and
        // nextVoices for a queued change.
        var target = music.Sections[sectionIndex];
        // A negative offset may reach before the section, but not before the recording; the end
        // itself no longer belongs to the section.
        double frame = Math.Clamp(target.Start + offset, 0.0, target.End - 1);
        foreach (int layer in music.Layers)
        {
            var voice = AddVoice(voices);
            voice.Prepare(Bank.Open(layer), library.FindBus(Playing.Bus), frame);
            // A section that names itself as the next one repeats within the voice, so PlanNext
            // has nothing to queue for it.
            if (target.Next == sectionIndex)
                voice.SetLoop(target.Start, target.End);
            if (voices.Count > 1)
                voices[0].Join(voice);
        }
    }

    /// <summary>
    /// The parameter at is a frame of the recording now playing, offset counts from the start of
    /// the section to enter. A refused call returns before Forget and leaves the earlier plan in
    /// force.
    /// </summary>
    private Result GoOn(int sectionIndex, double at, double offset, float fadeTime)
    {
        if (!IsPlaying)
            return Result.NoObject;
        if ((uint)sectionIndex >= (uint)NumSections)
            return Result.NotFound;
        Forget();
        (nextSection, nextAt, changeLength) = (sectionIndex, at, fadeTime);
        library.Mixer.Hold();
        Prepare(nextVoices, sectionIndex, offset);
        Schedule(nextVoices[0], at, fadeTime);
        library.Mixer.LetGo();
        return Result.Done;
    }

    /// <summary>
    /// All present voices get the same end, but only the first carries the successor, to which
    /// Prepare has joined the other layers. With null the music just ends there.
    /// </summary>
    private void Schedule(Voice? next, double at, float fadeTime)
    {
        library.Mixer.Hold();
        for (int i = 0; i < voices.Count; i++)
            voices[i].Continue(i == 0 ? next : null, at, fadeTime, fadeTime);
        library.Mixer.LetGo();
    }

    /// <summary>Takes back what was to come next.</summary>
    private void Forget()
    {
        foreach (var voice in voices)
            voice.Continue(null, double.PositiveInfinity);
        foreach (var voice in nextVoices)
            voice.Release();
        nextVoices.Clear();
        nextSection = -1;
        // A piece that has begun is left alone. This matters at the end of the present one, which
        // comes through here by way of Silence.
        if (nextMusic is { } music && music.voices.Count > 0 && !music.voices[0].HasBegun)
            music.Stop(0f);
        nextMusic = null;
    }

    /// <summary>The mixer has gone on to the next section.</summary>
    private unsafe void Enter()
    {
        // The base is called directly, because the override would run Forget and release the very
        // voices that have just begun.
        base.Silence(changeLength);
        voices.AddRange(nextVoices);
        nextVoices.Clear();
        (section, nextSection) = (nextSection, -1);
        changedAt = Time.Realtime;
        lastFrame = Section.Start;
        // Volume and gain may have changed since Prepare, and setters reach only the voices in the
        // list, so the new ones catch up here.
        SetVolume(Volume, 0f);
        ApplyGain(0f);
        PlanNext();
        // Lives on the stack, so the pointer given to the callback is good only during the call.
        int number = section;
        callback?.Invoke(API.MusicCallbackType.OnSectionChanged, (nint)(&number), callbackData);
    }

    /// <summary>A section that neither repeats nor ends the music leads to the one after it.</summary>
    private void PlanNext()
    {
        if (Section.Next == section)
            return;
        if (Section.Next >= 0)
            GoOn(Section.Next, Section.End, 0.0, 0f);
        else
            Schedule(null, Section.End, 0f);
    }

    private unsafe void ReportMarkers()
    {
        double frame = Frame;
        for (int m = 0; callback is not null && m < music.Markers.Count; m++)
        {
            var points = music.Markers[m].Points;
            for (int p = 0; p < points.Count; p++)
            {
                // After a repetition the music is before where it was.
                bool isPassed = frame >= lastFrame
                    ? points[p] > lastFrame && points[p] <= frame : points[p] > lastFrame || points[p] <= frame;
                // With a section from 0 to 1000, lastFrame 900 and frame 50, the points 950 and 20
                // are passed and 500 is not. Points outside the section are dropped, since after a
                // repetition one at 1500 would match too.
                if (!isPassed || points[p] < Section.Start || points[p] >= Section.End)
                    continue;
                var info = new API.MarkerInfo(m, p, points.Count);
                callback(API.MusicCallbackType.OnMarker, (nint)(&info), callbackData);
            }
        }

        // Moves on even without a callback, so that one set later is not given old markers.
        lastFrame = frame;
    }

    private int FindSection(string? name)
    {
        for (int i = 0; i < music.Sections.Count; i++)
        {
            if (music.Sections[i].Name == name)
                return i;
        }

        return -1;
    }
}
