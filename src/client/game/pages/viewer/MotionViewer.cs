/*
 * Runs the page itself: its lists, what is selected, and what the buttons do. OnPretreat opens the
 * battle through Prepare, and OnPageStart reports if that failed. From then on OnEvent receives
 * each tap and passes it to the method that loads, plays or shows something. List items send their
 * index as the event's id and read their contents back through GetCardId, GetEnemyId and
 * GetMotionName. OnFinalize and OnDestroyed both end in Release.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Shows a card as it fights: the player picks a card, an opponent, a stage and a motion. It opens the only battle there is, and gives
/// everything back when it closes.
/// </summary>
public partial class MotionViewer : Page
{
    /// <summary>
    /// Prepare loads this card at the start without looking for it in cardIds, so there is somebody
    /// to see even if the player's list is empty.
    /// </summary>
    private const int FirstCard = 100111001;

    /// <summary>Everything of the page but the header.</summary>
    public SceneObject go_Base = null!;

    /// <summary>Takes touches where the rest of the page is hidden.</summary>
    public SceneObject go_Blocker = null!;

    public SceneObject? go_MotionList;
    public SceneObject go_CharaList = null!;
    public SceneObject go_SettingList = null!;
    public SceneObject go_EnemyList = null!;
    public SceneObject go_StageList = null!;

    /// <summary>The opponents, then the stages.</summary>
    public SwitcherGroup tgl_RightMenu = null!;

    public ImageEx img_SpeedButton = null!;
    public TextEx txt_CharacterName = null!;
    public TextEx txt_CharacterSecondName = null!;
    public TextEx? txt_CharacterNum;

    /// <summary>Says why there is no card.</summary>
    public SceneObject? txt_CautionText;

    public DynamicList lst_Character = null!;
    public DynamicList lst_Motion = null!;
    public DynamicList lst_Enemy = null!;
    public DynamicList lst_Stage = null!;

    /// <summary>Stages light characters themselves.</summary>
    public SceneObject? go_CharaLight;

    public Sprite? spr_SpeedButtonOn;
    public Sprite? spr_SpeedButtonOff;

    /// <summary>By <see cref="MotionType"/>.</summary>
    public string[] motionNames = [];

    private readonly Cast cast = new();
    private readonly Showing showing = new();
    /// <summary>
    /// Made in the constructor, because a field initializer cannot pass on this.
    /// </summary>
    private readonly Cutins cutins;
    private readonly EarlyTap earlyTap = new();

    /// <summary>
    /// What the list of motions offers, in its order; an item's index is a place in here.
    /// </summary>
    private readonly Lenient.List<MotionType> motionTypes = new();
    /// <summary>
    /// Stays empty until UpdateCharacterList takes over the inventory's ids.
    /// </summary>
    private Lenient.List<int> cardIds = new();
    private ViewMode viewMode;
    private bool isHighSpeed;

    /// <summary>Something without which there is no battle could not be had.</summary>
    private bool hasFailed;

    public MotionViewer() => cutins = new Cutins(this);

    /// <summary>
    /// With None both lists are hidden; OnEvent chooses it when the button of the open list is
    /// pressed again.
    /// </summary>
    public enum ViewMode
    {
        None = 0,
        Character = 1,
        Other = 2,
    }

    public BattleCardContainer.Item? selectCardItem { get; private set; }

    /// <summary>
    /// A place in offers.enemyIds, not an id; -1 while none is selected.
    /// </summary>
    public int selectEnemyIndex { get; private set; } = -1;

    /// <summary>
    /// A place in offers.stageIds; -1 while none is selected, and also after the empty stage has
    /// been loaded.
    /// </summary>
    public int selectStageIndex { get; private set; } = -1;

    private static OfflineSettings.MotionViewer offers => OfflineSettings.instance.motionViewer;

    private static InGameSettings.InGameBattle battleSettings => InGameSettings.instance.inGameBattle;

    public void LoadCard(int index)
    {
        if ((uint)index < (uint)cardIds.Count)
            _LoadCard(cardIds.datas[index]);
    }

    /// <summary>
    /// Nothing happens for the present opponent or for a place outside the list.
    /// </summary>
    public void LoadEnemy(int index)
    {
        if (index == selectEnemyIndex || (uint)index >= (uint)offers.enemyIds.Length)
            return;
        // Set before the list is updated, because each item compares its index with it to show the
        // mark.
        selectEnemyIndex = index;
        _LoadEnemy(offers.enemyIds[index]);
        lst_Enemy.UpdateAllItem(false);
    }

    public void LoadStage(int index)
    {
        if (index == selectStageIndex || (uint)index >= (uint)offers.stageIds.Length)
            return;
        selectStageIndex = index;
        _LoadStage(offers.stageIds[index]);
        lst_Stage.UpdateAllItem(false);
    }

    /// <summary>0 where the list has no such place, like its neighbour.</summary>
    public int GetCardId(int index) => (uint)index < (uint)cardIds.Count ? cardIds.datas[index] : 0;

    public int GetEnemyId(int index) => (uint)index < (uint)offers.enemyIds.Length ? offers.enemyIds[index] : 0;

    /// <summary>
    /// Goes from place to type to name: if the second entry is Win, index 1 leads to
    /// motionNames[2].
    /// </summary>
    public string? GetMotionName(int index) => (uint)index < (uint)motionTypes.Count ? motionNames[(int)motionTypes.datas[index]] : null;

    public void ChangeSpeed(bool isHighSpeed)
    {
        this.isHighSpeed = isHighSpeed;
        img_SpeedButton.Sprite = isHighSpeed ? spr_SpeedButtonOn : spr_SpeedButtonOff;
        TimeScale.Change(TimeScaleId, isHighSpeed ? battleSettings.highspeedTimeScale : battleSettings.defaultTimeScale);
        // Comes after the change, as it reads the new scale. The step grows with it, so the number
        // of fixed steps in a real second stays the same: 0.02 at scale 2 gives 0.04.
        Time.SetFixedDelta((float)GlobalSettings.instance.fixedUpdateTime * Time.Scale);
    }

    public void ChangeViewMode(ViewMode mode)
    {
        viewMode = mode;
        go_CharaList.SetActive(mode == ViewMode.Character);
        go_SettingList.SetActive(mode == ViewMode.Other);
    }

    /// <summary>Shows the page, or leaves the picture to the stage.</summary>
    public void SwitchUI(bool isVisible)
    {
        // A repeated call leaves blocker and header alone too.
        if (go_Base.Active == isVisible)
            return;
        go_Base.SetActive(isVisible);
        go_Blocker.SetActive(!isVisible);
        if (header.Alive is { } top)
            top.ShowHeader(isVisible, false);
    }

    /// <summary>The player's cards, as chosen and sorted.</summary>
    public void UpdateCharacterList()
    {
        // Without a CardManager the ids stay as they are. Otherwise the inventory is built first,
        // since its list of ids is read right after.
        if (CardManager.isValid)
        {
            CardInventoryManager.instance.CreateInventory();
            cardIds = CardInventoryManager.instance.battleCardIdList;
        }

        lst_Character.Initialize(cardIds.Count);
        TemplateParts.Write(txt_CharacterNum, cardIds.Count);
        TemplateParts.Show(txt_CautionText, cardIds.Count == 0);
    }

    public void OpenCharacterDetail(int index)
    {
        if ((uint)index >= (uint)cardIds.Count)
            return;
        // A held card gets here while the finger is still down, so press and drag are forgotten
        // before the details open.
        ButtonEx.ClearDown();
        DragArea.ResetDraggingCurrent();
        CardManager.instance.OpenCharacterCardDetails(CharacterDetail.DisplayMode.List, cardIds, index, null, true, false);
    }

    protected override IEnumerator? OnPretreat(PageEvent ev) => Prepare(ev);

    protected override void OnPageStart()
    {
        base.OnPageStart();
        // The failure is known since Prepare, but the message is left until the page has started;
        // closing it leads back.
        if (hasFailed)
            GameScreens.Current.Message("SystemMessage", GetString("LOAD_FAILED"), () => PostEvent("[BACK]"));
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // Building the list anew is spared unless the inventory has changed in the meantime.
        if (CardInventoryManager.instance.isDirty)
            UpdateCharacterList();
        return base.OnReturn(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        // The battle is taken down before its scene is replaced by the empty one.
        Release();
        yield return Scenes.LoadOverFrames("Empty");
        yield return base.OnFinalize(ev);
    }

    /// <summary>Also when the whole context goes, and nobody asks.</summary>
    protected override void OnDestroyed()
    {
        // Does nothing if OnFinalize has already released everything.
        Release();
        base.OnDestroyed();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Speed":
                ChangeSpeed(!isHighSpeed);
                break;
            case "Stage":
                LoadStage(ev.id);
                break;
            case "Enemy":
                LoadEnemy(ev.id);
                break;
            case "CharaList":
                ChangeViewMode(viewMode == ViewMode.Character ? ViewMode.None : ViewMode.Character);
                break;
            case "SettingList":
                ChangeViewMode(viewMode == ViewMode.Other ? ViewMode.None : ViewMode.Other);
                break;
            case "StageList" or "EnemyList":
                ShowSettingTab(ev.name == "StageList");
                break;
            case "Character":
                int index = ev.id;
                Busy();
                // The new card is loaded only once memory is cleared, and Busy lasts until then.
                PageManager.instance.ClearMemory(() =>
                {
                    Unbusy();
                    LoadCard(index);
                });
                break;
            case "CharacterLong":
                OpenCharacterDetail(ev.id);
                break;
            case "Motion":
                // Has to come before the page is hidden, because ChangeMotion may end the previous
                // motion and so show the page again.
                PlayMotion(ev.id);
                SwitchUI(false);
                break;
            // During a motion a tap does not bring back the page; when none is on, this is the way
            // back after "VisibleUI".
            case "Blocker" when !showing.IsOn:
                SwitchUI(true);
                break;
            case "BACK_KEY":
                StopPlaying();
                // StopPlaying does nothing without a motion, so the page is shown here for that
                // case.
                SwitchUI(true);
                break;
            case "VisibleUI":
                SwitchUI(false);
                break;
        }

        // Events handled above reach the base class as well.
        return base.OnEvent(ev);
    }

    private void ShowSettingTab(bool isStage)
    {
        tgl_RightMenu.activeSwitcherIndex = isStage ? 1 : 0;
        go_EnemyList.SetActive(!isStage);
        go_StageList.SetActive(isStage);
    }
}
