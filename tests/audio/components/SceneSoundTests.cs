/*
 * Tests the components that play sounds and music from a scene, with banks built in memory. Each
 * test adds components to scene objects, steps the host so that they act, and then listens to the
 * mixer or reads the reported errors. The library is already running when a test begins, so those
 * that need it stopped release it first.
 */
using System.Linq;
using System.Numerics;
using System.Text;
using Engine;
using Xunit;

namespace DWAL.Tests;

/// <summary>Components that use the library by themselves, in a scene.</summary>
public sealed class SceneSoundTests : LibraryTest
{
    /// <summary>
    /// A looping sound, so that silence in a test comes from a stop or from distance and not from
    /// the end of its 4000 frames.
    /// </summary>
    private static readonly byte[] steady = new BankImage(
        [new BankSound(new Playing("steady", Category: "effect"), true, [0])], [], [], [Steady]).Write();

    /// <summary>
    /// Two sections, the intro over frames 0 to 1000 and the verse over 1000 to 4000, and a single
    /// mode.
    /// </summary>
    private static readonly byte[] song = new BankImage(
        [],
        [new BankMusic(new Playing("song"), 60f, 4, 1, [0], [new("intro", 0, 1000, 1), new("verse", 1000, 4000, 1)], [new("all", [1f])],
            [])],
        [], [Steady]).Write();

    private static readonly byte[] bell = new BankImage([], [], [new BankInstrument(new Playing("bell"), 0)], [Steady]).Write();

    /// <summary>
    /// A property and not a field, so the static banks above can use it whatever the order of
    /// initialization.
    /// </summary>
    private static Material Steady => Material.Pack(new AudioClip(Enumerable.Repeat((short)16384, 4000).ToArray(), 1, Mixer.Rate));

    [Fact]
    public void ASoundPlaysFromItsStartAndEndsWithItsObject()
    {
        var sound = Add(new DwalSound { DwalSoundFile = new TextAsset(steady), PlayOnStart = true });
        Host.Step();
        Assert.True(sound.IsPlaying);
        Assert.Equal(0.5f, Listen(2000)[1999], 3);

        EngineObject.Destroy(sound.SceneObject);
        Host.Step();
        // Gives the stopped sound 1000 frames to die away before silence is asked for.
        Listen(1000);
        Assert.Equal(0f, Listen(10)[0]);
    }

    [Fact]
    public void A3DSoundIsHeardWhereItsObjectIs()
    {
        Add(new DwalListener());
        var sound = Add(new DwalSound
        {
            DwalSoundFile = new TextAsset(steady),
            PlayOnStart = true,
            Is3DSound = true,
            UseEditor3DParam = true,
            AudibleRange = 20f,
            InnerRange = 5f,
        });
        // At 25 the object is beyond the audible range of 20; at 1, further down, it is within the
        // inner range of 5. The listener stays where it was created.
        sound.Transform.Position = new Vector3(0f, 0f, 25f);
        Host.Step();
        // These frames are passed over so that the level has settled before it is measured.
        Listen(9600);
        Assert.Equal(0f, Listen(10)[0], 3);

        sound.Transform.Position = new Vector3(0f, 0f, 1f);
        Host.Step();
        Listen(9600);
        // Compared to one decimal, so a barely audible remainder would not do.
        Assert.NotEqual(0f, Listen(10)[0], 1);
    }

