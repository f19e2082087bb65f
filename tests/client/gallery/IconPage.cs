/*
 * Sets up a Gallery with tables, settings and a new player, and offers a sheet on which tests
 * place card templates. Begin clears the sheet and sets its title and cell size, Add fills it cell
 * by cell, and Look waits for the pictures and reads the screen. Alternatively Hide clears the way
 * for the game's own pages, opened by OpenPages. Taps, keys and typed text each step the host, so
 * their effect can be checked directly afterwards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight.Tests.Gallery;

/// <summary>A sheet with the icons of a new player's cards.</summary>
internal sealed class IconPage : IDisposable
{
    private readonly Gallery gallery = new("icons");
    private readonly Transform cells;

    public IconPage()
    {
        cells = gallery.Root.Find("Sheet/Cells")!;
        // The tables come first because the new player below needs them. The root given back is
        // where further managers are added.
        var root = gallery.AddTables();
        EngineObject.Instantiate(gallery.Load<SceneObject>("xor/one/settings/global_settings"), root.Transform);
        // Gallery has already added an OutGameSettings without these contents, so just the two
        // links are copied into that instance.
        var settings = gallery.Load<SceneObject>("xor/one/settings/out_game_settings").Get<OutGameSettings>()!;
        (OutGameSettings.instance.linkResources, OutGameSettings.instance.uiSettings) = (settings.linkResources, settings.uiSettings);
        Inventory = gallery.AddNewPlayer();
        root.Add<RewardManager>();
    }

    public CardInventoryManager Inventory { get; }

    public void Dispose() => gallery.Dispose();

    public void Begin(string title, float width = 128f, float height = 164f)
    {
        gallery.Get<TextEx>("Sheet/Title").Content = title;
        // From the last to the first, because DestroyNow takes a child out at once and those
        // behind it move up; going forwards would skip every second cell.
        for (int i = cells.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(cells.GetChild(i).SceneObject);
        cells.SceneObject.Get<GridLayoutGroup>()!.CellSize = new Vector2(width, height);
    }

    /// <summary>A cell made from one of the game's templates.</summary>
    public T Add<T>(string template, float scale = 1f, Vector2 place = default) where T : Component
    {
        // The grid sizes and places this outer cell, which leaves the scale and position of the
        // template inside it free to be set.
        var cell = new SceneObject("Cell", cells, true);
        var made = EngineObject.Instantiate(Load(template), cell.Transform);
        made.Transform.LocalScale = new Vector3(scale);
        // A place of zero keeps the position the template came with.
        if (place != default)
            made.Transform.LocalPosition = new Vector3(place, 0f);
        return made.Get<T>()!;
    }

    public T Get<T>(string path) where T : Component => gallery.Get<T>("Sheet/" + path);

    public void Show(string part) => gallery.Root.Find("Sheet/" + part)!.SceneObject.SetActive(true);

    /// <summary>The list from which decks are made.</summary>
    public void ShowInventory()
    {
        Show("List");
        // One row for each entry of the inventory as it is now; cards added later need another
        // call.
        Get<DynamicList>("List").Initialize(Inventory.battleInventoryDataList.Count, Load("characterinventoryitem"));
        gallery.Host.Step(2);
    }

    public SceneObject Load(string template) => gallery.Load<SceneObject>("xor/one/ui_prefab/" + template);

    /// <summary>Effects play over the whole sheet.</summary>
    public void LoadEffect(string name)
    {
        // The canvas is set before there are effects to play on it.
        UIManager.instance.frontEffectCanvas =
            UISystemManager.instance.canvasContainer.Get("Front", 21, true, false, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        new SceneObject("Effects").Add<EffectManagerEx>().LoadAhead("", gallery.Load<SceneObject>("off/one/effect/" + name));
    }

    /// <summary>Leaves the screen to the game's own pages.</summary>
    public void Hide() => gallery.Root.SceneObject.SetActive(false);

    public PageManager OpenPages()
    {
        // The background hangs directly under the gallery's root, so its parent is the object that
        // holds the other managers.
        var pages = gallery.Background.Transform.Parent!.SceneObject.Add<PageManager>();
        pages.Initialize(gallery.Load<PageSceneContainer>("xor/all/resident_settings/pagescene"), null);
        return pages;
    }

    /// <summary>Taps the middle of a part.</summary>
    public void Tap(Transform part)
    {
        var rect = (RectTransform)part;
        // The middle is taken from the rectangle, not from the pivot, which may lie at an edge.
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(rect.TransformPoint(new Vector3(rect.Rect.Center, 0f)));
        gallery.Host.Press(middle.X, middle.Y);
        // Frames pass between press and release, so the game sees the two apart; without them both
        // would fall into one frame.
        gallery.Host.Step(2);
        gallery.Host.Release(middle.X, middle.Y);
        gallery.Host.Step(2);
    }

    public void Press(Key key)
    {
        gallery.Host.Tap(key);
        gallery.Host.Step(2);
    }

    public void Type(string text)
    {
        gallery.Host.Type(text);
        gallery.Host.Step(2);
    }

    public void WaitUntil(Func<bool> isOver) => gallery.StepUntil(isOver);

    public void Step(int frames) => gallery.Host.Step(frames);

    /// <summary>Once all pictures are there.</summary>
    public Picture Look()
    {
        // Without this wait, icons still loading would be missing from the picture.
        WaitForPictures();
        return gallery.Host.ReadScreen();
    }

    public void WaitForPictures() => gallery.WaitForPictures();

    /// <summary>
    /// Asks for a class and not a component, so interfaces work too.
    /// </summary>
    public static List<T> GetAll<T>(SceneObject within) where T : class
    {
        var found = new List<T>();
        within.GetAllInChildren(found);
        return found;
    }

    /// <summary>All that is seen, with its pictures and words.</summary>
    public static string Describe(SceneObject shown)
    {
        // One line for each graphic that is enabled and whose parents are all active: parent,
        // name, text or sprite, and colour. A text "Ren" in the part "Name" of "Cell" begins
        // "Cell/Name Ren". Each part needs a parent, or this throws.
        return string.Join('\n',
            GetAll<Graphic>(shown).Where(static part => part.SceneObject.ActiveInScene && part.Enabled).Select(static part =>
                $"{part.SceneObject.Transform.Parent!.Name}/{part.Name} {(part is TextEx text ? text.Content : "")}{(part is Image { Sprite: { } sprite } ? sprite.Name : "")} {part.Color}"));
    }
}
