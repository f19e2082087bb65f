using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Asks for the name of the character that the player looks for.</summary>
public class MemoriesLyrinBookFilter : Page
{
    public InputFieldEx txt_FilterName = null!;

    /// <summary>Off to see all characters again.</summary>
    public ToggleEx tgl_NameFilter = null!;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        txt_FilterName.Text = MemoriesLyrinBookSelect.filterName;
        return base.OnPretreat(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "[YES]")
            MemoriesLyrinBookSelect.filterName = tgl_NameFilter.IsOn ? txt_FilterName.Text : "";
        return base.OnEvent(ev);
    }
}
