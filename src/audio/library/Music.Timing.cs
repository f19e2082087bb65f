/*
 * Turns the position of the music, in frames of its material, into seconds, units, beats and bars,
 * and finds the points at which something may change. The unit is the smallest step: UnitLength
 * gives its frames, ToTiming splits a number of units, and NextPoint looks for the next point of a
 * sync type. Layer and mode volumes are kept here too: SetMode and BlendMode fill modeVolumes and
 * call ApplyGain, and GainOf multiplies them into each voice.
 */
using System;
using System.Collections.Generic;
using System.Text;
using Engine;

namespace DWAL;

/// <summary>Musical time, counted from the beginning of the present section, and the modes, which say how loud each layer is.</summary>
internal sealed partial class Music
{
    private const float ShortestFade = 0.02f;
    private const float ModeFade = 0.5f;

    /// <summary>
    /// One volume for each layer, as the last blend left it. While it is empty, GainOf takes the
    /// volumes of the present mode instead.
    /// </summary>
    private readonly List<float> modeVolumes = new();
    private int mode;
    private bool isBlended;
    /// <summary>
    /// Minus infinity puts the last change endlessly far back, so a fade measured from it counts as
    /// complete.
    /// </summary>
    private double modeChangedAt = double.NegativeInfinity;
    private float modeFade;

    internal int ModeIndex => mode;

    internal float PlaySec => (float)((Frame - Section.Start) / Material.Rate);

    /// <summary>Beats a minute.</summary>
    internal float Tempo => music.Tempo;

    internal int UnitPerBeat => music.UnitsPerBeat;

    internal int UnitPerBar => music.UnitsPerBeat * music.BeatsPerBar;

    /// <summary>In beats.</summary>
    internal float MusicalTime => (float)(Units / UnitPerBeat);

    internal Timing CurrentTiming => ToTiming(Math.Floor(Units));

    /// <summary>The unit that was passed last.</summary>
    internal Timing Just => CurrentTiming;

    internal Timing Near => ToTiming(Math.Round(Units));

    internal float TransitionPlaySec =>
        TransitionState == DWAL_TRANSITION_STATE.TRANSITION_STATE_POST_ENTRY ? (float)(Time.Realtime - changedAt) : 0f;

    /// <summary>
    /// The first test that holds wins: a section that waits hides a change still in its post entry,
    /// and READY is what remains.
    /// </summary>
    internal DWAL_TRANSITION_STATE TransitionState => !IsPlaying ? DWAL_TRANSITION_STATE.TRANSITION_STATE_INVALID
        : nextSection >= 0 ? DWAL_TRANSITION_STATE.TRANSITION_STATE_WAIT
        : Time.Realtime - changedAt < changeLength ? DWAL_TRANSITION_STATE.TRANSITION_STATE_POST_ENTRY
        : DWAL_TRANSITION_STATE.TRANSITION_STATE_READY;

    internal Timing SyncPointTiming => ToTiming(Math.Floor((SyncPoint - Section.Start) / UnitLength));

    internal int SyncPointSample => (int)SyncPoint;

    internal float RemainTimeSecBeforeSyncPoint => ToSeconds(SyncPoint);

    internal DWAL_MODE_STATE ModeState => !IsPlaying ? DWAL_MODE_STATE.MODE_STATE_INVALID
        : ModeTransitionRate < 1f ? DWAL_MODE_STATE.MODE_STATE_FADING
        : isBlended ? DWAL_MODE_STATE.MODE_STATE_BLEND
        : DWAL_MODE_STATE.MODE_STATE_READY;

    /// <summary>Modes change at once.</summary>
    internal int ModeSyncPointSample => (int)Frame;

    internal float RemainTimeSecBeforeModeSyncPoint => 0f;

    internal float ModeTransitionRate => modeFade <= 0f ? 1f : (float)Math.Clamp((Time.Realtime - modeChangedAt) / modeFade, 0.0, 1.0);

    /// <summary>
    /// In frames. At 48000 frames a second, 120 beats a minute and 4 units a beat, a beat is 24000
    /// frames and a unit 6000.
    /// </summary>
    private double UnitLength => Material.Rate * 60.0 / music.Tempo / music.UnitsPerBeat;

    private double Units => (Frame - Section.Start) / UnitLength;

    private double SyncPoint => nextSection >= 0 ? nextAt : Section.End;

    internal Result SetLayerVolume(int index, float vol, float fadeTime)
    {
        if ((uint)index >= (uint)layers.Length)
            return Result.NotFound;
        // Kept apart from the mode volumes and multiplied with them in GainOf, so it outlasts a
        // change of mode.
        layers[index] = Math.Max(vol, 0f);
        ApplyGain(fadeTime);
        return Result.Done;
    }

    internal Result SetMode(int modeIndex)
    {
        // A rate of 1 takes the new mode's volumes whole. A bad index returns before mode changes,
        // and isBlended is cleared only afterwards because BlendMode sets it.
        var result = BlendMode(modeIndex, 1f, ModeFade);
        if (result != Result.Done)
            return result;
        mode = modeIndex;
        isBlended = false;
        return Result.Done;
    }

    internal Result SetModeByName(string? modeName) => SetMode(FindMode(modeName));

