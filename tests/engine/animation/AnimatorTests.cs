/*
 * Drives an Animator through a small shared controller and checks its states, blends, poses, root
 * motion and behaviour callbacks. Most tests keep the animator disabled and call Advance
 * themselves, so that each step has an exact length; the others enable it and let the TestHost run
 * frames. The stories are short scripts: Do carries out the left side of a step and Describe turns
 * the resulting state into text for comparison with the right side. Tellers write what they are
 * told into a static list, which the constructor empties before each test.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    // Clips last a second, but for "jump", which lasts half of one and does not loop.
    private static readonly AnimationController acts = new()
    {
        Name = "Acts",
        Parameters = [new() { Name = "speed" }, new() { Name = "jump", Kind = ParameterKind.Trigger },
            new() { Name = "face", Kind = ParameterKind.Int }],
        Layers =
        [
            new()
            {
                // This way is open from every state of the layer, yet it does not restart "jump"
                // while that is playing. Its blend is counted in seconds, so 0.1 covers 0.2 of the
                // half-second clip.
                FromAny = [new() { To = "jump", Blend = 0.1f, Conditions = [new() { Parameter = "jump" }] }],
                States =
                [
                    new()
                    {
                        // The first state of a layer is where it starts. Its two ways out cannot
                        // both be open, since one needs a speed above 1 and the other a speed
                        // below 0.
                        Name = "wait",
                        Clip = Slide("wait", 1f, true, 0f, 1f),
                        Behaviours = [new Teller()],
                        Transitions =
                        [
                            new() { To = "run", Blend = 0.5f,
                                Conditions = [new() { Parameter = "speed", Test = ParameterTest.Greater, Value = 1f }] },
                            new() { To = "turn", After = 0.75f, Conditions = [new() { Parameter = "speed", Test = ParameterTest.Less }] },
                        ],
                    },
                    new() { Name = "run", Clip = Slide("run", 1f, true, 10f, 20f), Speed = 2f, Behaviours = [new Teller()] },
                    new() { Name = "jump", Clip = Slide("jump", 0.5f, false, 5f, 5f), Transitions = [new() { To = "wait", After = 1f }] },
                    new() { Name = "turn" },
                ],
            },
            new()
            {
                Name = "Face",
                States =
                [
                    new() { Name = "calm",
                        Transitions =
                            [new() { To = "smile", Conditions = [new() { Parameter = "face", Test = ParameterTest.Equal, Value = 2f }] }] },
                    new() { Name = "smile", Clip = new ClipBuilder(1f, true).Scale("Head", static _ => new Vector3(3f)).Build("smile") },
                ],
            },
        ],
    };

    /// <summary>
    /// The host is made before the scene objects and disposed after each test, so that no test sees
    /// the objects of another.
    /// </summary>
    private readonly TestHost host = new();
    private readonly SceneObject figure = new("Figure");
    private readonly Transform head;
    private readonly Animator animator;

    public AnimatorTests()
    {
        head = new SceneObject("Head", figure.Transform).Transform;
        // The slides write 0 to Y, so a resting height of 7 shows whether a state without a clip
        // really brings back the rest pose.
        head.LocalPosition = new Vector3(0f, 7f, 0f);
        animator = figure.Add<Animator>();
        animator.Controller = acts;
        // While disabled, the animator moves only when a test calls Advance, and frames of the
        // host add no time of their own.
        animator.Enabled = false;
        // Both fields are static and outlive the test that changed them, so they are reset here
        // before anything is advanced.
        Teller.Told.Clear();
        Teller.IsQuiet = false;
    }

    /// <summary>Each step and what is played after it: the state and how often, and in a blend the next one and its share.</summary>
    public static TheoryData<string, string[]> Stories => new()
    {
        { "time goes on beyond 1", ["+2.5 = wait 2.5", "+0 = wait 2.5"] },
        { "a blend begins and ends",
            ["+0.5 = wait 0.5", "speed 2 = wait 0.5", "+0 = wait 0.5 > run 0 0", "+0.25 = wait 0.75 > run 0.5 0.5", "+0.25 = run 1"] },
        { "a change that is asked for shows with the next update",
            ["fade run 0.2 = wait 0", "+0 = wait 0 > run 0 0", "+0.1 = wait 0.1 > run 0.2 0.5", "+0.1 = run 0.4"] },
        { "a change without a blend is there at once", ["fade run 0 = wait 0", "+0 = run 0", "+0.25 = run 0.5"] },
        { "a change may begin in the midst of a state", ["fade run 0.5 0.25 = wait 0", "+0 = wait 0 > run 0.25 0"] },
        { "a trigger works once and from every state",
            ["jump 1 = wait 0", "+0.1 = wait 0.1 > jump 0 0", "+0.1 = jump 0.2", "+0.3 = jump 0.8", "+0.1 = wait 0", "+0.5 = wait 0.5"] },
        { "a state does not lead to itself", ["play jump = wait 0", "+0.1 = jump 0.2", "jump 1 = jump 0.2", "+0.1 = jump 0.4"] },
        { "a part of a loop comes by in every round",
            ["+0.8 = wait 0.8", "speed -1 = wait 0.8", "+0.9 = wait 1.7", "+0.1 = turn 0.05", "+0.5 = turn 0.55"] },
        { "what is left of a step belongs to the next state", ["play jump = wait 0", "+0.4 = jump 0.8", "+0.3 = wait 0.2"] },
        { "time is counted where nothing goes on", ["play turn = wait 0", "+3.25 = turn 3.25"] },
        { "a state may begin at a time", ["from run 0.5 = wait 0", "+0 = run 0.5", "+0.25 = run 1"] },
        { "a state can be blended with itself",
            ["+0.5 = wait 0.5", "fade wait 0.2 = wait 0.5", "+0.1 = wait 0.6 > wait 0.1 0.5", "+0.1 = wait 0.2"] },
        { "a blend can be interrupted",
            ["fade run 0.4 = wait 0", "+0.2 = wait 0.2 > run 0.4 0.5", "fade jump 0.2 = wait 0.2 > run 0.4 0.5",
                "+0.1 = wait 0.3 > jump 0.2 0.5", "+0.1 = jump 0.4"] },
        { "a trigger waits for the end of a blend",
            ["speed 2 = wait 0", "+0 = wait 0 > run 0 0", "jump 1 = wait 0 > run 0 0", "+0.5 = run 1", "+0.1 = run 1.2 > jump 0 0",
                "+0.1 = jump 0.2"] },
        { "a trigger can be taken back", ["jump 1 = wait 0", "jump 0 = wait 0", "+0.1 = wait 0.1"] },
        { "what was asked for shows once, even if conditions lead on",
            ["speed 2 = wait 0", "play wait = wait 0", "+0 = wait 0", "+0.1 = wait 0.1 > run 0 0"] },
        { "an unknown state changes nothing", ["+0.5 = wait 0.5", "fade fly 0.1 = wait 0.5", "+0.1 = wait 0.6"] },
    };

    public void Dispose() => host.Dispose();

    [Theory]
    [MemberData(nameof(Stories))]
    public void StatesFollowOneAnother(string title, string[] steps)
    {
        // The steps of a story share one animator, so each goes on from where the last one ended.
        // Times are in rounds of the state: "+0.25" moves "run" on by 0.5, because its clip lasts
        // a second and plays at speed 2. A change by condition begins at the end of a step, with
        // none of its time, while one by After passes on what is left: "jump" at 0.8 plus 0.3
        // seconds reaches 1.4, and the 0.4 too much is 0.2 seconds of "wait".
        foreach (string step in steps)
        {
            string[] sides = step.Split(" = ");
            Do(sides[0].Split(' '));
            // The title stands on both sides so that a failure names its story as well as the
            // step.
            Assert.Equal($"{title}: {step}", $"{title}: {sides[0]} = {Describe()}");
        }
    }

    [Fact]
    public void PosesAreBlendedAndReturnToRest()
    {
        animator.Advance(0.5f);
        Assert.Equal(0.5f, head.LocalPosition.X, 3);
        animator.CrossFade("run", 0.5f);
        animator.Advance(0f);
        Assert.Equal(0.5f, head.LocalPosition.X, 3);
        animator.Advance(0.25f);
        // Halfway through the blend "wait" stands at 0.75 and gives 0.75, while "run" stands at
        // 0.5 and gives 15. Equal shares make 7.875.
        Assert.Equal((0.75f + 15f) / 2f, head.LocalPosition.X, 3);

        // A blend out of the midst of another goes on from what was seen.
        animator.CrossFade("jump", 0.5f);
        animator.Advance(0f);
        Assert.Equal((0.75f + 15f) / 2f, head.LocalPosition.X, 3);
        animator.Advance(0.5f);
        // The blend and the only round of "jump" end in the same step. The way back to "wait" is
        // not taken within it, or X would be 0 instead of 5.
        Assert.Equal(5f, head.LocalPosition.X, 3);

        // "turn" has no clip, so nothing writes to the head and it must return to the pose it had
        // before the animator touched it, with Y at 7 again.
        animator.Play("turn");
        animator.Advance(0f);
        Assert.Equal(new Vector3(0f, 7f, 0f), head.LocalPosition);
    }

    [Fact]
    public void ALaterLayerChangesOnlyWhatItsClipsMove()
    {
        animator.SetInt("face", 2);
        animator.Advance(0.5f);
        animator.Advance(0f);
        // A state answers to its name with the layer's in front, as here, and also to the bare
        // name used in other tests.
        Assert.True(animator.GetState(1).Is("Face.smile"));
        Assert.Equal(new Vector3(3f), head.LocalScale);
        // The smile only scales the head, so the position still comes from the first layer: "wait"
        // at 0.5 gives 0.5.
        Assert.Equal(0.5f, head.LocalPosition.X, 3);
        Assert.Equal("Face", animator.GetLayerName(1));
        Assert.Null(animator.GetLayerName(2));
    }

    [Fact]
    public void BehavioursAreToldOfEntriesAndUpdatesOfTheirOwnAnimator()
    {
        var others = new List<Teller>();
        // The second animator shares the controller but is not advanced, so a line from it in Told
        // would mean that behaviours are mixed up between animators.
        figure.Add<Animator>().Controller = acts;
        figure.GetInChildren<Animator>()!.GetBehaviours(others);
        animator.Advance(0f);
        animator.CrossFade("run", 0.1f);
        animator.Advance(0f);
        animator.Advance(0.1f);
        // During the blend both states are updated, the one being left before the one being
        // entered. Once 0.1 seconds have passed the blend is over and only "run" is updated.
        Assert.Equal(["entered wait", "updated wait", "updated wait", "entered run", "updated run", "updated run"], Teller.Told);
        Assert.Equal(2, others.Count);
        // Each animator works with its own copies of the behaviours. The ones in the controller
        // are shared by all tests and must not be handed out.
        Assert.All(others, static teller => Assert.NotSame(acts.Layers[0].States[0].Behaviours[0], teller));
    }

    [Fact]
    public void ABehaviourMayChangeTheState()
    {
        var tellers = new List<Teller>();
        animator.GetBehaviours(tellers);
        tellers[0].OnUpdate = () =>
        {
            // The action removes itself first so that it runs only once, even though it calls
            // Advance from inside an Advance.
            tellers[0].OnUpdate = null;
            animator.CrossFade("run", 0f);
            animator.Advance(0f);
        };
        animator.Advance(0.25f);
        Assert.Equal("run 0", Describe());
        // The first two lines come from the outer Advance and the last two from the inner one. The
        // outer one must then stop, or "run" would be updated twice.
        Assert.Equal(["entered wait", "updated wait", "entered run", "updated run"], Teller.Told);
    }

    [Fact]
    public void NothingMoreIsToldOnceTheFigureIsSwitchedOff()
    {
        var tellers = new List<Teller>();
        animator.GetBehaviours(tellers);
        // The switch comes in the midst of an update, after "wait" is told and before "run" would
        // be entered. The rest of that update must stay silent.
        tellers[0].OnUpdate = () => figure.SetActive(false);
        animator.Enabled = true;
        animator.CrossFade("run", 0.5f);
        animator.Advance(0.1f);
        Assert.Equal(["entered wait", "updated wait"], Teller.Told);
    }

    [Fact]
    public void ASwappedClipIsPlayedFromTheSamePlace()
    {
        var overrides = new AnimationOverrides(acts);
        animator.Controller = overrides;
        animator.Advance(0.5f);
        overrides["wait"] = Slide("other", 2f, false, 100f, 200f);
        animator.Advance(0f);
        // The place is kept as a share of the clip, not in seconds: 0.5 of the two-second clip
        // lies halfway between 100 and 200.
        Assert.Equal(150f, head.LocalPosition.X, 3);
        Assert.Equal(2f, animator.GetState().Length);

        var pairs = new List<ClipOverride>();
        overrides.GetAll(pairs);
        // The pairs follow the order of the clips in the controller, across layers. "turn" and
        // "calm" have no clip and so no pair.
        Assert.Equal(["wait:other", "run:", "jump:", "smile:"],
            pairs.Select(static pair => $"{pair.Clip.Name}:{(pair.Replacement != null ? pair.Replacement.Name : "")}"));

        EngineObject.Destroy(overrides["wait"]);
        animator.Advance(0f);
        // A destroyed replacement does not bring the old clip back. The state plays as if it had
        // no clip, with the head at rest and a length of one second; only assigning null restores
        // the controller's own clip, as the last step shows.
        Assert.Equal(0f, head.LocalPosition.X);
        Assert.Equal(1f, animator.GetState().Length);

        overrides.SetAll([new ClipOverride(pairs[0].Clip, pairs[1].Clip)]);
        animator.Advance(0f);
        // "wait" now plays the clip of "run" and still stands at 0.5, halfway between 10 and 20.
        Assert.Equal(15f, head.LocalPosition.X, 3);
        overrides["wait"] = null;
        animator.Advance(0f);
        Assert.Equal(0.5f, head.LocalPosition.X, 3);
    }

    [Fact]
    public void ASwitchedOffObjectForgetsItsStateAndParameters()
    {
        animator.Enabled = true;
        animator.SetFloat("speed", 2f);
        // Twenty frames are two thirds of a second, enough to finish the half-second blend. During
        // it the description would still begin with "wait".
        host.Step(20);
        Assert.Equal("run", Describe().Split(' ')[0]);

        // Resting alone forgets nothing.
        animator.Enabled = false;
        animator.Enabled = true;
        Assert.Equal("run", Describe().Split(' ')[0]);

        // Unlike disabling the animator, switching its object off puts states and parameters back
        // to their starting values at once, before any frame has run.
        figure.SetActive(false);
        Assert.Equal("wait 0", Describe());
        Assert.Equal(0f, animator.GetFloat("speed"));
        figure.SetActive(true);
        host.Step(3);
        Assert.Equal("wait 0.1", Describe());
    }

    [Fact]
    public void WhoeverWakesBeforeAFigureCanSetItsParameters()
    {
        var troupe = new SceneObject("Troupe");
        figure.Transform.SetParent(troupe.Transform);
        animator.Enabled = true;
        troupe.Add<Leader>();
        // The first round covers the waking by Add, the second the waking of the whole troupe. In
        // both, the value set by the parent must survive the waking of the figure's own animator.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(2, animator.GetInt("face"));
            host.Step(2);
            Assert.True(animator.GetState(1).Is("smile"));
            troupe.SetActive(false);
            Assert.Equal(0, animator.GetInt("face"));
            troupe.SetActive(true);
        }
    }

    [Fact]
    public void SteadyAnimatorsAllocateNothing()
    {
        var walk = new ClipBuilder(1f, true).Walk(static time => new Vector3(time), static _ => Quaternion.Identity).Build("walk");
        for (int i = 0; i < 4; i++)
        {
            var other = EngineObject.Instantiate(animator);
            other.Controller = new AnimationOverrides(acts) { ["wait"] = walk };
            (other.Enabled, other.AppliesRootMotion, other.UpdateMode) =
                (true, true, i % 2 == 0 ? AnimatorUpdate.Frame : AnimatorUpdate.Physics);
            // The first copy changes to "run" at once. The others blend for 100 seconds or more
            // and so stay within a blend for the whole measurement, which covers both kinds of
            // work.
            other.CrossFade("run", i * 100f);
        }

        // Told lines would build strings and grow the list, and these allocations would be counted
        // with the animator's.
        Teller.IsQuiet = true;
        // These frames come before the measurement so that work done only once, such as entering
        // states, is not counted.
        host.Step(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        host.Step(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void WaysThatCannotBeTakenAreToldAndPassedOver()
    {
        host.ExpectsErrors = true;
        animator.Controller = new AnimationController
        {
            Name = "Lost",
            Layers =
            [
                new()
                {
                    // One way names a state that does not exist and the other a parameter that
                    // does not exist. The second must stay shut although its test is Off, which a
                    // missing value could seem to pass.
                    FromAny = [new() { To = "fly", After = 0f },
                        new() { To = "run", Conditions = [new() { Parameter = "haste", Test = ParameterTest.Off }] }],
                    States = [new() { Name = "wait" }, new() { Name = "run" }],
                },
            ],
        };
        animator.Advance(0.5f);
        Assert.True(animator.GetState().Is("wait"));
        Assert.Equal(2, host.Errors.Count(static error => error.Contains("Lost", StringComparison.Ordinal)));
    }

    [Fact]
    public void LengthsCountTheSpeed()
    {
        animator.Speed = 2f;
        animator.Play("run");
        animator.Advance(0.1f);
        // The clip's second is divided by the state's speed and the animator's, 1 / (2 * 2) =
        // 0.25, and 0.1 seconds are thus 0.4 of a round. Speed reports the state's own value only.
        Assert.Equal((0.25f, 2f, true, 0.4f),
            (animator.GetState().Length, animator.GetState().Speed, animator.GetState().Loops, animator.GetState().Time));
        animator.Speed = 0f;
        Assert.Equal(float.PositiveInfinity, animator.GetState().Length);
    }

    [Theory]
    [InlineData(AnimatorUpdate.Frame)]
    [InlineData(AnimatorUpdate.Physics)]
    public void AnimatorsMoveOnByThemselves(AnimatorUpdate mode)
    {
        animator.UpdateMode = mode;
        animator.Enabled = true;
        // There are two physics steps to each frame of a thirtieth of a second, so both modes must
        // come to half a second after 15 frames.
        Time.SetFixedDelta(1f / 60f);
        host.Step(15);
        Assert.Equal(0.5f, animator.GetState().Time, 4);
    }

    [Fact]
    public void FiguresWalkByTheirClips()
    {
        var walk = new ClipBuilder(1f, true).Walk(
            static time => new Vector3(0f, 0f, 2f * time), static time => Euler.ToRotation(0f, 90f * time, 0f)).Build("walk");
        animator.Controller = new AnimationController { Layers = [new() { States = [new() { Name = "walk", Clip = walk }] }] };
        animator.Advance(0.5f);
        // Without AppliesRootMotion the way is only reported in DeltaPosition: half a round of 2
        // units gives 1.
        Assert.Equal(Vector3.Zero, figure.Transform.Position);
        Assert.Equal(1f, animator.DeltaPosition.Z, 3);

        animator.AppliesRootMotion = true;
        // Starting again from 0 makes the next two seconds exactly two whole rounds. Each goes 2
        // units ahead and turns by 90 degrees, so the second leads along X, to (2, 0, 2), facing
        // 180 degrees.
        animator.Play("walk");
        animator.Advance(2f);

        // Round the first corner, then on along the new way.
        Assert.True(Vector3.Distance(new Vector3(2f, 0f, 2f), figure.Transform.Position) < 1e-3f, $"{figure.Transform.Position}");
        Assert.Equal(180f, figure.Transform.EulerAngles.Y, 2);

        // And all the way back.
        animator.Speed = -1f;
        animator.Advance(2f);
        Assert.True(figure.Transform.Position.Length() < 1e-3f, $"{figure.Transform.Position}");
        animator.Speed = 1f;

        var mover = figure.Add<Mover>();
        animator.Advance(1f);
        Assert.Equal(1, mover.Calls);
        // A component with OnAnimatorMove takes the movement over. The round would have turned the
        // figure by 90 degrees, but it keeps its direction and the animator only reports the step.
        Assert.Equal(0f, figure.Transform.EulerAngles.Y, 2);
        Assert.True(Vector3.Distance(new Vector3(0f, 0f, 2f), animator.DeltaPosition) < 1e-3f);
    }

    [Theory]
    [InlineData(1f / 30f, 36)]
    [InlineData(0.08f, 15)]
    [InlineData(1.2f, 1)]
    public void NoFrameRateLosesAStepBetweenTwoStates(float step, int count)
    {
        var start = new ClipBuilder(0.55f).Walk(static time => new Vector3(time), static _ => Quaternion.Identity).Build("start");
        var go = new ClipBuilder(1f, true).Walk(static time => new Vector3(2f * time), static _ => Quaternion.Identity).Build("go");
        animator.AppliesRootMotion = true;
        animator.Controller = new AnimationController
        {
            Layers =
                [new()
                    { States = [new() { Name = "start", Clip = start, Transitions = [new() { To = "go", After = 1f }] },
                        new() { Name = "go", Clip = go }] }],
        };
        for (int i = 0; i < count; i++)
            animator.Advance(step);
        // All cases add up to 1.2 seconds. The first clip takes 0.55 of them and leaves 0.65 for
        // the second, which at 2 units a second adds 1.3 to the way. A change that dropped the
        // rest of its step would fall short at the coarser rates.
        Assert.Equal(0.65f, animator.GetState().Time, 3);
        Assert.Equal(0.55f + 1.3f, figure.Transform.Position.X, 3);
    }

    /// <summary>Moves the head sideways, evenly.</summary>
    private static AnimationClip Slide(string name, float length, bool loops, float from, float to) =>
        new ClipBuilder(length, loops).Move("Head", time => new Vector3(from + (to - from) * time / length, 0f, 0f)).Build(name);

    /// <summary>
    /// Carries out the left side of a step. A first word that is no command is a number of seconds,
    /// and float.Parse accepts the plus sign in front of it.
    /// </summary>
    private void Do(string[] words)
    {
        switch (words[0])
        {
            case "fade": animator.CrossFade(words[1], Number(words[2]), 0, words.Length > 3 ? Number(words[3]) : 0f); break;
            case "play": animator.Play(words[1]); break;
            case "from": animator.PlayFrom(words[1], Number(words[2])); break;
            // The trigger is set through SetFloat too: 1 sets it and 0 takes it back.
            case "speed" or "jump": animator.SetFloat(words[0], Number(words[1])); break;
            default: animator.Advance(Number(words[0])); break;
        }

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Describes the first layer only. Two decimals hide rounding errors of the float sums, and the
    /// invariant culture keeps the point in the numbers whatever the machine's language.
    /// </summary>
    private string Describe()
    {
        string text = Describe(animator.GetState());
        return animator.IsInTransition()
            ? string.Create(CultureInfo.InvariantCulture,
                $"{text} > {Describe(animator.GetNextState())} {animator.GetTransition().Progress:0.##}")
            : text;
    }

    /// <summary>
    /// PlayingState is asked for each known name in turn. Single throws unless exactly one fits, so
    /// this works only for states in the first layer of the shared controller.
    /// </summary>
    private static string Describe(PlayingState state) => string.Create(
        CultureInfo.InvariantCulture, $"{acts.Layers[0].States.Single(known => state.Is(known.Name)).Name} {state.Time:0.##}");

    /// <summary>
    /// Stands on a parent and sets the parameter as it is enabled, which may be before the animator
    /// below it has woken.
    /// </summary>
    public class Leader : Component
    {
        protected internal override void OnEnabled() => GetInChildren<Animator>()!.SetInt("face", 2);
    }

    public class Mover : Component
    {
        public int Calls;

        protected internal override void OnAnimatorMove() => Calls++;
    }

    [Authored]
    public sealed class Teller : StateBehaviour
    {
        /// <summary>
        /// Static, because each animator has its own copies of the behaviours and their lines must
        /// come together in one order.
        /// </summary>
        public static readonly List<string> Told = new();
        public static bool IsQuiet;

        [NotAuthored]
        public Action? OnUpdate;

        protected internal override void OnStateEntered(Animator animator, PlayingState state, int layer) => Tell("entered", state);

        protected internal override void OnStateUpdated(Animator animator, PlayingState state, int layer)
        {
            // Quiet silences updates only; entries are still told.
            if (!IsQuiet)
                Tell("updated", state);
            // Called after the line is written, so that whatever the action sets off is listed
            // behind it.
            OnUpdate?.Invoke();
        }

        /// <summary>
        /// Only "wait" and "run" carry a Teller, so a state that is not the first must be the
        /// second.
        /// </summary>
        private static void Tell(string what, PlayingState state) => Told.Add($"{what} {(state.Is("wait") ? "wait" : "run")}");
    }
}
