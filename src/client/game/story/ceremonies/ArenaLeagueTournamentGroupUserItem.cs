/*
 * Fills one row with a player's name, rank, win count and two point values, and sets a class icon
 * that follows the class points.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A player in the list of a tournament's group.</summary>
public class ArenaLeagueTournamentGroupUserItem : Component
{
    public TextEx? txt_PlayerName;
    public TextEx? txt_Ranking;
    public TextEx? txt_WinCount;
    public TextEx? txt_ClassPoint;
    public TextEx? txt_Point;
    public TemplateLinker? lnk_ClassIcon;

    private ArenaLeagueClassIcon? classIcon;

    public EventArenaClassTournamentGroupCeremonyUserInfo? userInfo { get; private set; }

    /// <summary>Without a player the row stays as it is.</summary>
    public void Setup(EventArenaClassTournamentGroupCeremonyUserInfo? user)
    {
        // Set before the null check, so a null user clears this while the texts keep the earlier
        // player.
        userInfo = user;
        if (user is null)
            return;
        Write(txt_PlayerName, user.name);
        Write(txt_Ranking, user.rank);
        Write(txt_WinCount, user.win_count);
        Write(txt_ClassPoint, user.class_point, "#,0");
        Write(txt_Point, user.judge_point, "#,0");
        // Taken from the linker at the first Setup that yields one, then kept for later calls on
        // the same row.
        classIcon = classIcon != null ? classIcon : TemplateParts.Take<ArenaLeagueClassIcon>(lnk_ClassIcon);
        if (classIcon != null)
            classIcon.Set(user.class_point);
    }
}
