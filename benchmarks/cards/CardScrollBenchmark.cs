/*
 * Measures a scrolling card list within a whole small game scene. Setup brings up the loaders,
 * tables, settings and managers in turn, gives the player his cards, builds the list and scrolls
 * through it so that the pictures are loaded before timing starts. Remember then records what the
 * cells show for two neighbouring sets of cards. Measure compares writing those records straight
 * into the images and texts with letting the cells fill themselves, and a still frame with a
 * scrolled one. A derived class can change the cell prefab, the tables and the measurements.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Paperlight.Benchmarks.Ground;
using proto;
using Quarn;

namespace Paperlight.Benchmarks.Cards;

/// <summary>
/// A list of 1,000 cards whose pictures are all there: filling its cells, beside setting the same sprites and words by hand, and a frame
/// while it scrolls. That may take a tenth of a frame at 60 a second, which is 1.7 milliseconds, and filling cells allocates nothing.
/// </summary>
public class CardScrollBenchmark : PictureBenchmark
{
    private protected const int Cards = 1000;
    private const int Across = 7;

    /// <summary>In a frame: a quick flick.</summary>
    private const float Way = 40f;

    private readonly Vector2 view = new(1056f, 528f);
    private SceneObject root = null!;
    private Canvas canvas = null!;
    private DynamicList list = null!;
    private DynamicListItemBase[] cells = [];
    /// <summary>
    /// What each image and text shows, first by set of cards (0 or 1), then by part. ByHand writes
    /// it back without asking any card.
    /// </summary>
    private (Image Image, Sprite? Sprite, Texture? Alpha)[][] pictures = [];
    private (TextEx Text, string Words)[][] words = [];
    private int frame;

    private protected virtual string Cell => "characterinventoryitem";

    private protected override void Setup()
    {
        root = new SceneObject("Game");
        root.Add<InstantiateManager>();
        var assets = root.Add<AssetLoadManager>();
        assets.LoadInternalManifest(false, false);
        // Each loader has to finish before the next is added. The later steps rely on them: Load
        // needs the resident loader, and AddCards reads the card table.
        StepUntil(() => !assets.isLoading);
        var resident = root.Add<ResidentLoader>();
        StepUntil(() => !resident.isLoading);
        var tables = root.Add<ContainerLoader>();
        StepUntil(() => !tables.isLoading);
        // Called when the tables are loaded and before cards are made from them, so a replaced
        // table decides which cards the player owns.
        ChangeTables();
        root.Add<OutGameSettings>();
        var settings = Load("xor/one/settings/out_game_settings").Get<OutGameSettings>()!;
        (OutGameSettings.instance.linkResources, OutGameSettings.instance.uiSettings) = (settings.linkResources, settings.uiSettings);
        EngineObject.Instantiate(Load("xor/one/settings/global_settings"), root.Transform);
        root.Add<CardManager>();
        root.Add<DeckManager>();
        AddCards(root.Add<CardInventoryManager>());

        canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        canvas.Camera = Camera;
        list = MakeList();
        for (int i = 0; i < 10; i++)
            Host.Step(1.0 / 60.0);
        // Visits every row once, so that the pictures of all cards are asked for. For the first 20
        // rows, up to card 133, it waits at each stop; the rest are waited for together after the
        // loop.
        for (int i = 0; i < Cards; i += Across)
        {
            list.FocusIndex(i, true);
            if (i < Across * 20)
                WaitForPictures();
        }

        WaitForPictures();
        cells = list.GetItemList().AsSpan().ToArray();
        Remember();
    }

    private protected override void Measure()
    {
        // OtherCards changes the contents of every cell on each call, as ByHand does. SameCards
        // gives the cells the cards they already show.
        Compare("filling all cells", ByHand, OtherCards, SameCards);
        Compare("a frame", RunFrame, Scroll);
    }

    private protected virtual void ChangeTables()
    {
    }

    private void ByHand()
    {
        // Switches between 1 and 0 on each call, so that the values written differ from those
        // already there. With the same values a setter might have nothing to do.
        int side = ++frame & 1;
        foreach (var (image, sprite, alpha) in pictures[side])
        {
            // The picture and its alpha texture go in together here, since this kind of image
            // draws from both.
            if (image is SplitAlphaImage split)
                split.spriteData = new ImageEx.SpriteData(sprite, alpha);
            else
                image.Sprite = sprite;
        }

        foreach (var (text, content) in words[side])
            text.Content = content;
    }

    private void OtherCards() => Fill(++frame & 1);

    private void SameCards() => Fill(0);

    private void Scroll()
    {
        // Moves 40 units a frame and starts again from the top at the end of the way, which is the
        // content's height less the view's. With a way of 1000, frame 26 stands at 1040 % 1000 =
        // 40.
        list.Content!.AnchoredPosition = new Vector2(0f, ++frame * Way % (list.Content.Size.Y - view.Y));
        RunFrame();
    }

    /// <summary>Keeps what the cells show of two sets of cards.</summary>
    private void Remember()
    {
        pictures = new (Image, Sprite?, Texture?)[2][];
        words = new (TextEx, string)[2][];
        // Set 1 goes first so that the cells are left showing set 0, the one SameCards fills.
        for (int side = 1; side >= 0; side--)
        {
            Fill(side);
            WaitForPictures();
            // Hidden parts are left out, so ByHand writes only to what can be seen in that set.
            var parts = cells.SelectMany(static cell => GetAll<Graphic>(cell.SceneObject))
                .Where(static part => part.SceneObject.ActiveInScene).ToArray();
            pictures[side] = [.. parts.OfType<Image>()
                .Select(static image => (image, image.Sprite, image is SplitAlphaImage split ? split.alphaTexture : null))];
            words[side] = [.. parts.OfType<TextEx>().Select(static text => (text, text.Content))];
        }
    }

    /// <summary>
    /// Gives each cell the card at its own index plus the offset, along with its column and row:
    /// with offset 1, cell 9 gets card 10 at column 2, row 1.
    /// </summary>
    private void Fill(int offset)
    {
        for (int i = 0; i < cells.Length; i++)
            cells[i].UpdateItem(i + offset, i % Across, i / Across);
    }

    /// <summary>
    /// Runs just the list's and the canvas's share of a frame, without stepping the host. The list
    /// goes first, so that cells it moves or refills are part of the canvas update.
    /// </summary>
    private void RunFrame()
    {
        list.OnLateFrame();
        Canvas.UpdateAll();
        canvas.Prepare();
    }

    private DynamicList MakeList()
    {
        var made = new SceneObject("List", canvas.Transform, true);
        // Stays inactive until content, viewport and template are set, so that the list does not
        // start without them. Initialize comes last and needs them all.
        made.SetActive(false);
        made.RectTransform.SetSize(view);
        var content = new SceneObject("Content", made.Transform, true).RectTransform;
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0f, 1f);
        var created = made.Add<DynamicList>();
        (created.Content, created.Viewport, created.Horizontal) = (content, made.RectTransform, false);
        created.settings.itemTemplate = Load("xor/one/ui_prefab/" + Cell);
        created.settings.constraintCount = Across;
        made.SetActive(true);
        DynamicListEx.Initialize(created, Cards);
        return created;
    }

    private static void AddCards(CardInventoryManager inventory)
    {
        var store = new DiffResultDataManager();
        PlayerData.Store = store;
        var kinds = BattleCardContainer.instance.items;
        store.SetMemberByName("_server_const", new ServerConstInfo
        {
            user_rank_max = 120, card_status_type_node_rate = 40,
            card_power_hp_rate = 5000, card_power_attack_rate = 60000, card_power_defence_rate = 40000,
        });
        store.user_battle_card.SetList([.. Enumerable.Range(1, Cards).Select(id => new UserBattleCardInfo
        {
            battle_card_uniqid = id, battle_cardid = kinds[id % kinds.Length].key, card_grow_rank = id % 120 + 1,
            card_grow_limit_break_count = 1,
        })]);
        inventory.inventoryType = CardInventoryManager.InventoryType.Profile;
        inventory.CreateInventory();
    }

    /// <summary>
    /// Steps frames until the asset is there, so it must not be called before the resident loader
    /// has been added to the root.
    /// </summary>
    private SceneObject Load(string path)
    {
        var found = root.Get<ResidentLoader>()!.Load<SceneObject>(new AssetPath(path));
        StepUntil(() => !found.isLoading);
        return found.GetAsset<SceneObject>()!;
    }

    private void WaitForPictures()
    {
        // The icons are gathered once, before waiting. One without a loader counts as finished.
        var icons = GetAll<IconBase>(canvas.SceneObject);
        StepUntil(() => icons.All(static icon => icon.loader is not { isLoading: true }));
    }

    private static System.Collections.Generic.List<T> GetAll<T>(SceneObject within) where T : class
    {
        var found = new System.Collections.Generic.List<T>();
        within.GetAllInChildren(found);
        return found;
    }

    private void StepUntil(Func<bool> isOver)
    {
        // The short sleep leaves time to threads that load, and the step lets the game take up
        // their results. There is no time limit: a condition that never comes true keeps it here.
        while (!isOver())
        {
            Thread.Sleep(1);
            Host.Step(1.0 / 60.0);
        }
    }
}
