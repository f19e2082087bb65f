/*
 * Keeps one shared set of references to sprites for thumbnails, labels, icons and frames, so that
 * screens need not each hold their own. Most of it is plain fields that callers read directly; for
 * awakening and promotion icons, two methods choose the field from a card's element. Both first
 * reduce the element to its base element and then match that against five colours, giving null for
 * anything else. The sprites may be unset, so readers have to allow for null either way.
 */
using Engine;

namespace Paperlight;

/// <summary>Sprites that many screens share.</summary>
[Authored]
public class LinkResources
{
    /// <summary>
    /// Created together with its owner, so the atlas itself is there from the start even while its
    /// sprites are still null.
    /// </summary>
    public CommonAtlas commonAtlas = new();

    /// <summary>Each field is named after its sprite.</summary>
    [Authored]
    public class CommonAtlas
    {
        /// <summary>
        /// Each sprite is nullable and begins as null; nothing in this class loads or checks one.
        /// </summary>
        public Sprite? common_tmb_bg_empty;
        public Sprite? common_tmb_bg_red;
        public Sprite? common_tmb_bg_blue;
        public Sprite? common_tmb_bg_green;
        public Sprite? common_tmb_bg_yellow;
        public Sprite? common_tmb_bg_purple;
        /// <summary>
        /// Assist has a label beside the five colours here, but no counterpart among the _ex,
        /// promotion and awaken sprites below.
        /// </summary>
        public Sprite? common_tmb_label_element_assist;
        public Sprite? common_tmb_label_element_red;
        public Sprite? common_tmb_label_element_blue;
        public Sprite? common_tmb_label_element_green;
        public Sprite? common_tmb_label_element_yellow;
        public Sprite? common_tmb_label_element_purple;
        public Sprite? common_tmb_label_element_red_ex;
        public Sprite? common_tmb_label_element_blue_ex;
        public Sprite? common_tmb_label_element_green_ex;
        public Sprite? common_tmb_label_element_yellow_ex;
        public Sprite? common_tmb_label_element_purple_ex;
        /// <summary>
        /// Chosen by GetElementPromotionIcon; a further colour would need a field here and a case
        /// there, or it would end in null.
        /// </summary>
        public Sprite? common_element_promotion_red_ex;
        public Sprite? common_element_promotion_blue_ex;
        public Sprite? common_element_promotion_green_ex;
        public Sprite? common_element_promotion_yellow_ex;
        public Sprite? common_element_promotion_purple_ex;
        /// <summary>
        /// Chosen by GetAwakenIcon, which needs one field for each colour that it matches.
        /// </summary>
        public Sprite? common_tmb_label_awaken_red;
        public Sprite? common_tmb_label_awaken_blue;
        public Sprite? common_tmb_label_awaken_green;
        public Sprite? common_tmb_label_awaken_yellow;
        public Sprite? common_tmb_label_awaken_purple;
        /// <summary>
        /// Base and detail icons come in pairs for battle and assist, and again below with the
        /// endings _festival and _shop_limited. The order of battle and assist changes between the
        /// pairs, so go by the name and not by the position.
        /// </summary>
        public Sprite? common_limitbreak_icon_base_battle;
        public Sprite? common_limitbreak_icon_base_assist;
        public Sprite? common_limitbreak_icon_detail_assist;
        public Sprite? common_limitbreak_icon_detail_battle;
        public Sprite? common_limitbreak_icon_frame_gacha;
        public Sprite? common_limitbreak_icon_frame_event;
        public Sprite? common_limitbreak_icon_frame_fes;
        public Sprite? common_limitbreak_icon_frame_shop_limited;
        public Sprite? common_limitbreak_icon_base_battle_festival;
        public Sprite? common_limitbreak_icon_base_assist_festival;
        public Sprite? common_limitbreak_icon_detail_battle_festival;
        public Sprite? common_limitbreak_icon_detail_assist_festival;
        public Sprite? common_limitbreak_icon_base_battle_shop_limited;
        public Sprite? common_limitbreak_icon_base_assist_shop_limited;
        public Sprite? common_limitbreak_icon_detail_battle_shop_limited;
        public Sprite? common_limitbreak_icon_detail_assist_shop_limited;
        public Sprite? common_icon_clear_false;
        public Sprite? common_icon_clear_true;
        public Sprite? common_tmb_frame_assist;
        public Sprite? common_tmb_frame_battle;
        public Sprite? common_tmb_icon_rarity_on;
        public Sprite? common_tmb_icon_rarity_pink;
        public Sprite? common_tmb_icon_rarity_off;
        public Sprite? common_charadetail_element_assist;
        public Sprite? common_charadetail_element_red;
        public Sprite? common_charadetail_element_blue;
        public Sprite? common_charadetail_element_green;
        public Sprite? common_charadetail_element_yellow;
        public Sprite? common_charadetail_element_purple;
        public Sprite? common_charadetail_label_side_general;
        public Sprite? common_charadetail_label_side_science;
        public Sprite? common_charadetail_label_side_magic;
        public Sprite? common_charadetail_label_side_sciencemagic;
        public Sprite? common_charadetail_label_type_0;
        public Sprite? common_charadetail_label_type_1;
        public Sprite? common_charadetail_label_assist;
        public Sprite? common_charadetail_label_battle;
        public Sprite? common_tmb_label_weak_physical;
        public Sprite? common_tmb_label_weak_magical;

        /// <summary>
        /// The element goes through ToBaseElement first, so the cases need to name only base
        /// colours. If that yields Red, the result is common_tmb_label_awaken_red. Null can mean
        /// two things that the caller cannot tell apart: the base element is none of the five, or
        /// the matching sprite was not set.
        /// </summary>
        public Sprite? GetAwakenIcon(ElementType element) => EnumGenEx.ToBaseElement(element) switch
        {
            ElementType.Red => common_tmb_label_awaken_red,
            ElementType.Blue => common_tmb_label_awaken_blue,
            ElementType.Green => common_tmb_label_awaken_green,
            ElementType.Yellow => common_tmb_label_awaken_yellow,
            ElementType.Purple => common_tmb_label_awaken_purple,
            _ => null,
        };

        /// <summary>
        /// Works as GetAwakenIcon does but over the promotion sprites: a base element of Blue gives
        /// common_element_promotion_blue_ex. A new colour has to be added to both methods, since
        /// they share no table.
        /// </summary>
        public Sprite? GetElementPromotionIcon(ElementType element) => EnumGenEx.ToBaseElement(element) switch
        {
            ElementType.Red => common_element_promotion_red_ex,
            ElementType.Blue => common_element_promotion_blue_ex,
            ElementType.Green => common_element_promotion_green_ex,
            ElementType.Yellow => common_element_promotion_yellow_ex,
            ElementType.Purple => common_element_promotion_purple_ex,
            _ => null,
        };
    }
}
