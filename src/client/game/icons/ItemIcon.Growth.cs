/*
 * Adds the growth details to an item icon: stat and level of a status item, the level range of a
 * traded one, or grade and needed card level of a ticket. UpdateGrowth picks the block by the
 * item's type, hides the others and writes the texts from itemId, _param and the item's row.
 * Greying also covers the images of card pieces.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>
/// What makes cards stronger says which stat and which grade it is for. A grey icon is of something that cannot be used now.
/// </summary>
public partial class ItemIcon
{
    /// <summary>
    /// The level is the last three digits of the item's id: 41005 % 1000 gives 5.
    /// </summary>
    private const int LevelUnit = 1000;

    public SceneObject? go_StatusUpItemBase;
    public ImageEx? img_StatusUpIcon;
    public ImageEx? img_StatusUpItemLv;
    public TextEx? txt_StatusUpItemLv;
    public SceneObject? go_TradeStatusUp;
    public TextEx? txt_TradeStatusUpItemLv;
    public SceneObject? go_StatusUpTicket;
    public TextEx? txt_StatusUpTicketGrade;
    public TextEx? txt_StatusUpTicketRank;
    public Sprite? sprite_str_up;
    public Sprite? sprite_inte_up;
    public Sprite? sprite_def_up;
    public Sprite? sprite_mind_up;
    public Sprite? sprite_dex_up;
    public Sprite? sprite_grade_up;
    public Material? GrayScaleMaterial;
    public Color GrayScaleColor = Color.FromBytes(180, 180, 180);

    /// <summary>
    /// Every call of ShowStatusUpItemLv resets this, so it must be set after such a call to last.
    /// </summary>
    private bool isLevelHiddenByCard;

    public void ShowStatusUpItemLv(bool isShow)
    {
        isLevelHiddenByCard = false;
        foreach (var part in new Graphic?[] { img_StatusUpIcon, img_StatusUpItemLv, txt_StatusUpItemLv })
        {
            // Switches the graphics and not their objects, so UpdateGrowth can show or hide the
            // whole block independently.
            if (part != null)
                part.Enabled = isShow;
        }
    }

    public void ShowStatusUpTicket(bool isShow) => Show(go_StatusUpTicket, isShow);

    public void SetGrayScale(bool isGrayScale)
    {
        // Null takes the grey material off again. Icon images are greyed by material, the level
        // parts by colour; turning grey off sets those to white, whatever colour they had before.
        var material = isGrayScale ? GrayScaleMaterial : null;
        foreach (var image in new ImageEx?[] { img_IconImage, img_IconBG, img_MeshImage, img_limit_break_base, img_limit_break_detail,
            img_limit_break_frame })
        {
            if (image != null)
                image.Material = material;
        }

        foreach (var part in new Graphic?[] { txt_StatusUpItemLv, img_StatusUpItemLv, img_StatusUpIcon })
        {
            if (part != null)
                part.Color = isGrayScale ? GrayScaleColor : Color.White;
        }
    }

    private void UpdateGrowth()
    {
        // Without an item the type is None, which hides all three blocks and writes nothing.
        var type = item?.type ?? ItemType.None;
        Show(go_StatusUpItemBase, type == ItemType.Statusup);
        Show(go_TradeStatusUp, type == ItemType.TradeStatusup);
        ShowStatusUpTicket(EnumGenEx.IsStatusupTicket(type) && _param > 0);
        if (type == ItemType.Statusup)
        {
            Write(txt_StatusUpItemLv, itemId % LevelUnit);
            SetStatusUpIcon(item!.statusup_param);
        }
        else if (type == ItemType.TradeStatusup)
        {
            Write(txt_TradeStatusUpItemLv, $"{item!.material_lv}~{item.material_lv_max}");
        }
        else if (EnumGenEx.IsStatusupTicket(type))
        {
            int level = GetNeededLevel();
            // For tickets _param is the grade. A grade of 0 or an unknown level writes an empty
            // text, so nothing remains from the item shown before.
            Write(txt_StatusUpTicketGrade, _param > 0 ? Utility.Text("item_statusup_ticket", 101, _param) : "");
            Write(txt_StatusUpTicketRank, level > 0 ? Utility.Text("item_statusup_ticket", 102, level) : "");
        }
    }

    /// <summary>The level that a card needs for the grade of the ticket; 0 for an unknown grade.</summary>
    private int GetNeededLevel()
    {
        // An item without a rarity is looked up as N. The first row of that rarity wins, and a
        // grade without rows skips the loop and gives 0.
        var rarity = item!.rarity == Rarity.None ? Rarity.N : item.rarity;
        foreach (var row in CardStatusRankContainer.instance.Get(_param)?.container.items ?? [])
        {
            if (row.rarity == rarity)
                return row.needCardRank;
        }

        return 0;
    }

    /// <summary>
    /// Grade items and any stat not listed share the last sprite.
    /// </summary>
    private void SetStatusUpIcon(StatusupParam param) => SetSprite(img_StatusUpIcon, param switch
    {
        StatusupParam.Str => sprite_str_up,
        StatusupParam.Inte => sprite_inte_up,
        StatusupParam.Vit => sprite_def_up,
        StatusupParam.Mind => sprite_mind_up,
        StatusupParam.Dex => sprite_dex_up,
        _ => sprite_grade_up,
    });
}
