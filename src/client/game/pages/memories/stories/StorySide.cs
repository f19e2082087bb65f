/*
 * Shows which kind of side story is chosen and which tab filters its list. UpdateUI stores the
 * kind first, since the buttons and the tabs are both drawn from it. The chosen tab isn't kept
 * here but in StoryManager.currentSideTab, so a touched tab writes it there and sends "UpdateList"
 * to the page, which builds its list anew. Setup only changes the background and may be called
 * apart from the rest.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The kinds of side stories to choose from, and the tabs over their lists.</summary>
public class StorySide : Component
{
    private const string Atlas = "common";

    /// <summary>
    /// First the chosen look, then the other; the icon pairs keep the same order.
    /// </summary>
    private static readonly string[] ButtonSpriteNames = ["common_quest_btn_hexagon_blue", "common_quest_btn_hexagon_white"];

    /// <summary>Two for each button: as it is chosen, and as it is not.</summary>
    private static readonly string[] ButtonIconSpriteNames =
    [
        "common_quest_icon_charastory_blue", "common_quest_icon_charastory_white",
        "common_quest_icon_sidestory_blue", "common_quest_icon_sidestory_white",
        "common_quest_icon_eventstory_blue", "common_quest_icon_eventstory_white",
    ];

    /// <summary>What each button shows.</summary>
    private static readonly StoryType[] BookTypes = [StoryType.Chara, StoryType.Side, StoryType.Event];

    /// <summary>
    /// These four arrays run in step with BookTypes: one index means the same button in all of
    /// them, so none may be shorter than img_Buttons, nor that longer than BookTypes.
    /// </summary>
    public ImageEx[] img_Buttons = [];
    public ImageEx[] img_ButtonIcons = [];
    public TextEx[] txt_Buttons = [];
    public MultiShift[] mls_Buttons = [];

    // One for each tab of StoryManager.TitleFilter.
    public ToggleEx[] tgl_Tab = [];
    public SceneObject[] go_TabOverlay = [];

    public Color selectionFontColor;
    public Color selectionFontOutLineColor;
    public Color unSelectionFontColor;
    public Color unSelectionFontOutLineColor;

    private StoryType selectStoryType = StoryType.Chara;

    private AssetLoader Loader => AssetLoader.For(this, ref field);

    public void Setup(StoryType type)
    {
        var settings = OutGameSettings.instance;
        string background = type switch
        {
            StoryType.Event => settings.story.bg_name_side_event,
            StoryType.Side => settings.story.bg_name_side_side,
            _ => settings.story.bg_name_side_chara,
        };
        BackGroundManager.instance.LoadImage(settings.bgFadeTime, background);
    }

    public void UpdateUI(StoryType type)
    {
        selectStoryType = type;
        UpdateButton();
        UpdateTab();
    }

    protected override void OnCreated()
    {
        for (int i = 0; i < tgl_Tab.Length; i++)
        {
            // Each handler needs a copy of its own; the loop variable would have reached its end
            // by the time a tab is touched.
            int tab = i;
            tgl_Tab[i].ValueChanged += _ => OnToggle(tab);
        }
    }

    private void UpdateButton()
    {
        for (int i = 0; i < img_Buttons.Length; i++)
        {
            bool isChosen = BookTypes[i] == selectStoryType;
            LoadSupportUtility.LoadSpriteFromAtlas(Loader, img_Buttons[i], Atlas, ButtonSpriteNames[isChosen ? 0 : 1]);
            // Button 1 takes entry 2 when chosen and entry 3 when not.
            LoadSupportUtility.LoadSpriteFromAtlas(Loader, img_ButtonIcons[i], Atlas, ButtonIconSpriteNames[i * 2 + (isChosen ? 0 : 1)]);
            txt_Buttons[i].Color = isChosen ? selectionFontColor : unSelectionFontColor;
            mls_Buttons[i].baseColor = (Color32)(isChosen ? selectionFontOutLineColor : unSelectionFontOutLineColor);
            // A kind without a single story under any filter loses its button.
            img_Buttons[i].SceneObject.SetActive(StoryManager.instance.IsExistStory((int)BookTypes[i], StoryManager.TitleFilter.All));
        }
    }

    private void UpdateTab()
    {
        var stories = StoryManager.instance;
        for (int i = 0; i < tgl_Tab.Length; i++)
        {
            tgl_Tab[i].Interactable = stories.IsExistStory((int)selectStoryType, (StoryManager.TitleFilter)i);
            go_TabOverlay[i].SetActive(!tgl_Tab[i].Interactable);
        }

        // The tab kept from before may be empty for this kind, so All takes its place before the
        // tabs are marked.
        if (!stories.IsExistStory((int)selectStoryType, stories.currentSideTab))
            stories.currentSideTab = StoryManager.TitleFilter.All;
        for (int i = 0; i < tgl_Tab.Length; i++)
            tgl_Tab[i].SetSilently(i == (int)stories.currentSideTab);
    }

    private void OnToggle(int tab)
    {
        // Going from one tab to another changes two toggles. Only the one switched on counts, and
        // only if it isn't the current tab already, which spares a needless rebuild.
        if (!tgl_Tab[tab].IsOn || tab == (int)StoryManager.instance.currentSideTab)
            return;
        StoryManager.instance.currentSideTab = (StoryManager.TitleFilter)tab;
        PageManager.instance.mainContext?.SendEvent("UpdateList");
    }
}
