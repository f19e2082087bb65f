/*
 * Builds a running game screen for tests without the game's own start. The constructor adds the
 * loaders and waits for them, then the interface and background, and last compiles an XML scene
 * whose copy becomes Root. Tests reach parts by paths below Root and move time through Host.
 * Tables, a new player and a stage are added on request, the tables before the player. Loading
 * goes by steps of the host, so nothing arrives unless frames pass.
 */
using System;
using System.IO;
using System.Numerics;
using Engine;
using Engine.Testing;
using Paperlight.Tests.MasterData;
using Qel;
using Quarn;

namespace Paperlight.Tests.Gallery;

/// <summary>The shared templates on one screen, with the pictures, letters and shaders of the game, before a background.</summary>
internal sealed class Gallery : IDisposable
{
    /// <summary>
    /// The managers are components of this object or children of it, so destroying it takes them
    /// along.
    /// </summary>
    private readonly SceneObject root;
    private readonly AssetLoader loader;

    /// <param name="scene">The file beside this one that says what is on the screen.</param>
    public Gallery(string scene)
    {
        root = new SceneObject("Game");
        root.Add<InstantiateManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        // The manifest is loaded before the resident loader is added.
        StepUntil(() => !assets.isLoading);
        loader = root.Add<ResidentLoader>();
        StepUntil(() => !loader.isLoading);

        RichTextEx.Init();
        root.Add<OutGameSettings>();
        var ui = root.Add<UIManager>();
        ui.CreateBackScreen(null, null, UISystemManager.BackscreenMatchMode.Stretch);
        ui.ForceVisibleBackScreenCanvas();
        EngineObject.Instantiate(Load<SceneObject>("xor/one/ui_prefab/uitweenmanager"), root.Transform);
        Background = EngineObject.Instantiate(Resources.Load<SceneObject>("System/BackGroundManager")!, root.Transform)
            .Get<BackGroundManager>()!;
        Background.StartRoutine(Background.DoInitialize());

        var canvas = ui.canvasContainer.Get("Gallery", 5, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        Root = EngineObject.Instantiate(Compile(Repository.Find($"tests/client/gallery/{scene}.xml")), canvas.transform).Transform;
        // Two frames for the new parts to start and be laid out before a test measures them.
        Host.Step(2);
    }

    /// <summary>
    /// Initialised before the constructor's body runs, which already needs it for its first waits.
    /// </summary>
    public TestHost Host { get; } = new(1704, 960);

    public BackGroundManager Background { get; }

    public Transform Root { get; }

    public void Dispose()
    {
        // Destroyed at once and not at the end of a frame, since no frame follows once the host is
        // gone.
        EngineObject.DestroyNow(root);
        Host.Dispose();
    }

    /// <summary>
    /// A wrong path throws here instead of giving null.
    /// </summary>
    public T Get<T>(string path) where T : Component => Root.Find(path)!.SceneObject.Get<T>()!;

    /// <summary>
    /// In screen pixels, the same measure that Host.Press takes.
    /// </summary>
    public Vector2 MiddleOf(string path)
    {
        var part = (RectTransform)Root.Find(path)!;
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(part.TransformPoint(new Vector3(part.Rect.Center, 0f)));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>
    /// Steps the host until the load is over, so time passes for all that is on the screen. A
    /// missing asset throws with its path.
    /// </summary>
    public T Load<T>(string path) where T : EngineObject
    {
        var found = loader.Load<T>(new AssetPath(path));
        StepUntil(() => !found.isLoading);
        var asset = found.GetAsset<T>();
        return asset != null ? asset : throw new FileNotFoundException(path);
    }

    /// <summary>Adds the tables of the game. Gives what holds its managers.</summary>
    public SceneObject AddTables()
    {
        var tables = root.Add<ContainerLoader>();
        StepUntil(() => !tables.isLoading);
        return root;
    }

    /// <summary>Adds the cards of a new player, once there are tables.</summary>
    public CardInventoryManager AddNewPlayer()
    {
        // The settings and managers are there before InitializeUserData, whose result tells
        // whether a player could be made.
        EngineObject.Instantiate(Load<SceneObject>("xor/one/settings/offline_settings"), root.Transform);
        root.Add<HttpClient>();
        root.Add<Network>();
        root.Add<ItemManager>();
        root.Add<CardManager>();
        root.Add<DeckManager>();
        var inventory = root.Add<CardInventoryManager>();
        if (!root.Add<OfflineManager>().InitializeUserData())
            throw new InvalidOperationException("There is no new player.");
        inventory.inventoryType = CardInventoryManager.InventoryType.Profile;
        return inventory;
    }

    /// <summary>Adds a scene of the game, whose air is breathed from then on.</summary>
    public void OpenScene(string path)
    {
        // Opened beside what is there, so the gallery stays, and made the active scene.
        loader.LoadScene(new AssetPath(path), is_additive: true, is_additive_scene_active: true);
        StepUntil(() => !loader.isLoading);
    }

    public void StepUntil(Func<bool> isOver) => Host.StepUntil(isOver);

    /// <summary>Until nothing loads any more, and what came is in its place.</summary>
    public void WaitForPictures()
    {
        StepUntil(static () => !AssetLoadManager.instance.isLoading);
        Host.Step(2);
    }

    /// <summary>
    /// Packs the XML, with FindTemplate supplying the templates it names, and loads it as if it
    /// came from a bundle. The whole atlas must be loaded first, because links to sprites are
    /// answered on the spot. Only the last part of a link counts: a path ending in "/frame" finds
    /// the sprite "frame".
    /// </summary>
    private SceneObject Compile(string file)
    {
        var packed = new TemplateCompiler(FindTemplate, static (_, _) => true).Compile(TemplateSource.Parse(file, File.ReadAllText(file)));
        var atlas = loader.Load<EngineObject>(
            new AssetPath("xor/one/ui_atlas/paper"), AssetLoadFlag.UseBundle | AssetLoadFlag.LoadAllAssets);
        StepUntil(() => !atlas.isLoading);
        return (SceneObject)TemplateLoader.Load("gallery", packed.Bytes, link => atlas.FindAsset<Sprite>(Path.GetFileName(link.Path)));
    }

    /// <summary>
    /// Null tells the compiler that there is no template of that name.
    /// </summary>
    private static TemplateSource? FindTemplate(string name)
    {
        string file = Repository.Find($"content/templates/{name}.xml");
        return File.Exists(file) ? TemplateSource.Parse(file, File.ReadAllText(file)) : null;
    }
}
