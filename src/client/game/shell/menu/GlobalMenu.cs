using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The menu under most screens. Its buttons send events whose transitions lead to the seven destinations; a glow shows where the
/// player is.
/// </summary>
public class GlobalMenu : Page
{
    private const int Destinations = (int)MenuType.num_of_MenuType;

    // One for each destination.
    public SceneObject?[] go_GlowObjects = new SceneObject?[Destinations];
    public TweenGroup?[] twn_Tweens = new TweenGroup?[Destinations];
    public ButtonEx?[] btn_Buttons = new ButtonEx?[Destinations];

    /// <summary>Shown while the menu is locked.</summary>
    public SceneObject?[] go_Disables = [];

    /// <summary>Something that the player owns will soon be lost.</summary>
    public SplitAlphaImage? img_LimitItemBadge;

    /// <summary>Where the player is.</summary>
    private MenuType tmpType = MenuType.None;

    public enum MenuType
    {
        None = -1,
        Home,
        Chara,
        Quest,
        Gacha,
        Shop,
        Menu,
        Memories,
        num_of_MenuType,
    }

    /// <summary>Null while there is none.</summary>
    public static GlobalMenu? Instance => PageManager.isValid ? PageManager.instance.GetGlobalMenu() : null;

    public static bool isValid => Instance != null;

    /// <summary>Pages say where they belong.</summary>
    public static void SetGlobalMenu(MenuType menuType)
    {
        if (Instance is { } menu)
            menu.DoSetGlobalMenu(menuType);
    }

    /// <summary>A screen belongs to the destination whose button leads to its scene, and any other to where the player came from.</summary>
    public static void ShowPlaceOf(PageHierarchy.Data screen)
    {
        if (Instance is { } menu)
            menu.DoShowPlaceOf(screen);
    }

    public void DoSetGlobalMenu(MenuType menuType)
    {
        for (int i = 0; i < Destinations; i++)
            SetGlow(i, i == (int)menuType);
        tmpType = menuType;
    }

    public void ShowMenu(bool is_show, bool is_anime)
    {
        if (hierarchyData is not { canvasItem: var canvas })
            return;
        if (!is_anime)
            canvas.SetOpenCloseInstant(is_show);
        else if (is_show && !canvas.isOpen)
            canvas.OpenUI();
        else if (!is_show && canvas.isOpen)
            canvas.CloseUI();
    }

    /// <summary>A locked menu leads nowhere.</summary>
    public void LockMenu(bool isLock)
    {
        for (int i = 0; i < Destinations; i++)
        {
            if (btn_Buttons[i] is not { } button)
                continue;
            button.Interactable = !isLock;
            if (isLock)
                SetGlow(i, false);
        }

        TemplateParts.Show(go_Disables, isLock);
        if (!isLock)
            DoSetGlobalMenu(tmpType);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        UpdateBadge();
        DoSetGlobalMenu(MenuType.None);
        // The screen above may have been there first.
        if (PageManager.instance.mainContext?.hierarchy.last is { } screen)
            DoShowPlaceOf(screen);
        return base.OnInitialize(ev);
    }

    /// <summary>Whoever uses the menu has done with what held them where they were.</summary>
    protected override bool OnEvent(PageEvent ev)
    {
        if (GameManager.isValid)
            GameManager.instance.isCanHomeReturn = true;
        if (StoryManager.isValid)
            StoryManager.instance.unlockEffectStoryId = 0;
        UpdateBadge();
        if (GetDestination(ev.name) is not MenuType.None and var destination)
            SetGlobalMenu(destination);
        return base.OnEvent(ev);
    }

    private static MenuType GetDestination(string? name) => name switch
    {
        "ToHome" => MenuType.Home,
        "ToCharacter" => MenuType.Chara,
        "ToStory" => MenuType.Quest,
        "ToGacha" => MenuType.Gacha,
        "ToShop" => MenuType.Shop,
        "ToMenu" => MenuType.Menu,
        "ToMemories" => MenuType.Memories,
        _ => MenuType.None,
    };

    private void DoShowPlaceOf(PageHierarchy.Data screen)
    {
        if (screen.pageData is { popup: true })
            return;
        var place = GetDestinationOf(screen.sceneData);
        var way = screen.context!.history;
        for (int i = way.count - 1; i >= 0 && place == MenuType.None; i--)
        {
            PageSystemManager.instance.sceneContainer.FindPage(way.Get(i), out var scene);
            place = GetDestinationOf(scene);
        }

        if (place != MenuType.None)
            DoSetGlobalMenu(place);
    }

    private MenuType GetDestinationOf(PageSceneData? scene)
    {
        foreach (var transition in hierarchyData?.pageData?.transitions ?? [])
        {
            PageSystemManager.GUIDToName(transition.nextPage, out var destination, out _);
            if (destination is not null && destination == scene)
                return GetDestination(transition.eventName);
        }

        return MenuType.None;
    }

    private void UpdateBadge() => TemplateParts.Show(img_LimitItemBadge, ItemManager.isValid && ItemManager.instance.IsProximityItem());

    private void SetGlow(int destination, bool isOn)
    {
        if (go_GlowObjects[destination] is not { } glow)
            return;
        glow.SetActive(isOn);
        if (twn_Tweens[destination] is not { } movement)
            return;
        if (!isOn)
        {
            movement.ResetTweens();
            movement.StopTweens();
        }
        else if (!movement.isPlaying)
        {
            movement.PlayTweens();
        }
    }
}