    [Fact]
    public void SettingsThatNameNoBankAreReported()
    {
        Host.ExpectsErrors = true;
        (DwalSound Sound, string Error)[] cases =
        [
            (new DwalSound(), "Please set Dwal Sound File to Box"),
            (new DwalSound { DwalSoundFile = new TextAsset(steady), IsStreamingPlay = true }, "TextAsset doesn't support streaming-play"),
            (new DwalSound { ReadMode = DwalSound.EReadMode.ExternalStorage, StreamingFilePath = "lost.sab" }, "Can't find lost.sab !"),
        ];
        // The cases share one scene, so only the latest error is compared.
        foreach (var (sound, error) in cases)
        {
            sound.PlayOnStart = true;
            Add(sound);
            Host.Step();
            Assert.Equal(error, Host.Errors[^1]);
            Assert.False(sound.IsPlaying);
        }

        // With the library gone, even a proper bank can't play. Dispose releases it once more.
        API.dwalRelease();
        Add(new DwalSound { DwalSoundFile = new TextAsset(steady) });
        Host.Step();
        Assert.Equal("Dwal is not initialized!", Host.Errors[^1]);
    }

    [Fact]
    public void MusicBeginsInTheSectionAskedForAndTellsItsNames()
    {
        var music = Add(new DwalMusic { DwalSoundFile = new TextAsset(song) });
        Host.Step();
        // Section 1 and mode 0, both counted from 0.
        music.Play(1, 0);
        // The song has sections 0 and 1, so asking for the name of 2 gives "NULL".
        Assert.Equal(("verse", "all", "NULL"), (music.GetSectionName(music.SectionIndex), music.GetModeName(0), music.GetSectionName(2)));
        Assert.Equal(2, music.NumSections);
    }

    [Fact]
    public void APreviewRunsTheLibraryAndFallsBackToInstruments()
    {
        // Stops the library that the base class started, so that the preview has to start it by
        // itself.
        API.dwalRelease();
        Host.ExpectsErrors = true;
        // Adding it without a configuration reports the error at once, with no step of the host;
        // the file is set only afterwards, for the preview.
        var initializer = Add(new DwalInitializer());
        Assert.Equal("Please set Dwal Config File to Box", Host.Errors[^1]);
        initializer.DwalConfigFile = new TextAsset(Encoding.UTF8.GetBytes(Configuration));
        var previewer = (DwalPreviewer)initializer.SceneObject.Add(new DwalPreviewer());
        previewer.StartPreview();
        Assert.True(previewer.IsPreviewing);

        // This bank holds an instrument but neither sounds nor music, so playing it takes the
        // fallback.
        var asset = new TextAsset(bell) { Name = "bell.mab" };
        previewer.Play(asset);
        Assert.True(previewer.IsPlaying(asset));
        previewer.Stop(asset);
        Assert.False(previewer.IsPlaying(asset));

        previewer.EndPreview();
        Assert.False(API.dwalIsActive());
    }

    [Fact]
    public void HandlesOfAnEarlierRunNameNothing()
    {
        // Both banks are the first of their run. If handles were given out alike in each run, the
        // old one would name the new bank and count as valid.
        ulong old = LoadSteady(100);
        Initialize();
        ulong bank = LoadSteady(100);
        Assert.False(API.dwalBankIsValid(old));
        Assert.True(API.dwalBankIsValid(bank));
    }

    /// <summary>
    /// In the first case bar 2 against bar 1 decides, although beat 1 and unit 0 are smaller than 3
    /// and 5. The last number is the exact result of CompareTo.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 0, 1, 3, 5, 1)]
    [InlineData(1, 2, 9, 1, 3, 0, -1)]
    [InlineData(1, 1, 1, 1, 1, 1, 0)]
    public void BarsCountBeforeBeatsAndBeatsBeforeUnits(int bar, int beat, int unit, int otherBar, int otherBeat, int otherUnit, int order)
    {
        var (one, other) = (new DwalTiming(bar, beat, unit), new DwalTiming(otherBar, otherBeat, otherUnit));
        Assert.Equal(order, one.CompareTo(other));
        Assert.Equal((order > 0, order < 0, order == 0), (one > other, one < other, one == other));
    }

    /// <summary>
    /// Each component gets a scene object of its own; the name "Box" is what the expected error
    /// messages end with.
    /// </summary>
    private static T Add<T>(T component) where T : Component => (T)new SceneObject("Box").Add(component);
}
