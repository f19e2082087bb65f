/*
 * Shows one skill of a card, with its name, icon, colours, rank and cost. Set works out a look
 * from the skill's type and isSkillChange, and that number picks the title, the background and the
 * entry of rankTurns. ShowRankOf then points the rank and cost fields at the parts of that look.
 * Callers therefore set isSkillChange first, call Set next, and only then write rank and cost
 * through the properties; a later change of isSkillChange shows only after another Set.
 */
using System;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A skill of a card. Screens on which skills grow use more of it than others.</summary>
public class CharacterSkillItem : Component
{
    private const int RenewedIcon = 61;
    private const string ShownRate = "5";

    /// <summary>A special move shows its other form.</summary>
    public bool isSkillChange;

    /// <summary>By look: a skill, a special move, its other form.</summary>
    public SceneObject[] go_skillTitles = [];

    public TextEx[] txt_skillNames = [];
    public TextEx? txt_skillTypeName;
    public TextEx? txt_needMoney;
    public TextEx? txt_skillNowRankNum;
    public TextEx? txt_skillAfterRankNum;
    public SceneObject? go_skillAfterRanArrow;
    public ButtonEx? btn_skillUp;
    public SceneObject? go_buttonOverlay;
    public SceneObject? go_badge;
    public ImageEx? img_pattern;
    public ImageEx? img_skillIcon;
    public ImageEx? img_skillIconBG;
    public LongDownableButton? btn_skillIconBG;
    public TextEx? txt_costName;
    public TextEx? txt_costNum;
    public SceneObject? go_costObj;
    public TextEx? txt_description;
    public SceneObject? go_skillUpOverlay;
    public ButtonEx? btn_skillUpOverlay;
    public ButtonEx? btn_skillUpOverlayIcon;
    public Transform? t_btnEffectPos;
    public Transform? t_iconEffectPos;
    public Transform? t_fTextPos;

    /// <summary>Switches between a special move and its other form.</summary>
    public ButtonEx? btn_spSkillChange;

    /// <summary>By look.</summary>
    public Sprite[] common_skill_bgs = [];

    /// <inheritdoc cref="common_skill_bgs"/>
    public RankTurn[] rankTurns = [];

    /// <summary>
    /// Null until the first Set.
    /// </summary>
    private SkillContainer.Item? skillItem;

    public SkillContainer.Item? SkillItem => skillItem;

    public TextEx? txt_SkillTypeName => txt_skillTypeName;

    public TextEx? txt_NeedMoney => txt_needMoney;

    /// <summary>
    /// Set can put another part behind this property, as behind those for the cost, so a reference
    /// taken earlier may belong to a look that is now hidden.
    /// </summary>
    public TextEx? txt_SkillNowRankNum => txt_skillNowRankNum;

    public TextEx? txt_SkillAfterRankNum => txt_skillAfterRankNum;

    public SceneObject? go_SkillAfterRanArrow => go_skillAfterRanArrow;

    public ButtonEx? btn_SkillUp => btn_skillUp;

    public SceneObject? go_ButtonOverlay => go_buttonOverlay;

    public SceneObject? go_Badge => go_badge;

    public ImageEx? img_Pattern => img_pattern;

    public ImageEx? img_SkillIcon => img_skillIcon;

    public ImageEx? img_SkillIconBG => img_skillIconBG;

    public LongDownableButton? btn_SkillIconBG => btn_skillIconBG;

    public TextEx? txt_CostName => txt_costName;

    public TextEx? txt_CostNum => txt_costNum;

    public SceneObject? go_CostObj => go_costObj;

    public TextEx? txt_Description => txt_description;

    public SceneObject? go_SkillUpOverlay => go_skillUpOverlay;

    public ButtonEx? btn_SkillUpOverlay => btn_skillUpOverlay;

    public ButtonEx? btn_SkillUpOverlayIcon => btn_skillUpOverlayIcon;

    public Transform? t_BtnEffectPos => t_btnEffectPos;

