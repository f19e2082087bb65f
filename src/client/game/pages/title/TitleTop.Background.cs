using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What is seen and heard behind the title. While they ran, the servers chose it.</summary>
public partial class TitleTop
{
    private const int NoMusic = -1;

    public void SetTitleTopBackground()
    {
        var gate = Qel.Network.ilogin?.gateinData;
        bool hasVersionPicture = gate is { title_background_enable: not 0 };
        // The order is the priority, and the calls do the showing themselves. With titleid 5 and a
        // usable row 5 the version entry is not even looked up; if row 5 is missing or empty, it
        // is tried when enabled.
        bool isShown = (gate is { titleid: > 0 and var id } && ShowSetting(id)) || (hasVersionPicture && ShowVersionPicture());
        if (!isShown)
            ShowDefault(gate is { specialbg_enable: not 0 });
    }

    private bool ShowSetting(int id) =>
        TitleSettingContainer.instance is { } settings && settings.Get(id) is { } row
        && Show(row.imageid, row.moviename, row.negalogo_enable, row.copyright_enable, row.copyright_msg_no);

    private bool ShowVersionPicture() =>
        TitleBackgroundContainer.instance is { } pictures && pictures.Get(GameManager.instance.clVer) is { } row
        && Show(row.imageid, row.moviename, row.negalogo_enable, row.copyright_enable, row.copyright_msg_no);

    /// <summary>False for an entry without a picture and a film.</summary>
    private bool Show(int image, string film, bool isDark, bool hasCopyright, int copyright)
    {
        if (image <= 0 && film.Length == 0)
            return false;
        TemplateParts.Show(go_Co_Logo_KBRT, !isDark);
        TemplateParts.Show(go_Co_Logo_KBRT_NEGA, isDark);
        if (txt_Copyright != null)
        {
            txt_Copyright.SceneObject.SetActive(hasCopyright);
            // Number 0 keeps the text that the field already has.
            if (hasCopyright && copyright > 0)
                txt_Copyright.Content = Utility.Text("copyright", copyright);
        }

        // An entry with both a picture and a film shows the picture.
        if (image > 0)
            ShowPicture(LoadSupportUtility.GetBackGroundName(image));
        else
            ShowFilm(film);
        return true;
    }

    private void ShowDefault(bool isSpecial)
    {
        var ui = Settings.uiSettings;
        // The default film plays only if it is already downloaded and no special background is
        // asked for. Otherwise the default picture is used, and without a name for that the
        // background stays as it is.
        if (!isSpecial && ui.titleTopMovieName.Length > 0 && HasFilm(ui.titleTopMovieName))
            ShowFilm(ui.titleTopMovieName);
        else if (ui.titleTopBgImageName.Length > 0)
            ShowPicture(ui.titleTopBgImageName);
    }

    private static bool HasFilm(string name)
    {
        AsciiString bundle = default;
        MovieManager.GetMovieAssetPath(name).ToAssetBundleName(ref bundle);
        return AssetLoadManager.instance.CheckBundleDownloaded(bundle);
    }

    private static void ShowPicture(string name)
    {
        if (BackGroundManager.isValid)
            BackGroundManager.instance.LoadImage(Settings.bgFadeTime, name);
        // An ID of 0 leaves the current music playing.
        if (SoundManagerEx.isValid && Settings.uiSettings.titleTopBGMID != 0)
            SoundManagerEx.instance.ChangeBGM(Settings.uiSettings.titleTopBGMID);
    }

    /// <summary>A film brings its own sound.</summary>
    private void ShowFilm(string name)
    {
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.ChangeBGM(NoMusic);
        if (BackGroundManager.isValid)
            BackGroundManager.instance.SetMovie(Settings.bgFadeTime, name, true);
        TemplateParts.Show(go_img_Logo_02, true);
    }
}
