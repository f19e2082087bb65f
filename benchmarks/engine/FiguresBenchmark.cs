/*
 * Poses and draws a crowd of skinned figures through the engine and through hand-written code, and
 * has Compare time the two. Setup builds one mesh, two waving clips and a controller, then gives
 * the same data to the engine's animators and renderers and to the FigureByHand objects. ByHand
 * goes first in Measure, so its median is the 1.00 that Figures is divided by. Both sides end with
 * Finish, which makes the driver's work part of the time.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// 50 figures of 40 bones in the midst of a blend from one clip to another, posed, bent and sent to the driver, beside the same
/// arithmetic and the same bytes by hand. It may take half as long again and allocates nothing.
/// </summary>
public class FiguresBenchmark : PictureBenchmark
{
    private readonly Animator[] animators = new Animator[FigureByHand.Count];
    private readonly SkinnedMeshRenderer[] renderers = new SkinnedMeshRenderer[FigureByHand.Count];
    private FigureByHand[] byHand = [];

    private protected override void Setup()
    {
        Camera.Transform.Position = new Vector3(0f, 0f, -20f);
        var mesh = FigureByHand.BuildMesh();
        AnimationClip[] clips = [BuildClip("Walk", 1f, 20f), BuildClip("Run", 0.7f, 50f)];
        // States take their names from the clips, which is how the "Run" passed to CrossFade finds
        // its state.
        var controller = new AnimationController
        {
            Layers =
                [new AnimationLayer { Name = "Base",
                    States = [.. clips.Select(static clip => new AnimationState { Name = clip.Name, Clip = clip })] }],
        };
        for (int i = 0; i < FigureByHand.Count; i++)
            AddFigure(i, mesh, controller);
        byHand = [.. Enumerable.Range(0, FigureByHand.Count).Select(index => new FigureByHand(index, mesh, clips[0], clips[1]))];
        Host.Step(1.0 / 30.0);
    }

    private protected override void Measure() => Compare("50 figures", ByHand, Figures);

    private void ByHand()
    {
        foreach (var figure in byHand)
            figure.Run(1f / 30f);
        Gpu.Gl.Finish();
    }

    private void Figures()
    {
        // Poses come first, then the list is gathered for the camera and the renderers send. Clear
        // empties the list so that the next call starts from nothing.
        Animators.RunFrame();
        DrawList.Gather(Camera);
        foreach (var renderer in renderers)
            renderer.Send();
        DrawList.Clear();
        Gpu.Gl.Finish();
    }

    private static AnimationClip BuildClip(string name, float length, float swing)
    {
        var clip = new ClipBuilder(length, true);
        for (int i = 0; i < FigureByHand.BoneCount; i++)
        {
            var (rest, phase) = (FigureByHand.RestOf(i), i * 0.4f);
            // One full sine over the clip's length, shifted by the bone's phase, so the value at
            // the end equals that at the start and a repeat shows no jump. The swing is in
            // degrees: 50 becomes about 0.87 radians.
            float Wave(float time) => MathF.Sin(time / length * MathF.Tau + phase);
            clip.Move(PathOf(i), time => rest + Vector3.UnitY * 0.01f * Wave(time));
            clip.Turn(PathOf(i), time => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, swing * MathF.PI / 180f * Wave(time)));
        }

        return clip.Build(name);
    }

    /// <summary>
    /// Climbs from parent to parent until bone 0, so a child of the first bone 1 becomes
    /// "Bone0/Bone1/Bone" and its number. The names must match those of the objects made in
    /// AddFigure, or the clips have no bone to move.
    /// </summary>
    private static string PathOf(int bone) => bone == 0 ? "Bone0" : $"{PathOf(FigureByHand.ParentOf(bone))}/Bone{bone}";

    private void AddFigure(int index, Mesh mesh, AnimationController controller)
    {
        var root = new SceneObject($"Figure{index}").Transform;
        root.Position = FigureByHand.PlaceOf(index);
        var bones = new Transform[FigureByHand.BoneCount];
        for (int i = 0; i < bones.Length; i++)
        {
            // Reads the parent from the array being filled, so ParentOf has to return a lower
            // index than the bone's own.
            bones[i] = new SceneObject($"Bone{i}", i == 0 ? root : bones[FigureByHand.ParentOf(i)]).Transform;
            bones[i].LocalPosition = FigureByHand.RestOf(i);
        }

        var renderer = root.SceneObject.Add<SkinnedMeshRenderer>();
        (renderer.Mesh, renderer.Bones, renderer.SharedMaterial) = (mesh, bones, new Material(Shader.Find("Paper")));
        var animator = root.SceneObject.Add<Animator>();
        animator.Controller = controller;
        // Spreads the figures over the clip: figure 49 starts 4.9 seconds in.
        animator.Advance(index * 0.1f);
        // The fade must outlast the run, or only one clip would be left to pose. The 800 calls of
        // Compare, at a thirtieth of a second each, come to about 27.
        animator.CrossFade("Run", 1e6f);
        (animators[index], renderers[index]) = (animator, renderer);
    }
}
