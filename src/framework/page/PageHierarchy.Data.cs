using Engine;
using Quarn.Collections;

namespace Quarn;

public partial class PageHierarchy
{
    /// <summary>What a context loaded for one template of a page.</summary>
    public interface ILoadObject
    {
        string GetName();

        /// <summary>None when it could not be loaded.</summary>
        SceneObject? GetPrefab();
    }

    /// <summary>One open page.</summary>
    public class Data : PoolableObject<Data>
    {
        /// <summary>One for each template of the page, in the same order.</summary>
        public readonly List<ILoadObject?> loadObjects = new();

        /// <summary>The name under which it was opened.</summary>
        public string name = "";

        public int uiSortID;
        public PageContextBase? context;
        public PageBase? page;
        public PageData? pageData;
        public PageSceneData? sceneData;
        public CanvasItem canvasItem;

        /// <summary>By the template's name, or what follows its last "/".</summary>
        public ILoadObject? GetLoadObject(string name)
        {
            var prefabs = pageData?.prefabs ?? [];
            for (int i = 0; i < prefabs.Length && i < loadObjects.Count; i++)
            {
                if (prefabs[i].IsNamed(name))
                    return loadObjects.datas[i];
            }

            return null;
        }

        public override void OnPool()
        {
            context?.OnReleaseHierarchyData(this);
            name = "";
            uiSortID = 0;
            context = null;
            page = null;
            pageData = null;
            sceneData = null;
            canvasItem = default;
            loadObjects.Clear();
        }
    }
}
