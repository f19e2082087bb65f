/*
 * Times lookups in Quarn's two dictionaries against the standard one. Fill puts the same keys and
 * values into both kinds, and the benchmarks then look up the stored keys in the order they were
 * added, so no miss is measured. They return the sum of the values, which keeps the lookups from
 * being dropped as unused work; with 20 entries it is 190.
 */
using System;
using BenchmarkDotNet.Attributes;
using Quarn;
using Quarn.Collections;

namespace Paperlight.Benchmarks.Framework;

/// <summary>Finding entries by bundle name and by number, beside the standard library's hash table.</summary>
public class DictionaryLookup
{
    private readonly AsciiStringKeyDictionary<int> byName = new();
    private readonly System.Collections.Generic.Dictionary<AsciiString, int> standardByName = new();
    private readonly IntKeyDictionary<int> byNumber = new();
    private readonly System.Collections.Generic.Dictionary<int, int> standardByNumber = new();
    private AsciiString[] names = [];

    [Params(20, 2000)]
    public int Entries { get; set; }

    [GlobalSetup]
    public void Fill()
    {
        names = new AsciiString[Entries];
        for (int i = 0; i < Entries; i++)
        {
            // Names share a long beginning and differ only in the padded digits: entry 2 ends in
            // 000000074. The number keys use the same steps of 37.
            names[i] = new AsciiString($"xor/one/card_icon/card_icon_{i * 37:D9}");
            byName[names[i]] = standardByName[names[i]] = i;
            byNumber[i * 37] = standardByNumber[i * 37] = i;
        }
    }

    [Benchmark(Baseline = true)]
    public int StandardByName()
    {
        int sum = 0;
        foreach (ref var name in names.AsSpan())
            sum += standardByName[name];
        return sum;
    }

    [Benchmark]
    public int ByName()
    {
        int sum = 0;
        foreach (ref var name in names.AsSpan())
            sum += byName[name];
        return sum;
    }

    [Benchmark]
    public int StandardByNumber()
    {
        int sum = 0;
        for (int i = 0; i < Entries; i++)
            sum += standardByNumber[i * 37];
        return sum;
    }

    [Benchmark]
    public int ByNumber()
    {
        int sum = 0;
        for (int i = 0; i < Entries; i++)
            sum += byNumber[i * 37];
        return sum;
    }
}
