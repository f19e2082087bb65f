/*
 * Draws a reset button and below it one button for each preset, with an arrow beside the one last
 * pressed here.
 */
namespace DWAL;

/// <summary>Chooses an effect preset.</summary>
public class DwalEffectPresetGUIController : DwalPanel
{
    private const int PerColumn = 15;

    private readonly DwalEffectPresetList presetList_ = new();
    private int currentPresetIndex_ = -1;

    protected override void OnStarted() => presetList_.Iniatilize();

    protected override void Draw(PanelControls gui)
    {
        if (gui.Button(32f, 8f, 300f, 24f, "reset effet"))
        {
            presetList_.ResetEffectPreset();
            currentPresetIndex_ = -1;
        }

        for (int n = 0; n < presetList_.Count; n++)
        {
            if (!gui.Button(32f + Column(n), 40f + Line(n), 300f, 24f, $"set effet : {presetList_.Item(n)!.Value.Name}"))
                continue;
            presetList_.SetEffectPreset(n);
            currentPresetIndex_ = n;
        }

        gui.Label(16f + Column(currentPresetIndex_), 42f + Line(currentPresetIndex_), 24f, 24f, "▶");
    }

    private static float Column(int index) => 332f * (index / PerColumn);

    /// <summary>-1 is the line above the first, where the reset is.</summary>
    private static float Line(int index) => 32f * (index % PerColumn);
}
