/*
 * Writes one player of a tournament group into a row: name, rank, wins, points and class icon.
 * Setup does all of it and keeps the player in userInfo, even when that is null and the row is
 * left as it was.
 */
using System.Globalization;
using Engine;
using proto;
using Quarn;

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
        userInfo = user;
        if (user is null)
            return;
        Write(txt_PlayerName, user.name);
        Write(txt_Ranking, Number(user.rank, "0"));
        Write(txt_WinCount, Number(user.win_count, "0"));
        Write(txt_ClassPoint, Number(user.class_point, "#,0"));
        Write(txt_Point, Number(user.judge_point, "#,0"));
        // Looked for at each Setup until the template yields an icon, which then serves for later
        // players.
        classIcon = classIcon != null ? classIcon : StagingParts.Get<ArenaLeagueClassIcon>(lnk_ClassIcon);
        if (classIcon != null)
            classIcon.Set(user.class_point);
    }

    /// <summary>
    /// The invariant culture keeps the comma as separator whatever the device's language: 12345
    /// with "#,0" becomes 12,345.
    /// </summary>
    private static string Number(long number, string pattern) => number.ToString(pattern, CultureInfo.InvariantCulture);

    private static void Write(TextEx? text, string words)
    {
        if (text != null)
            text.Content = words;
    }
}
