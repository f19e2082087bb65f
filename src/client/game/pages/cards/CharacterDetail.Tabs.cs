/*
 * Switches between the sheets and decides which notes stand beside them. A tab that is turned on
 * reaches OnToggleChange through the handler set in OnCreated; it shows the sheet of that name and
 * lets UpdateCaution choose the notes by tab, paramMode and card. tgl_Tabs, MENU_NAMES and MenuTab
 * share one order, and the objects in go_Menus must bear the names in MENU_NAMES. UpdateCaution
 * reads the toggles and not the name, so they must be set first.
 */
using System;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The sheets, and the notes that belong to them.</summary>
public partial class CharacterDetail
{
    private const string CautionText = "detail_caution";
    private const int OwnBond = 2;

    /// <summary>By <see cref="MenuTab"/>.</summary>
    public ToggleEx[] tgl_Tabs = [];

    /// <summary>Found by their names.</summary>
    public SceneObject[] go_Menus = [];

    public SceneObject? go_AwakenSkill;
    public SceneObject? go_CombinationAwakening;
    public TextEx[] txt_CombinationAwakeningDescriptions = [];
    public TextEx? txt_Caution;
    public TextEx? txt_Caution2;
    public SceneObject? go_CautionBaseParent;

    /// <summary>Says that the numbers are not those of the player's card.</summary>
    public SceneObject? go_CautionBase;

    /// <summary>Says with whom the character shares a bond.</summary>
    public SceneObject? go_CautionBase2;

    public SceneObject? go_AwakenCautionBase;
    public SceneObject? go_AwakenCautionBase2;

    /// <summary>Shows the first two notes by turns.</summary>
    public TweenGroup? twn_Caution;

    public CanvasGroup? cmp_Caution1;
    public CanvasGroup? cmp_Caution2;

    /// <summary>Forgets the card and hides what not every card has.</summary>
    public void Clear()
    {
        // Has to come before SetupDetail, as in Initialize; afterwards it would throw away the
        // card just worked out.
        detail = new Detail();
        foreach (var part in new[] { go_CautionBase, go_CautionBase2, go_AwakenCautionBase, go_AwakenCautionBase2, go_SwitchParamBtn,
            go_SwitchParamBtn3 })
            Show(part, false);
    }

    public void ShowMenu(string name)
    {
        foreach (var menu in go_Menus)
            menu.SetActive(menu.Name == name);
    }

    /// <summary>The first one when none is on.</summary>
    public int GetNowToggle() => int.Max(0, Array.FindIndex(tgl_Tabs, static tab => tab.IsOn));

    /// <summary>
    /// Turns the wanted tab on before the others go off, so two can be on for a moment, and
    /// GetNowToggle then gives the lower one. Callers therefore run OnToggleChange once more
    /// afterwards. A negative index changes nothing.
    /// </summary>
    public void SetNowToggle(int index)
    {
        if ((uint)index < (uint)tgl_Tabs.Length)
            tgl_Tabs[index].IsOn = true;
        for (int i = 0; index >= 0 && i < tgl_Tabs.Length; i++)
            tgl_Tabs[i].IsOn = i == index;
    }

    public void OnToggleChange(string name)
    {
        ShowMenu(name);
        UpdateCaution();
    }

    public void UpdateCaution()
    {
        var tab = (MenuTab)GetNowToggle();
        bool isStatus = isShowAwakenSkill && tab == MenuTab.Status;
        bool isMaxNoted = isMaxParam && tab is not (MenuTab.AwakenSkill or MenuTab.Profile);
        bool isBondNoted = tab is not (MenuTab.AwakenSkill or MenuTab.Profile)
            && (CharaContainer.instance.IsCpShare(detail.charaId) || CharaAliasContainer.instance.IsAliasCard(detail.cardId));
        Show(go_CautionBase, isMaxNoted);
        Show(go_CautionBase2, isBondNoted);
        // On the status sheet of an awakened card, modes None and AwakenSkill show this note
        // alone. In Max mode a card from a list gets only the second note, any other card both.
        Show(go_AwakenCautionBase, isStatus && !(isShowMaxButton && paramMode == ParamMode.Max));
        Show(go_AwakenCautionBase2, isStatus && paramMode == ParamMode.Max);
        Show(go_CautionBaseParent, isMaxNoted || isBondNoted);
        TakeTurns(isMaxNoted && isBondNoted);
    }

    /// <summary>Says how far a card can grow.</summary>
    public void UpdateCautionText() => Write(txt_Caution, Utility.Text(
        CautionText, detail.faction == Faction.MagicAndScience ? 11 : 1, CardStatus.CardStatusRankMax(shownCard.Type),
        CardStatus.CardRankMax, HighestCharaRank));

    /// <summary>Says whose bond the card's numbers go by. For an unknown card the note stays as it is.</summary>
    private void UpdateBondText()
    {
        if (CardContainerEx.Find(detail.cardId) is not { } row)
            return;
        Write(txt_Caution2, CharaContainer.instance.IsCpShare(row.charaid)
            ? GetCpShareWarningText(row.charaid)
            : Utility.Text(CautionText, OwnBond, row.basename()));
    }

    /// <summary>
    /// Joins the short names of those who share the bond, leaving out the character itself: for 8
    /// in a group of 7, 8 and 9, the text names 7 and 9.
    /// </summary>
    public static string GetCpShareWarningText(int charaId)
    {
        string others = "";
        foreach (var chara in CharaContainer.instance.GetCpShareCharas(charaId))
            others += chara.key != charaId ? Utility.Text(CautionText, 100, chara.shortName()) : "";
        return Utility.Text(CautionText, 3, others);
    }

    private void TakeTurns(bool b)
    {
        if (twn_Caution == null)
            return;
        if (b)
        {
            // UpdateCaution runs on every change of tab, and a loop already under way must not
            // jump back to its start.
            if (!twn_Caution.IsPlayingLoop())
                twn_Caution.PlayTweens();
            return;
        }

        // Stopping may leave a note half faded, so both are made opaque again, after the stop so
        // that the tween cannot overwrite it.
        twn_Caution.StopTweens();
        twn_Caution.ResetTweens();
        foreach (var note in new[] { cmp_Caution1, cmp_Caution2 })
        {
            if (note != null)
                note.Alpha = 1f;
        }
    }

    private void ShowTab(MenuTab tab, bool b)
    {
        if ((int)tab < tgl_Tabs.Length)
            Show(tgl_Tabs[(int)tab], b);
    }

    /// <summary>Not every card has every sheet.</summary>
    private void LeaveHiddenTab()
    {
        // Walks down to the nearest visible tab: from 4, with 4 and 3 hidden, it lands on 2. Tab 0
        // is the last resort and is taken without a look at whether it is visible.
        int tab = GetNowToggle();
        int shown = tab;
        while (shown > 0 && shown < tgl_Tabs.Length && !tgl_Tabs[shown].SceneObject.Active)
            shown--;
        if (shown == tab)
            return;
        SetNowToggle(shown);
        OnToggleChange(MENU_NAMES[shown]);
    }
}
