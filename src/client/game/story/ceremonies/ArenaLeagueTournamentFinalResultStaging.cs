/*
 * Presents one player of a tournament, found by group and rank. ReadRank takes both from the event
 * and keeps the group, which then decides the effects and the content movement that the base class
 * is given. Fill looks the player up and writes the name, the points, the score, the title and the
 * card.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>One of the best players of a tournament.</summary>
public class ArenaLeagueTournamentFinalResultStaging : CeremonyStaging
{
    public TextEx? txt_UserName;
    public TextEx? txt_BattlePoint;
    public TextEx? txt_ClassPoint;
    public TextEx? txt_WinLose;
    public TemplateLinker? lnk_UserTitle;

    /// <summary>Effects by rank, for the first group and for the others.</summary>
    public string[] contractionEffectName1 = [];

    /// <inheritdoc cref="contractionEffectName1"/>
    public string[] shineEffectName1 = [];

    /// <inheritdoc cref="contractionEffectName1"/>
    public string[] contractionEffectName2 = [];

    /// <inheritdoc cref="contractionEffectName1"/>
    public string[] shineEffectName2 = [];

    /// <summary>Rows for all players of the group.</summary>
    public TemplateLinker?[] lnk_UserItem = [];

    private readonly Lenient.List<ArenaLeagueTournamentGroupUserItem> userItems = new();
    /// <summary>
    /// Must be set by ReadRank before the effects or ContentMovement are read, as they all depend
    /// on it through IsFirst.
    /// </summary>
    private ArenaClassTournamentGroupType group;

    private protected override string[] ContractionEffects => IsFirst ? contractionEffectName1 : contractionEffectName2;

    private protected override string[] ShineEffects => IsFirst ? shineEffectName1 : shineEffectName2;

    private protected override string StageMovement => "In_Anim";

    private protected override string ContentMovement => IsFirst ? "【Group 1】Content_In_Anim" : "【Group 2】Content_In_Anim";

    /// <summary>
    /// Any group but First takes the second set of effects and movements.
    /// </summary>
    private bool IsFirst => group == ArenaClassTournamentGroupType.First;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        TemplateParts.TakeAll(userItems, lnk_UserItem);
        return base.OnPretreat(ev);
    }

    /// <summary>
    /// Also stores the group, besides returning the rank: position 0 of the event holds the group,
    /// position 1 the rank.
    /// </summary>
    private protected override int ReadRank(PageEvent ev)
    {
        group = (ArenaClassTournamentGroupType)ev.GetInt(0);
        return ev.GetInt(1);
    }

    private protected override void Fill()
    {
        // If nobody holds this rank, the template keeps its texts and no card is shown.
        if (TournamentPlayers.Find(TournamentPlayers.Of(group), rank) is not { } player)
            return;
        Write(txt_UserName, TextParser.AsTyped(player.name));
        Write(txt_BattlePoint, player.total_judge_score);
        Write(txt_ClassPoint, TournamentPlayers.ClassPoint(player));
        Write(txt_WinLose, TournamentPlayers.Score(player));
        if (TemplateParts.Take<UserTitleIcon>(lnk_UserTitle).Alive is { } title)
            title.ShowTitle(player.user_titleid, player.user_title_param);

        ShowCard(TournamentPlayers.Card(player));
    }
}
