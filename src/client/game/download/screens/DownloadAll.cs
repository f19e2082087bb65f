/*
 * Adds up a base download and two optional ones, voice and images, as the player ticks them.
 * OnInitialize reads the three sizes from the page event and sets the toggles to their defaults;
 * each change then runs OnChangeCheck, which refreshes the total and the button. On "[YES]"
 * OnQuery writes both choices into the event for whoever asked.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Lets the player choose what comes with everything else. It answers with both choices.</summary>
public class DownloadAll : DownloadDialog
{
    public ToggleEx? tgl_VoiceDownload;
    public ToggleEx? tgl_ImageDownload;
    public ButtonEx? btn_Button1;
    public bool enableVoiceDefault;
    public bool enableImageDefault;

    private long dataSize;
    private long dataSizeVoice;
    private long dataSizeImage;
    private bool isVoiceDownload;
    private bool isImageDownload;

    public void OnChangeCheck()
    {
        // A toggle that is not there leaves its choice at the default given in OnInitialize.
        if (tgl_VoiceDownload != null)
            isVoiceDownload = tgl_VoiceDownload.IsOn;
        if (tgl_ImageDownload != null)
            isImageDownload = tgl_ImageDownload.IsOn;
        UpdateDataSize();
    }

    public void UpdateDataSize()
    {
        // With sizes 50, 20 and 30 and only voice ticked, the total is 50 + 20 + 0 = 70.
        long total = dataSize + (isVoiceDownload ? dataSizeVoice : 0) + (isImageDownload ? dataSizeImage : 0);
        SetDataSizeText(txt_DataSize, total);
        if (btn_Button1 == null)
            return;
        btn_Button1.Interactable = total > 0;
        PyxUIUtility.ShowButtonDisable(btn_Button1);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        (dataSize, dataSizeVoice, dataSizeImage) = (ev.GetLong(0), ev.GetLong(1), ev.GetLong(2));
        isVoiceDownload = enableVoiceDefault;
        isImageDownload = enableImageDefault;
        Connect(tgl_VoiceDownload, isVoiceDownload);
        Connect(tgl_ImageDownload, isImageDownload);
        UpdateDataSize();
        return null;
    }

    /// <summary>What was chosen now is not deleted again by the options.</summary>
    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "[YES]")
        {
            ev.ints.Clear();
            ev.ints.Add(isVoiceDownload ? 1 : 0);
            ev.ints.Add(isImageDownload ? 1 : 0);
            var option = GlobalSettings.instance.option;
            // This can only clear the flag: true becomes false when voice was chosen, and false
            // stays false. Without a choice nothing changes, so the save below is skipped.
            option.systemVoiceDelete &= !isVoiceDownload;
            option.systemStoryImgDelete &= !isImageDownload;
            if (isVoiceDownload || isImageDownload)
            {
                GlobalSettings.instance.SaveOption();
                Preferences.Flush();
            }
        }

        base.OnQuery(ev);
    }

    private void Connect(ToggleEx? toggle, bool isOn)
    {
        if (toggle == null)
            return;
        // The handler comes off before the value is set. Otherwise setting the first toggle could
        // run OnChangeCheck, which would read the second toggle before it has its default.
        toggle.ValueChanged = null;
        toggle.IsOn = isOn;
        toggle.ValueChanged = _ => OnChangeCheck();
    }
}
