/*
 * Compares parsing a reply with handing its text to the receiving call. Setup writes the reply and
 * runs that call once, so the measured calls do not include the first merge.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using proto;

namespace Paperlight.Benchmarks.Wire;

/// <summary>A reply that changes 5,000 cards: reading it, and reading it into a store that has them all already.</summary>
[MemoryDiagnoser]
public class MergeBenchmark
{
    private const int Rows = 5000;

    private readonly DiffResultDataManagerGen store = new();
    private string text = "";

    [GlobalSetup]
    public void Setup()
    {
        // Scatters the ids: 1 gives 7919 and 13 gives 2944. As 100003 is prime, all 5,000 differ
        // and none is 0.
        var cards = Enumerable.Range(1, Rows)
            .Select(id => new UserBattleCardInfo { battle_card_uniqid = id * 7919L % 100003, battle_cardid = 101300000 + id });
        text = Json.Write(new DiffResultReceiveData { user_battle_card = [new DiffUserBattleCard { modify = cards.ToArray() }] });
        ReadAndMerge();
    }

    [Benchmark(Baseline = true)]
    public DiffResultReceiveData Read() => Json.Read<DiffResultReceiveData>(text);

    [Benchmark]
    public int ReadAndMerge()
    {
        SocialsvProtoGen.DiffResultRecvCall(text);
        return store.user_battle_card.Count;
    }
}
