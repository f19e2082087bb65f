/*
 * Passes page and step to the story page, then keeps the script waiting while that page plays
 * them. Without a story page Exec does nothing.
 */
using Engine;
using Paperlight;

namespace Skit;

/// <summary>"alena_league_result,PAGE,STEP": tells how the player did in the league, on three pages; page 0 ends that.</summary>
public class ArenaLeagueResultCmd() : Command("alena_league_result")
{
    private int index;
    private int step;

    private static SkitTop? Story => PageManager.isValid ? PageManager.instance.skitContext?.FindPage<SkitTop>() : null;

    public override bool Exec(Reader reader)
    {
        reader.Pop(out index);
        reader.Pop(out step);
        if (Story.Alive is { } story)
            story.PlayArenaLeagueDirectingFinalResult(index, step);
        return true;
    }

    /// <summary>
    /// A page change counts as busy by itself, even while no story page can be found.
    /// </summary>
    public override bool Update() =>
        PageManager.isValid && PageManager.instance.skitContext is { isChanging: true }
        || (Story.Alive is { } story && story.IsPlayingArenaLeagueDirecting());
}
