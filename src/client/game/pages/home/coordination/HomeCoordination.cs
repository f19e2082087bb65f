/*
 * Edits a working copy of who lives at home. OnInitialize copies the stored places into tempData
 * and isImageEffects; events then change only the copy at selectSlot, mark it in isChanged and
 * redraw the slots, lists and preview. UpdateCostumeList is the full refresh after another place
 * or character, while a new costume needs only part of it. Save hands the changed places to
 * HomeManager and stores their effect flags once that succeeds. Leaving with marks still set asks
 * the player first, and a place with a meeting refuses to be selected or edited.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;
using proto;
using Quarn;
using static Paperlight.UserManager;

namespace Paperlight;

/// <summary>
/// Who lives in the six places at home, and how they are seen. The player tries out as much as they like; only what they confirm
/// is kept.
/// </summary>
public partial class HomeCoordination : Page
{
    /// <summary>Behind whoever is being chosen.</summary>
    private const int Background = 15;

    public DynamicList lst_CharaList = null!;
    public DynamicList lst_CostumeList = null!;
    public ButtonEx? btn_ConfirmButton;

    /// <summary>Tells how close the player is to the one who is chosen.</summary>
    public ButtonEx? btn_CpRankButton;
    public SliderEx? sld_CpGauge;
    public TextEx? txt_CpRank;
    public TextEx? txt_MyCharaName;

    /// <summary>Seen while a place is empty.</summary>
    public SceneObject?[] go_CostumeSlot = [];
    public TemplateLinker[] lnk_CostumeTmb = [];

    /// <summary>
    /// Set by each edit and not compared with what is stored, so going back to the first choice
    /// still counts as a change. It drives the confirm button, the question on leaving and what
    /// Save looks at.
    /// </summary>
    private readonly bool[] isChanged = new bool[HomeManager.Slots];

    /// <summary>The places as the player has arranged them so far.</summary>
    private readonly FavoriteInfo[] tempData = new FavoriteInfo[HomeManager.Slots];

    /// <summary>For each place, whether its card may shine.</summary>
    private readonly bool[] isImageEffects = new bool[HomeManager.Slots];
    private CostumeThumbnail[] costumeThumbs = [];
    private HomeTop? homeTop;
    /// <summary>
    /// Index into tempData, isChanged and isImageEffects for every edit.
    /// </summary>
    private int selectSlot;

    private static HomeManager Home => HomeManager.instance;

    public bool IsChange() => Array.IndexOf(isChanged, true) >= 0;

    public int GetFavoriteCount() => tempData.Count(static place => place.charaid > 0);

    /// <summary>
    /// After another place or character was chosen: lists how the character can be seen, and shows the first way if none is chosen yet.
    /// </summary>
    public void UpdateCostumeList()
    {
        // Taken by reference, so that Wear below writes into the array and not into a copy.
        ref var place = ref tempData[selectSlot];
        Home.UpdateCostumeList(place.charaid, true);
        bool isListed = false;
        // A choice matches only if card and costume both agree. ChooseCharacter sets both to 0,
        // which normally matches nothing, so the first entry is worn.
        foreach (var choice in Home.costumeList)
            isListed |= choice.cardid == place.cardid && choice.costumeid == place.costume_id;
        if (!isListed && Home.costumeList.Count > 0)
            Wear(ref place, Home.costumeList.datas[0]);
        UpdateSlot();
        UpdateCharacter(place.charaid);
        // The order matters: this call may switch off the effect flag that UpdateNavigator copies
        // to HomeManager, and the list items filled afterwards find out whether they are selected
        // from what UpdateNavigator put there.
        EnableSwitchImageEffectBtn();
        UpdateNavigator();
        Fill(lst_CostumeList, Home.costumeList.Count);
        lst_CharaList.UpdateAllItem(false);
    }

    public void UpdateSlot()
    {
        for (int i = 0; i < costumeThumbs.Length; i++)
        {
            bool isEmpty = tempData[i].charaid <= 0;
            // Setup turns off the selection and appointment marks, so they are set after it.
            costumeThumbs[i].Setup(tempData[i]);
            // Setup shows the thumbnail's own empty icon for an empty place; here go_CostumeSlot
            // takes its part.
            if (isEmpty)
                costumeThumbs[i].ShowEmptyIcon(false);
            TemplateParts.Show(go_CostumeSlot[i], isEmpty);
            costumeThumbs[i].isSelect = i == selectSlot;
            costumeThumbs[i].isAppointment = IsMeeting(i);
        }

        if (btn_ConfirmButton != null)
            btn_ConfirmButton.Interactable = IsChange();
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // Notes where the preview and its mask stand at rest, so it must run before
        // UpdateCostumeList starts a preview that may move them.
        FindPreview();
        if (StoryManager.isValid)
            StoryManager.instance.unlockEffectStoryId = 0;
        Home.VisibleBackButton(true, false);
        costumeThumbs = Array.ConvertAll(lnk_CostumeTmb, static link => TemplateParts.Take<CostumeThumbnail>(link)!);
        // Gives each thumbnail its index as event id, which OnEvent receives as "CostumeSlot", and
        // copies the stored place.
        for (int i = 0; i < HomeManager.Slots; i++)
        {
            (costumeThumbs[i].clickEventName, costumeThumbs[i].clickEventID) = ("CostumeSlot", i);
            tempData[i] = UserManager.instance.GetFavoriteInfo(i);
            isImageEffects[i] = UserManager.instance.GetFavoriteIsEffectFlag(i);
        }

        // An index outside the places becomes the nearest one: -1 gives 0, and Slots gives Slots -
        // 1.
        selectSlot = int.Clamp(Home.tempFavoriteIndex, 0, HomeManager.Slots - 1);
        // Needed before UpdateCostumeList, as the preview is handed to homeTop.
        homeTop = Home.homeTop;
        // Hidden while the pictures load, and shown again below once nothing is loading.
        Home.VisibleNavigator(false);
        Home.FilterClear();
        Home.UpdateCharaList();
        Fill(lst_CharaList, Home.charaList.Count);
        if (BackGroundManager.isValid)
            BackGroundManager.instance.LoadImage(
                OutGameSettings.instance.bgFadeTime, LoadSupportUtility.GetBackGroundAssetPath(Background));
        // Cleared before the first refresh, because UpdateSlot sets the confirm button by these
        // marks.
        Array.Clear(isChanged);
        UpdateCostumeList();
        if (homeTop != null)
            homeTop.VisibleMyChara(false, false, false);
        while (AssetLoadManager.isValid && AssetLoadManager.instance.isLoading)
            yield return null;
        Home.VisibleNavigator(true);
        yield return base.OnInitialize(ev);
    }

    /// <summary>The filter has closed.</summary>
    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // The filter page leaves its choices in HomeManager, so only the character list is built
        // anew; the arrangement in tempData is untouched.
        Home.UpdateCharaList();
        Fill(lst_CharaList, Home.charaList.Count);
        return base.OnReturn(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        Home.VisibleBackButton(false, false);
        if (homeTop is { isMyCharaMode: true })
            homeTop.VisibleMyChara(true, true, false);
        homeTop = null;
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "CostumeSlot":
                // A refused event still counts as handled, since the player has already been told
                // why.
                if (!Refuse(ev.id))
                {
                    selectSlot = ev.id;
                    UpdateCostumeList();
                }

                return true;
            case "Character":
                if (!Refuse(selectSlot))
                    ChooseCharacter(ev.id);
                return true;
            case "Costume":
                if (!Refuse(selectSlot))
                    ChooseCostume(ev.id);
                return true;
            case "Remove":
                if (!Refuse(selectSlot))
                    Remove();
                return true;
            case "SwitchImageEffect":
                if (!Refuse(selectSlot))
                    SwitchImageEffect();
                return true;
            case "[OK]":
                Save();
                return true;
            case "RewardList":
                // Puts the previewed character in place of the event's own id, then lets the base
                // class handle the event.
                ev.id = Home.tempCharacter;
                break;
        }

        return base.OnEvent(ev);
    }

    /// <summary>Whoever leaves with changes is asked first.</summary>
    protected override void OnQuery(PageEvent ev)
    {
        base.OnQuery(ev);
        if (ev.name != "[BACK]")
            return;
        if (!IsChange())
        {
            Leave(ev);
            return;
        }

        // Stays busy until the player answers. On no, the event loses its name and is no longer
        // "[BACK]".
        Busy();
        PageManager.instance.OpenSystemYesNo(Utility.Text("myroom_close", 1), yes =>
        {
            if (yes)
                Leave(ev);
            else
                ev.name = "";
            Unbusy();
        });
    }

    private static void Leave(PageEvent ev)
    {
        Home.VisibleNavigator(false);
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.ResetMemory, true);
    }

    private static bool IsMeeting(int place) => UserManager.instance.isAppointment && UserManager.instance.appointmentCharaIndex == place;

    /// <summary>Nobody is sent away from a meeting.</summary>
    private static bool Refuse(int place)
    {
        if (IsMeeting(place))
            Say(1);
        return IsMeeting(place);
    }

    private static void Say(int reason) => PageManager.instance.OpenSystemMessageBelt(Utility.Text("private_error", reason));

    private static void Fill(DynamicList list, int count)
    {
        // The count must be set before Initialize builds the list from it.
        list.settings.itemCount = count;
        list.Initialize();
    }

    /// <summary>
    /// Keeps charaid and replaces only how they are seen. is_effect comes from the choice; the
    /// player's own switch is kept apart in isImageEffects.
    /// </summary>
    private static void Wear(ref FavoriteInfo place, HomeManager.CostumeData choice) => place = place with
    {
        cardid = choice.cardid,
        costume_id = choice.costumeid,
        is_anime = (sbyte)(choice.isAnime ? 1 : 0),
        is_effect = (sbyte)(choice.isEffect ? 1 : 0),
    };

    private void ChooseCharacter(int chara)
    {
        // Choosing the same character again must not throw away the costume already picked.
        if (tempData[selectSlot].charaid == chara)
            return;
        tempData[selectSlot] = tempData[selectSlot] with { charaid = chara, cardid = 0, costume_id = 0 };
        // The effect starts switched on; EnableSwitchImageEffectBtn turns it off again for a card
        // that cannot shine.
        isChanged[selectSlot] = isImageEffects[selectSlot] = true;
        if (AssetLoadManager.isValid)
            AssetLoadManager.instance.cache.RequestClearCache();
        UpdateCostumeList();
    }

    private void ChooseCostume(int index)
    {
        // As an unsigned number -1 becomes 4294967295, so one comparison rejects indexes that are
        // negative or too large.
        if ((uint)index >= (uint)Home.costumeList.Count)
            return;
        Wear(ref tempData[selectSlot], Home.costumeList.datas[index]);
        isChanged[selectSlot] = isImageEffects[selectSlot] = true;
        EnableSwitchImageEffectBtn();
        UpdateNavigator();
        // Runs after UpdateNavigator, because the items compare themselves with the costume data
        // it has just set.
        lst_CostumeList.UpdateAllItem(false);
        UpdateSlot();
    }

    private void Remove()
    {
        if (tempData[selectSlot].charaid <= 0)
            return;
        // Somebody must remain at home: with two places taken one can be emptied, with one the
        // player gets a message instead.
        if (GetFavoriteCount() < 2)
        {
            Say(4);
            return;
        }

        tempData[selectSlot] = default;
        isChanged[selectSlot] = true;
        UpdateCostumeList();
    }

    /// <summary>Keeps the places that were changed. What the disk will not take stays as the player arranged it here.</summary>
    private void Save()
    {
        if (!IsChange())
            return;
        // Leaves out places that were empty and are empty again, such as when somebody was chosen
        // and then removed. A place that was emptied is sent with charaid 0.
        int[] changed = [.. Enumerable.Range(0, HomeManager.Slots)
            .Where(i => isChanged[i] && (tempData[i].charaid > 0 || UserManager.instance.GetFavoriteCharaId(i) > 0))];
        if (changed.Length > 0)
        {
            // On failure the marks stay set, so the player can confirm again, and no effect flag
            // is stored.
            if (!Home.SendChangeFavorite(Array.ConvertAll(changed, GetInfo)))
                return;
            foreach (int i in changed)
                UserManager.instance.SaveFavoriteIsEffectFlag(i, isImageEffects[i]);
            PostEvent("[BACK]");
        }

        // Also reached when nothing needed sending; the page then stays open with its confirm
        // button off.
        Array.Clear(isChanged);
        UpdateSlot();
    }

    /// <summary>
    /// Sends is_effect as Wear took it from the choice. The switch in isImageEffects goes its own
    /// way, through SaveFavoriteIsEffectFlag.
    /// </summary>
    private FavoriteCharaInfo GetInfo(int i) => new()
    {
        idx = i,
        charaid = tempData[i].charaid,
        cardid = tempData[i].cardid,
        costumeid = tempData[i].costume_id,
        card_effect_on = tempData[i].is_effect,
        costume_anime_on = tempData[i].is_anime,
    };

    /// <summary>
    /// With nobody chosen the rank button cannot be pressed, and a character missing from the
    /// container gets an empty name.
    /// </summary>
    private void UpdateCharacter(int chara)
    {
        if (btn_CpRankButton != null)
        {
            btn_CpRankButton.Interactable = chara > 0;
            PyxUIUtility.ShowButtonDisable(btn_CpRankButton);
        }

        BondPlate.Show(chara, CharaContainer.instance.Get(chara)?.shortName() ?? "", txt_MyCharaName, txt_CpRank, sld_CpGauge);
    }
}