    public Transform? t_IconEffectPos => t_iconEffectPos;

    public Transform? t_FTextPos => t_fTextPos;

    public ButtonEx? btn_SpSkillChange => btn_spSkillChange;

    /// <param name="skill">The skill.</param>
    /// <param name="index">Its place among those of the card.</param>
    public void Set(SkillContainer.Item skill, int index)
    {
        skillItem = skill;
        bool isSpecial = skill.type == SkillType.Special;
        // An ordinary skill gives 0 even while isSkillChange is true; a special move gives 1, or 2
        // in its other form.
        int look = !isSpecial ? 0 : isSkillChange ? 2 : 1;
        // Ordinary skills are numbered from one, so index 0 is written as 1. A special move does
        // not use the index.
        Write(txt_skillTypeName,
            isSpecial ? Utility.Text("skill_type_name", isSkillChange ? 5 : 1) : Utility.Text("skill_type_name", 4, index + 1));
        for (int i = 0; i < go_skillTitles.Length; i++)
            Show(go_skillTitles[i], i == look);
        foreach (var name in txt_skillNames)
            Write(name, skill.name);
        // The other form has one fixed icon, whichever skill it belongs to.
        if (img_skillIcon != null)
            CardManager.instance.SetSkillIcon(img_skillIcon, look == 2 ? RenewedIcon : skill.iconid);
        if (img_pattern != null)
            img_pattern.Color = GetSkillTypePatternColor(isSpecial);
        // A look without a sprite of its own keeps the background of before.
        if (img_skillIconBG != null && look < common_skill_bgs.Length)
            img_skillIconBG.Sprite = common_skill_bgs[look];
        // A tap and a long press both send the skill's key, not its index, and
        // CharacterSkillDetails looks skills up by such an id.
        if (btn_skillIconBG != null)
            btn_skillIconBG.clickEventID = btn_skillIconBG.longDownEventID = skill.key;
        Write(txt_description, skill.description);
        ShowRankOf(look);
    }

    /// <summary>
    /// The colour is a string in the text table, whose numbers differ from the looks: looks 0, 1
    /// and 2 read entries 2, 1 and 3. A string that cannot be parsed gives white.
    /// </summary>
    public Color GetSkillTypePatternColor(bool isSpecial) =>
        CharacterSkillDetails.GetPatternColor(Utility.Text("detail_skill_color", !isSpecial ? 2 : isSkillChange ? 3 : 1));

    /// <summary>
    /// Set does not show the button again, so an item that is used for another skill stays without
    /// it.
    /// </summary>
    public void HideButton() => Show(btn_skillUp, false);

    /// <summary>Whoever writes rank and turns then writes them into what is seen.</summary>
    private void ShowRankOf(int look)
    {
        // Runs over all entries, so that the parts of the look shown before are hidden when the
        // item is used again.
        for (int i = 0; i < rankTurns.Length; i++)
        {
            Show(rankTurns[i].go_Rank, i == look);
            Show(rankTurns[i].go_Turn, i == look);
        }

        // Without an entry for this look the four fields below keep the parts they had, either the
        // authored ones or those from an earlier Set.
        if (look >= rankTurns.Length)
            return;
        // Replaces the authored references, also with null where the entry lacks a part. The
        // object for the cost is the look's go_Turn.
        var shown = rankTurns[look];
        (txt_skillNowRankNum, go_costObj, txt_costName, txt_costNum) = (shown.txt_Rank, shown.go_Turn, shown.txt_CostName, shown.txt_Cost);
        Write(shown.txt_RankRate, ShownRate);
    }

    /// <summary>Where a look has its rank and turns.</summary>
    [Authored]
    public class RankTurn
    {
        public SceneObject? go_Rank;
        public SceneObject? go_Turn;
        public TextEx? txt_Rank;
        public TextEx? txt_RankRate;
        public TextEx? txt_CostName;
        public TextEx? txt_Cost;
    }
}
