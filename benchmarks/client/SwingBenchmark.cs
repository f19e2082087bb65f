/*
 * Setup builds twelve animated figures and, for the baseline, two flat arrays with a place for
 * each bone. ChainsByHand moves the arrays with a short loop, whereas FiguresWithFaces turns the
 * figures, advances their animators and runs the late frame. Both turn by the same angle per call,
 * and the arrays repeat the measures that AddFigure uses: root at (0.2, 1, 0), bones 0.1 long, and
 * a ball of radius 0.1 at height 1.
 */
using System;
using System.Linq;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// Twelve figures turn, each with four chains of four bones and a face that changes with every frame, beside the same chains as plain
/// arrays. All of it together may take 3 % of a frame at 60 a second, which is half a millisecond, and allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class SwingBenchmark
{
    private const int Figures = 12;
    private const int Chains = 4;
    private const int Bones = 4;
    private const float Length = 0.1f;

    /// <summary>
    /// Bones of a chain lie next to each other from the top down, so chain 2 has entries 8 to 11.
    /// The before array holds the places of the previous call, and the difference between the two
    /// is the bone's speed.
    /// </summary>
    private readonly Vector3[] places = new Vector3[Figures * Chains * Bones];
    private readonly Vector3[] before = new Vector3[Figures * Chains * Bones];
    private EngineHost host = null!;
    private Animator[] figures = [];
    private float angle;

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        // Below the heading come lines such as 0f1 and 13f14; after 14 the number starts again, so
        // 14f1 follows. Neighbouring frames thus never share a number.
        string text = "---mouth\n" + string.Join('\n', Enumerable.Range(0, 60).Select(static frame => $"{frame}f{frame % 14 + 1}"));
        var state = new AnimationState { Name = "talk", Clip = new ClipBuilder(2f, true).Build("talk") };
        var controller = new AnimationController { Layers = [new AnimationLayer { Name = "Base", States = [state] }] };
        figures = [.. Enumerable.Range(0, Figures).Select(_ => AddFigure(controller, text))];
        host.Step(1.0 / 60.0);
        // A chain starts hanging straight down at heights 0.9, 0.8, 0.7 and 0.6. Equal places in
        // both arrays mean that it starts without speed.
        for (int i = 0; i < places.Length; i++)
            places[i] = before[i] = new Vector3(0.2f, 1f - Length * (i % Bones + 1), 0f);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark(Baseline = true)]
    public float ChainsByHand()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle += 0.05f);
        for (int chain = 0; chain < Figures * Chains; chain++)
        {
            var above = Vector3.Transform(new Vector3(0.2f, 1f, 0f), turn);
            // This must go from the top down, as each bone is held at Length from the new place of
            // the one above.
            for (int i = chain * Bones; i < (chain + 1) * Bones; i++)
            {
                var place = places[i] + new Vector3(0f, -1.48f, 0f) / 60f;
                // The pull is already part of place here, so it is carried on too: a resting bone
                // sinks 0.0247 and then another 0.0197 before its length is restored.
                place += 0.8f * (place - before[i]);
                place = above + Vector3.Normalize(place - above) * Length;
                // Inside the ball (0.01 is its radius squared) the bone is put on the surface,
                // then brought back to its length.
                if (Vector3.DistanceSquared(place, Vector3.UnitY) < 0.01f)
                    place = above + Vector3.Normalize(Vector3.UnitY + Vector3.Normalize(place - Vector3.UnitY) * 0.1f - above) * Length;
                (before[i], places[i], above) = (places[i], place, place);
            }
        }

        return places[^1].X;
    }

    [Benchmark]
    public void FiguresWithFaces()
    {
        angle += 0.05f;
        foreach (var figure in figures)
        {
            figure.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle);
            figure.Advance(1f / 60f);
        }

        FrameLists.RunLateFrame();
    }

    private static Animator AddFigure(AnimationController controller, string text)
    {
        var figure = new SceneObject("Figure");
        var animator = figure.Add<Animator>();
        animator.Controller = controller;
        var head = new SceneObject("Head", figure.Transform);
        head.Transform.LocalPosition = Vector3.UnitY;
        var ball = head.Add<SwingerSphereCollider>();
        ball.datas = [new SwingerSphereCollider.Data { transform = head.Transform, radius = 0.1f, offsets = [Vector3.Zero] }];
        for (int i = 0; i < Chains; i++)
        {
            var root = new SceneObject("Chain", head.Transform);
            root.Transform.LocalPosition = new Vector3(0.2f, 0f, 0f);
            // BottomOf finds the bone added last, or the root at first, so the bones form one line
            // instead of four siblings.
            for (int j = 0; j < Bones; j++)
                new SceneObject("Bone", BottomOf(root.Transform)).Transform.LocalPosition = new Vector3(0f, -Length, 0f);
            var chain = root.Add<SwingerRoot>();
            (chain.radius, chain.colliders) = (0.01f, [ball]);
        }

        var face = new SceneObject("face", head.Transform).Add<MeshRenderer>();
        face.SharedMaterials =
            Array.ConvertAll<string, Material?>(["mouth", "l_eye", "r_eye"], static name => new Material((Shader?)null) { Name = name });
        // The name matches the state and clip built in Setup.
        figure.Add<FaceAnimation>().AddFaceFrameInfo("talk", text);
        return animator;
    }

    private static Transform BottomOf(Transform top)
    {
        while (top.ChildCount > 0)
            top = top.GetChild(0);
        return top;
    }
}
