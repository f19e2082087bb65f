using System;
using Engine;

namespace Quarn;

/// <summary>Every screen there is: the contexts that show them, the scenes that hold them, and the ways between them.</summary>
public class PageSceneContainer : DataAsset
{
    /// <summary>The first is the main one, the last that of the system's dialogs. A context's id is its place here.</summary>
    public ContextData[] contexts = [];

    public PageSceneData?[] scenes = [];

    public PageData? FindPage(string name) => FindPage(name, out _);

    /// <summary>The first page of that name, scene by scene.</summary>
    public PageData? FindPage(string name, out PageSceneData? sceneData) =>
        Find(static (page, name) => page.name == name, name, out sceneData);

    public PageData? FindPage(Int4 guid) => FindPage(guid, out _);

    public PageData? FindPage(Int4 guid, out PageSceneData? sceneData) =>
        Find(static (page, guid) => page.guid == guid, guid, out sceneData);

    public PageSceneData? FindScene(string sceneName) => Array.Find(scenes, scene => scene?.name == sceneName);

    /// <summary>Pages are told apart by their numbers, but written by their names.</summary>
    protected override void OnLoaded()
    {
        foreach (var scene in scenes)
        {
            foreach (var page in scene?.pages ?? [])
                page.Connect();
        }
    }

    private PageData? Find<T>(Func<PageData, T, bool> isMeant, T wanted, out PageSceneData? sceneData)
    {
        foreach (var scene in scenes)
        {
            foreach (var page in scene?.pages ?? [])
            {
                if (!isMeant(page, wanted))
                    continue;
                sceneData = scene;
                return page;
            }
        }

        sceneData = null;
        return null;
    }

    [Authored]
    public class ContextData
    {
        public string name = "";

        /// <summary>Where its canvases lie among the others.</summary>
        public int uiSortID;
    }
}
