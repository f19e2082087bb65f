/*
 * Loads the setting for the pages, then the container that it names, hands both to PageManager and
 * at last puts the screen with tips below its canvas. Each load needs the result of the one
 * before, hence the separate waits.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Which pages there are, and what is shown while something is downloaded.</summary>
public partial class AppInitializer
{
    private const string PageFolder = "xor/all/resident_settings/";
    private const string DefaultPages = "pagescene";
    private const string TipsScreen = "xor/one/ui_prefab/downloadtipsscreen";

    /// <summary>Ends when pages can be opened. They need the canvases of the user interface.</summary>
    private IEnumerator LoadPages()
    {
        var loader = SceneObject.Add<AssetLoader>();
        var settings = loader.Load<PageSceneSettings>(new AssetPath(PageFolder + "pagescenesettings"));
        yield return loader.DoWait();

        var setting = settings.GetAsset<PageSceneSettings>() is { } found ? found.GetCombineSetting() : null;
        // Without a setting, or without a name in it, the default container is taken.
        var container = loader.Load<PageSceneContainer>(new AssetPath(PageFolder + (setting?.useAssetBundleName ?? DefaultPages)));
        yield return loader.DoWait();

        // Without a container the pages and the tips are left out, but the routine still ends, so
        // the start goes on.
        if (container.GetAsset<PageSceneContainer>() is { } pages)
        {
            PageManager.instance.Initialize(pages, setting);
            yield return PageManager.instance.loader.DoWait();
            var tips = loader.LoadAndInstantiate<SceneObject>(new AssetPath(TipsScreen), PageManager.instance.blockerCanvas.transform);
            yield return loader.DoWait();
            if (DownloadManager.isValid && tips.instantiatedObject is { } screen)
                DownloadManager.instance.downloadTips = screen.Get<DownloadTipsScreen>();
        }

        // Stands after the last wait, since the loader has to live until its loads have ended.
        Destroy(loader);
    }
}
