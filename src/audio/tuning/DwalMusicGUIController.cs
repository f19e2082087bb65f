/*
 * Draws the panel of a piece of music. In the state INVALID it offers only Play; otherwise it
 * shows the transport buttons, volume, pitch, choosers for section and mode, and lines of status.
 * The indexes and names on show are the panel's own record of what was chosen here, not read back
 * from the music in each frame.
 */
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>Plays the <see cref="DwalMusic"/> beside it, and leads it through its sections and modes.</summary>
public class DwalMusicGUIController : DwalSoundGUIController
{
    private const float MINI_UI_WIDTH = 24f;
    private const float TEXT_UI_WIDTH = 180f;

    private static readonly Vector2 BOX_SIZE = new(360f, 400f);

    private DwalMusic? music_;
    private int sectionIndex_;
    private string sectionName_ = "";
    private int modeIndex_;
    private string modeName_ = "";

    /// <summary>The neighbour of a section or mode; the first follows the last.</summary>
    internal static int Step(int index, int count, int direction)
    {
        // The count is added before the step back, so that the remainder can't be negative. Of 4,
        // the one before 0 is 3 % 4 = 3, and the one after 3 is 4 % 4 = 0.
        int next = direction < 0 ? index + count - 1 : index + 1;
        // Without entries there is nothing to wrap around, and a remainder by zero would throw.
        return count == 0 ? next : next % count;
    }

    protected override void OnStarted()
    {
        music_ = Get<DwalMusic>();
        // Music that starts by itself doesn't pass the Play button, where the names are read
        // otherwise.
        if (music_ != null && music_.PlayOnStart)
            ReadNames(music_);
    }

    protected override void Draw(PanelControls gui)
    {
        if (music_.Alive is not { } music)
            return;
        gui.Box(UIPosition.X, UIPosition.Y, BOX_SIZE, music.AssetName);
        if (music.State != DWAL_SOUND_STATE.INVALID)
        {
            DrawPlaying(gui, music);
        }
        else if (gui.Button(Left, Top, UI_WIDTH, UI_HEIGHT, "Play"))
        {
            music.Play();
            (volume_, pitch_, sectionIndex_, modeIndex_) = (1f, 1f, 0, 0);
            // Looks the names up by the indexes, so these must be back at 0 before.
            ReadNames(music);
        }
    }

    private void DrawPlaying(PanelControls gui, DwalMusic music)
    {
        DrawTransport(gui, music);
        if (Adjust(gui, 1, "Volume | ", ref volume_))
            music.SetVolume(volume_);
        if (Adjust(gui, 2, "   Pitch | ", ref pitch_))
            music.SetPitch(pitch_);
        // The text is made before the choice is known, so a new section shows in the next frame.
        if (Choose(gui, 3, $"section : {sectionIndex_} {sectionName_}", music.NumSections, ref sectionIndex_))
        {
            sectionName_ = music.GetSectionName(sectionIndex_);
            music.SetNextSecton(sectionIndex_);
        }

        if (Choose(gui, 4, $"  mode : {modeIndex_} {modeName_}", music.NumModes, ref modeIndex_))
        {
            modeName_ = music.GetModeName(modeIndex_);
            music.SetMode(modeIndex_);
        }

        DrawStatus(gui, 0, $"TransitionState : {music.TransitionState}");
        DrawStatus(gui, 1, $"ModeState : {music.ModeState}");
        DrawStatus(gui, 2, $"Timing :  {music.Just}");
        DrawStatus(gui, 3, $"ElapsedTime {Format(music.ElapsedTime)} / PlayLength {Format(music.PlayLength)}");
        DrawStatus(gui, 4, $"TransitionPlaySec :  {Format(music.TransitionPlaySec)}");
    }

    private bool Choose(PanelControls gui, int row, string text, int count, ref int index)
    {
        float y = Top + row * RowHeight;
        float textLeft = Left + MINI_UI_WIDTH + UI_MARGIN;
        gui.Label(textLeft, y + 8f, TEXT_UI_WIDTH, UI_HEIGHT - 16f, text);
        // Both buttons are asked for in each frame, even after a press on the first: controls are
        // matched by their order, and leaving one out would shift those after it. If both were
        // pressed, the second counts.
        int direction = gui.Button(Left, y, MINI_UI_WIDTH, UI_HEIGHT, "<") ? -1 : 0;
        if (gui.Button(textLeft + TEXT_UI_WIDTH + UI_MARGIN, y, MINI_UI_WIDTH, UI_HEIGHT, ">"))
            direction = 1;
        if (direction == 0)
            return false;
        index = Step(index, count, direction);
        return true;
    }

    private void DrawStatus(PanelControls gui, int line, string text) =>
        gui.Label(Left, Top + 5f * RowHeight + line * UI_HEIGHT, LONG_TEXT_UI_WIDTH, UI_HEIGHT, text);

    private void ReadNames(DwalMusic music)
    {
        sectionName_ = music.GetSectionName(sectionIndex_);
        modeName_ = music.GetModeName(modeIndex_);
    }
}
