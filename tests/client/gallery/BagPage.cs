/*
 * Builds a sheet in a test gallery that shows rewards, items or rows of stars, using the game's
 * own managers, prefabs and tables. The constructor fills a player store and adds the managers;
 * each Show method then clears the cells through Begin and makes new ones from templates in the
 * sheet. Look waits for the pictures and reads the screen, and FindFaults looks through the cells
 * that are there. Read works differently: it hides the sheet and lets real pages open. The player
 * store is static, so only one page can be in use at a time.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using cache;
using Engine;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;

namespace Paperlight.Tests.Gallery;

/// <summary>A sheet with what the player gets and has, with the pictures and tables of the game.</summary>
internal sealed class BagPage : IDisposable
{
    private readonly Gallery gallery = new("bag");
    private readonly DiffResultDataManager store = new();
    private readonly Transform cells;

    public BagPage()
    {
        cells = gallery.Root.Find("Sheet/Cells")!;
        Root = gallery.AddTables();
        EngineObject.Instantiate(gallery.Load<SceneObject>("xor/one/settings/global_settings"), Root.Transform);
        OutGameSettings.instance.linkResources = gallery.Load<SceneObject>("xor/one/settings/out_game_settings")
            .Get<OutGameSettings>()!.linkResources;
        PlayerData.Store = store;
        store.user_money.SetList(
            [.. Enum.GetValues<RewardType>().Select(kind => new UserMoneyInfo { type = kind, num = 37 * (int)kind * (int)kind })]);
        string player = File.ReadAllText(Repository.Find("tools/localserver/player.json"));
        store.user_item.SetList(Json.Read<GetOfflineUserInfoReceiveData>(player).user_item_infos);
        foreach (var item in store.user_item)
            item.limit_time = item.limit_time is [0] ? [1] : null;
        Root.Add<UserManager>();
        Root.Add<ItemManager>();
        Root.Add<StoryManager>();
        Root.Add<RewardManager>();
        Cards = Root.Add<CardManager>();
    }

    public SceneObject Root { get; }

    public CardManager Cards { get; }

    public void Dispose()
    {
        gallery.Dispose();
        // Cleared before the store is disposed, so that the static field does not point to a
        // disposed store.
        PlayerData.Store = null;
        store.Dispose();
    }

    /// <summary>Kinds of rewards with their names, what the player has of them, and what they are. All of it fits.</summary>
    public void ShowRewards(string title, IEnumerable<RewardSimple> rewards)
    {
        Begin(title, new Vector2(346f, 54f), new Vector2(9f, 0f));
        var manager = RewardManager.instance;
        foreach (var reward in rewards)
        {
            var cell = Add("Reward", reward);
            long held = manager.GetRewardHaveNum(reward);
            Write(cell, "Name", manager.GetRewardName(reward));
            // A negative count is written as nothing, while zero is written as 0. FindFaults lets
            // this one text be empty.
            Write(cell, "Held", held < 0 ? "" : $"{held:N0}");
            Write(cell, "Info", manager.GetRewardDescription(reward));
        }
    }

    public void ShowItems(string title, IEnumerable<ItemData> items)
    {
        Begin(title, new Vector2(130f, 132f), new Vector2(2f, 4f));
        foreach (var item in items)
        {
            var cell = Add("Thing",
                new RewardSimple { type = RewardType.Item, id = item.item!.key, param1 = item.info!.param, num = item.num });
            Write(cell, "Name", item.GetName());
        }
    }

    public void ShowStars(string title, IEnumerable<(string Name, Rarity Rarity, int Count, bool IsEmptyShown)> rows)
    {
        Begin(title, new Vector2(520f, 96f), default);
        foreach (var (name, rarity, count, isEmptyShown) in rows)
        {
            var cell = Add("Stars");
            Write(cell, "Name", name);
            var row = cell.Find("Row")!;
            // The template decides how many stars there are; SetRarityImage gets them from left to
            // right as the children are ordered.
            var stars = Enumerable.Range(0, row.ChildCount).Select(i => row.GetChild(i).SceneObject.Get<ImageEx>()!).ToArray();
            Cards.SetRarityImage(stars, rarity, count, isEmptyShown);
        }
    }

    /// <summary>The names of pages that the player taps away, one after the other, each once it has been looked at.</summary>
    public List<string> Read(Action open, Action<string, Picture> look)
    {
        var pages = Root.Add<PageManager>();
        pages.Initialize(gallery.Load<PageSceneContainer>("xor/all/resident_settings/pagescene"), null);
        // The sheet would otherwise be in the pictures of the pages.
        gallery.Root.SceneObject.SetActive(false);
        List<string> read = [];
        bool isOver = false;
        open();
        while (!isOver)
        {
            // A page is looked at only when no change is under way, and after 40 more steps for it
            // to come to rest.
            gallery.StepUntil(() => !pages.isChanging && !pages.isBusyTotal);
            gallery.Host.Step(40);
            // No page is left once the last has been tapped away, and that ends the loop.
            if (pages.systemContext!.hierarchy.last is not { } page)
                break;
            gallery.WaitForPictures();
            read.Add(page.name);
            // Called while the page is still open, so the caller can also change things before the
            // tap.
            look(page.name, gallery.Host.ReadScreen());
            pages.systemContext.PostEvent("[OK]");
            gallery.Host.Step(40);
        }

        return read;
    }

    /// <summary>
    /// The image lies among the cells, so the next Begin destroys it.
    /// </summary>
    public ImageEx AddImage() => new SceneObject("image", cells, true).Add<SplitAlphaImage>();

    /// <summary>The name of the picture that is seen once nothing loads any more.</summary>
    public string WaitFor(ImageEx image)
    {
        // Waits for the card manager's loader, so it suits only images set through Cards.
        gallery.StepUntil(() => !Cards.loader.isLoading);
        gallery.Host.Step(2);
        // A disabled image gives an empty name. One that is enabled without a sprite would be
        // drawn as a plain box, and is reported as such.
        return !image.Enabled ? "" : image.Sprite != null ? image.Sprite.Name : "a white box";
    }

    /// <summary>Once all pictures are there.</summary>
    public Picture Look()
    {
        gallery.WaitForPictures();
        return gallery.Host.ReadScreen();
    }

    /// <summary>What is not seen, or not all of it.</summary>
    public IEnumerable<string> FindFaults()
    {
        foreach (var icon in GetAll<ItemIcon>(cells.SceneObject))
        {
            if (icon.iconSprite == null)
                yield return $"{icon._rewardType} {icon.itemId} has no picture";
        }

        foreach (var text in GetAll<TextEx>(cells.SceneObject))
        {
            // The parent is the cell, which Add has named after the kind and id of its reward, so
            // the message tells which one it was.
            if (text.Content.Length == 0 && text.Name != "Held")
                yield return $"{text.Transform.Parent!.SceneObject.Name} has no {text.Name}";
            // One unit of leeway is given: in a box 20 high, text that needs 21 passes and text
            // that needs 22 is reported.
            if (text.PreferredHeight > text.RectTransform.Size.Y + 1f)
                yield return $"\"{text.Content}\" is cut off";
        }
    }

    private static List<T> GetAll<T>(SceneObject within) where T : class
    {
        var found = new List<T>();
        within.GetAllInChildren(found);
        return found;
    }

    private void Begin(string title, Vector2 size, Vector2 spacing)
    {
        gallery.Get<TextEx>("Sheet/Title").Content = title;
        // DestroyNow takes a child out at once and moves the later ones up, so going from the last
        // to the first skips none.
        for (int i = cells.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(cells.GetChild(i).SceneObject);
        var grid = cells.SceneObject.Get<GridLayoutGroup>()!;
        (grid.CellSize, grid.Spacing) = (size, spacing);
    }

    private Transform Add(string kind, RewardSimple? reward = null)
    {
        // The template stays in the sheet as it is, and only the copy is switched on.
        var cell = EngineObject.Instantiate(gallery.Root.Find($"Sheet/{kind}")!.SceneObject, cells);
        cell.SetActive(true);
        if (reward is not null)
        {
            cell.Name = $"{reward.type} {reward.id}";
            // The icon must know its reward before Load can fetch the picture for it.
            cell.Get<ItemIcon>()!.SetParam(reward, isShowNum: true);
            cell.Get<ItemIcon>()!.Load();
        }

        return cell.Transform;
    }

    private static void Write(Transform cell, string part, string text) => cell.Find(part)!.SceneObject.Get<TextEx>()!.Content = text;
}
