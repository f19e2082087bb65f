using System.Collections;
using System.Linq;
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

    /// <summary>What stands on each tab: settings with up to three choices on the first, volumes on the second.</summary>
    private static readonly Row[][] rows =
    [
        [new((int)OptionItem.InGame_Quality, GlobalSettings.IngameQuality)],
        [new((int)OptionItem.Volume_BGM, GlobalSettings.VolumeBGM),
            new((int)OptionItem.Volume_SE, GlobalSettings.VolumeSE, GlobalSettings.VolumeVoice)],
    ];

    /// <summary>The rows of each tab, as numbers of their texts.</summary>
    public static readonly int[][] OptionStringIndex = [.. rows.Select(static tab => tab.Select(static row => row.Text).ToArray())];

    public SwitcherGroup swt_Tabs = null!;

    /// <summary>One for each tab.</summary>
    public DynamicList[] lst_Contents = [];

    public SceneObject go_ResetButton = null!;

    /// <summary>Kept, since a restart of the game takes it away before this page.</summary>
    private readonly GlobalSettings settings = GlobalSettings.instance;

    private Display display;

    /// <summary>
    /// The kind of volume after those with a slider of their own: that of the sounds moves it too. It has a default and a sample.
    /// </summary>
    private static int Voice => rows[(int)Display.Volume].Length;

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

    /// <summary>What the player has chosen in a row.</summary>
    internal static int GetValue(Display tab, int row) => rows[(int)tab][row].Values[0].Get(GlobalSettings.instance.option);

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
        battle.Initialize(rows[(int)Display.InGame].Length);
        volume.OnCreateItemCallback =
            (item, index, _, _) => ((OptionSliderListItem)item).Initialize(Display.Volume, index, OnSliderValueChanged);
        volume.Initialize(rows[(int)Display.Volume].Length);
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
        var kept = display switch
        {
            Display.Volume => rows[(int)Display.Volume].SelectMany(static row => row.Values),
            Display.System => GlobalSettings.SystemOptions,
            _ => [],
        };
        foreach (var each in kept)
            each.Set(Values, each.Default(settings));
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
                if (display == Display.InGame && ev.id / 100 is var row && row >= 0 && row < rows[(int)display].Length)
                    rows[(int)display][row].Values[0].Set(Values, ev.id % 100);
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
        foreach (var kept in kind == Voice ? [GlobalSettings.VolumeVoice] : rows[(int)Display.Volume][kind].Values)
            kept.Set(Values, value);
    }

    /// <param name="Text">Its place among the texts of its tab.</param>
    /// <param name="Values">What it changes, all to the same number; it shows the first.</param>
    private sealed record Row(int Text, params GlobalSettings.Kept[] Values);
}
