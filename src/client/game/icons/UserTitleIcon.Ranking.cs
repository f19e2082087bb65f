/*
 * Shows the place that a title stands for, as a picture, a number or nothing. Setup hides the
 * tournament parts first, then calls ShowTournament for the two tournament categories and
 * ShowRanking for the others. Both end in ShowRankIcon, which loads the picture with a loader
 * apart from that of the title's own. Whether go_PositionText is left shown matters later: Load
 * reads it to choose the label, so Setup has to come first.
 */
using System.Globalization;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The place that was reached in an event: a picture for the first ones, a number for the others.</summary>
public partial class UserTitleIcon
{
    private const int SmallLeagueTitles = 4;

    public SceneObject? go_PositionText;
    public ImageText? txt_RankText;
    public SplitAlphaImage? img_RankIcon;

    /// <summary>Tournaments write their titles, and the places that have no picture, with pictures.</summary>
    public SceneObject? go_TournamentImage;

    public ImageText? txt_TournamentTitle;
    public SceneObject? go_TopRank;
    public ImageText? txt_TopRank;

    /// <summary>What only the titles of the arena's league wear.</summary>
    public SceneObject[] go_ArenaLeague = [];

    public SplitAlphaImage? img_ArenaLeagueSubTitle;
    public ImageText? txt_ArenaLeagueTitle;
    public Sprite?[] arenaLeagueSubTitleSprite = [];

    /// <summary>Loading the title's own picture lets go of all that its loader holds.</summary>
    private AssetLoader rankingLoader => AssetLoader.For(this, ref field);

    private static UISettings settings => OutGameSettings.instance.uiSettings;

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// ShowRanking does not touch these parts, so without this a reused icon would keep those of an
    /// earlier tournament title.
    /// </summary>
    private void HideTournament()
    {
        Show(go_TopRank, false);
        Show(go_TournamentImage, false);
        Show(txt_TournamentTitle, false);
    }

    private void ShowTournament(UserTitleCategory category, string words, int index, int place)
    {
        bool isArena = category == UserTitleCategory.EventArenaClassTournament;
        // The empty array shows nothing; Setup has already hidden the league's parts.
        Show(isArena ? go_ArenaLeague : [], true);
        Show(go_TournamentImage, !isArena);
        Show(txt_TournamentTitle, !isArena);
        Set(isArena ? txt_ArenaLeagueTitle : txt_TournamentTitle, words);
        // Index 4 takes sprite 1 and index 5 takes sprite 2; the length check covers both.
        if (isArena && img_ArenaLeagueSubTitle != null && arenaLeagueSubTitleSprite.Length > 2)
            img_ArenaLeagueSubTitle.spriteData = new ImageEx.SpriteData(arenaLeagueSubTitleSprite[index > SmallLeagueTitles ? 2 : 1], null);

        bool hasPicture = place >= 1 && place <= settings.usertitleTournamentRankingImageMax;
        Show(txt_RankText, false);
        Show(go_PositionText, hasPicture);
        Show(go_TopRank, !hasPicture);
        Set(txt_TopRank, Write(place));
        ShowRankIcon(hasPicture ? place : 0);
    }

    /// <summary>
    /// With limits of 3 and 100, place 3 gets a picture, 50 a number, and 101 nothing. Setup passes
    /// 0 for titles that are not of events, which hides both.
    /// </summary>
    private void ShowRanking(int place)
    {
        bool hasPicture = place >= 1 && place <= settings.usertitleRankingImageMax;
        bool hasNumber = !hasPicture && place >= 1 && place <= settings.usertitleRankingDisplayMax;
        Show(go_PositionText, hasPicture || hasNumber);
        Show(txt_RankText, hasNumber);
        Set(txt_RankText, Write(place));
        ShowRankIcon(hasPicture ? place : 0);
    }

    /// <param name="place">0 for none.</param>
    private void ShowRankIcon(int place)
    {
        Show(img_RankIcon, place > 0);
        if (img_RankIcon == null)
            return;
        if (place > 0)
            LoadSupportUtility.LoadSprite(rankingLoader, img_RankIcon, LoadSupportUtility.GetUserTitleRankAssetPath(place), true);
        else
            LoadSupportUtility.KeepPicture(img_RankIcon);
    }

    private static void Set(ImageText? text, string words)
    {
        if (text != null)
            text.text = words;
    }
}
