/*
 * Loads the templates a page lists, tells when they are ready, and gives them back when the page
 * goes. One loader on the page's canvas serves the whole list, and each template gets a pooled
 * LoadObject in the page's data. The first template is the page itself and is instantiated; the
 * rest are only loaded, for later use by name.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The templates of a page, held by a loader on its canvas for as long as the page is there.</summary>
public partial class PageContext
{
    /// <summary>The template that stands in for another one in this version.</summary>
    public static string PagePrefabsConvertName(string name) =>
        PageManager.isValid && PageManager.instance.pagesceneSetting is { } setting ? setting.GetPrefabSwapName(name) : name;

    /// <summary>
    /// The swap comes before the lower-casing, since the swap is looked up by the authored name.
    /// Without a swap, HomeTop becomes hometop.
    /// </summary>
    internal static AssetPath GetTemplatePath(string name) =>
        new(AssetPacking.one, AssetEncrypt.xor, "ui_prefab", PagePrefabsConvertName(name).ToLowerInvariant());

    protected override void LoadPagePrefabs(PageHierarchy.Data data)
    {
        // The page data must be set by now; a page without templates gets no loader.
        var prefabs = data.pageData!.prefabs;
        if (prefabs.Length == 0)
            return;
        var loader = data.canvasItem.sceneObject.Add<AssetLoader>();
        var flags = AssetLoadFlag.UseBundle | (isPreferential ? AssetLoadFlag.Preferential : 0);
        for (int i = 0; i < prefabs.Length; i++)
        {
            var load = LoadObject.Get();
            // Holds the swapped name, which is why Page.GetPrefab tries the converted name when
            // the authored one finds nothing.
            load.name = PagePrefabsConvertName(prefabs[i].name);
            load.loader = loader;
            data.loadObjects.Add(load);
            var path = GetTemplatePath(prefabs[i].name);
            // Index 0 must stay the main template, because GetMainObject reads the front entry.
            load.obj = i == 0
                ? loader.LoadAndInstantiate<SceneObject>(path, null, -1, flags)
                : loader.Load<SceneObject>(path, flags);
        }
    }

    protected override bool IsLoadingPagePrefabs(PageHierarchy.Data data)
    {
        // Asking the front entry is enough, as the entries share one loader. With no such entry
        // there is nothing to wait for.
        if (data.loadObjects.Front is not LoadObject { loader: { } loader })
            return false;
        // A page that is not preferential also waits for the context's other assets.
        return loader.isLoading || (!isPreferential && IsLoadingAssets());
    }

    /// <summary>
    /// Null while the front entry has no load or its asset is missing.
    /// </summary>
    protected override SceneObject? GetMainObject(PageHierarchy.Data data) =>
        (data.loadObjects.Front as LoadObject)?.obj?.GetAsset<SceneObject>();

    protected override void OnReleaseHierarchyData(PageHierarchy.Data data)
    {
        for (int i = 0; i < data.loadObjects.Count; i++)
        {
            var load = data.loadObjects.datas[i] as LoadObject;
            // Release works on the local variable, so the slot is cleared separately; otherwise
            // the list would still point to an object that the pool may hand out again.
            LoadObject.Release(ref load);
            data.loadObjects.datas[i] = null;
        }
    }

    /// <summary>One loaded template. The loader holds what it brought.</summary>
    public sealed class LoadObject : PoolableObject<LoadObject>, PageHierarchy.ILoadObject
    {
        public string name = "";
        public AssetLoadObject? obj;
        public AssetLoader? loader;

        public string GetName() => name;

        public SceneObject? GetPrefab() => obj?.asset?.obj as SceneObject;

        /// <summary>
        /// Drops the references, so that a pooled entry neither keeps the old page's assets
        /// reachable nor shows them to its next user.
        /// </summary>
        public override void OnPool()
        {
            name = "";
            obj = null;
            loader = null;
        }
    }
}
