using System.Globalization;
using Engine;

namespace DWAL;

/// <summary>The base of the panels for tuning: each says anew in every frame what it shows.</summary>
public abstract class DwalPanel : Component
{
    private PanelControls? controls;

    /// <summary>Whether places are on the virtual screen of the <see cref="GUIScreenSizeFitter"/>, and not on the real one.</summary>
    protected virtual bool IsFitted => true;

    protected abstract void Draw(PanelControls gui);

    protected static string Format(float value) => value.ToString("F2", CultureInfo.InvariantCulture);

    protected override void OnFrame()
    {
        // Further down there may be a canvas, whose camera and order it would take.
        controls ??= new PanelControls(Transform.Root);
        if (IsFitted)
            GUIScreenSizeFitter.BeginGUI();
        try
        {
            controls.Begin(GUIScreenSizeFitter.Matrix);
            Draw(controls);
            controls.End();
        }
        finally
        {
            if (IsFitted)
                GUIScreenSizeFitter.EndGUI();
        }
    }

    protected override void OnEnabled() => controls?.Show(true);

    protected override void OnDisabled() => controls?.Show(false);

    protected override void OnDestroyed() => controls?.Destroy();
}
