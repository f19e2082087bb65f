/*
 * Sorts the same rows with Array.Sort, LINQ and Quarn's List.
 */
using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Quarn.Collections;

namespace Paperlight.Benchmarks.Framework;

/// <summary>The list's stable sort, beside the standard library's unstable and stable ones.</summary>
public class SortList
{
    private readonly List<Row> list = new();
    private Row[] rows = [];

    private sealed record Row(int Key);

    [Params(10, 1000)]
    public int Length { get; set; }

    [GlobalSetup]
    public void Fill()
    {
        var random = new Random(1);
        // Keys lie from 0 to Length - 1, so they can repeat and their difference in the comparers
        // cannot overflow.
        rows = Enumerable.Range(0, Length).Select(_ => new Row(random.Next(Length))).ToArray();
    }

    /// <summary>
    /// Sorts a copy, as Array.Sort works in place and later calls would otherwise get sorted rows.
    /// FrameworkList copies for the same reason.
    /// </summary>
    [Benchmark(Baseline = true)]
    public void Unstable() => Array.Sort(rows.ToArray(), static (a, b) => a.Key - b.Key);

    [Benchmark]
    public int StableByLinq() => rows.OrderBy(static r => r.Key).ToArray().Length;

    [Benchmark]
    public void FrameworkList()
    {
        list.SetArray(rows.ToArray());
        list.Sort(static (a, b) => a.Key - b.Key);
    }
}
