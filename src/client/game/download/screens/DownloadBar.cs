/*
 * Draws download progress as a gauge and a percentage. On creation it registers itself with
 * DownloadManager, through which other screens reach it, and it withdraws when destroyed. In
 * automatic mode OnFrame reads the load progress and shows or hides the bar; otherwise callers
 * drive it with SetVisible and SetProgress.
 */
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Shows how far a download has come, by itself unless somebody else leads it.</summary>
public class DownloadBar : Component
{
    public bool autoVisibleMode = true;
    public SceneObject? go_Base;

    /// <summary>From 0 to 1.</summary>
    public SliderEx? sld_Gauge;

    public TextEx? txt_ProgressText;

    public void SetVisible(bool is_visible)
    {
        TemplateParts.Show(go_Base, is_visible);
        SetProgress(0f);
    }

    public void SetProgress(float progress)
    {
        if (sld_Gauge != null)
            sld_Gauge.Value = progress;
        // The invariant culture keeps the decimal point the same everywhere: 0.5 gives "50.00%".
        TemplateParts.Write(txt_ProgressText, string.Create(CultureInfo.InvariantCulture, $"{progress * 100f:0.00}%"));
    }

    protected override void OnCreated()
    {
        if (DownloadManager.isValid)
            DownloadManager.instance.downloadBar = this;
        TemplateParts.Show(go_Base, false);
    }

    protected override void OnFrame()
    {
        if (!autoVisibleMode || go_Base == null)
            return;
        float progress = AssetLoadManager.isValid && AssetLoadManager.instance.isLoading
            ? AssetLoadManager.instance.loadInfo.downloadProgress : 0f;
        // Both ends are left out, so the bar is hidden at exactly 0, at 1, and when nothing loads.
        bool isDownloading = progress is > 0f and < 1f;
        if (go_Base.Active != isDownloading)
            go_Base.SetActive(isDownloading);
        if (isDownloading)
            SetProgress(progress);
    }

    protected override void OnDestroyed()
    {
        if (DownloadManager.isValid)
            DownloadManager.instance.downloadBar = null;
    }
}
