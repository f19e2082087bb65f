/*
 * Two benchmarks step a host with ten models that play the same looping bone animation. ByHand
 * sets the place and angle of bare models itself before each step. Stage wraps the models in
 * characters, adds a camera manager, and gives orders through Direct only on one step in thirty,
 * leaving the frames between to the engine's own components. BuildActs and AddModel serve both
 * setups, so the models cost the same on either side.
 */
using System;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// Ten characters on a stage that walk, turn and blink before a camera that blends and shakes, beside the same models moved by hand. What
/// the stage adds may take 0.6 ms, 2 % of a frame, and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class StageBenchmark
{
    private const int Characters = 10;
    private const int Bones = 12;
    private const float Frame = 1f / 30f;

    private readonly CharacterObject[] characters = new CharacterObject[Characters];
    private readonly Transform[] models = new Transform[Characters];
    private EngineHost host = null!;
    private int frame;

    [GlobalSetup(Target = nameof(ByHand))]
    public void SetupModels()
    {
        host = new EngineHost();
        var acts = BuildActs();
        for (int i = 0; i < Characters; i++)
            models[i] = AddModel(acts, null).Transform;
        host.Step(Frame);
    }

    [GlobalSetup(Target = nameof(Stage))]
    public void SetupStage()
    {
        host = new EngineHost();
        ProceduralEventFormat.InitializeID();
        _ = new SceneObject("UI").Add<UIManager>();
        var render = new SceneObject("Render");
        // The object is off while its manager gets a camera, so the manager becomes active with
        // mainCamera already in place.
        render.SetActive(false);
        render.Add<RenderManager>().mainCamera = new SceneObject("MainCamera", render.Transform).Add<Camera>();
        render.SetActive(true);
        var acts = BuildActs();
        for (int i = 0; i < Characters; i++)
            characters[i] = AddCharacter(acts);
        // The camera follows characters[0], so the characters have to exist by now.
        AddCamera(acts);
        host.Step(Frame);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public void ByHand()
    {
        frame++;
        for (int i = 0; i < Characters; i++)
        {
            models[i].Position = PlaceOf(i, frame * Frame);
            // Three degrees a frame make 90 degrees a second at 30 frames. The remainder keeps the
            // angle below 360: frame 121 gives 363, which becomes 3.
            models[i].EulerAngles = new Vector3(0f, frame * 3f % 360f, 0f);
        }

        host.Step(Frame);
    }

    [Benchmark]
    public void Stage()
    {
        // Orders go out on the first call and on each thirtieth after it. Thirty steps of 1/30 s
        // make up the one second that the orders are given for. Since frame has already gone up,
        // the first targets are those for 1/30 s.
        if (frame++ % 30 == 0)
            Direct();
        host.Step(Frame);
    }

    /// <summary>
    /// The figures stand in a row from x = -5 to x = 4 and sway along z, each one radian ahead of
    /// its neighbour on the left.
    /// </summary>
    private static Vector3 PlaceOf(int index, float time) => new(index - 5f, 0f, MathF.Sin(time + index));

    /// <summary>Once a second everyone gets something to do for the next.</summary>
    private void Direct()
    {
        for (int i = 0; i < Characters; i++)
        {
            characters[i].MoveToTarget(PlaceOf(i, frame * Frame), 1f);
            characters[i].RotateAngle(90f, 90f);
            characters[i].SetDamageInvincible(1f, 0.1f);
        }

        StageCameraManager.instance.ShakeCamera(1f);
    }

    private static AnimationController BuildActs()
    {
        var clip = new ClipBuilder(1f, true);
        for (int i = 0; i < Bones; i++)
        {
            // A for loop has a single i, which a lambda would see at its final value if it ran
            // after the loop. The copy gives each bone a phase of its own. One full swing takes a
            // second, so the pose at time 1 equals that at time 0 and the loop has no jump.
            float phase = i;
            clip.Turn($"Bone{i}", time => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.3f * MathF.Sin(time * MathF.Tau + phase)));
        }

        var wait = new AnimationState { Name = "wait", Clip = clip.Build("wait") };
        return new AnimationController { Layers = [new AnimationLayer { Name = "Base Layer", States = [wait] }] };
    }

    /// <summary>
    /// The children carry the names that BuildActs gives its turns, Bone0 to Bone11; the two have
    /// to stay in step for the clip to find its bones.
    /// </summary>
    private static Animator AddModel(AnimationController acts, Transform? parent)
    {
        var model = new SceneObject("Model", parent);
        for (int i = 0; i < Bones; i++)
            new SceneObject($"Bone{i}", model.Transform).Add<MeshRenderer>();
        var animator = model.Add<Animator>();
        (animator.Controller, animator.UpdateMode) = (acts, AnimatorUpdate.Physics);
        return animator;
    }

    private static CharacterObject AddCharacter(AnimationController acts)
    {
        var figure = new SceneObject("Figure");
        var character = figure.Add<CharacterObject>();
        var loader = figure.Add<CharacterLoader>();
        // The loader is filled by hand instead of loading anything. It needs its animator and
        // model before the character takes it over, and only then is loading reported as complete.
        loader.animator = AddModel(acts, figure.Transform);
        loader.model = loader.animator.Transform;
        character.SetLoader(loader);
        character.OnLoadCompleteBase();
        return character;
    }

    private void AddCamera(AnimationController acts)
    {
        var stand = new SceneObject("Camera");
        // The stand stays off until rig, eye, controller and preset are set, so the manager does
        // not become active half filled. Play comes last and picks the preset by its name,
        // "follow".
        stand.SetActive(false);
        var camera = stand.Add<StageCameraManager>();
        var rig = new SceneObject("Rig", stand.Transform);
        (camera.t_AnimationBase, camera.cameraAnimator) = (rig.Transform, rig.Add<Animator>());
        camera.animatorTransform = new SceneObject("Eye", rig.Transform).Transform;
        camera.animatorController = acts;
        var follow = StageCameraManager.CameraPointType.Character;
        // So long a lerpTime keeps the camera blending throughout the measurement, where a short
        // one would soon leave it at rest.
        camera.presetSettings = [new StageCameraManager.CameraSettings { name = "follow", type = follow, lerpTime = 1e6f }];
        stand.SetActive(true);
        camera.Play("follow", characters[0].Transform);
    }
}
