/*
 * Tests music with sections, markers, modes and callbacks to the exact frame. The counting layer
 * holds its own frame number in each sample, so that what is heard tells the position in the
 * material. Tests play a section, listen for a known number of frames and step the host by no
 * time, which lets it catch up with the mixer without moving its clock.
 */
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text;
using Engine;
using Xunit;

namespace DWAL.Tests;

/// <summary>Music of 4 beats of 1000 frames to the bar. The first layer counts its frames, the second is steady.</summary>
public sealed class MusicTests : LibraryTest
{
    private const int Beat = 1000;
    private const int Bar = 4 * Beat;
    private const int Unit = 1;

    private readonly ulong music;

    public MusicTests()
    {
        // Five bars are 20000 frames, so the highest number, 19999, still fits a short.
        short[] counting = Enumerable.Range(0, 5 * Bar).Select(static frame => (short)frame).ToArray();
        short[] steady = Enumerable.Repeat((short)Unit, counting.Length).ToArray();
        // The tempo makes a beat last 1000 frames at any mixing rate. The last number of a section
        // is the one that follows: the intro leads to 1, the verse and chorus to themselves, and
        // -1 ends the music. The marker has points at frames 5000 and 8000, and a mode gives the
        // volume of each layer.
        ulong bank = Load(new BankImage(
            [],
            [new BankMusic(
                new Playing("song"), 60f * Mixer.Rate / Beat, 4, 2, [0, 1],
                [new("intro", 0, Bar, 1), new("verse", Bar, 2 * Bar, 1), new("chorus", 2 * Bar, 4 * Bar, 2),
                    new("end", 4 * Bar, 5 * Bar, -1)],
                [new("all", [1f, 0f]), new("drum", [0f, 1f])],
                [new("start", [Bar + Beat, 2 * Bar])])],
            [], [Material.Pack(new AudioClip(counting, 1, Mixer.Rate)), Material.Pack(new AudioClip(steady, 1, Mixer.Rate))]));
        API.dwalBankCreateMusic(bank, out music, 0);
    }

    [Fact]
    public void SectionsFollowOneAnotherToTheSample()
    {
        API.dwalSoundPlay(music, 0f, 0f);
        // The intro leads to the verse, which repeats until another one is asked for.
        AssertHeard(0, Bar);
        AssertHeard(Bar, Bar);
        AssertHeard(Bar, 500);
        // Asked for 500 frames into the verse, the chorus waits until the verse has run out at
        // frame 8000.
        API.dwalMusicSetNextSection(music, 2);
        Assert.Equal(DWAL_TRANSITION_STATE.TRANSITION_STATE_WAIT, API.dwalMusicGetTransitionState(music));
        AssertHeard(Bar + 500, Bar - 500);
        AssertHeard(2 * Bar, 2 * Bar);
        AssertHeard(2 * Bar, Beat + 500);
        // The chorus is 1500 frames into its second round: bar 0, beat 1 and half a beat more,
        // told as unit 1.
        Assert.Equal(new Timing(0, 1, 1), API.dwalMusicGetJust(music));

        API.dwalMusicSetNextSectionByName(music, "end");
        AssertHeard(2 * Bar + Beat + 500, 2 * Bar - Beat - 500);
        AssertHeard(4 * Bar, Bar);
        // After the last section there is silence, and the handle no longer names a sound.
        Assert.Equal(0f, Listen(2)[1]);
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(music));
    }

    [Fact]
    public void MusicTellsWhereItIs()
    {
        var told = new List<string>();
        // The type says what the pointer leads to: an int for a section, a MarkerInfo for a
        // marker. It is read during the callback.
        API.dwalMusicSetCallback(music, (type, args, _) => told.Add(type switch
        {
            API.MusicCallbackType.OnSectionChanged => $"section {Marshal.ReadInt32(args)}",
            API.MusicCallbackType.OnMarker => $"marker {Marshal.PtrToStructure<API.MarkerInfo>(args)}",
            _ => type.ToString(),
        }), 0);
        API.dwalMusicPlayFrom(music, 0);
        // Seven beats reach frame 7000: past the intro's end at 4000 and the marker's first point
        // at 5000, but short of the second at 8000. One beat of the verse is left.
        for (int i = 0; i < 7; i++)
        {
            Listen(Beat);
            Host.StepBy(0.0);
        }

        Assert.Equal(["OnStart", "section 1", "marker MarkerInfo { markerIndex = 0, pointIndex = 0, pointNum = 2 }"], told);
        Assert.Equal(1f * Beat / Mixer.Rate, API.dwalMusicGetRemainTimeSecUntil(music, DwalSyncType.END), 4);
        var name = new StringBuilder(16);
        Assert.Equal(0, API.dwalGetSectionName(music, name, API.dwalMusicGetSectionIndex(music)));
        Assert.Equal("verse", name.ToString());
        Assert.True(API.dwalGetSectionName(music, name, 9) < 0);
    }

    [Fact]
    public void AMarkerIsMetWhereItStands()
    {
        // The verse starts at frame 4000, so one beat leads exactly onto the point at 5000. The
        // time left must be 0 and not that to the next point.
        API.dwalMusicPlayFrom(music, 1);
        Listen(Beat);
        Host.StepBy(0.0);
        Assert.Equal(0f, API.dwalMusicGetRemainTimeSecUntil(music, DwalSyncType.MARKER0), 4);
    }

    [Fact]
    public void ModesSetHowLoudEachLayerIs()
    {
        // Mode 1 has only the steady layer, so each sample is 1. The first 256 samples are left
        // out of the check.
        API.dwalMusicPlayFrom(music, 2, 1);
        Assert.All(Listen(Beat).Skip(256), static sample => Assert.Equal(Unit, sample * 32768f, 2));
        API.dwalMusicSetModeByName(music, "all");
        // A second for the change of mode to take full effect.
        Listen(Mixer.Rate);
        float[] heard = Listen(2);
        // Neighbouring samples differ by 1 only if the counting layer is at full volume; the
        // steady layer adds nothing to a difference.
        Assert.Equal(1f, (heard[1] - heard[0]) * 32768f, 2);
        Assert.True(API.dwalMusicSetMode(music, 2) < 0);
    }

    /// <summary>
    /// Multiplying by 32768 turns the level back into the frame number. This works only while the
    /// counting layer is heard alone and at full volume, and it moves the music on by count frames.
    /// </summary>
    private void AssertHeard(int from, int count)
    {
        float[] heard = Listen(count);
        for (int i = 0; i < count; i++)
            Assert.Equal(from + i, heard[i] * 32768f, 1);
        Host.StepBy(0.0);
    }
}
