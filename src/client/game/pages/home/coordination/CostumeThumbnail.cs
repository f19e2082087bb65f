/*
 * Draws one picture of somebody at home: a card's illustration icon, a costume's icon, or an empty
 * place. Both Setup overloads lead to ShowPicture, which clears what was shown before, picks
 * backgrounds, frame text and label, and then loads the sprite. Clear also turns off the new,
 * target and appointment marks, so callers set those after Setup. The selection frame is not part
 * of Clear, so whoever fills the thumbnail has to set it.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Somebody who can be at home, as a card or in a costume, with a label that says how they will be seen there.</summary>
public class CostumeThumbnail : Component
{
    public SceneObject? go_EmptyBg;
    public SceneObject? go_EmptyIcon;
    public SceneObject? go_CostumeBg;
    public SceneObject? go_FrameSelect;
    public SceneObject? go_CharaMask;
    public SplitAlphaImage img_Icon = null!;

    /// <summary>One for each <see cref="LabelType"/>.</summary>
    public SceneObject?[] go_Labels = [];

    public TextEx? txt_CardTypeText;
    public SceneObject? go_IconNew;
    public SceneObject? go_TargetFrame;
    public SceneObject? go_Appointment;
    public ButtonEx btn_Button = null!;

    public enum FrameType
    {
        Main,
        Sub,
        Anime,
        Illust,
        Pair,
    }

    /// <summary>
    /// The numbers are indexes into go_Labels, so a change of order here needs the same change in
    /// that array.
    /// </summary>
    public enum LabelType
    {
        Portrait2d,
        Pair,
    }

    public ButtonEx button => btn_Button;

    public string clickEventName
    {
        get => btn_Button.clickEventName;
        set => btn_Button.clickEventName = value;
    }

    public int clickEventID
    {
        get => btn_Button.clickEventID;
        set => btn_Button.clickEventID = value;
    }

    public bool isSelect
    {
        get => IsShown(go_FrameSelect);
        set => Show(go_FrameSelect, value);
    }

    public bool isNew
    {
        get => IsShown(go_IconNew);
        set => Show(go_IconNew, value);
    }

    public bool isTarget
    {
        get => IsShown(go_TargetFrame);
        set => Show(go_TargetFrame, value);
    }

    /// <summary>The player has a meeting with them.</summary>
    public bool isAppointment
    {
        get => IsShown(go_Appointment);
        set => Show(go_Appointment, value);
    }

    /// <summary>
    /// Null while there is no valid AssetLoadManager. The backing field is handed over by reference
    /// and belongs to this one thumbnail.
    /// </summary>
    private AssetLoader? loader => AssetLoadManager.isValid ? AssetLoader.For(this, ref field) : null;

    /// <summary>One of the choices for a place at home.</summary>
    public void Setup(HomeManager.CostumeData item)
    {
        ShowPicture(item.cardid, item.costumeid, item.isAnime, item.isCombi);
        // Has to follow ShowPicture, whose Clear turns the mark off.
        isNew = item.isNew;
    }

    /// <summary>Who is in a place at home.</summary>
    public void Setup(UserManager.FavoriteInfo info)
    {
        isSelect = false;
        // A charaid of zero or less means an empty place. The info says nothing of pairs, so that
        // is looked up by its costume.
        if (info.charaid <= 0)
            Empty();
        else
            ShowPicture(info.cardid, info.costume_id, info.is_anime != 0, HomeManager.FindPair(info.costume_id) is not null);
    }

    public void SetFrameType(FrameType type)
    {
        if (txt_CardTypeText != null)
        {
            // Anime and Pair share one text; Main and Sub leave the label blank.
            txt_CardTypeText.Content = type switch
            {
                FrameType.Anime or FrameType.Pair => Utility.Text("card_type_label", 4),
                FrameType.Illust => Utility.Text("card_type_label", 5),
                _ => "",
            };
        }
    }

    /// <summary>Nobody is there.</summary>
    public void Empty()
    {
        Clear();
        isSelect = false;
        SetFrameType(FrameType.Main);
        Show(go_EmptyBg, true);
        ShowEmptyIcon(true);
        Show(go_CharaMask, false);
    }

    public void ShowEmptyIcon(bool is_show) => Show(go_EmptyIcon, is_show);

    /// <summary>
    /// A card above zero wins over the costume. With card 12 the frame is Illust, whatever the
    /// flags say. With card 0 and isAlive it is Pair or Anime, and without isAlive it is Illust
    /// again, but over the costume background.
    /// </summary>
    private void ShowPicture(int card, int costume, bool isAlive, bool isPair)
    {
        Clear();
        Show(go_CharaMask, true);
        Show(go_EmptyBg, card > 0);
        Show(go_CostumeBg, card <= 0);
        SetFrameType(!isAlive || card > 0 ? FrameType.Illust : isPair ? FrameType.Pair : FrameType.Anime);
        if (card > 0)
        {
            var illust = CardManager.isValid ? CardManager.instance.GetIllustInfo(card) : default;
            Load(LoadSupportUtility.GetCardIconImageAssetPath(illust.imageid, illust.isEffect));
        }
        else if (HomeManager.FindCostume(costume) is { } row)
        {
            // A costume that is not alive gets no label. If the costume is not found, nothing is
            // loaded and the image stays cleared.
            if (isAlive)
                Show(go_Labels[(int)(isPair ? LabelType.Pair : LabelType.Portrait2d)], true);
            Load(LoadSupportUtility.GetCharacterIconAssetPath(row.iconid));
        }
    }

    private void Clear()
    {
        isTarget = isNew = isAppointment = false;
        Show(go_CostumeBg, false);
        Show(go_EmptyBg, false);
        ShowEmptyIcon(false);
        Show(go_Labels, false);
        // Called while the image still holds its sprite, which the next line takes away.
        LoadSupportUtility.KeepPicture(img_Icon);
        img_Icon.spriteData = default;
        img_Icon.Enabled = false;
    }

    private void Load(AssetPath picture)
    {
        LoadSupportUtility.LoadSprite(loader, img_Icon, picture, true);
    }
}
