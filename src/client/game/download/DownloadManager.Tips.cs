/*
 * Shows and hides what the player looks at while data is fetched. ShowTips picks by the Shown
 * value of the plan: the tips, the download screen, or nothing. It is reached from Cover once the
 * screen is dark, or from OnFade if SetStartTips was called before. HideTips undoes either kind
 * and runs on fade in, so is_showTips spans one covered phase.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the player sees while something is fetched.</summary>
public partial class DownloadManager
{
    private const string TipsInGame = "IN_GAME";
    private const string TipsInPrologue = "TUTORIAL_PROLOGUE";

    private SceneObject? downloadScreen;

    /// <summary>Tips appear as soon as the screen is covered.</summary>
    private bool is_loadInGame;
    private bool is_showTips;

    /// <summary>Has tips appear when the screen is covered the next time.</summary>
    public void SetStartTips() => is_loadInGame = true;

    /// <summary>
    /// The request is used up by the first fade out, so later fades show no tips unless
    /// SetStartTips is called again.
    /// </summary>
    public void OnFade(bool fadeOut)
    {
        if (!fadeOut)
        {
            HideTips();
        }
        else if (is_loadInGame)
        {
            is_loadInGame = false;
            StartRoutine(ShowTips(CheckAndLoadType.StartStory));
        }
    }

    public IEnumerator ShowTips(CheckAndLoadType type)
    {
        if (is_showTips)
            yield break;
        // Set before the first wait, so a second call during the same cover, such as Cover after
        // OnFade, ends at once.
        is_showTips = true;
        switch (plans[(int)type].Shown)
        {
            case Shown.Tips when downloadTips is { } tips:
                bool isPrologue = TutorialManager.isValid && TutorialManager.instance.isPrologueBeforeHome;
                tips.SetTips(isPrologue ? TipsInPrologue : TipsInGame);
                break;
            case Shown.Nothing:
                // This also clears is_showTips again, so a later call is not turned away.
                HideTips();
                break;
            case Shown.Screen:
                yield return ShowScreen();
                break;
        }
    }

    public void HideTips()
    {
        is_showTips = false;
        if (downloadTips is { } tips)
            tips.Hide();
        if (downloadScreen is not { } screen)
            return;
        // The bar position is reset through the screen's own content, so this has to come before
        // the screen is destroyed.
        if (screen.Get<DownloadScreen>() is { } content)
            content.ResetBarPos();
        Destroy(screen);
        downloadScreen = null;
    }

    /// <summary>The characters introduce themselves, out of the newest data.</summary>
    private IEnumerator ShowScreen()
    {
        Destroy(downloadScreen);
        // The bar stays hidden and under manual control until the screen stands, then both are
        // undone below.
        SetBarAutomatic(false);
        if (downloadBar is { } bar)
            bar.SetVisible(false);
        var newest = AssetLoadFlag.ReferenceReserve;
        screenLoader.Load<CharaProfileDataContainer>(new AssetPath("xor/one/container/charaprofiledata"), newest);
        var load = screenLoader.LoadAndInstantiate<SceneObject>(
            new AssetPath("xor/one/ui_prefab/downloadscreen"), PageManager.instance.blockerCanvas.transform, -1, newest);
        screenLoader.Load<EngineObject>(new AssetPath($"xor/one/se/{SoundSettings.instance.SE.buttonTap}_m.sab"));
        // One wait covers all three loads, so the profile data and the tap sound are requested
        // along with the screen.
        yield return screenLoader.DoWait();

        downloadScreen = load.instantiatedObject;
        if (downloadScreen is { } made && made.Get<DownloadScreen>() is { } content)
        {
            // While its canvas is hidden it does not begin, and nobody could see it either.
            while (content != null && !content.isInit && made.ActiveInScene)
                yield return null;
        }

        if (downloadBar is { } shown)
            shown.SetVisible(true);
        SetBarAutomatic(true);
    }
}
