using System;
using System.Globalization;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The title that a player bears. Titles of events tell the place that was reached; some have a number in their words.</summary>
public partial class UserTitleIcon : IconBase
{
    private const string Param = "[PARAM]";

    /// <summary>Titles of one category and group share a picture.</summary>
    private const int TitlesOfPicture = 10000;

    public SplitAlphaImage? img_BG;
    public SplitAlphaImage? img_Icon;

    /// <summary>Takes the pictures of characters and cards.</summary>
    public SplitAlphaImage? img_CharaIcon;

    public SplitAlphaImage? img_GuildBattleIcon;

    /// <summary>The words, in as much room as the pictures leave them.</summary>
    public TextEx? txt_Label8;

    public TextEx? txt_Label10;
    public TextEx? txt_Label12;
    public MultiShift? cmp_Label8;
    public MultiShift? cmp_Label10;
    public MultiShift? cmp_Label12;
    public SceneObject? go_Disable;
    public SceneObject? go_IconNew;

    /// <summary>Grounds by rarity, and the colours of what is around the words.</summary>
    public Sprite?[] bgTexture = [];

    public Sprite?[] bgTextureEvent = [];
    public Color[] outLineColor = [];
    public Color[] outLineColorEvent = [];

    private int titleId;

    /// <summary>The title whose picture is on its way.</summary>
    private int requestId;

    private bool is_chara_icon;

    public bool disable
    {
        get => IsShown(go_Disable);
        set => Show(go_Disable, value);
    }

    public bool isNew
    {
        get => IsShown(go_IconNew);
        set => Show(go_IconNew, value);
    }

    /// <summary>Shows another title with its picture.</summary>
    public void ShowTitle(int id, int param)
    {
        Setup(id, param);
        Load(null);
    }

    /// <summary>Shows another title, without its picture. One that there is not changes nothing but the marks of the league.</summary>
    /// <param name="id">The title.</param>
    /// <param name="param">The place that was reached, or the number in its words.</param>
    public void Setup(int id, int param)
    {
        Show(go_ArenaLeague, false);
        titleId = id;
        if (UserTitleContainer.instance.Get(id) is not { } title)
            return;
        string words = title.title.Replace(Param, param.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        SetLabels(words);
        HideTournament();
        int rarity = UserTitleId.RarityType(id) - 1;
        var category = UserTitleId.Category(id);
        bool isEvent = EnumGenEx.IsEvent(category);
        SetGround(isEvent ? bgTextureEvent : bgTexture, rarity);
        if (IsTournament(category))
        {
            ShowTournament(category, words, UserTitleId.Idx(id), param);
        }
        else
        {
            SetOutline(isEvent ? outLineColorEvent : outLineColor, rarity);
            ShowRanking(isEvent ? param : 0);
        }

        disable = false;
        isNew = false;
    }

    /// <summary>Loads the title's picture. Titles without one have more room for words; nothing is called for them.</summary>
    public void Load(Action? on_complete)
    {
        if (UserTitleContainer.instance.Get(titleId) is not { } title)
            return;
        requestId = 0;
        var path = GetPicture(title);
        bool hasPicture = !path.isEmpty && AssetLoadManager.instance.CheckBundleExist(path.ToString());
        ShowPicture(null);
        ShowLabel(UserTitleId.Category(titleId), hasPicture && !(title.iconid > 0 && IsShown(go_PositionText)));
        if (!hasPicture)
            return;
        requestId = titleId;
        Load(path, true, on_complete);
    }

    public override void OnLoadComplete()
    {
        base.OnLoadComplete();
        var image = iconSprite != null && titleId == requestId ? is_chara_icon ? img_CharaIcon : img_Icon : null;
        if (image != null)
            image.spriteData = new ImageEx.SpriteData(iconSprite, iconAlpha);
        ShowPicture(image);
    }

    private static bool IsTournament(UserTitleCategory category) =>
        category is UserTitleCategory.EventGuildBattleLeague or UserTitleCategory.EventArenaClassTournament;

    private AssetPath GetPicture(UserTitleContainer.Item title)
    {
        is_chara_icon = title.iconid > 0 || UserTitleId.Category(titleId) == UserTitleCategory.CharaBenefit;
        if (title.iconid > 0)
            return LoadSupportUtility.GetCardIconImageAssetPath(title.iconid);
        if (!is_chara_icon)
            return LoadSupportUtility.GetUserTitleAssetPath(titleId / TitlesOfPicture);
        return CharaContainer.instance.Get(UserTitleId.Group(titleId)) is { } character
            ? LoadSupportUtility.GetCharacterIconAssetPath(character.imageid)
            : default;
    }

    private void ShowPicture(SplitAlphaImage? image)
    {
        Show(img_Icon, image != null && image == img_Icon);
        Show(img_CharaIcon, image != null && image == img_CharaIcon);
    }

    private void ShowLabel(UserTitleCategory category, bool isBesidePicture)
    {
        bool isGuildBattle = category == UserTitleCategory.EventGuildBattleRanking;
        var label = IsTournament(category) ? null
            : isGuildBattle ? IsShown(go_PositionText) ? txt_Label8 : txt_Label12
            : isBesidePicture ? txt_Label10 : txt_Label12;
        Show(img_GuildBattleIcon, isGuildBattle);
        Show(txt_Label8, label != null && label == txt_Label8);
        Show(txt_Label10, label != null && label == txt_Label10);
        Show(txt_Label12, label != null && label == txt_Label12);
    }

    private void SetLabels(string words)
    {
        foreach (var label in (ReadOnlySpan<TextEx?>)[txt_Label8, txt_Label10, txt_Label12])
            TemplateParts.Write(label, words);
    }

    /// <summary>A rarity that the template does not know keeps the ground.</summary>
    private void SetGround(Sprite?[] grounds, int rarity)
    {
        if (img_BG != null && (uint)rarity < (uint)grounds.Length)
            img_BG.spriteData = new ImageEx.SpriteData(grounds[rarity], null);
    }

    private void SetOutline(Color[] colors, int rarity)
    {
        if ((uint)rarity >= (uint)colors.Length)
            return;
        foreach (var outline in (ReadOnlySpan<MultiShift?>)[cmp_Label8, cmp_Label10, cmp_Label12])
        {
            if (outline != null)
                outline.baseColor = colors[rarity];
        }
    }
}
