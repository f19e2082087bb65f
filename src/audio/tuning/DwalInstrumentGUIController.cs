/*
 * Draws a box with the instrument's name, a Play button and, while it plays, its quantized timing.
 * It looks for its own component and replaces the drawing of its base, of which it keeps the
 * position, sizes and volume.
 */
using System.Numerics;
using Engine;

namespace DWAL;

/// <summary>Plays the <see cref="DwalInstrument"/> beside it.</summary>
public class DwalInstrumentGUIController : DwalSoundGUIController
{
    private static readonly Vector2 BOX_SIZE = new(200f, 80f);

    private DwalInstrument? instrument_;

    protected override bool IsFitted => false;

    protected override void OnStarted() => instrument_ = Get<DwalInstrument>();

    protected override void Draw(PanelControls gui)
    {
        if (instrument_.Alive is not { } instrument)
            return;
        // Centres the button in the box: (200 - 96) * 0.5 puts it 52 from the left edge.
        float x = (int)UIPosition.X + (int)((BOX_SIZE.X - UI_WIDTH) * 0.5f);
        float y = (int)UIPosition.Y + 20f;
        gui.Box(UIPosition.X, UIPosition.Y, BOX_SIZE, instrument.AssetName);
        if (gui.Button(x, y, UI_WIDTH, UI_HEIGHT, "Play"))
        {
            volume_ = 1f;
            instrument.Play();
        }

        if (instrument.State == DWAL_SOUND_STATE.PLAYING)
            gui.Label(x, y + UI_HEIGHT, UI_WIDTH, UI_HEIGHT, instrument.QuantizedTiming.ToString());
    }
}
