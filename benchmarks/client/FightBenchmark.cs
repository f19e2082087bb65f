using BenchmarkDotNet.Attributes;
using Engine;
using Paperlight.Tests.Story;
using Quarn;

namespace Paperlight.Benchmarks.Client;

/// <summary>
/// A frame of a fight in which both sides strike without a pause, with events, faces, voices and effects, beside one with the same two
/// figures that only wait. The fight may take 3.3 ms, a tenth of a frame.
/// </summary>
[MemoryDiagnoser]
public class FightBenchmark
{
    private readonly InGameCharacterObject[] fighters = new InGameCharacterObject[2];
    private Theatre theatre = null!;
    private int frame;

    [Params(false, true)]
    public bool Fights { get; set; }

    [GlobalSetup]
    public void Setup()
    {
        theatre = new Theatre(false);
        StageObjectManager.Create(null);
        InGameManager.Create(true, false);
        fighters[0] = Enter(1000101, true);
        fighters[1] = Enter(4000101, false);
        theatre.WaitFor("the fighters", () => !fighters[0].isLoading && !fighters[1].isLoading);
        theatre.Run(5f);
    }

    [GlobalCleanup]
    public void Cleanup() => theatre.Dispose();

    [Benchmark]
    public void Frame()
    {
        if (Fights && frame++ % 90 == 0)
        {
            for (int i = 0; i < 2; i++)
            {
                fighters[i].EndAction();
                fighters[i].AddActionTarget(fighters[1 - i]);
                fighters[i].SetTargetPoint(fighters[1 - i]._position, true);
                fighters[i].ActAttack(false, true, true, false);
            }
        }

        theatre.Host.Step();
    }

    private static InGameCharacterObject Enter(int member, bool isSelf) =>
        StageObjectManager.instance.CreateInGameCharacter("Fighter", member, member, member, member, "sp01", isSelf, null, null, false);
}
