/*
 * Checks Quarn's own List by what can be seen from outside and by its inner array, datas. The
 * theory feeds rows of Changes to one test, which builds a list, applies the change and compares
 * contents, capacity and the unused slots. The facts cover walking while adding, raising Count,
 * sorting and searching. Sorting is held against LINQ's stable order, against comparisons that
 * throw and against a sort started inside another. SameLetter replaces the equality rule to show
 * that searches go through the overridable Equals.
 */
using System;
using System.Linq;
using Quarn.Collections;
using Xunit;

namespace Quarn.Tests.Collections;

public class ListTests
{
    /// <summary>
    /// A row holds the start, the change, the expected text and the expected capacity. One Add to a
    /// full list of 4 doubles it to 8, while three copies at once grow it to exactly 7. Bad indexes
    /// and null arrays leave the list as it was, and a Capacity below Count stops at Count.
    /// AddArray takes a start and then a length, so (1, 2) of v to z appends w and x.
    /// </summary>
    public static TheoryData<string, Action<List<string>>, string, int> Changes => new()
    {
        { "abcd", l => l.Add("e"), "abcde", 8 },
        { "abcd", l => l.Add("e", 3), "abcdeee", 7 },
        { "abcd", l => l.Add("e", 0), "abcd", 4 },
        { "abcd", l => l.Insert(4, "e"), "abcde", 8 },
        { "abcd", l => l.Insert(1, "e"), "aebcd", 8 },
        { "abcd", l => l.Insert(5, "e"), "abcd", 4 },
        { "abcd", l => l.Insert(-1, "e"), "abcd", 4 },
        { "abc", l => l.RemoveAt(0), "bc", 3 },
        { "abc", l => l.RemoveAt(-1), "abc", 3 },
        { "abc", l => l.RemoveAt(3), "abc", 3 },
        { "abcd", l => l.RemoveRange(1), "a", 4 },
        { "abcd", l => l.RemoveRange(1, 0), "abcd", 4 },
        { "abcd", l => l.RemoveRange(1, 2), "ad", 4 },
        { "abcd", l => l.RemoveRange(2, 10), "ab", 4 },
        { "abcb", l => l.Remove("b"), "acb", 4 },
        { "abcd", l => l.Remove("x"), "abcd", 4 },
        { "abcd", l => l.Capacity = 0, "abcd", 4 },
        { "abcd", l => l.Capacity = 2, "abcd", 4 },
        { "abcd", l => l.Count = -3, "", 4 },
        { "abcd", l => l.Count = 2, "ab", 4 },
        { "abcd", l => l.PopAt(4), "abcd", 4 },
        { "abcd", l => l.AddArray(["v", "w", "x", "y", "z"], 2), "abcdxyz", 7 },
        { "abcd", l => l.AddArray(["v", "w", "x", "y", "z"], 1, 2), "abcdwx", 6 },
        { "abcd", l => l.AddArray(["v", "w"], 2), "abcd", 4 },
        { "abcd", l => l.AddArray(null), "abcd", 4 },
        { "", l => l.Count = 0, "", 0 },
        { "", l => l.PopFront(), "", 0 },
        { "", l => l.PopBack(), "", 0 },
        { "", l => l.Add("a"), "a", 4 },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void ChangesFollowTheRulesOfGrowthAndBadIndexes(string before, Action<List<string>> change, string after, int capacity)
    {
        var list = new List<string>(before.Select(c => c.ToString()).ToArray());

        change(list);

        Assert.Equal(after, string.Concat(list));
        Assert.Equal(capacity, list.Capacity);
        // Slots past Count must be null, or removed strings would stay reachable. After
        // RemoveRange(1) on "abcd" that means three empty slots behind "a".
        Assert.All(list.datas[list.Count..], Assert.Null);
    }

    [Fact]
    public void AWalkSeesWhatIsAddedOnTheWay()
    {
        var list = new List<int> { 1, 2 };
        int sum = 0;
        // The walk has to look at Count afresh on each step: 1 and 2 each append a 10, then Count
        // is 4 and the adding ends, so the sum is 1 + 2 + 10 + 10 = 23.
        foreach (int i in list)
        {
            sum += i;
            if (list.Count < 4)
                list.Add(10);
        }

        Assert.Equal(23, sum);
    }

    [Fact]
    public void RaisingTheCountShowsNoLeftovers()
    {
        var list = new List<int> { 1, 2, 3 };
        // Three Adds leave a capacity of 4, so slot 3 exists but lies outside Count. The 9 planted
        // there must read as 0 once Count covers it.
        list.datas[3] = 9;

        list.Count = 6;

        Assert.Equal([1, 2, 3, 0, 0, 0], list);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(17)]
    [InlineData(1000)]
    public void SortKeepsTheOrderOfEquals(int length)
    {
        var random = new Random(length);
        // Keys come from a range a third as long as the list, so equal keys are certain; with
        // length 3 all keys are 0. Place records the starting order, which makes a swap of equals
        // visible.
        var items = Enumerable.Range(0, length).Select(i => (Key: random.Next(length / 3), Place: i)).ToArray();
        var list = new List<(int Key, int Place)>(items.ToArray());

        list.Sort((a, b) => a.Key.CompareTo(b.Key));

        Assert.Equal(items.OrderBy(i => i.Key), list);
    }

    [Fact]
    public void AComparisonThatThrowsLosesNoElement()
    {
        var random = new Random(5);
        int[] shuffled = Enumerable.Range(0, 100).OrderBy(_ => random.Next()).ToArray();
        // last is the number of the comparison that throws, so the fault strikes at a different
        // point of the sort each time. The sort must need at least 499 comparisons for this
        // shuffle, or Assert.Throws fails.
        for (int last = 1; last < 500; last++)
        {
            var list = new List<int>(shuffled.ToArray());
            int left = last;

            Assert.Throws<TimeoutException>(() => list.Sort((a, b) => --left == 0 ? throw new TimeoutException() : a.CompareTo(b)));

            Assert.Equal(Enumerable.Range(0, 100), list.Order());
        }
    }

    [Fact]
    public void AComparisonMaySortAnotherListOfTheSameType()
    {
        var list = new List<int> { 3, 1, 2 };

        list.Sort((a, b) =>
        {
            // This inner sort runs in the middle of the outer one and in the opposite direction,
            // so working memory shared between sorts of int would spoil the outer result.
            new List<int> { 1, 2 }.Sort((x, y) => y - x);
            return a - b;
        });

        Assert.Equal([1, 2, 3], list);
    }

    [Fact]
    public void SubclassesSearchByTheirOwnRule()
    {
        var list = new SameLetter { "a", "B", "c" };

        Assert.Equal(1, list.IndexOf("b"));
        Assert.Equal(-1, list.IndexOf("b", 2));
        Assert.True(list.Remove("C"));
        Assert.Equal(2, new EquatableValueList<long> { 5, 7, 5 }.IndexOf(5, 1));
    }

    private sealed class SameLetter : EqualsList<string>
    {
        public override bool Equals(in string a, in string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
    }
}
