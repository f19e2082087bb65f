/*
 * Copies the current detail into the texts, images and objects of the template. UpdateDisplay is
 * the way in and expects detail to be worked out already; it calls one setter for each area of the
 * page. SetSkill builds the list of skills and leaves their ranks in shownSkillRank, which
 * SetSkillItem then reads by place, so SetSkill has to run first for the same card. Tabs are shown
 * or hidden at the start of UpdateDisplay, and LeaveHiddenTab comes at the end.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Fills the page from what was worked out. Nothing here keeps anything of its own.</summary>
public partial class CharacterDetail
{
    /// <summary>
    /// The attackType that gets attack_type_0; any other value gets attack_type_1.
    /// </summary>
    private const int PhysicalSkill = 1;
    private const int PowerColor = 4;

    public TextEx? txt_Name;
    public TextEx? txt_AliasName;

    /// <summary>The card's picture, large.</summary>
    public CardFullImage? img_Image;

    public ImageEx[] img_Rarity = [];
    public ImageEx? img_Faction;
    public TextEx? txt_FactionRank;
    public ImageEx? img_Element;
    public ImageEx? img_CardType;
    public TextEx? txt_CPRankNUm;
    public SceneObject? go_BreakAttackPoint;
    public TextEx? txt_BreakAttackPoint;
    public TextEx? txt_Grade;
    public TextEx? txt_Rank;
    public TextEx? txt_Next;
    public SliderEx? slider_ExpGauge;
    public SceneObject? go_ArrowRoot;
    public ImageEx[] img_ArrowsOn = [];
    public ImageEx[] img_ArrowsOff = [];
    public SceneObject? go_AttackTypeRoot;
    public ImageEx? img_AttackType;
    public ImageEx? img_Obtain;

    /// <summary>By <see cref="CardObtainType"/>.</summary>
    public Sprite?[] obtainSprite = [];

    public Sprite? attack_type_0;
    public Sprite? attack_type_1;
    public Sprite? faction_sprite_magic;
    public Sprite? faction_sprite_science;
    public Sprite? faction_sprite_sciencemagic;
    public Sprite? faction_sprite_general;
    public Sprite? element_type_sprite_red;
    public Sprite? element_type_sprite_blue;
    public Sprite? element_type_sprite_green;
    public Sprite? element_type_sprite_yellow;
    public Sprite? element_type_sprite_purple;
    public Sprite? element_type_sprite_red_ex;
    public Sprite? element_type_sprite_blue_ex;
    public Sprite? element_type_sprite_green_ex;
    public Sprite? element_type_sprite_yellow_ex;
    public Sprite? element_type_sprite_purple_ex;
    public Sprite? element_type_sprite_assist;
    public Sprite? card_type_battle;
    public Sprite? card_type_assist;

    public CharacterSkillItem[] skillItems = [];
    public ScrollRectEx? scr_SkillList;

    /// <summary>How many skills are seen without scrolling.</summary>
    public int skillShowMax = 2;

    public CharacterLatentAbilityItem[] latentAbilityItems = [];
    public SceneObject? go_AwakenSkillDisable;
    public SceneObject? go_OperationBtn;
    public SceneObject? go_SwitchParamBtn;
    public SceneObject? go_SwitchParamBtn3;

    /// <summary>The picture follows how far the card has risen.</summary>
    private bool isLimitBreakChange = true;

    /// <summary>In the order in which the skills are shown.</summary>
    private readonly List<int> shownSkillRank = new();

    private TweenGroup[] twn_SwitchParams = [];
    private TweenGroup[] twn_SwitchParams3 = [];

    /// <summary>
    /// Goes by the real count, not the shown one, so switching to the maximum does not swap the
    /// picture.
    /// </summary>
    private bool IsLimitBreakArt => isLimitBreakChange && CardUtility.IsLimitBreakMax(detail.baseLimitBreakCount);

    public void UpdateDisplay()
    {
        // These three settle which tabs exist for this card and must come before LeaveHiddenTab,
        // which deals with an open tab that has just gone.
        ShowTab(MenuTab.AwakenSkill, isShowAwakenSkill);
        ShowTab(MenuTab.CombinationAwakening, isCombinationAwakening);
        ShowTab(MenuTab.Profile, isShowProfile);
        if (img_Image != null)
            img_Image.ShowCard(detail.imgId, IsLimitBreakArt, false);

        CardManager.instance.SetCharaNameText(txt_Name, txt_AliasName, detail.name, detail.second_name);
        CardManager.instance.SetRarityImage(img_Rarity, detail.rarity, detail.limitBreakCount, true);
        SetFaction(detail.faction);
        SetFactionRank(detail.faction);
        SetElement(detail.element);
        ShowArrow(isBattleCard, detail.attackDir);
        ShowAttackType(isBattleCard, detail.attackType);
        SetCardType(detail.cardId);
        SetObtain(detail.obtain);
        Write(txt_Grade, detail.grade);
        Write(txt_CPRankNUm, detail.cpRank);
        Show(go_BreakAttackPoint, isBattleCard);
        Write(txt_BreakAttackPoint, isCombinationAwakening ? "2" : "1");

        SetStatus();
        SetSkill();
        SetRank();
        SetLatentAbility();
        SetAwakenSkill();
        SetProfile();
        // Owning the card is not enough: the page must also show a profile or be in Card mode.
        Show(go_OperationBtn, CardManager.instance.isHave(detail.cardId) && (isShowProfile || displayMode == DisplayMode.Card));
        SetFavorite(detail.is_favorite);
        UpdateCaution();
        ShowParamSwitch();
        LeaveHiddenTab();
    }

    /// <summary>
    /// Factions not named here, None among them, get the general sprite.
    /// </summary>
    public void SetFaction(Faction faction) => Draw(img_Faction, faction switch
    {
        Faction.Science => faction_sprite_science,
        Faction.Magic => faction_sprite_magic,
        Faction.MagicAndScience => faction_sprite_sciencemagic,
        _ => faction_sprite_general,
    });

    /// <summary>Who belongs to both has both ranks.</summary>
    public void SetFactionRank(Faction faction)
    {
        var cards = CardManager.instance;
        // Null stands for the ranks the player has reached, which are then looked up for each
        // faction. Showing the maximum goes before ownership. A card of both factions reads "3/5"
        // with Magic at 3 and Science at 5, while one that is not owned shows LowestRank twice.
        int? rank = isMaxParam ? FactionRankStatusContainer.instance.GetMaxRank() : cards.isHave(detail.cardId) ? null : LowestRank;
        Write(txt_FactionRank, faction switch
        {
            Faction.MagicAndScience => $"{rank ?? cards.GetFactionRank(Faction.Magic)}/{rank ?? cards.GetFactionRank(Faction.Science)}",
            Faction.Science or Faction.Magic => $"{rank ?? cards.GetFactionRank(faction)}",
            _ => $"{rank ?? cards.GetFactionRank(Faction.Other)}",
        });
    }

    /// <summary>
    /// An element without a case of its own gets the assist sprite.
    /// </summary>
    public void SetElement(ElementType element) => Draw(img_Element, element switch
    {
        ElementType.Red => element_type_sprite_red,
        ElementType.Blue => element_type_sprite_blue,
        ElementType.Green => element_type_sprite_green,
        ElementType.Yellow => element_type_sprite_yellow,
        ElementType.Purple => element_type_sprite_purple,
        ElementType.RedEx => element_type_sprite_red_ex,
        ElementType.BlueEx => element_type_sprite_blue_ex,
        ElementType.GreenEx => element_type_sprite_green_ex,
        ElementType.YellowEx => element_type_sprite_yellow_ex,
        ElementType.PurpleEx => element_type_sprite_purple_ex,
        _ => element_type_sprite_assist,
    });

    /// <summary>
    /// The element comes from detail and not from an argument, so detail must already belong to
    /// this card.
    /// </summary>
    public void ShowArrow(bool b, int dir)
    {
        Show(go_ArrowRoot, b);
        if (b)
            CardUtility.ShowAttackArrow(dir, img_ArrowsOn, img_ArrowsOff, detail.element);
    }

    public void ShowAttackType(bool b, int type)
    {
        Show(go_AttackTypeRoot, b);
        if (b)
            Draw(img_AttackType, type == PhysicalSkill ? attack_type_0 : attack_type_1);
    }

    /// <summary>
    /// Decides by the card id alone, without asking isBattleCard.
    /// </summary>
    public void SetCardType(int cardId) => Draw(img_CardType, CardId.IsAssist(cardId) ? card_type_assist : card_type_battle);

    /// <summary>How one can get the card, where that is something special.</summary>
    public void SetObtain(CardObtainType obtain)
    {
        // The cast turns a negative value into a very large one, so a single comparison covers
        // both ends of the array. A value out of range hides the icon, as does an empty place in
        // the array.
        var sprite = (uint)obtain < (uint)obtainSprite.Length ? obtainSprite[(int)obtain] : null;
        Show(img_Obtain, sprite != null);
        Draw(img_Obtain, sprite);
    }

    public void SetRank()
    {
        Write(txt_Rank, detail.rank);
        SetExp(detail.rank, detail.exp, detail.rarity);
    }

    /// <summary>The way to the next level.</summary>
    public void SetExp(int rank, int exp, Rarity rarity)
    {
        // Without a gauge the text for the next level is not written either.
        if (slider_ExpGauge is not { } gauge)
            return;
        (gauge.MinValue, gauge.MaxValue) = (0f, 1f);
        // At the maximum, or when no higher rank exists, the gauge is full and 0 is left to go.
        if (isMaxParam || CardManager.instance.GetCardRankData(rank + 1) is not { } next)
        {
            Write(txt_Next, "0");
            gauge.Value = 1f;
            return;
        }

        // Without data for the current rank the text and the gauge's value stay as they were.
        if (CardManager.instance.GetCardRankData(rank) is not { } reached)
            return;
        // A percentage by which the table's totals are scaled for this rarity. With a rate of 120,
        // totals of 600 and 1000 and exp of 900, the gauge runs from 720 to 1200, stands at 900,
        // and the text says 300.
        int rate = CardManager.instance.GetExpRate(rarity);
        // The product is taken as long because rate times total could overflow an int. The same
        // scaling gives the lower end below.
        int goal = (int)((long)rate * next.totalExp / 100);
        Write(txt_Next, $"{goal - exp}");
        (gauge.MinValue, gauge.MaxValue) = ((int)((long)rate * reached.totalExp / 100), goal);
        // Exp is a running total like totalExp, not the amount gained since the last level, so it
        // needs no offset.
        gauge.Value = exp;
    }

    /// <summary>Battle cards show their special move last.</summary>
    public void SetSkill()
    {
        // An unknown card gives an empty list, which hides all the items below.
        var row = CardContainerEx.Find(detail.cardId);
        var skills = new List<(SkillContainer.Item Row, int Rank)>();
        for (int slot = 0; row is not null && slot < detail.skillRank.Length; slot++)
        {
            // Empty slots are skipped, so a place in the list can differ from its slot. With
            // skills in slots 0 and 2, the second place holds slot 2, and the rank is stored
            // beside the skill to keep the two together.
            if (SkillContainer.instance.Get(row.GetSkillID(slot)) is { } skill)
                skills.Add((skill, detail.skillRank[slot]));
        }

        // OrderBy is stable: skills of the same type keep the order of their slots.
        if (isBattleCard)
            skills = [.. skills.OrderBy(static skill => skill.Row.type)];
        // Must be refilled after sorting and before the loop below, because SetSkillItem finds the
        // rank by place.
        shownSkillRank.Clear();
        foreach (var skill in skills)
            shownSkillRank.Add(skill.Rank);
        // Goes over the items and not the skills, so that places left over from a card with more
        // skills are hidden.
        for (int i = 0; i < skillItems.Length; i++)
        {
            // Puts a special move back to its first form when the page is redrawn.
            skillItems[i].isSkillChange = false;
            SetSkillItem(i, i < skills.Count ? skills[i].Row : null, isBattleCard && isCombinationAwakening);
        }

        if (scr_SkillList == null)
            return;
        scr_SkillList.Content!.AnchoredPosition = default;
        // Scrolling is needed once the first item beyond the visible ones is in use, which is item
        // 2 when two fit. The length check comes first to keep the index in range, and leaves
        // scrolling on if there is no such item.
        scr_SkillList.Vertical = skillShowMax >= skillItems.Length || skillItems[skillShowMax].SceneObject.Active;
    }

    /// <param name="index">The place in the list.</param>
    /// <param name="skill">None hides it.</param>
    /// <param name="isCombination">A special move has another form, between which the player can switch.</param>
    public void SetSkillItem(int index, SkillContainer.Item? skill, bool isCombination)
    {
        // The index must lie within skillItems, and for a skill that is shown also within
        // shownSkillRank.
        var item = skillItems[index];
        Show(item, skill is not null && index < detail.skillRank.Length);
        if (skill is null || index >= detail.skillRank.Length)
            return;
        item.Set(skill, index);
        if (skill.type == SkillType.Special && item.btn_spSkillChange is { } change)
        {
            Show(change, isCombination);
            // The place serves as the click id, so the handler can tell which item to switch.
            change.clickEventID = index;
        }

        // The rank comes from the place and not from the skill passed in, so another form of a
        // move put here keeps the same rank.
        Write(item.txt_skillNowRankNum, $"{shownSkillRank[index]}");
        // Assist skills and those with a turn count of 0 or less show no cost. The cost texts are
        // written all the same, but stay out of sight.
        bool hasCost = skill.type != SkillType.Assist && skill.turn_count > 0;
        Show(item.go_costObj, hasCost);
        Write(item.txt_costName, Utility.Text("detail_skill_cost", 2));
        Write(item.txt_costNum, skill.turn_count);
    }

    /// <summary>Each slot opens when the card has risen twice more.</summary>
    public void SetLatentAbility()
    {
        var row = CardContainerEx.Find(detail.cardId);
        // An unknown card counts as three empty slots, so its items are hidden.
        int[] ids = row is null ? new int[3] : [row.potentialSkillid1, row.potentialSkillid2, row.potentialSkillid3];
        for (int i = 0; i < latentAbilityItems.Length; i++)
        {
            var item = latentAbilityItems[i];
            bool isThere = i < ids.Length && ids[i] != 0;
            Show(item, isThere);
            if (!isThere || SkillContainer.instance.Get(ids[i]) is not { } skill)
                continue;
            item.Set(skill, detail.potentialSkillRank[i]);
            // The slots need counts of 2, 4 and 6. At 5 the first two are open and the third stays
            // covered. The shown count is used, so a view of the maximum opens them accordingly.
            Show(item.go_latentAbilityOverlay, detail.limitBreakCount < 2 * (i + 1));
        }
    }

    public void SetAwakenSkill()
    {
        bool isBest = paramMode == ParamMode.AwakenSkill;
        for (int i = 0; i < awakenSkillItem.Count && i < CharacterAwakenSkillList.Order.Length; i++)
        {
            var type = CharacterAwakenSkillList.Order[i];
            // Outside the best view, the player's own step for this card is taken first, and the
            // least step stands in when there is none.
            var step = isBest ? AwakenSteps.GetMax((int)type)
                : CardManager.instance.GetCardAwakenSkillRateByCardId(detail.cardId, type) ?? AwakenSteps.GetMin((int)type);
            // The best view uses a count of 6 whatever the card has, to match the best step.
            awakenSkillItem.datas[i].SetParam(type, step, isBest ? 6 : detail.limitBreakCount);
        }

        // The cover marks a card that is not awake yet. The best view leaves it off, as it shows
        // what could be.
        Show(go_AwakenSkillDisable, !isBest && !enableAwakenStatus);
    }

    /// <summary>What it shows is written in the template.</summary>
    public void SetCombinationAwakening()
    {
    }

    /// <summary>A counter with grey zeros before the number. One that is too long gives nines.</summary>
    public static string CreateNumText(long num, int showDigit, int colorNum)
    {
        // 1234 with six digits gives "00" and "1234" to the text, and 1234567 gives a plain
        // "999999" without colours. A minus sign takes up one digit.
        string real = num.ToString(CultureInfo.InvariantCulture);
        return real.Length > showDigit
            ? new string('9', showDigit) : Utility.Text("deck_power", colorNum, new string('0', showDigit - real.Length), real);
    }

    /// <summary>The switch wears the look of what is shown.</summary>
    private void ShowParamSwitch()
    {
        // At most one of the two switches is visible, chosen by whether the card can awaken.
        // Without the maximum button both are hidden and the looks are left alone.
        Show(go_SwitchParamBtn, isShowMaxButton && !isShowAwakenSkill);
        Show(go_SwitchParamBtn3, isShowMaxButton && isShowAwakenSkill);
        if (!isShowMaxButton)
            return;
        foreach (var group in twn_SwitchParams3)
            group.ResetTweens();
        // Comes after the loop, so that the chosen look has the last word over the groups reset
        // there.
        if (GetSwitch() is { } look)
            look.ResetTweens();
    }

    /// <summary>
    /// A null sprite is assigned too, so the icon of the card shown before does not linger. A
    /// template without the image is skipped.
    /// </summary>
    private static void Draw(ImageEx? image, Sprite? sprite)
    {
        if (image != null)
            image.Sprite = sprite;
    }
}
