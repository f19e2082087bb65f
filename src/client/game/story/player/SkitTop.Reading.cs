using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>How the player reads: by themselves or not, what was said, and the scene alone.</summary>
public partial class SkitTop
{
    private const string AutoKey = "SkitAuto";

    public SceneObject? go_IconAuto;
    public SceneObject? go_MenuBtn;
    public SceneObject? go_MenuBase;
    public SceneObject? go_NextBtn;
    public SceneObject? go_Blocker;

    private bool isLogView;
    private bool isHide;

    /// <summary>The window with the words was seen before it was hidden.</summary>
    private bool frontFlag = true;

    /// <summary>So was a question, or a guide.</summary>
    private bool choiceFlag;

    /// <summary>Stories read on by themselves. It is kept for the next one.</summary>
    public static bool autoFlag
    {
        get => Preferences.GetInt(AutoKey) != 0;
        set => Preferences.Set(AutoKey, value ? 1 : 0);
    }

    /// <summary>The button that opens the menu.</summary>
    public SceneObject? skipMenuButton => go_MenuBtn;

    /// <summary>Has the page wait for a tap.</summary>
    public void WaitBlocker() => words.WaitForTap();

    private void SetAuto(bool on, bool tweenMenu)
    {
        if (GlobalSettings.isValid)
            GlobalSettings.instance.SetSleepTimeout(on, GlobalSettings.SleepMask.skit);
        if (!words.SetAuto(on))
            return;
        if (on && tweenMenu)
            menu.Toggle();
        autoFlag = on;
    }

    private static void Finish(SceneObject? part, string movement)
    {
        if (part == null || TweenGroup.Find(part, movement) is not { isPlaying: true } group)
            return;
        group.FinishImmediate(true);
        group.StopTweens();
    }

    private void OpenLog(PageEvent ev)
    {
        isLogView = true;
        ev.ints.Add(scriptId);
        ev.objects.Add(words.Said);
        HideWindow();
        words.StopVoice();
        hierarchyData!.context!.Change("SkitLog", ev);
    }

    private void HideAll()
    {
        isHide = true;
        HideWindow();
        Show(go_NextBtn, false);
    }

    private void ShowWindow()
    {
        isHide = isLogView = false;
        Resume();
        if (choiceFlag)
            Show(c_Choice, true);
        menu.ShowButton(!choiceFlag);
        choiceFlag = false;
        Show(go_IconAuto, words.IsAuto);
        SwitchUI(frontFlag);
    }

    /// <summary>The scene stands still without its window.</summary>
    private void HideWindow()
    {
        Pause();
        menu.Close();
        choiceFlag = guide.IsShown;
        Show(c_Choice, false);
        menu.ShowButton(false);
        Show(go_IconAuto, false);
        frontFlag = go_Front is { Active: true };
        SwitchUI(false);
    }

    private void Pause()
    {
        words.Rest();
        if (Scripter.Alive is { } scripter)
            scripter.Pause();
    }

    /// <summary>A script that is being skipped does not go on.</summary>
    private void Resume()
    {
        if (!isDoSkip && Scripter.Alive is { } scripter)
            scripter.Resume();
    }
}
