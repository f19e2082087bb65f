using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The two faces of the page, the way home and the sheet about the favourite, and neither of them.</summary>
public partial class HomeTop
{
    /// <summary>All of the interface.</summary>
    public SceneObject? go_Base;

    /// <summary>Slides in and out with the way home.</summary>
    public SceneObject?[] go_HomeVisibleTargets = [];

    /// <summary>Brings the interface back.</summary>
    public SceneObject? go_ShowBtn;

    /// <summary>The sheet about the favourite.</summary>
    public SceneObject? go_MyCharaBase;
    public TemplateLinker? lnk_CharaTmb;
    public Text? txt_MyCharaName;
    public Text? txt_CpRank;
    public SliderEx? sld_CpGauge;

    private CostumeThumbnail? characterThumb;

    /// <summary>The sheet about the favourite is open, in place of the way home.</summary>
    public bool isMyCharaMode { get; private set; }

    /// <summary>Shows the interface, or only who stands there.</summary>
    public void ShowUI(bool is_show)
    {
        ShowMyChara();
        TemplateParts.Show(go_Base, is_show);
        TemplateParts.Show(go_ShowBtn, !is_show);
        if (isMyCharaMode)
            VisibleMyChara(is_show, false, true);
        else
            VisibleUI(is_show, false, true, true);
    }

    /// <param name="is_show">Whether the way home is to be seen.</param>
    /// <param name="is_anime">Whether it slides.</param>
    /// <param name="with_header">The header comes or goes too.</param>
    /// <param name="with_menu">So does the menu.</param>
    public void VisibleUI(bool is_show, bool is_anime, bool with_header, bool with_menu)
    {
        if (with_header)
            Home.VisibleHeader(is_show, is_anime);
        if (with_menu && GlobalMenu.Instance is { } menu)
            menu.ShowMenu(is_show, is_anime);
        if (is_show)
            ShowTargets(true);
        else
            bubble.Hide();
        slides.MoveUI(is_show, is_anime, () => ShowTargets(is_show));
    }

    /// <inheritdoc cref="VisibleUI"/>
    public void VisibleMyChara(bool is_visible, bool is_anime, bool with_header)
    {
        if (with_header)
            Home.VisibleHeader(is_visible, is_anime);
        bubble.Hide();
        if (is_visible || !is_anime)
            TemplateParts.Show(go_MyCharaBase, is_visible);
        slides.MoveMyChara(is_visible, is_anime, () => TemplateParts.Show(go_MyCharaBase, is_visible));
    }

    public void ChangeMyCharaMode(bool is_mychara)
    {
        isMyCharaMode = is_mychara;
        VisibleUI(!is_mychara, true, false, true);
        VisibleMyChara(is_mychara, true, false);
        ShowTitle();
    }

    /// <summary>Puts whoever stands there in front of the background.</summary>
    public void ShowMyChara()
    {
        if (navigator == null)
            return;
        navigator.SceneObject.SetActive(true);
        PutNavigator(navigatorCanvas.transform);
    }

    public void UpdateMyChara()
    {
        UpdateMyCharaThumbs();
        UpdateNavigator();
    }

    /// <summary>Writes the sheet about the favourite.</summary>
    public void UpdateMyCharaThumbs()
    {
        var info = Home.favoriteInfo;
        BondPlate.Show(info.charaid, info.name, txt_MyCharaName, txt_CpRank, sld_CpGauge);
        if (characterThumb == null)
            return;
        characterThumb.Setup(info);
        (characterThumb.clickEventName, characterThumb.clickEventID) = ("Costume", Home.favoriteIndex);
        characterThumb.isAppointment = UserManager.instance.isAppointment
            && UserManager.instance.appointmentCharaIndex == Home.favoriteIndex;
    }

    /// <summary>Words and arrows go to where they cover nobody's face, and the words point at who speaks.</summary>
    /// <param name="info">Who is there.</param>
    /// <param name="speaker">1 for the second of a pair.</param>
    private void MakeRoom(UserManager.FavoriteInfo info, int speaker)
    {
        string place = info.costume_id <= 0 ? "BesideCard"
            : HomeManager.FindPair(info.costume_id) is null ? "BesideFigure"
            : speaker == 1 ? "AboveSecond" : "AboveFirst";
        if (TweenGroup.Find(SceneObject, place) is not { } movement)
            return;
        movement.PlayTweens(null);
        movement.FinishImmediate(true);
    }

    private void PutNavigator(Transform place)
    {
        if (navigator!.Transform.Parent == place)
            return;
        navigator.Transform.SetParent(place, false);
        navigator.Transform.SetLayerDeep(place.SceneObject.Layer);
        navigator.Transform.LocalPosition = Vector3.Zero;
        navigator.Transform.LocalScale = Vector3.One;
    }

    private void ShowTitle()
    {
        if (header is { } title)
            title.SetTitle(isMyCharaMode ? GetString("MYROOM_HEADER_TITLE") : GetCommand("Header")?.GetString(0));
    }

    private void ShowTargets(bool isShown) => TemplateParts.Show(go_HomeVisibleTargets, isShown);
}
