/*
 * Page that turns the byte count in the event's first long into a megabyte text, with a static
 * formatter that derived dialogs use for their own totals.
 */
using System.Collections;
using System.Globalization;
using Quarn;

namespace Paperlight;

/// <summary>Says how much there is to download.</summary>
public class DownloadDialog : Page
{
    private const float Megabyte = 1 << 20;
    private const float Least = 0.1f;

    public TextEx? txt_DataSize;

    /// <summary>In megabytes; a little never looks like nothing.</summary>
    public static void SetDataSizeText(TextEx? ui_text, long data_size)
    {
        if (ui_text == null)
            return;
        float size = data_size / Megabyte;
        // Only sizes above zero are raised: 10,240 bytes, about 0.01 MB, shows as 0.1, while 0
        // bytes shows as 0.
        if (data_size > 0)
            size = float.Max(size, Least);
        ui_text.Content = string.Create(CultureInfo.InvariantCulture, $"( {size:0.#} MB )");
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        SetDataSizeText(txt_DataSize, ev.GetLong(0));
        return base.OnInitialize(ev);
    }
}
