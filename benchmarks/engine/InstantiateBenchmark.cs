/*
 * Compares copying a template with building the same tree from code. Build fills both the template
 * and the hand-made roots, so the two sides yield the same content. An iteration is one call that
 * makes 50 trees and keeps them in a list, and DestroyTrees empties it outside the measured time.
 */
using System.Collections.Generic;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using BenchmarkDotNet.Jobs;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>A copy of a template of 300 objects, beside building the same tree by hand. It may take five times as long.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Throughput, invocationCount: 1, iterationCount: 30, warmupCount: 20)]
public class InstantiateBenchmark
{
    private const int Groups = 30;
    private const int Rows = 9;
    /// <summary>
    /// Also given as OperationsPerInvoke, so the reported figures are for one tree and not for 50.
    /// A tree has 1 + 30 + 30 * 9 = 301 objects.
    /// </summary>
    private const int Trees = 50;

    private readonly List<SceneObject> made = new();
    private EngineHost host = null!;
    private SceneObject template = null!;

    [GlobalSetup]
    public void Setup()
    {
        host = new EngineHost();
        template = Build(SceneObject.CreateTemplate("Root", true));
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [IterationCleanup]
    public void DestroyTrees()
    {
        // Without this the trees of earlier iterations would pile up, 15,050 objects at a time.
        // The step afterwards lets the host run a frame before the next iteration.
        made.ForEach(static tree => EngineObject.DestroyNow(tree));
        made.Clear();
        host.Step(1.0 / 30.0);
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Trees)]
    public void BuildByHand()
    {
        for (int i = 0; i < Trees; i++)
            made.Add(Build(new SceneObject("Root", null, true)));
    }

    [Benchmark(OperationsPerInvoke = Trees)]
    public void Instantiate()
    {
        for (int i = 0; i < Trees; i++)
            made.Add(EngineObject.Instantiate(template));
    }

    private static SceneObject Build(SceneObject root)
    {
        for (int group = 0; group < Groups; group++)
        {
            var holder = new SceneObject("Group", root.Transform, true);
            for (int row = 0; row < Rows; row++)
            {
                var made = new SceneObject("Row", holder.Transform, true);
                made.RectTransform.SizeDelta = new Vector2(200f, 24f);
                // The offset equals the row height, so rows lie edge to edge: row 8 sits at 192.
                made.RectTransform.AnchoredPosition = new Vector2(0f, row * 24f);
                var label = made.Add<Row>();
                label.Text = "Row";
                label.Tint = Color.Black;
                label.Number = row;
                label.Holder = holder;
            }
        }

        return root;
    }

    public class Row : Component
    {
        public string Text = "";
        public Color Tint;
        public int Number;
        /// <summary>
        /// Points to another object of the same tree, so a copy has a link to deal with besides
        /// plain values.
        /// </summary>
        public SceneObject? Holder;

        protected internal override void OnCreated() => Number++;
    }
}
