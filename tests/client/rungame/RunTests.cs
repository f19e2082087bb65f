/*
 * Checks the rules of a run on a real track: what things on the road cost or bring, how hits and
 * fever protect, how jumps, lanes and stages work, and whether the course can be passed unhurt.
 * Pass puts one thing in the runner's way, acts at the right time and returns the difference in
 * life, fever and score; Meet does the same after restoring her. Scout searches for a way through,
 * either over pairs of blocks as they are laid out or over the running game. Time passes only when
 * the track's host is stepped.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace Paperlight.Tests.RunGame;

/// <summary>The rules of a run, with the models and numbers that players get.</summary>
public sealed class RunTests : IDisposable
{
    private const int Heart = 1000101;
    private const int Bread = 3000101;
    private const int RainbowBread = 3000102;
    private const int Grumbler = 4000101;
    private const int Washing = 5000101;
    private const int Fence = 5000102;
    private const int Crates = 5000103;

    /// <summary>Seconds of a jump until she is highest, and until she comes down on something.</summary>
    private const float Apex = 0.35f;
    /// <summary>
    /// Later than the apex by 0.21 s, in which she falls 1.6 * (0.21 / 0.35)^2 = 0.58 m, so she is
    /// still about 1 m up.
    /// </summary>
    private const float Landing = 0.56f;

    private readonly Track track = new();

    private enum Act
    {
        Run,
        Jump,
        Stomp,
        Slide,
    }

    /// <summary>
    /// Short for the run of this test's own track.
    /// </summary>
    private RunGameMainManager run => track.Run;

    public void Dispose() => track.Dispose();

    [Fact]
    public void EverythingOnTheWayAsksForSomethingElse()
    {
        (int What, Act How, int Life, int Fever, int Score)[] meetings =
        [
            (Bread, Act.Run, 0, 40, 100),
            (RainbowBread, Act.Run, 0, 200, 1000),
            (Heart, Act.Run, 1, 0, 500),
            (Grumbler, Act.Stomp, 0, 100, 300),
            (Grumbler, Act.Run, -1, 0, 0),
            (Grumbler, Act.Slide, -1, 0, 0),
            (Washing, Act.Slide, 0, 0, 0),
            (Washing, Act.Run, -1, 0, 0),
            (Washing, Act.Jump, -1, 0, 0),
            (Fence, Act.Jump, 0, 0, 0),
            (Fence, Act.Slide, -1, 0, 0),
            (Crates, Act.Jump, -1, 0, 0),
            (Crates, Act.Slide, -1, 0, 0),
        ];
        Assert.All(meetings, meeting => Assert.Equal((meeting.Life, meeting.Fever, meeting.Score), Meet(meeting.What, meeting.How)));

        // With 5 lives a heart adds none and brings 1500 points instead of 500.
        run.life = 5;
        Assert.Equal((0, 0, 1500), Pass(Heart, Act.Run));
        // Counts over the whole test: two hearts with the one just taken, one stomp, and one bread
        // of each kind. Grumblers that hurt her do not count as beaten.
        Assert.Equal((2, 1, 1, 1), (run.lifeGetNum, run.enemyKillNum, run.breadGetNums[0], run.breadGetNums[1]));
    }

    [Fact]
    public void AfterAHitNothingElseHurtsUntilSheHasFoundHerPace()
    {
        Assert.Equal(-1, Pass(Crates, Act.Run).Life);
        // A hit slows her below the first speed, and the protection lasts while she recovers it.
        Assert.True(run.moveSpeed < track.Settings.common.moveSpeeds[1]);
        // Touching an enemy in this time costs nothing, but it brings no score either.
        Assert.Equal((0, 0, 0), Pass(Grumbler, Act.Run));
        track.Assets.Host.Step(130);
        Assert.Equal((track.Settings.common.moveSpeeds[1], 1f), (run.moveSpeed, track.Suzu.alpha));
        Assert.Equal(-1, Pass(Grumbler, Act.Run).Life);
    }

    [Fact]
    public void InFeverSheSmashesEverythingForTwiceTheScoreUntilTheGaugeIsEmpty()
    {
        run.feverValue = 600f;
        run.FeverStart();
        track.Assets.Host.Step(200);
        // FeverStart pauses the run, and the gauge must not drain in these 200 frames; it starts
        // to empty after Play.
        Assert.True(run.IsPause() && run.feverValue == 600f);
        run.Play();
        var crates = track.Put(Crates, 2f);
        track.Assets.Host.Step(30);
        // The local still refers to the crates, so equal to null means that they were destroyed.
        // She keeps the 3 lives she began with.
        Assert.True(crates == null && run.life == 3);
        // Twice the 300 of a stomp, and without jumping.
        Assert.Equal(600, Pass(Grumbler, Act.Run).Score);
        // With the 30 frames above and at most 60 in Pass, the 600 have to be used up within 270
        // frames, or 9 s.
        track.Assets.Host.Step(180);
        Assert.True(!run.isFever && run.feverValue == 0f);
    }

    [Fact]
    public void RightAfterTheFeverNothingHurtsHerYet()
    {
        // Almost empty, so the fever ends soon after Play and the crates come right after it.
        run.feverValue = 1f;
        run.FeverStart();
        run.Play();
        while (run.isFever)
            track.Assets.Host.Step();
        Assert.Equal(0, Pass(Crates, Act.Run).Life);
        // Two more seconds are enough for the protection to be gone.
        track.Assets.Host.Step(60);
        Assert.Equal(-1, Pass(Crates, Act.Run).Life);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void AJumpIsShortAndCanBeCutShort(int rate)
    {
        // Both frame rates have to give the same jump. Between 0.68 and 0.76 s means 21 or 22
        // frames at 30 a second and 41 to 45 at 60.
        run.Jump(false);
        var heights = new List<float>();
        do
        {
            track.Assets.Host.StepBy(1.0 / rate);
            heights.Add(track.Suzu._position.Y);
        }
        while (track.Suzu.IsJump());
        Assert.Equal(1.6f, heights.Max(), 0.05f);
        Assert.InRange(heights.Count / (float)rate, 0.68f, 0.76f);

        run.Jump(false);
        // A third of a second, just before the highest point, so that there is a long way left to
        // fall.
        for (int i = 0; i < rate / 3; i++)
            track.Assets.Host.StepBy(1.0 / rate);
        int falling = 0;
        for (; track.Suzu.IsJump(); falling++)
        {
            // Asked again in each frame, as by a finger held down. She must be on the road within
            // 2 to 4 frames at either rate, and land running, not sliding.
            run.Sliding();
            track.Assets.Host.StepBy(1.0 / rate);
        }

        Assert.InRange(falling, 2, 4);
        Assert.True(track.Suzu.IsRun() && track.Suzu._position.Y == 0f);
    }

    [Fact]
    public void StagesBeginAfterTheLeadInAndEachIsFaster()
    {
        for (int i = 0; run.roadMove == 0; i++)
        {
            // Ends the test after 600 frames, or 20 s, if the road never starts to count.
            Assert.InRange(i, 0, 600);
            track.Assets.Host.Step();
        }

        Assert.InRange(run.roadMove, 0, 0.5);
        // Just short of 500, where the first stage ends. The block index is already 9, the last of
        // ten, before a frame has passed.
        run.roadMove = 499.99;
        Assert.Equal((0, 1, 9), (run.stageIndex, run.moveSpeedIndex, run.blockIndex));
        track.Assets.Host.Step();
        Assert.Equal((1, 2, 0, 2), (run.stageIndex, run.moveSpeedIndex, run.blockIndex, run.stageShowIndex));
        // What she ran beyond the 500 is carried into the new stage.
        Assert.InRange(run.roadMoveStage, 0.001f, 0.5f);
    }

    /// <summary>Those where one recovers come last, and are drawn first.</summary>
    [Fact]
    public void BlocksAreDrawnFromTheirGroup()
    {
        // Draws answers 0, 1, 2 and so on, which makes the order of drawing visible in the result.
        run.random = new Draws();
        run._LotteryStageBlocks(new RungameStageContainer.Item { blockgroop = 1, recoveryblocknum = 2 });
        var (usual, last) = (GetBlocks(1, RUNGAME_BLOCK_TYPE.NORMAL), GetBlocks(1, RUNGAME_BLOCK_TYPE.RECOVERY));
        // Draws 0 and 1 go to the recovery blocks, which fill the end of the stage from the back,
        // and 2 to 9 to the eight usual ones. Draws does not heed the limit it is given, so the
        // index has to wrap round.
        Assert.Equal([.. Enumerable.Range(2, 8).Select(i => usual[i % usual.Length]), last[1], last[0]], run.blockIDs);
    }

    /// <summary>Whatever is drawn, nobody has to be hurt, neither at the start nor when it cannot get any faster.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    [InlineData(99)]
    public void ThereIsAWayThroughEveryTwoBlocks(int speed)
    {
        var scout = new Scout(run);
        // Stages may share a block group, and the set keeps a pair from being searched twice.
        var pairs = new HashSet<(int, int)>();
        for (int stage = 1; RungameStageContainer.instance.Get(stage) is { } row; stage++)
        {
            var (usual, last) =
                (GetBlocks(row.blockgroop, RUNGAME_BLOCK_TYPE.NORMAL), GetBlocks(row.blockgroop, RUNGAME_BLOCK_TYPE.RECOVERY));
            // A recovery block can be followed by the next stage, so its partners come from there.
            // The last stage is followed by itself.
            var next = RungameStageContainer.instance.Get(stage + 1) ?? row;
            pairs.UnionWith(from first in usual from second in usual.Concat(last) select (first, second));
            pairs.UnionWith(from first in last from second in GetBlocks(next.blockgroop, RUNGAME_BLOCK_TYPE.NORMAL) select (first, second));
        }

        float pace = track.Settings.common.moveSpeeds[speed];
        // Starts in the middle lane. With ten blocks to a stage of 500, one is 50 long, and 15 + 2
        // * 50 = 115 covers both.
        var blocked = pairs.Where(pair => scout.Find(new Scout.Runner(1), scout.Read(15f, pair.Item1, pair.Item2), pace, 115f) is null)
            .Select(static pair => $"{pair.Item1} and then {pair.Item2}").ToList();
        Assert.True(blocked.Count == 0, $"At {pace} m/s there is no way through block {string.Join(", nor ", blocked)}");
    }

    /// <summary>The same with the real rules, on whatever course is drawn.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    [InlineData(99)]
    public void WhoLooksAheadIsNeverHurt(int speed)
    {
        var scout = new Scout(run);
        // The speed also seeds the course, so a failure comes back with the same blocks.
        run.random = new Random(speed);
        run.moveSpeedIndex = speed;
        var runner = new Scout.Runner(run.laneIndex);
        for (int i = 0; i < 200; i++)
        {
            var things = scout.Choose(
                run.gimmickObjects.Select(static thing => (thing.gimmickItem!.key, thing._position.X, -thing._position.Z)));
            var way = scout.Find(runner, things, run.moveSpeed, run.moveSpeed * 2f);
            Assert.True(way is not null, $"There is no way on after {run.roadMove:F0} m.");
            track.Do(way!.Value.Now, Scout.Rhythm);
            // The scout goes on from its own forecast, not from the game. The check after it
            // therefore shows that both agree on lane and height, besides that nothing has hit
            // her.
            runner = way.Value.Then;
            Assert.Equal((false, runner.Lane, runner.Act is Scout.Act.Air or Scout.Act.Fall),
                (run.IsSpeedRecoveryTime, run.laneIndex, track.Suzu.IsJump()));
        }
    }

    [Fact]
    public void ARunThatIsPreparedAgainStartsOver()
    {
        Pass(Bread, Act.Run);
        (run.roadMove, run.moveSpeedIndex) = (700, 7);
        run.MoveLane(1);
        run.FeverStart();
        run.GameOver(null);
        var (before, isReady) = (track.Suzu, false);
        run.GameInitialize(track.Assets.Root.Transform, () => isReady = true);
        track.Assets.StepUntil(() => isReady);
        // The old runner must be gone as well, hence the comparison of the reference taken before.
        Assert.Equal((true, true, 0.0, 1, 1, 0, false),
            (before == null, run.IsNone(), run.roadMove, run.moveSpeedIndex, run.laneIndex, run.breadGetNums[0], run.isFever));
    }

    [Fact]
    public void AtTheEdgeOfTheRoadThereIsNoFurtherLane()
    {
        // The lanes expected after the moves -1, -1, 1, 1, 1 from lane 1; the second and the last
        // step have no effect. Lane 0 lies at x = 2 and lane 2 at x = -2.
        foreach (int lane in new[] { 0, 0, 1, 2, 2 })
        {
            run.MoveLane(lane == 0 ? -1 : 1);
            track.Assets.Host.Step(20);
            Assert.Equal((lane, 2f - lane * 2f), (run.laneIndex, track.Suzu._position.X));
        }
    }

    /// <summary>The same with a healthy runner.</summary>
    private (int Life, int Fever, int Score) Meet(int what, Act how)
    {
        // Lets the slowness and protection from an earlier hit run out, or the next one would cost
        // nothing.
        track.Assets.Host.Step(130);
        run.life = 3;
        run.feverValue = 0f;
        return Pass(what, how);
    }

    /// <summary>What she has gained and lost when it lies behind her.</summary>
    private (int Life, int Fever, int Score) Pass(int what, Act how)
    {
        var before = (run.life, run.feverValue, run.score);
        // Speed times time is the distance at which the thing arrives just when she is highest, or
        // when she comes down for a stomp.
        var thing = track.Put(what, run.moveSpeed * (how == Act.Stomp ? Landing : Apex));
        if (how is Act.Jump or Act.Stomp)
            run.Jump(false);
        if (how == Act.Slide)
            run.Sliding();
        // Stops once the thing is destroyed or more than 1 behind her, and after 60 frames at the
        // latest.
        for (int i = 0; i < 60 && thing != null && thing._position.Z < 1f; i++)
            track.Assets.Host.Step();
        // A slide is held until the thing has passed; letting go here keeps it from reaching into
        // the next meeting.
        run.SlidingUp();
        return (run.life - before.life, (int)(run.feverValue - before.feverValue), (int)(run.score - before.score));
    }

    private static int[] GetBlocks(int group, RUNGAME_BLOCK_TYPE type) =>
        [.. RungameBlockGroupContainer.instance.Gets(group).Where(row => row.blocktype == type).Select(static row => row.blockid)];

    private sealed class Draws : Random
    {
        private int next;

        /// <summary>
        /// Takes no notice of maxValue, so the results can exceed what the caller asked for.
        /// </summary>
        public override int Next(int maxValue) => next++;
    }
}
