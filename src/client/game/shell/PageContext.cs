using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A context of the game. It follows the commands that authors give to scenes and pages, loads their templates, and lets a change
/// wait until everything is there.
/// </summary>
public partial class PageContext : PageContextBase
{
    private const string TitleScene = "Title";
    private const string Home = "HomeTop";

    /// <summary>A new page was made: loads count until all have ended.</summary>
    private bool waitLoadingNext;

    /// <summary>In the main context the page that is shown, or empty while a pop-up lies on it.</summary>
    public string currentNormalPageName { get; private set; } = "";

    /// <summary>The page that ends a download lets the music play on.</summary>
    public bool isDownloadCompletePage { get; private set; }

    /// <summary>The context of the title, home and feature pages.</summary>
    public bool isNormal => name == "Normal";

    protected override bool isWait
    {
        get
        {
            if (IsLoadingEffects() || (waitLoadingNext && IsLoadingBusy()) || base.isWait)
                return true;
            waitLoadingNext = false;
            return false;
        }
    }

    /// <summary>Dialogs of the system and those in front of them hold up all contexts but their own two.</summary>
    protected override bool isSystemContextActive =>
        PageManager.isValid && !PageManager.instance.IsSystemContext(this)
        && (IsHeldUpBy(PageManager.instance.systemContext) || IsHeldUpBy(PageManager.instance.systemTopContext));

    public void CallFadeIn() => FadeIn();

    public IEnumerator CallDoClearMemory() => DoClearMemory();

    protected override bool IsNetworkBusy() => false;

    protected override bool IsLoadingBusy() =>
        !isPreferential && (IsLoadingAssets() || (StageObjectManager.isValid && StageObjectManager.instance.IsLoading()));

    protected override void OnBeforeChangeCancel(
        PageHierarchy.Data? nowPage, int nextPageIndex, PageData? nextPageData, PageSceneData? nextSceneData)
    {
        PageManager.instance.ClearBeforeChangeBlocker();
        if (!isNormal)
            return;
        UpdateHeader(nowPage, nextPageIndex, nextPageData, nextSceneData);
        string? scene = nextSceneData is not null ? nextSceneData.name : nowPage?.sceneData?.name;
        if (scene == TitleScene || nextPageData?.name == Home || !GameManager.isValid || !GameManager.instance.IsHomeReturn())
            return;
        Cancel();
        GameManager.instance.HomeReturnForFlag();
    }

    protected override void OnSceneChange(ref PageSceneBase? newScene)
    {
        if (!isNormal || !SoundManagerEx.isValid)
            return;
        SoundManagerEx.instance.UpdateVoiceCharaRandom();
        SoundManagerEx.instance.ClearCache();
    }

    protected override void OnAfterFadeOut(bool isSceneChange, bool isFadeOutNow)
    {
        if (!isSceneChange)
            return;
        RunBeforeCommands(currentSceneData?.commands);
        if (isNormal)
            PageManager.instance.ClearEffect();
    }

    protected override void OnPageInitialize(PageHierarchy.Data newPage)
    {
        RunBeforeCommands(newPage.pageData!.commands);
        if (isNormal)
            currentNormalPageName = newPage.pageData.name;
    }

    protected override void OnAfterClearMemory(bool isClearMemory, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data? newPage)
    {
        if (isNormal)
            Header.WhenCreated(static header => header.AfterUpdate());
        RunAfterCommands(currentSceneData?.commands, isSceneChange);
        var page = newPage ?? hierarchy.Get(nextPageIndexInPageHierarchy);
        isDownloadCompletePage = page?.pageData?.name == "DownloadComplete";
        RunAfterCommands(page?.pageData?.commands, newPage is not null);
    }

    protected override void OnPagePretreat(PageHierarchy.Data page) => waitLoadingNext = true;

    protected override void OnPageReturn(PageHierarchy.Data page)
    {
        if (isNormal)
            currentNormalPageName = hierarchy.last?.pageData is { popup: true } ? "" : page.pageData!.name;
    }

    protected override void OnChangeEnd()
    {
        if (isNormal)
            TrimHistory();
    }

    protected override IEnumerator DoClearMemory()
    {
        if (AssetLoadManager.isValid)
            AssetLoadManager.instance.cache.RequestClearCache();
        yield return base.DoClearMemory();
        while (AssetLoadManager.isValid && AssetLoadManager.instance.cache.isRequestingClearCache)
            yield return null;
    }

    protected override IEnumerator? OnClearMemory()
    {
        SceneObjectPoolBase.DeleteAllPools();
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.ClearCache();
        return null;
    }

    private bool IsLoadingEffects() => !isPreferential && EffectManager.isValid && EffectManager.instance.isLoading;

    private static bool IsLoadingAssets() =>
        AssetLoadManager.isValid && AssetLoadManager.instance.isLoading
        || InstantiateManager.isValid && InstantiateManager.instance.isRequesting;

    /// <summary>
    /// The way back never leads further than to the group of scenes before the present one. Scenes without a group do not count.
    /// </summary>
    private void TrimHistory()
    {
        var list = history.GetList();
        string group = GetGroup(history.last);
        if (group.Length == 0)
            return;
        bool hasChanged = false;
        for (int i = list.Count - 2; i >= 0; i--)
        {
            string older = GetGroup(list.datas[i]);
            if (older.Length == 0 || older == group)
                continue;
            group = older;
            if (hasChanged)
            {
                list.RemoveRange(0, i + 1);
                return;
            }

            hasChanged = true;
        }
    }

    private static string GetGroup(string? page)
    {
        if (page is null)
            return "";
        PageManager.instance.sceneContainer.FindPage(page, out var scene);
        return scene is null ? "" : SceneGroupContainer.instance.Get(scene.name)?.group ?? "";
    }
}
