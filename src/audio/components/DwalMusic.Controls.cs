/*
 * Steers and observes a piece of music through the handle hsound_, which each member passes on to
 * the library. Nothing is cached here, so two reads in a row may differ while the music plays.
 * Sections and modes can be chosen by number or by name, each through its own library call. The
 * commands return nothing; what became of them is seen in properties such as TransitionState,
 * NextSectionIndex and ModeIndex.
 */
using System.Text;

namespace DWAL;

/// <summary>Where the music is, and where it goes next.</summary>
public partial class DwalMusic
{
    private const int NameLength = 16;

    /// <summary>
    /// The shape shared by the library's calls for section and mode names, so that ReadName can
    /// serve both. The int is a result code, and the text arrives in the builder.
    /// </summary>
    private delegate int NameReader(ulong h, StringBuilder name, int index);

    /// <summary>
    /// Code that knows only the base class gets the music's own play position here.
    /// </summary>
    public override float ElapsedTime => PlaySec;

    public float PlaySec => API.dwalMusicGetPlaySec(hsound_);

    public float TransitionPlaySec => API.dwalMusicGetTransitionPlaySec(hsound_);

    public float MusicalTime => API.dwalMusicGetMusicalTime(hsound_);

    public float Tempo => API.dwalMusicGetTempo(hsound_);

    public Timing Just => API.dwalMusicGetJust(hsound_);

    public Timing Near => API.dwalMusicGetNear(hsound_);

    public int UnitPerBeat => API.dwalMusicGetUnitPerBeat(hsound_);

    public int UnitPerBar => API.dwalMusicGetUnitPerBar(hsound_);

    public DWAL_TRANSITION_STATE TransitionState => API.dwalMusicGetTransitionState(hsound_);

    public DWAL_MODE_STATE ModeState => API.dwalMusicGetModeState(hsound_);

    public int SectionIndex => API.dwalMusicGetSectionIndex(hsound_);

    public int NextSectionIndex => API.dwalMusicGetNextSectionIndex(hsound_);

    public int ModeIndex => API.dwalMusicGetModeIndex(hsound_);

    public int NumLayers => API.dwalGetNumLayers(hsound_);

    public int NumSections => API.dwalGetNumSections(hsound_);

    public int NumModes => API.dwalGetNumModes(hsound_);

    public Timing CalcCurrentTiming() => API.dwalMusicCalcCurrentTiming(hsound_);

    /// <summary>"NULL" when there is no such section.</summary>
    public string GetSectionName(int index) => ReadName(API.dwalGetSectionName, index);

    /// <summary>
    /// Answers "NULL" on failure, as GetSectionName does.
    /// </summary>
    public string GetModeName(int index) => ReadName(API.dwalGetModeName, index);

    public void SetNextSecton(int sectionIndex) => API.dwalMusicSetNextSection(hsound_, sectionIndex);

    public void SetNextSecton(string sectionName) => API.dwalMusicSetNextSectionByName(hsound_, sectionName);

    /// <summary>
    /// Beat and unit may be left out: SetNextSectonAndTiming(2, 4) passes section 2 and the timing
    /// 4, 0, 0, with an offset of -0.5, a fade of 0 and no transition effect.
    /// </summary>
    public void SetNextSectonAndTiming(
        int sectionIndex, int bar, int beat = 0, int unit = 0, float fadeInOffset = -0.5f, float fadeInTime = 0f,
        bool useTransitionEffect = false) =>
        API.dwalMusicSetNextSectionAndTiming(hsound_, sectionIndex, bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    public void SetNextSectonAndTiming(
        string sectionName, int bar, int beat = 0, int unit = 0, float fadeInOffset = -0.5f, float fadeInTime = 0f,
        bool useTransitionEffect = false) =>
        API.dwalMusicSetNextSectionAndTimingByName(hsound_, sectionName, bar, beat, unit, fadeInOffset, fadeInTime, useTransitionEffect);

    public void JumpTo(int sectionIndex, int bar, int beat = 0, int unit = 0) =>
        API.dwalMusicJumpTo(hsound_, sectionIndex, bar, beat, unit);

    public void SyncTo(int sectionIndex, float fadeInTime = 0.5f) => API.dwalMusicSyncTo(hsound_, sectionIndex, fadeInTime);

    public void SyncTo(string sectionName, float fadeInTime = 0.5f) => API.dwalMusicSyncToByName(hsound_, sectionName, fadeInTime);

    /// <summary>
    /// The other music must not be null, unlike in DwalInstrument.Play, where null stands for no
    /// music. Its handle is read at the moment of the call, so a handle it gets later is not the
    /// one passed here.
    /// </summary>
    public void SetNextMusic(DwalMusic music, int sectionIndex = 0, int modeIndex = 0) =>
        API.dwalMusicSetNextMusic(hsound_, music.hsound_, sectionIndex, modeIndex);

    public void SetMode(int modeIndex) => API.dwalMusicSetMode(hsound_, modeIndex);

    public void SetMode(string modeName) => API.dwalMusicSetModeByName(hsound_, modeName);

    public void BlendMode(int modeIndex, float rate, float fadeTime) => API.dwalMusicBlendMode(hsound_, modeIndex, rate, fadeTime);

    public void BlendMode(string modeName, float rate, float fadeTime) => API.dwalMusicBlendModeByName(hsound_, modeName, rate, fadeTime);

    public void SetLayerVolume(int index, float volume, float fadeTime = 0f) =>
        API.dwalMusicSetLayerVolume(hsound_, index, volume, fadeTime);

    /// <summary>
    /// The result code is checked before the builder is read, so whatever a failed call left in it
    /// is ignored. Failure gives the four letters "NULL" and not a null reference, so callers must
    /// compare with that text.
    /// </summary>
    private string ReadName(NameReader read, int index)
    {
        var name = new StringBuilder(NameLength);
        return API.dwalResultFailed(read(hsound_, name, index)) ? "NULL" : name.ToString();
    }
}
