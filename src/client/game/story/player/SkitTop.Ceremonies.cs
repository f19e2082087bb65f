using System;
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What ceremonies and fortunes put on the page: boards with places, and parts with templates of their own.</summary>
public partial class SkitTop
{
    private const string LeagueTemplate = "ArenaLeagueDirectingFinalResult";

    public TemplateLinker? lnk_GuildTournamentRankingBoard;
    public TemplateLinker? lnk_ArenaLeaguTournamentRankingBoard1;
    public TemplateLinker? lnk_ArenaLeaguTournamentRankingBoard2;

    private ArenaLeagueDirectingFinalResult? arenaLeagueFinalResult;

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
            if (load.GetAsset<SceneObject>().Alive is { } asset)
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
}
