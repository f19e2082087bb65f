/*
 * Dresses the icon of a card piece, for which _param is the id of the card. DecorateLimitBreak
 * picks the sprites of three layers by the card's origin and by whether it is an assist card, and
 * ShowLimitBreakRarity lights the stars. Both test isLimitBreakItem first, because _param means
 * something else for other items.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Torn pieces of a card: its face between layers that tell where such cards come from, and its stars.</summary>
public partial class ItemIcon
{
    public SceneObject? go_LimitBreakItemRoot;

    /// <summary>The face of the card.</summary>
    public SplitAlphaImage? img_MeshImage;

    public ImageEx? img_limit_break_base;
    public ImageEx? img_limit_break_detail;
    public ImageEx? img_limit_break_frame;

    /// <summary>For pieces of no card in particular.</summary>
    public SceneObject? go_UnknownIcon;

    public SceneObject? go_LimitBreakRarityBase;
    public SceneObject[] go_LimitBreakRarity = [];

    public bool isLimitBreakItem => item.IsCardLimitBreak();

    /// <summary>As many stars as the card has; none for anything else.</summary>
    public void ShowLimitBreakRarity(bool is_show)
    {
        // A request to show is dropped for other items, so their _param is never looked up as a
        // card.
        is_show &= isLimitBreakItem;
        Show(go_LimitBreakRarityBase, is_show);
        int stars = is_show ? (int)CardUtility.GetRarity(_param) : 0;
        // Runs over all star objects so that those of an earlier card go out: with 3 stars and 5
        // objects, 0 to 2 are shown, 3 and 4 hidden.
        for (int i = 0; i < go_LimitBreakRarity.Length; i++)
            Show(go_LimitBreakRarity[i], i < stars);
    }

    private void DecorateLimitBreak()
    {
        // Other items leave the three sprites as they were.
        if (!isLimitBreakItem)
            return;
        var atlas = OutGameSettings.instance.linkResources.commonAtlas;
        bool isAssist = CardId.IsAssist(_param);
        // The order decides: festival is tested before shop-limited, and a card that is both gets
        // the festival look. Assist or battle changes detail and ground, never the frame. An event
        // card differs from a common one by its frame alone.
        var (detail, ground, frame) = CardId.IsFestivalChara(_param)
            ? (isAssist ? atlas.common_limitbreak_icon_detail_assist_festival : atlas.common_limitbreak_icon_detail_battle_festival,
                isAssist ? atlas.common_limitbreak_icon_base_assist_festival : atlas.common_limitbreak_icon_base_battle_festival,
                atlas.common_limitbreak_icon_frame_fes)
            : CardId.IsShopLimitedChara(_param)
            ? (isAssist ? atlas.common_limitbreak_icon_detail_assist_shop_limited : atlas.common_limitbreak_icon_detail_battle_shop_limited,
                isAssist ? atlas.common_limitbreak_icon_base_assist_shop_limited : atlas.common_limitbreak_icon_base_battle_shop_limited,
                atlas.common_limitbreak_icon_frame_shop_limited)
            : (isAssist ? atlas.common_limitbreak_icon_detail_assist : atlas.common_limitbreak_icon_detail_battle,
                isAssist ? atlas.common_limitbreak_icon_base_assist : atlas.common_limitbreak_icon_base_battle,
                CardId.IsEventChara(_param) ? atlas.common_limitbreak_icon_frame_event : atlas.common_limitbreak_icon_frame_gacha);
        SetSprite(img_limit_break_detail, detail);
        SetSprite(img_limit_break_base, ground);
        SetSprite(img_limit_break_frame, frame);
    }

    /// <summary>
    /// Also used for the stat icon; a null sprite is passed on and replaces the former one.
    /// </summary>
    private static void SetSprite(ImageEx? image, Sprite? sprite)
    {
        if (image != null)
            image.Sprite = sprite;
    }
}
