/*
 * Fills the dialog from three sizes in its opening event: the basic data, the voices and the story
 * images. OnInitialize either asks about voices or merely announces what will come, depending on
 * the saved option and on whether there are voices to fetch. Radio events change the choice and
 * refresh the total. On [YES], OnQuery puts the choice into the event for the caller and stores it
 * if it was really asked.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.GlobalSettings.Option;

namespace Paperlight;

/// <summary>
/// Asks before a feature that needs more data, and lets the player choose whether stories speak. It answers with that choice, and
/// remembers it when asked to.
/// </summary>
public class DownloadAdditionContents : DownloadDialog
{
    private const string ChoiceKey = "DownloadAdditionContents_radio";

    /// <summary>Asks about voices.</summary>
    public RectTransform? rt_YesVoiceCheck;

    /// <summary>Only tells what will be downloaded.</summary>
    public RectTransform? rt_NoVoiceCheck;

    /// <summary>Nothing has to be downloaded.</summary>
    public RectTransform? rt_StorySkipCheck;

    /// <summary>The second one stands for voices.</summary>
    public SwitcherGroup? swt_RadioGroup;

    /// <summary>Does not ask again.</summary>
    public ToggleEx? tgl_Voice;

    public SceneObject? go_MiddleMessage2;
    public SceneObject? go_BottomWarning2;
    public TextEx? txt_DataSize2;
    public TextEx? txt_DataSize3;

    /// <summary>Closes the dialog, which no tutorial allows.</summary>
    public ButtonEx? btn_Button3;

    // The options will delete what is downloaded now.
    public SceneObject? go_YesBottomWarning;
    public SceneObject? go_YesVoiceBottomWarning;
    public SceneObject? go_YesStoryImgBottomWarning;
    public SceneObject? go_NoBottomWarning;
    public SceneObject? go_NoVoiceBottomWarning;
    public SceneObject? go_NoStoryImgBottomWarning;

    private long dataSize;
    private long dataSizeVoice;
    private long dataSizeStoryImage;
    private bool isVoiceDownload;
    private bool isStoryImageDownload;
    /// <summary>
    /// True only if the player was asked in this dialog. Otherwise the answer follows from the
    /// option and must not be stored as a choice.
    /// </summary>
    private bool isConfirmVoice;

    private static GlobalSettings.Option Option => GlobalSettings.instance.option;

    private static bool IsTutorial => TutorialManager.isValid && TutorialManager.instance.isTutorial;

    /// <summary>
    /// Images count whenever there are any, voices only while chosen. With 100 basic, 30 for voices
    /// and 20 for images the total is 150, or 120 without voices.
    /// </summary>
    public void UpdateDataSize()
    {
        long total = dataSize + (isVoiceDownload ? dataSizeVoice : 0) + (isStoryImageDownload ? dataSizeStoryImage : 0);
        SetDataSizeText(txt_DataSize, total);
        SetDataSizeText(txt_DataSize2, total);
        SetDataSizeText(txt_DataSize3, total);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        (dataSize, dataSizeVoice, dataSizeStoryImage) = (ev.GetLong(0), ev.GetLong(1), ev.GetLong(2));
        // Must be known before Announce and UpdateDataSize, which both read it.
        isStoryImageDownload = dataSizeStoryImage > 0;
        var wish = (SystemVoiceDownloadType)Option.systemVoiceDownload;
        // With no voices to fetch, or a lasting choice already made, there is no question and
        // Announce takes over.
        isConfirmVoice = dataSizeVoice > 0 && wish == SystemVoiceDownloadType.Confirm;
        Show(rt_YesVoiceCheck, isConfirmVoice);
        if (isConfirmVoice)
            AskAboutVoices();
        else
            Announce(dataSizeVoice > 0 && wish == SystemVoiceDownloadType.AlwaysDownload);
        UpdateDataSize();
        TemplateParts.Show(btn_Button3, !IsTutorial);
        Warn(go_YesBottomWarning, go_YesVoiceBottomWarning, go_YesStoryImgBottomWarning);
        Warn(go_NoBottomWarning, go_NoVoiceBottomWarning, go_NoStoryImgBottomWarning);
        return null;
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Radio":
                if (swt_RadioGroup != null)
                {
                    swt_RadioGroup.activeSwitcherIndex = ev.id;
                    // Read back from the group, so the answer matches what the group holds. Index
                    // 1 means voices.
                    isVoiceDownload = swt_RadioGroup.activeSwitcherIndex == 1;
                }

                UpdateDataSize();
                return true;
            // During a tutorial the event is swallowed here and the base class does not get to
            // handle it.
            case "BLOCKER" when IsTutorial:
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    protected override void OnQuery(PageEvent ev)
    {
        if (ev.name == "[YES]")
        {
            // Appended as 1 or 0 before the base class handles the query, so the answer is in the
            // event by then.
            ev.ints.Add(isVoiceDownload ? 1 : 0);
            if (isConfirmVoice)
                Remember();
        }

        base.OnQuery(ev);
    }

    private static void Show(EngineObject? part, bool isShown)
    {
        // A component is switched through the object it sits on; null is passed over.
        if (part is SceneObject obj)
            obj.SetActive(isShown);
        else if (part is Component component)
            component.SceneObject.SetActive(isShown);
    }

    private static void Warn(SceneObject? warning, SceneObject? ofVoices, SceneObject? ofImages)
    {
        if (warning == null)
            return;
        // The frame appears if either kind will be deleted, and each line inside it only for its
        // own kind.
        warning.SetActive(Option.systemVoiceDelete || Option.systemStoryImgDelete);
        Show(ofVoices, Option.systemVoiceDelete);
        Show(ofImages, Option.systemStoryImgDelete);
    }

    private void AskAboutVoices()
    {
        Show(rt_NoVoiceCheck, false);
        Show(rt_StorySkipCheck, false);
        // Starts unticked, so a lasting choice needs a fresh tick each time.
        if (tgl_Voice != null)
            tgl_Voice.IsOn = false;
        // Stands if there is no radio group: voices are then fetched.
        isVoiceDownload = true;
        if (swt_RadioGroup == null)
            return;
        // The last confirmed index is preselected, or the configured default if none was stored.
        int choice = Preferences.GetInt(ChoiceKey, OutGameSettings.instance.uiSettings.downloadDialogVoiceDefaultIndex);
        isVoiceDownload = choice == 1;
        swt_RadioGroup.activeSwitcherIndex = choice;
    }

    private void Announce(bool hasVoices)
    {
        isVoiceDownload = hasVoices;
        Show(rt_NoVoiceCheck, hasVoices || isStoryImageDownload);
        Show(go_MiddleMessage2, hasVoices);
        // Exactly one of the two panels shows, by voices and images alone. Images without voices
        // give the first panel, with its middle message hidden.
        Show(rt_StorySkipCheck, !hasVoices && !isStoryImageDownload);
    }

    private void Remember()
    {
        // The index is kept on every confirmed question and only preselects the next one. The
        // option below needs the tick.
        if (swt_RadioGroup != null)
            Preferences.Set(ChoiceKey, swt_RadioGroup.activeSwitcherIndex);
        if (tgl_Voice is not { IsOn: true })
            return;
        // The option is no longer Confirm after this, so the next dialog goes to Announce instead
        // of asking.
        Option.systemVoiceDownload = (int)(isVoiceDownload ? SystemVoiceDownloadType.AlwaysDownload : SystemVoiceDownloadType.AlwaysNone);
        GlobalSettings.instance.SaveOption();
        Preferences.Flush();
    }
}
