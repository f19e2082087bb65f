using System.Linq;
using BenchmarkDotNet.Attributes;
using Paperlight.Tests.Story;

namespace Paperlight.Benchmarks.Stories;

/// <summary>
/// A frame of a story with four figures while its words come letter by letter, beside one of the title alone. It may take 3.3 ms, a tenth
/// of a frame, and allocates no more.
/// </summary>
[MemoryDiagnoser]
public class ReadScene
{
    private const string Script = """
        stage,bg_007001001
        chara,1000101,suzu
        chara,2000101,kaede
        chara,3000101,ren
        chara,4000101,toma
        place,suzu,kaede,ren,toma
        fade,in,0
        talk,show
        talk,1
        """;

    private Theatre theatre = null!;
    private SkitTop page = null!;

    [GlobalSetup(Target = nameof(Title))]
    public void Open()
    {
        theatre = new Theatre(false);
        theatre.Run(2f);
    }

    [GlobalSetup(Target = nameof(Story))]
    public void Begin()
    {
        Open();
        string words = string.Concat(Enumerable.Repeat("The wheel squeaks all the way up the hill. ", 4));
        SkitTop.PlayInstance(Script, $"1,Suzu,1000101,{words},,10,ef_emo_music", null);
        theatre.WaitFor("the first words", () => theatre.Words.Length > 0);
        page = SkitTop.instanse!;
    }

    [GlobalCleanup]
    public void Close() => theatre.Dispose();

    [Benchmark(Baseline = true)]
    public void Title() => theatre.Host.Step();

    [Benchmark]
    public void Story()
    {
        if (page.spd_Text!.IsEnd())
            page.spd_Text.Init();
        theatre.Host.Step();
    }
}
