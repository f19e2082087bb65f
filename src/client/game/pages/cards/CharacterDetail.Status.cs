/*
 * Writes the stats of detail and, where the awakening block exists, what awakening adds and how
 * good it is. SetStatus drives it all: Count and Add format the numbers, while Grade picks a mark
 * by the step that GetShownStep finds for the current paramMode. Both detail and the two tween
 * groups, which OnPretreat looks up, must be set before. Without go_AwakenSkillStatusBase only the
 * plain numbers are written.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;
using AwakenStep = Paperlight.CardAwakenStatusParamContainer.ContainerItem.Item;

namespace Paperlight;

/// <summary>The sheet of numbers, with what awakening has added to each.</summary>
public partial class CharacterDetail
{
    public TextEx? txt_Hp;

    /// <summary>Strength.</summary>
    public TextEx? txt_PhysicalAtk;

    /// <summary>Patience.</summary>
    public TextEx? txt_PhysicalDef;

    /// <summary>Wit.</summary>
    public TextEx? txt_SpecialAtk;

    /// <summary>Heart.</summary>
    public TextEx? txt_SpecialDef;

    public TextEx? txt_Dex;
    public TextEx? txt_Total;

    /// <summary>The group "change01" is its look without awakening, "change02" that with it.</summary>
    public SceneObject? go_AwakenSkillStatusBase;

    // How good an awakening is: the first one for none, then one for each grade.
    public TextEx[] txt_AwakenSkillHp = [];
    public TextEx[] txt_AwakenSkillStr = [];
    public TextEx[] txt_AwakenSkillInt = [];
    public TextEx[] txt_AwakenSkillVit = [];
    public TextEx[] txt_AwakenSkillMind = [];

    public TextEx? txt_AwakenSkillAddHp;
    public TextEx? txt_AwakenSkillAddStr;
    public TextEx? txt_AwakenSkillAddInt;
    public TextEx? txt_AwakenSkillAddVit;
    public TextEx? txt_AwakenSkillAddMind;
    public int awakenAddStatusDigit = 5;
    public string awakenAddStatusColor = "#cccccc";
    public int StatusDigit = 5;
    public int TotalDigit = 7;

    private TweenGroup? twn_AwakenSkillOn;
    private TweenGroup? twn_AwakenSkillOff;

    public void SetStatus()
    {
        var shown = detail.status;
        Count(txt_Hp, shown.hp);
        Count(txt_PhysicalAtk, shown.str);
        Count(txt_PhysicalDef, shown.vit);
        Count(txt_SpecialAtk, shown.inte);
        Count(txt_SpecialDef, shown.mind);
        Count(txt_Dex, shown.dex);
        Write(txt_Total, CreateNumText(shown.power, TotalDigit, PowerColor));
        if (go_AwakenSkillStatusBase == null)
            return;

        // The look that fits enableAwakenStatus is played, and the other is stopped first so that
        // the two do not run against each other. The reset makes it start from its beginning on
        // each call.
        var (on, off) = enableAwakenStatus ? (twn_AwakenSkillOn, twn_AwakenSkillOff) : (twn_AwakenSkillOff, twn_AwakenSkillOn);
        if (off != null)
            off.StopTweens();
        if (on != null)
        {
            on.ResetTweens();
            on.PlayTweens();
        }

        var added = detail.awaken_status;
        Add(txt_AwakenSkillAddHp, added.hp);
        Add(txt_AwakenSkillAddStr, added.str);
        Add(txt_AwakenSkillAddInt, added.inte);
        Add(txt_AwakenSkillAddVit, added.vit);
        Add(txt_AwakenSkillAddMind, added.mind);
        Grade(CardStatusAwakenType.Hp, txt_AwakenSkillHp);
        // Strength and wit share one awakening, so both rows read the same StrInte step.
        Grade(CardStatusAwakenType.StrInte, txt_AwakenSkillStr);
        Grade(CardStatusAwakenType.StrInte, txt_AwakenSkillInt);
        Grade(CardStatusAwakenType.Vit, txt_AwakenSkillVit);
        Grade(CardStatusAwakenType.Mind, txt_AwakenSkillMind);
    }

    private void Count(TextEx? text, long value) => Write(text, CreateNumText(value, StatusDigit, 1));

    private void Add(TextEx? text, long value) =>
        Write(text, Utility.Text("status_awaken_add", 1, PyxUIUtility.CreateNumText(value, awakenAddStatusDigit, awakenAddStatusColor)));

    /// <summary>
    /// Hides all marks first, since the card or mode shown before may have had another grade, then
    /// shows at most one. The rarity of the step is the index into marks; without a step it is
    /// Rarity.None and the mark reads "-".
    /// </summary>
    private void Grade(CardStatusAwakenType type, TextEx[] marks)
    {
        Show(marks, false);
        if (!isShowAwakenSkill)
            return;
        var step = GetShownStep(type);
        int grade = (int)(step?.rarity ?? Rarity.None);
        // As uint a negative grade becomes huge, so one comparison covers both ends; all marks
        // then stay hidden.
        if ((uint)grade >= (uint)marks.Length)
            return;
        Show(marks[grade], true);
        Write(marks[grade], step is null ? "-" : Utility.Text("status_awaken_rarity", grade, step.rarity_idx));
    }

    /// <summary>
    /// AwakenSkill mode takes the highest step, whatever the player has reached. Otherwise the
    /// player's own step wins; without one, Max mode falls back to the lowest step and None gives
    /// null.
    /// </summary>
    private AwakenStep? GetShownStep(CardStatusAwakenType type)
    {
        if (paramMode == ParamMode.AwakenSkill)
            return AwakenSteps.GetMax((int)type);
        var own = CardManager.instance.GetCardAwakenSkillRateByCardId(detail.cardId, type);
        return own ?? (paramMode == ParamMode.Max ? AwakenSteps.GetMin((int)type) : null);
    }
}
