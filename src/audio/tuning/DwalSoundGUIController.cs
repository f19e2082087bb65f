/*
 * Draws the panel of a sound, and lends its layout, transport buttons and titled sliders to the
 * panels derived from it. In the state INVALID it offers a switch value and Play; in the others it
 * shows the transport buttons, the sliders and a line of status. The values of the sliders are
 * kept here and go to the sound only when the player moves one, so they are put back to their
 * defaults at each Play.
 */
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>Plays and adjusts the <see cref="DwalSound"/> beside it.</summary>
public class DwalSoundGUIController : DwalPanel
{
    public Vector2 UIPosition;

    protected const float UI_MARGIN = 8f;
    protected const float UI_WIDTH = 96f;
    protected const float UI_HEIGHT = 32f;
    protected const float SLIDER_WIDTH = 120f;
    protected const float LONG_TEXT_UI_WIDTH = 400f;
    /// <summary>
    /// A row is 32 high with 8 below it, so row n begins 40 * n below Top.
    /// </summary>
    protected const float RowHeight = UI_HEIGHT + UI_MARGIN;

    protected float volume_ = 1f;
    protected float pitch_ = 1f;

    private const float TitleHeight = 20f;

    private static readonly Vector2 BOX_SIZE = new(360f, 300f);

    /// <summary>
    /// One value for each slot. The length also sets how many sliders DrawPlaying shows, from row 4
    /// on.
    /// </summary>
    private readonly float[] zeroone_ = new float[2];
    private DwalSound? sound_;
    private float pan_;
    private float switchValue_;

    /// <summary>
    /// The cast drops the fraction, so the controls begin at whole units even where the box
    /// doesn't.
    /// </summary>
    protected float Left => (int)UIPosition.X + UI_MARGIN;

    protected float Top => (int)UIPosition.Y + TitleHeight + UI_MARGIN;

    /// <summary>
    /// A derived panel that looks for its own component instead leaves sound_ null, and so must
    /// replace Draw too.
    /// </summary>
    protected override void OnStarted() => sound_ = Get<DwalSound>();

    protected override void Draw(PanelControls gui)
    {
        if (sound_.Alive is not { } sound)
            return;
        gui.Box(UIPosition.X, UIPosition.Y, BOX_SIZE, sound.AssetName);
        if (sound.State == DWAL_SOUND_STATE.INVALID)
            DrawStart(gui, sound);
        else
            DrawPlaying(gui, sound);
    }

    protected void DrawTransport(PanelControls gui, DwalSound sound)
    {
        if (gui.Button(Left, Top, UI_WIDTH, UI_HEIGHT, "Stop"))
            sound.Stop();
        if (gui.Button(Left + UI_WIDTH + UI_MARGIN, Top, UI_WIDTH, UI_HEIGHT, "Suspend"))
            sound.Suspend();
        // Each button takes 96 + 8, so the third begins at Left + 208.
        if (gui.Button(Left + 2f * (UI_WIDTH + UI_MARGIN), Top, UI_WIDTH, UI_HEIGHT, "Resume"))
            sound.Resume();
    }

    /// <summary>A titled slider in one of the rows below the buttons. True when the player has changed the value.</summary>
    protected bool Adjust(PanelControls gui, int row, string title, ref float value, float min = 0f)
    {
        // Row 0 belongs to the transport buttons, so callers begin with 1.
        float y = Top + row * RowHeight;
        // Written before the slider is asked, so a change shows here one frame later.
        gui.Label(Left, y, UI_WIDTH, UI_HEIGHT, title + Format(value));
        return gui.Slider(Left + UI_WIDTH, y + 4f, SLIDER_WIDTH, UI_HEIGHT, ref value, min);
    }

    private void DrawPlaying(PanelControls gui, DwalSound sound)
    {
        DrawTransport(gui, sound);
        if (Adjust(gui, 1, " Volume | ", ref volume_))
            sound.SetVolume(volume_);
        if (Adjust(gui, 2, "    Pitch | ", ref pitch_))
            sound.SetPitch(pitch_);
        // Pan reaches from -1 to 1 with 0 in the middle; the other sliders keep the default
        // minimum of 0.
        if (Adjust(gui, 3, "    Pan | ", ref pan_, -1f))
            sound.SetPanning(pan_);
        for (int slot = 0; slot < zeroone_.Length; slot++)
        {
            if (Adjust(gui, 4 + slot, "Zeroone | ", ref zeroone_[slot]))
                sound.SetZeroone(slot, zeroone_[slot]);
        }

        // Row 6 is the first one free, as the two slots take rows 4 and 5. More slots would run
        // into this line.
        gui.Label(
            Left, Top + 6f * RowHeight, LONG_TEXT_UI_WIDTH, UI_HEIGHT,
            $"ElapsedTime {Format(sound.ElapsedTime)} / PlayLength {Format(sound.PlayLength)} / SourceVolume {Format(sound.NowSourceVolume)}");
    }

    private void DrawStart(PanelControls gui, DwalSound sound)
    {
        float y = Top + RowHeight;
        gui.Label(Left, y, UI_WIDTH, UI_HEIGHT, "  Switch | " + Format(switchValue_));
        if (gui.Slider(Left + UI_MARGIN + UI_WIDTH, y + 4f, SLIDER_WIDTH, UI_HEIGHT, ref switchValue_))
            sound.SetSwitchValue(switchValue_);
        // The slider is drawn before this return, so it is there whether Play was pressed or not.
        // The reset after it leaves the switch value alone, which the player chooses before
        // playing.
        if (!gui.Button(Left, Top, UI_WIDTH, UI_HEIGHT, "Play"))
            return;
        (volume_, pitch_, pan_, zeroone_[0], zeroone_[1]) = (1f, 1f, 0f, 0f, 0f);
        // Sent even if the slider wasn't touched, since only a move sends it otherwise, and before
        // Play, so that it holds from the beginning.
        sound.SetSwitchValue(switchValue_);
        sound.Play();
    }
}
