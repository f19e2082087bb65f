using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The player's settings, a list for each tab. A change counts at once, and is stored when the page goes, whichever way that happens.
/// </summary>
public class Option : Page
{
    public const int VOL_MIN = 0;
    public const int VOL_MAX = 10;

    /// <summary>The kind of volume without a slider of its own: that of the sounds moves it too. It has a default and a sample.</summary>
    private const int Voice = 2;

    /// <summary>The rows of each tab, as numbers of their texts.</summary>
    public static readonly int[][] OptionStringIndex = [[0], [0, 1]];

    public SwitcherGroup swt_Tabs = null!;

    /// <summary>One for each tab.</summary>
    public DynamicList[] lst_Contents = [];

    public SceneObject go_ResetButton = null!;

    /// <summary>Kept, since a restart of the game takes it away before this page.</summary>
    private readonly GlobalSettings settings = GlobalSettings.instance;

    private Display display;

    public enum Display
    {
        InGame,
        Volume,
        System,
    }

    /// <summary>The rows of the tabs.</summary>
    public enum OptionItem
    {
        InGame_Quality = 0,
        sizeof_InGame = 1,

        Volume_BGM = 0,
        Volume_SE = 1,
        sizeof_Volume = 2,
    }

    private GlobalSettings.Option Values => settings.option;

    /// <summary>The text of a row: of its title, or of what comes after that.</summary>
    internal static string GetText(Display tab, int row, int part = 0) =>
        Utility.Text("option", (int)tab * 1000 + OptionStringIndex[(int)tab][row] * 100 + part);

    public void Initialize()
    {
        display = Display.InGame;
        swt_Tabs.activeSwitcherIndex = 0;
        Set();
        ChangeDisplay(Display.InGame);
    }

    /// <summary>Builds the lists.</summary>
    public void Set()
    {
        var (battle, volume) = (lst_Contents[(int)Display.InGame], lst_Contents[(int)Display.Volume]);
        battle.OnCreateItemCallback = static (item, _, _, _) => ((OptionRadioListItem)item).display = Display.InGame;
        battle.Initialize((int)OptionItem.sizeof_InGame);
        volume.OnCreateItemCallback = (item, index, _, _) => ((OptionSliderListItem)item).Initialize(Display.Volume, index, OnSliderValueChanged);
        volume.Initialize((int)OptionItem.sizeof_Volume);
    }

    public void ChangeDisplay(Display tab)
    {
        display = tab;
        swt_Tabs.activeSwitcherIndex = (int)tab;
        for (int i = 0; i < lst_Contents.Length; i++)
            lst_Contents[i].SceneObject.SetActive(i == (int)tab);
        go_ResetButton.SetActive(tab == Display.Volume);
    }

    public void SetDefault()
    {
        var defaults = settings.optionDefault;
        switch (display)
        {
            case Display.Volume:
                Values.volumeBGM = defaults.volumeBGM;
                Values.volumeSE = defaults.volumeSE;
                Values.volumeVoice = defaults.volumeVoice;
                break;
            case Display.System:
                Values.systemVoiceDownload = defaults.systemVoiceDownload;
                Values.systemVoiceDelete = defaults.systemVoiceDelete;
                Values.systemStoryImgDownload = defaults.systemStoryImgDownload;
                Values.systemStoryImgDelete = defaults.systemStoryImgDelete;
                Values.systemNoticeFreeQuestPoint = defaults.systemNoticeFreeQuestPoint;
                break;
        }

        Set();
    }

    public void SetMin(int kind) => SetVolume(kind, VOL_MIN);

    public void SetMax(int kind) => SetVolume(kind, VOL_MAX);

    public void OnSliderValueChanged(int kind, float value)
    {
        if (display != Display.Volume)
            return;
        SetVolume(kind, (int)value);
        if (kind == Voice && OutGameSettings.instance.uiSettings.optionVoiceVolumeSampleID is not 0 and var sample)
            SoundManagerEx.instance.PlayVoiceChara(sample, SoundManagerEx.VoiceCharaFlag.PlaySingleOn);
        Apply();
    }

    /// <summary>Has the rows show the options as they are.</summary>
    public void Apply() => lst_Contents[(int)display].UpdateAllItem(true);

    public void Save()
    {
        settings.SaveOption();
        if (!Preferences.Flush() && PageManager.isValid)
            PageManager.instance.StartRoutine(SaveWhenQuiet());
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Initialize();
        return base.OnInitialize(ev);
    }

    protected override void OnDestroyed()
    {
        Save();
        base.OnDestroyed();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Tab":
                ChangeDisplay((Display)ev.id);
                return true;
            case "Radio":
                if (display == Display.InGame && ev.id / 100 == (int)OptionItem.InGame_Quality)
                    Values.ingameQuality = ev.id % 100;
                Apply();
                return true;
            case "Min" or "Max" when display == Display.Volume:
                if (ev.name == "Min")
                    SetMin(ev.id);
                else
                    SetMax(ev.id);
                Set();
                Apply();
                return true;
            case "Min" or "Max":
                return true;
            case "[RESET]":
                SetDefault();
                Apply();
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    /// <summary>The dialog that tells of it would hold up the change that takes this page away.</summary>
    private static IEnumerator SaveWhenQuiet()
    {
        while (!PageManager.instance.isQuiet)
            yield return null;
        GameScreens.Current.SavePreferences();
    }

    private void SetVolume(int kind, int value)
    {
        switch (kind)
        {
            case (int)OptionItem.Volume_BGM:
                Values.volumeBGM = value;
                break;
            case (int)OptionItem.Volume_SE:
                Values.volumeSE = Values.volumeVoice = value;
                break;
            case Voice:
                Values.volumeVoice = value;
                break;
        }
    }
}
