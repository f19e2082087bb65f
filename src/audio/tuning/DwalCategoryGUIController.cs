/*
 * Draws a row of controls for each category, which act on it at once; the list is filled in
 * OnStarted, before there is anything to draw.
 */
namespace DWAL;

/// <summary>A mixer: the volume of each category.</summary>
public class DwalCategoryGUIController : DwalPanel
{
    private readonly DwalCategoryList categoryList_ = new();

    protected override void OnStarted() => categoryList_.Iniatilize();

    protected override void Draw(PanelControls gui)
    {
        for (int i = 0; i < categoryList_.Count; i++)
        {
            var category = categoryList_.Item(i)!;
            float y = 8f + 40f * i;
            // A local copy, because a property cannot be passed by reference; it is written back
            // only when the slider reports a change.
            float volume = category.Volume;
            gui.Label(8f, y, 160f, 32f, $"Category : {category.Name}");
            gui.Label(176f, y, 96f, 32f, $"Volume | {Format(volume)}");
            if (gui.Slider(272f, y + 4f, 120f, 32f, ref volume))
                category.Volume = volume;
            if (gui.Button(400f, y, 96f, 32f, "Suspend"))
                category.Suspend();
            if (gui.Button(504f, y, 96f, 32f, "Resume"))
                category.Resume();
        }
    }
}
