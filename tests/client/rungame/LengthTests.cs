using System;
using System.Linq;
using Xunit;
using Xunit.Abstractions;

namespace Paperlight.Tests.RunGame;

/// <summary>How long a run lasts, for players who see what is ahead, want bread, need time between two presses, and err.</summary>
public sealed class LengthTests(ITestOutputHelper output)
{
    private const int FramesASecond = 30;
    private const int Runs = 5;
    private const int ShortestRun = 30;
    private const int LongestRun = 900;

    /// <summary>With less than this in the gauge, a player looks out again.</summary>
    private const float FeverEnd = 300f;

    /// <summary>Nobody is out at once, and nobody runs for ever.</summary>
    [Theory]
    [InlineData("a beginner", 12, 0.1)]
    [InlineData("somebody practised", 10, 0.06)]
    [InlineData("a good player", 8, 0.03)]
    public void ARunLastsForMinutesAndThenEnds(string player, int rhythm, double mistakes)
    {
        int[] lengths = [.. Enumerable.Range(1, Runs).Select(seed => Play(new Random(seed), rhythm, mistakes)).Order()];
        output.WriteLine($"The runs of {player} last {string.Join(", ", lengths)} s.");
        Assert.InRange(lengths[Runs / 2], ShortestRun, LongestRun - 1);
    }

    /// <summary>The seconds until she sits on the road.</summary>
    private static int Play(Random chance, int rhythm, double mistakes)
    {
        using var track = new Track();
        var run = track.Run;
        run.random = chance;
        var scout = new Scout(run, rhythm, true);
        int frames = 0;
        for (; run.isLive && frames < LongestRun * FramesASecond; frames += rhythm)
        {
            if (run.isFeverMax && !run.isFever)
            {
                run.FeverStart();
                run.Play();
            }

            scout.IsSafe = (run.isFever && run.feverValue > FeverEnd) || run.IsSpeedRecoveryTime;
            track.Do(chance.NextDouble() < mistakes ? (Scout.Choice)chance.Next(5) : Choose(track, scout), rhythm);
        }

        return frames / FramesASecond;
    }

    /// <summary>Where the whole way is blocked, the next step counts.</summary>
    private static Scout.Choice Choose(Track track, Scout scout)
    {
        var run = track.Run;
        var runner = new Scout.Runner(run.laneIndex) { Act = track.Suzu.IsSliding() ? Scout.Act.Slide : Scout.Act.Run };
        if (track.Suzu.IsJump())
            runner = runner with { Act = Scout.Act.Air, Time = (int)(GetTimeInAir(track) * FramesASecond) };
        var things = scout.Choose(run.gimmickObjects.Where(static thing => !thing.isDestroy)
            .Select(static thing => (thing.gimmickItem!.key, thing._position.X, -thing._position.Z)));
        var way = scout.Find(runner, things, run.moveSpeed, run.moveSpeed * 1.6f)
            ?? scout.Find(runner, things, run.moveSpeed, run.moveSpeed * 0.6f);
        return way?.Now ?? Scout.Choice.None;
    }

    private static float GetTimeInAir(Track track)
    {
        float power = track.Settings.character.jumpPowers[0];
        float gravity = track.Settings.common.gravityJump;
        float rest = MathF.Sqrt(MathF.Max(power * power - 2f * gravity * track.Suzu._position.Y, 0f));
        return (track.Suzu.lastMove.Y > 0f ? power - rest : power + rest) / gravity;
    }
}
