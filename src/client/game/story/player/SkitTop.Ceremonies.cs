using System;
using System.Collections;
using Engine;
using Quarn;
using Skit;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What ceremonies and fortunes put on the page: boards with places, and parts with templates of their own.</summary>
public partial class SkitTop
{
    private const string LeagueTemplate = "ArenaLeagueDirectingFinalResult";

    public TemplateLinker? lnk_GuildTournamentRankingBoard;
    public TemplateLinker? lnk_ArenaLeaguTournamentRankingBoard1;
    public TemplateLinker? lnk_ArenaLeaguTournamentRankingBoard2;

    private GuildTournamentFinalResultRanking? guildTournamentRankingBoard;
    private ArenaLeagueTournamentRankingBoard? arenaLeagueTournamentRankingBoard1;
    private ArenaLeagueTournamentRankingBoard? arenaLeagueTournamentRankingBoard2;
    private ArenaLeagueDirectingFinalResult? arenaLeagueFinalResult;

    /// <summary>The tournament's board that is seen.</summary>
    private ArenaLeagueTournamentRankingBoard? ShownBoard =>
        arenaLeagueTournamentRankingBoard1 is { IsActiveAndEnabled: true } first ? first
        : arenaLeagueTournamentRankingBoard2 is { IsActiveAndEnabled: true } second ? second : null;

    /// <summary>Tells how the player did in the league.</summary>
    /// <param name="index">The page, from 1 to 3; 0 ends it.</param>
    /// <param name="step">The part of the page.</param>
    public void PlayArenaLeagueDirectingFinalResult(int index, int step)
    {
        if (index <= 0)
        {
            Show(arenaLeagueFinalResult, false);
            return;
        }

        if (arenaLeagueFinalResult == null && GetPrefab(LeagueTemplate) is { } template)
        {
            InstantiateManager.Request(
                this,
                template,
                () => arenaLeagueFinalResult = InstantiateManager.current!.instantiatedSceneObject!.Get<ArenaLeagueDirectingFinalResult>(),
                t_BackPage,
                is_immediate: true);
        }

        if (arenaLeagueFinalResult == null)
        {
            SkitScripter.Report($"there is no \"{LeagueTemplate}\".");
            return;
        }

        Show(arenaLeagueFinalResult, true);
        arenaLeagueFinalResult.Play(index, step);
    }

    public bool IsPlayingArenaLeagueDirecting() => arenaLeagueFinalResult != null && arenaLeagueFinalResult.IsPlaying();

    /// <summary>Lays a part over the page that has a template of its own.</summary>
    /// <param name="template">The template.</param>
    /// <param name="onLoaded">Called first; what effects it asks for are waited for.</param>
    /// <param name="onMade">Called once the part is there, or with none when there is no such template.</param>
    internal void CreatePart<T>(string template, Action<T>? onLoaded, Action<T?> onMade)
        where T : Component => StartRoutine(DoCreatePart(template, onLoaded, onMade));

    private IEnumerator DoCreatePart<T>(string template, Action<T>? onLoaded, Action<T?> onMade)
        where T : Component
    {
        var path = PageContext.GetTemplatePath(template);
        T? part = null;
        if (AssetLoadManager.instance.CheckBundleExist(path.ToString()))
        {
            var load = loader.Load<SceneObject>(path, AssetLoadFlag.UseBundle);
            while (load.isLoading)
                yield return null;
            if (load.GetAsset<SceneObject>() is { } asset && asset != null)
                part = Instantiate(asset, Transform).Get<T>();
        }

        if (part == null)
            SkitScripter.Report($"there is no \"{template}\".");
        else if (onLoaded is not null)
            onLoaded(part);
        while (onLoaded is not null && EffectManager.isValid && EffectManager.instance.isLoading)
            yield return null;
        onMade(part);
    }

    private void AddCeremonyWords(SkitScripter scripter)
    {
        scripter.AddCommand(new FuncCmd("guild_tournament_ranking", ShowGuildBoard, static () => false));
        scripter.AddCommand(new FuncCmd("arena_league_final_ranking", ShowTournamentBoard, () => ShownBoard is { isPlaying: true }));
        scripter.AddCommand(new FuncCmd("arena_league_final_ranking_tap", AskForTap, IsWaitingForTap));
    }

    /// <summary>"guild_tournament_ranking,PLACE": unfolds a place on the board of the guilds; 0 only brings the board, -1 takes it away.</summary>
    private bool ShowGuildBoard(Reader reader)
    {
        reader.Pop(out int rank);
        if (TakeBoard(lnk_GuildTournamentRankingBoard, rank >= 0, ref guildTournamentRankingBoard))
            guildTournamentRankingBoard!.Show();
        if (rank >= 0 && guildTournamentRankingBoard != null)
            guildTournamentRankingBoard.OpenRanking(rank);
        return true;
    }

    /// <summary>"arena_league_final_ranking,GROUP,PART": plays a part of the group's board; group 0 takes the boards away.</summary>
    private bool ShowTournamentBoard(Reader reader)
    {
        reader.Pop(out int group);
        reader.Pop(out int step);
        if (TakeBoard(lnk_ArenaLeaguTournamentRankingBoard1, group == 1, ref arenaLeagueTournamentRankingBoard1))
            arenaLeagueTournamentRankingBoard1!.Show();
        if (TakeBoard(lnk_ArenaLeaguTournamentRankingBoard2, group == 2, ref arenaLeagueTournamentRankingBoard2))
            arenaLeagueTournamentRankingBoard2!.Show();
        if (ShownBoard is { } board)
            board.OpenRanking(step);
        return true;
    }

    /// <summary>Shows a board or hides it. True when it has come for the first time.</summary>
    private static bool TakeBoard<T>(TemplateLinker? link, bool isShown, ref T? board)
        where T : Component
    {
        Show(link, isShown);
        if (!isShown || board != null)
            return false;
        board = TemplateParts.Take<T>(link);
        if (board != null)
            return true;
        SkitScripter.Report("the board is missing.");
        return false;
    }

    private bool AskForTap(Reader reader)
    {
        if (ShownBoard is not { } board)
            return true;
        board.TouchIn();
        WaitBlocker();
        return true;
    }

    private bool IsWaitingForTap()
    {
        if (ShownBoard is not { } board)
            return false;
        if (messageBlock)
            return true;
        board.TouchOut();
        return false;
    }
}
