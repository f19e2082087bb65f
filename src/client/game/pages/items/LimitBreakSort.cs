using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A sheet of filters and choices of which one part is seen at a time.</summary>
public class LimitBreakSort : Page
{
    public Toggle[] tgl_Filter = [];
    public SceneObject[] go_Filter = [];
    public SwitcherGroup tgl_SortPanel = null!;
    public SceneObject[] go_Sort = [];

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "Sort")
            return base.OnEvent(ev);
        tgl_SortPanel.activeSwitcherIndex = ev.id;
        return true;
    }
}
