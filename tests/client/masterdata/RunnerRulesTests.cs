/*
 * Checks which score step of the running game was passed last and which character it shows, on
 * tables written as short strings. Read turns such a string into a container by way of the
 * importer.
 */
using System.Linq;
using Xunit;

namespace Paperlight.Tests.MasterData;

public class RunnerRulesTests
{
    private const string Endless = "1,100,7,;2,200,8,;3,300,9,true";
    private const string Ending = "1,100,7,;2,200,8,";

    /// <summary>
    /// Past 300 the looping row repeats every 300: 950 reaches 900, but going from 600 to 899
    /// passes nothing and gives 0. A looping row at score 0 must not divide by it.
    /// </summary>
    [Theory]
    [InlineData(Endless, 0, 99, 0)]
    [InlineData(Endless, 0, 100, 100)]
    [InlineData(Endless, 50, 950, 900)]
    [InlineData(Endless, 600, 899, 0)]
    [InlineData(Endless, 0, 999999999, 999999900)]
    [InlineData(Ending, 0, 750, 700)]
    [InlineData("1,0,7,true", 0, 500, 0)]
    [InlineData("", 0, 500, 0)]
    public void TheHighestStepThatWasPassedCounts(string rows, long before, long now, long reached) =>
        Assert.Equal(reached, Read(rows).GetReachedScore(before, now));

    /// <summary>The repeating step shows the characters of the others in turn, and its own row stays as it is.</summary>
    [Fact]
    public void RepeatedStepsShowOneCharacterAfterTheOther()
    {
        var table = Read(Endless);
        Assert.Equal([7, 8, 7, 8, 7], new[] { 100, 300, 600, 900, 1200 }.Select(score => table.GetItem(score)!.charaid));
        Assert.Equal(9, table.items[2].charaid);
        Assert.Null(table.GetItem(99));
        Assert.Equal(8, Read(Ending).GetItem(5000)!.charaid);
        Assert.Equal(7, Read("1,100,7,true").GetItem(5000)!.charaid);
    }

    /// <summary>
    /// Semicolons stand for line ends, which keeps a whole table in one constant.
    /// </summary>
    private static RungameScoreReachedContainer Read(string rows) =>
        (RungameScoreReachedContainer)new TableImporter().Import(
            "rungamescorereached.csv", "key,score,charaid,loop\n" + rows.Replace(';', '\n'))!;
}
