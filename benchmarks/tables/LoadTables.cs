/*
 * Compares unpacking the enlarged tables with reading the same rows as JSON. Setup prepares both
 * forms once; ReadJson walks the tokens and builds no table, while Load makes an empty table by
 * name and unpacks the bytes into it.
 */
using System.Linq;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Quarn;

namespace Paperlight.Benchmarks.Tables;

/// <summary>All tables with 100 times the rows that the game has, beside taking each value of the same rows from JSON.</summary>
[MemoryDiagnoser]
public class LoadTables
{
    private LargeTable[] tables = [];

    [GlobalSetup]
    public void Setup() => tables = LargeTable.ReadAll(100).ToArray();

    [Benchmark(Baseline = true)]
    public long ReadJson()
    {
        long sum = 0;
        foreach (var table in tables)
        {
            var json = new Utf8JsonReader(table.Json);
            while (json.Read())
            {
                // A number such as 1.5 is no long, so it is read as a float and adds 1.
                if (json.TokenType == JsonTokenType.Number)
                    sum += json.TryGetInt64(out long number) ? number : (long)json.GetSingle();
                else if (json.TokenType == JsonTokenType.String)
                    sum += json.GetString()!.Length;
            }
        }

        return sum;
    }

    /// <summary>
    /// Select is lazy, so ToArray is what makes the unpacking happen within the measured call.
    /// </summary>
    [Benchmark]
    public ITable[] Load() => tables.Select(Load).ToArray();

    private static ITable Load(LargeTable packed)
    {
        var table = TableNames.Create(packed.Name)!;
        table.Unpack(packed.Packed);
        return table;
    }
}
