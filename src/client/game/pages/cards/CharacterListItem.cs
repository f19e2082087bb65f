/*
 * Fills one cell of the card album with the card that the inventory holds at the cell's index.
 * UpdateItem fetches the card and passes it through Bind for the picture, SetCanGet for the
 * shading and SetStatus for the number. All three draw on one thumbnail, which is taken from its
 * template at first use and then kept. While the inventory is of type Profile the cell serves as a
 * picker and shows neither shading nor status.
 */
using Quarn;

namespace Paperlight;

/// <summary>A card in the album.</summary>
public class CharacterListItem : DynamicListItemBase
{
    private const int NoAttack = -1;
    private const int PhysicalSkill = 1;

    public TemplateLinker lnk_Thumbnail = null!;

    private CharacterThumbnail? _thumbnail;

    public CharacterThumbnail thumbnail
    {
        get
        {
            if (_thumbnail != null)
                return _thumbnail;
            _thumbnail = TemplateParts.Take<CharacterThumbnail>(lnk_Thumbnail)!;
            // The event names are the same for each card and are set once; UpdateItem sets the
            // click id that tells the cells apart.
            if (_thumbnail.btn is { } button)
                (button.clickEventName, button.longDownEventName) = ("Character", "CharacterLong");
            return _thumbnail;
        }
    }

    private static CardInventoryManager Inventory => CardInventoryManager.instance;

    private static bool IsPicker => Inventory.inventoryType == CardInventoryManager.InventoryType.Profile;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        thumbnail.clickEventID = index;
        // Without a card at this index the thumbnail keeps what it showed, and only its click id
        // changes.
        if (Inventory.GetInventoryData(index)?.card is { } card)
        {
            Bind(card);
            SetCanGet(card);
            SetStatus(card);
        }

        base.UpdateItem(index, x_index, y_index);
    }

    /// <summary>A card that the player does not have lies in the shade, unless there are enough pieces for it.</summary>
    public void SetCanGet(CardData card)
    {
        // Enough pieces add a mark but do not lift the shade: with needNum 50, a missing card is
        // grey at 30 pieces, and grey with the mark at 50.
        bool isMissing = !IsPicker && !card.owned.exists;
        thumbnail.icon.ShowCanGet(isMissing && card.limitBreakNum >= card.needNum);
        thumbnail.icon.ShowOverray(isMissing);
        thumbnail.icon.SetGrayScale(isMissing);
    }

    /// <summary>Tells what the player chose to see of all cards.</summary>
    public void SetStatus(CardData card)
    {
        thumbnail.icon.ShowStatus(!IsPicker);
        if (IsPicker)
            return;
        int? value = Inventory.status switch
        {
            CardIcon.Status.Rank => card.rank,
            CardIcon.Status.Grade => card.grade,
            CardIcon.Status.AttackType => GetAttackType(card),
            CardIcon.Status.Str => card.status.str,
            CardIcon.Status.Int => card.status.inte,
            CardIcon.Status.Vit => card.status.vit,
            CardIcon.Status.Mind => card.status.mind,
            CardIcon.Status.Power => card.status.power,
            CardIcon.Status.LimitBreak => card.limitBreakNum,
            CardIcon.Status.AddDamage => 0,
            CardIcon.Status.Hp => (int)card.status.hp,
            CardIcon.Status.Dex => card.status.dex,
            _ => null,
        };
        // A status that the switch does not list gives null and writes nothing, while the 0 of
        // AddDamage is written.
        if (value is { } shown)
            thumbnail.icon.SetStatus(Inventory.status, shown);
    }

    private void Bind(CardData card)
    {
        var icon = thumbnail.icon;
        bool isBattle = card is BattleCardData;
        // A result of 0 from either call is what makes Load run below. A card that is neither kind
        // fails at the cast.
        bool isNew = (card is BattleCardData fighter ? icon.SetBattle(fighter.item) : icon.SetAssist(((AssistCardData)card).item)) == 0;
        icon.SetRarity(card.row.rarity, card.limitBreakCount);
        if (isNew)
            icon.Load(null, true);
        icon.ShowArrow(isBattle);
        icon.ShowRarity(true, false, true);
        icon.ShowElement(true);
        icon.HideAwakenSkill(false);
    }

    private static int GetAttackType(CardData card) =>
        card is BattleCardData { item.attackSkillid: var skill } ? skill == PhysicalSkill ? 0 : 1 : NoAttack;
}
