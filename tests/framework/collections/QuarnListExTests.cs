/*
 * Checks the query, sum and emptiness extensions, mostly on one small list with a repeated 2. Each
 * test calls the extensions directly and compares the answers, including those for empty lists,
 * null and searches without a match.
 */
using Quarn.Collections;
using Xunit;

namespace Quarn.Tests.Collections;

public class QuarnListExTests
{
    private readonly List<int> list = [1, 2, 3, 2];

    [Fact]
    public void QueriesAnswerForListsWithAndWithoutMatches()
    {
        Assert.True(list.All(i => i > 0));
        // The limit travels as an extra argument, so the lambda captures nothing. The first
        // element already fails, as 1 > 1 is false.
        Assert.False(list.All((i, limit) => i > limit, 1));
        Assert.True(new List<int>().All(_ => false));
        Assert.False(new List<int>().Any(_ => true));
        Assert.True(list.Contains(3));
        Assert.True(list.Contains("3", (i, text) => i.ToString() == text));
        Assert.Equal(2, list.Count(i => i == 2));
        Assert.Equal(2, list.Find(i => i > 1));
        // Without a match Find returns the default of the type, so for int a missing element looks
        // the same as a found 0.
        Assert.Equal(0, list.Find(i => i > 9));
        Assert.Equal("b", new List<string> { "a", "b" }.FindLast((s, after) => string.CompareOrdinal(s, after) > 0, "a"));
    }

    [Fact]
    public void SumsStayInTheSelectorsType()
    {
        // The sum is kept in the type the selector returns: in int it wraps round to the minimum,
        // and with the cast to long it reaches 2147483648.
        Assert.Equal(int.MinValue, new List<int> { int.MaxValue, 1 }.Sum(i => i));
        Assert.Equal(2147483648L, new List<int> { int.MaxValue, 1 }.Sum(i => (long)i));
        Assert.Equal(4m, list.Sum(i => i * 0.5m));
    }

    [Fact]
    public void EmptinessAcceptsNullOfEveryKind()
    {
        Assert.True(((List<int>?)null).IsNullOrEmpty());
        Assert.True(new IntKeyDictionary<int>().IsNullOrEmpty());
        Assert.True(((int[]?)null).IsNullOrEmpty());
        Assert.True(new System.Collections.Generic.HashSet<int>().IsNullOrEmpty());
        Assert.False("a".IsNullOrEmpty());
        Assert.False(list.IsNullOrEmpty());
        Assert.Null(System.Array.Empty<string>().GetTopSafe());
    }
}
