/*
 * Fills the line under the picture with either words or the sign of an attack type. SetStatus
 * takes the value it is given or, for 0, what GetOwn reads from the icon and its card, and
 * CardStatusWords turns it into words; the attack type goes to ShowAttackType instead. ShowCpRank
 * writes a rank straight into the same text. All of it reflects what is bound at the time of the
 * call, so bind the card first.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The line below the picture.</summary>
public partial class CardIcon
{
    private const int PhysicalSkill = 1;

    public SceneObject? go_Status;
    public TextEx? txt_StatusNum;
    public ImageEx? img_AttackTypeIcon;

    public Status status { get; private set; }

    public void ShowStatus(bool b) => Show(go_Status, b);

    /// <summary>Tells one thing about the card.</summary>
    /// <param name="status">What.</param>
    /// <param name="value">What it says; 0 for what the player's card has.</param>
    public void SetStatus(Status status, int value)
    {
        // Kept even when the template has no text; ShowCpRank leaves it as it was.
        this.status = status;
        if (txt_StatusNum == null)
            return;
        Show(txt_StatusNum, status != Status.AttackType);
        // Hidden first, because ShowAttackType can return without showing it and the last card's
        // sign would stay.
        Show(img_AttackTypeIcon, false);
        if (status == Status.AttackType)
        {
            ShowAttackType(value);
            return;
        }

        txt_StatusNum.Content = CardStatusWords.Get(status, value != 0 ? value : GetOwn(status));
    }

    /// <summary>How close the player is to the character.</summary>
    public void ShowCpRank(int rank) => ShowCpRank(rank.ToString());

    /// <inheritdoc cref="ShowCpRank(int)"/>
    public void ShowCpRank(string rank)
    {
        if (txt_StatusNum == null)
            return;
        Show(txt_StatusNum, true);
        txt_StatusNum.Content = Utility.Text("cardicon_cprank", 1, rank);
        Show(img_AttackTypeIcon, false);
    }

    /// <summary>
    /// The order of the arms counts: the added damage is held by the icon, so it must come before
    /// the test that gives 0 for a card that is not owned. LimitBreak has no arm and gives 0.
    /// </summary>
    private long GetOwn(Status status) => status switch
    {
        Status.AddDamage => addDamageRate,
        _ when !owned.exists => 0,
        Status.Rank => int.Max(owned.rank, 1),
        Status.Grade => int.Max(owned.status_rank, 1),
        Status.Str => UserCardInfoEx.Str(owned, 0),
        Status.Int => UserCardInfoEx.Inte(owned, 0),
        Status.Vit => UserCardInfoEx.Vit(owned, 0),
        Status.Mind => UserCardInfoEx.Mind(owned, 0),
        Status.Dex => UserCardInfoEx.Dex(owned, 0),
        Status.Power => UserCardInfoEx.Total(owned),
        Status.Hp => UserCardInfoEx.RankHP(owned),
        _ => 0,
    };

    /// <summary>An assist card does not attack.</summary>
    private void ShowAttackType(int value)
    {
        if (img_AttackTypeIcon == null || value < 0)
            return;
        // Only 0 asks the bound card: a battle card with the physical skill keeps 0, another
        // becomes 1. Any positive value picks the second label.
        if (value == 0 && battleCardItem is { } card)
            value = card.attackSkillid == PhysicalSkill ? 0 : 1;
        else if (value == 0 && assistCardItem is not null)
            return;
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        img_AttackTypeIcon.Sprite = value == 0 ? atlas.common_charadetail_label_type_0 : atlas.common_charadetail_label_type_1;
        Show(img_AttackTypeIcon, true);
    }
}
