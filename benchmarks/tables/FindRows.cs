/*
 * Counts how many keys of two enlarged tables are found, once through dictionaries and once
 * through the tables' own Get. Setup unpacks both tables and builds the dictionaries from the
 * unpacked items, so both benchmarks ask for the same keys in the same order.
 */
using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;

namespace Paperlight.Benchmarks.Tables;

/// <summary>Every skill and every group of texts by key, 100 times as many as the game has, beside the runtime's own dictionary.</summary>
[MemoryDiagnoser]
public class FindRows
{
    private readonly SkillContainer skills = new();
    private readonly StringContainer texts = new();
    private Dictionary<int, SkillContainer.Item> skillsByKey = new();
    private Dictionary<string, StringContainer.Item> textsByKey = new();

    [GlobalSetup]
    public void Setup()
    {
        // Every table is enlarged here although two are used; ToDictionary throws if two share a
        // name.
        var tables = LargeTable.ReadAll(100).ToDictionary(table => table.Name);
        ((Engine.IPackedAsset)skills).Unpack(tables["skill"].Packed);
        ((Engine.IPackedAsset)texts).Unpack(tables["string"].Packed);
        // This has to follow the unpacking, which fills items.
        skillsByKey = skills.items.ToDictionary(skill => skill.key);
        textsByKey = texts.items.ToDictionary(group => group.key);
    }

    [Benchmark(Baseline = true)]
    public int InDictionary() =>
        skills.items.Count(skill => skillsByKey.ContainsKey(skill.key))
        + texts.items.Count(group => textsByKey.ContainsKey(group.key));

    [Benchmark]
    public int InTable() =>
        skills.items.Count(skill => skills.Get(skill.key) is not null)
        + texts.items.Count(group => texts.Get(group.key) is not null);
}
