using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The places of a tournament's group, which unfold as the script wants it.</summary>
public abstract class ArenaLeagueTournamentRankingBoard : Component
{
    /// <summary>Has the movements.</summary>
    public SceneObject? go_Base;

    /// <summary>The first place in front.</summary>
    public RankingItem[] rankingItems = [];

    private TweenGroup? twn_TouchIn;
    private TweenGroup? twn_TouchOut;

    /// <summary>Something is unfolding, and the script waits for it.</summary>
    public bool isPlaying { get; set; }

    private protected abstract ArenaClassTournamentGroupType GroupType { get; }

    /// <summary>The movements by the numbers that scripts have for them.</summary>
    private protected abstract string[] Movements { get; }

    /// <summary>Fills the board. A place that nobody has is not seen.</summary>
    public void Show()
    {
        var players = TournamentPlayers.Of(GroupType);
        for (int i = 0; i < rankingItems.Length && players.Length > 0; i++)
        {
            var item = rankingItems[i];
            var player = TournamentPlayers.Find(players, i + 1);
            TemplateParts.Show(item.go_Item, player is not null);
            if (player is null)
                continue;
            Write(item.txt_UserName, TextParser.AsTyped(player.name));
            Write(item.txt_BattlePoint, player.total_judge_score);
            Write(item.txt_ClassPoint, TournamentPlayers.ClassPoint(player));
            Write(item.txt_WinLose, TournamentPlayers.Score(player));
        }

        twn_TouchIn = StagingTweens.Find(go_Base, "TouchIn");
        twn_TouchOut = StagingTweens.Find(go_Base, "TouchOut");
    }

    /// <summary>Plays the next part. One that the board does not have is over at once.</summary>
    public void OpenRanking(int step)
    {
        if ((uint)step >= (uint)Movements.Length)
        {
            SkitScripter.Report($"the board has no part {step}.");
            isPlaying = false;
            return;
        }

        isPlaying = true;
        StagingTweens.Play(StagingTweens.Find(go_Base, Movements[step]), () => isPlaying = false);
    }

    /// <summary>Asks for a tap.</summary>
    public void TouchIn() => Switch(twn_TouchOut, twn_TouchIn);

    public void TouchOut() => Switch(twn_TouchIn, twn_TouchOut);

    private static void Switch(TweenGroup? ended, TweenGroup? begun)
    {
        if (ended != null)
            ended.StopTweens();
        StagingTweens.Play(begun);
    }

    /// <summary>One place.</summary>
    [Authored]
    public class RankingItem
    {
        /// <summary>All of it.</summary>
        public SceneObject? go_Item;

        public TextEx? txt_UserName;
        public TextEx? txt_BattlePoint;
        public TextEx? txt_ClassPoint;
        public TextEx? txt_WinLose;
    }
}
