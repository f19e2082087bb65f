using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>An opponent of the player, and how often each of them won.</summary>
public class ArenaLeagueDirectingPlayerListItem : Component
{
    /// <summary>How a day counts on which nobody came.</summary>
    private const int WinsOfWalkover = 3;

    public SceneObject? go_ResultIconBase;
    public ImageEx? img_WinIcon;
    public ImageEx? img_LoseIcon;
    public TextEx? txt_ResultNum;
    public TextEx? txt_UserName;
    public TemplateLinker? lnk_UserTitle;
    public TemplateLinker? lnk_ClassIcon;
    public ImageEx? img_Rank;
    public ImageEx? img_ClassIconBaseL;
    public ImageEx? img_ClassIconBaseR;

    /// <summary>By the numbers that the table of classes has for them.</summary>
    public Sprite?[] classBaseIconSprite = [];

    private UserTitleIcon? userTitleIcon => TemplateParts.Take<UserTitleIcon>(lnk_UserTitle);

    private ArenaLeagueClassIcon? classIcon => TemplateParts.Take<ArenaLeagueClassIcon>(lnk_ClassIcon);

    /// <param name="user">None for a day without an opponent.</param>
    /// <param name="arena_class">The class that is shown for those who are not known.</param>
    public void Setup(ArenaClassTopBattleResultBattleUserInfo? user, ArenaClassClass arena_class)
    {
        int wins = user?.win_count ?? WinsOfWalkover;
        int losses = user is null ? 0 : user.battle_count - user.win_count;
        bool isKnown = !string.IsNullOrEmpty(user?.user_name);
        Write(txt_ResultNum, StringContainer.instance.Format("arenaleague_wincount", 1, wins, losses));
        Show(img_WinIcon, losses < wins);
        Show(img_LoseIcon, losses >= wins);
        Write(txt_UserName, isKnown ? TextParser.AsTyped(user!.user_name) : StringContainer.instance.Get("arenaleague_nocontest", 1));
        Show(lnk_UserTitle, isKnown);
        if (user is not null)
            Show(img_Rank, false);
        if (isKnown && userTitleIcon.Alive is { } title)
            title.ShowTitle(user!.user_titleid, user.user_title_param);

        ShowClass(isKnown ? user!.arena_class_class : arena_class);
    }

    public void ShowResultIcon(bool is_show) => Show(go_ResultIconBase, is_show);

    private void ShowClass(ArenaClassClass arena_class)
    {
        if (classIcon.Alive is { } icon)
            icon.Set(arena_class);
        if (ArenaClassContainer.instance.Get((int)arena_class) is not { } row || (uint)row.frameTexture >= (uint)classBaseIconSprite.Length)
            return;
        if (img_ClassIconBaseL != null)
            img_ClassIconBaseL.Sprite = classBaseIconSprite[row.frameTexture];
        if (img_ClassIconBaseR != null)
            img_ClassIconBaseR.Sprite = classBaseIconSprite[row.frameTexture];
    }
}