    /// <summary>Goes part of the way from the present mode to another one.</summary>
    internal Result BlendMode(int modeIndex, float rate, float fadeTime)
    {
        // FindMode gives -1 for an unknown name, which ends here before any volume is touched.
        if ((uint)modeIndex >= (uint)NumModes)
            return Result.NotFound;
        modeVolumes.Clear();
        // Starts from the volumes of mode, not from an earlier blend, so repeated blends do not
        // add up. From 1 to 0.5 at a rate of 0.5 a layer gets 0.75.
        for (int i = 0; i < layers.Length; i++)
            modeVolumes.Add(float.Lerp(VolumeIn(mode, i), VolumeIn(modeIndex, i), Math.Clamp(rate, 0f, 1f)));
        (isBlended, modeChangedAt, modeFade) = (true, Time.Realtime, fadeTime);
        ApplyGain(fadeTime);
        return Result.Done;
    }

    internal Result BlendModeByName(string? modeName, float rate, float fadeTime) => BlendMode(FindMode(modeName), rate, fadeTime);

    internal float GetRemainTimeSecUntilTiming(int bar, int beat, int unit) => ToSeconds(Section.Start + ToFrames(bar, beat, unit));

    /// <summary>To the next such point that is at least <paramref name="syncTimeSec"/> seconds away.</summary>
    internal float GetRemainTimeSecUntil(DwalSyncType syncType, float syncTimeSec) => ToSeconds(NextPoint(syncType, syncTimeSec));

    /// <summary>Where it will be in so many seconds.</summary>
    internal Timing TimingAfter(float seconds) => ToTiming(Math.Round(Units + seconds * Speed * Material.Rate / UnitLength));

    internal Result GetSectionName(StringBuilder outName, int index) =>
        Write(outName, index, music.Sections, static section => section.Name);

    internal Result GetModeName(StringBuilder outName, int index) => Write(outName, index, music.Modes, static mode => mode.Name);

    /// <summary>
    /// The voice number is also the layer number, so voices must be in the order of the layers.
    /// </summary>
    private protected override float GainOf(int voice) =>
        base.GainOf(voice) * layers[voice] * (modeVolumes.Count > 0 ? modeVolumes[voice] : VolumeIn(mode, voice));

    private static Result Write<T>(StringBuilder outName, int index, IReadOnlyList<T> list, Func<T, string> nameOf)
    {
        outName.Clear();
        if ((uint)index >= (uint)list.Count)
            return Result.NotFound;
        string name = nameOf(list[index]);
        // Cut to the builder's capacity, so that it need not grow: a capacity of 16 keeps the
        // first 16 characters.
        outName.Append(name, 0, Math.Min(name.Length, Math.Max(outName.Capacity, 0)));
        return Result.Done;
    }

    private double ToFrames(int bar, int beat, int unit) => (bar * UnitPerBar + beat * UnitPerBeat + unit) * UnitLength;

    /// <summary>
    /// Speed turns frames into the seconds a listener waits: 48000 frames at that rate and speed 2
    /// take 0.5. Points already passed give 0.
    /// </summary>
    private float ToSeconds(double frame) => (float)Math.Max((frame - Frame) / Material.Rate / Speed, 0.0);

    private Timing ToTiming(double units)
    {
        // Counts from zero, and negative units become 0. With 4 units a beat and 4 beats a bar, 27
        // units are bar 1, beat 2, unit 3.
        int whole = (int)Math.Max(units, 0.0);
        return new Timing(whole / UnitPerBar, whole % UnitPerBar / UnitPerBeat, whole % UnitPerBeat);
    }

    private double NextPoint(DwalSyncType syncType, float atLeast = 0f)
    {
        double from = Frame + atLeast * Material.Rate;
        int units = syncType switch
        {
            DwalSyncType.NEXT_UNIT => 1,
            DwalSyncType.NEXT_2UNIT => 2,
            DwalSyncType.NEXT_3UNIT => 3,
            DwalSyncType.NEXT_BEAT => UnitPerBeat,
            DwalSyncType.NEXT_2BEAT => 2 * UnitPerBeat,
            DwalSyncType.NEXT_BAR => UnitPerBar,
            DwalSyncType.NEXT_2BAR => 2 * UnitPerBar,
            DwalSyncType.NEXT_4BAR => 4 * UnitPerBar,
            DwalSyncType.NEXT_8BAR => 8 * UnitPerBar,
            _ => 0,
        };
        // Rounds up on a grid that begins with the section. For steps of 24000 frames, 30000
        // frames in gives 48000, while exactly 24000 stays where it is.
        if (units > 0)
            return Section.Start + Math.Ceiling((from - Section.Start) / (units * UnitLength)) * units * UnitLength;
        if (syncType == DwalSyncType.END)
            return Section.End;
        // A type below MARKER0 gives a negative number, which the cast below refuses along with
        // those past the last marker.
        int marker = syncType - DwalSyncType.MARKER0;
        if ((uint)marker < (uint)music.Markers.Count)
        {
            // The points are compared with the frame itself, not with a place in the section, and
            // must be in rising order for the first match to be the nearest.
            foreach (int point in music.Markers[marker].Points)
            {
                if (point >= from)
                    return point;
            }
        }

        // With no grid, end or marker point to wait for, the earliest moment allowed is the
        // answer.
        return from;
    }

    /// <summary>
    /// A layer that the mode does not list plays at 1, as does every layer when the mode is out of
    /// range, so a mode may have fewer volumes than there are layers.
    /// </summary>
    private float VolumeIn(int mode, int layer) =>
        (uint)mode < (uint)NumModes && layer < music.Modes[mode].Volumes.Count ? music.Modes[mode].Volumes[layer] : 1f;

    private int FindMode(string? name)
    {
        for (int i = 0; i < music.Modes.Count; i++)
        {
            if (music.Modes[i].Name == name)
                return i;
        }

        return -1;
    }
}
