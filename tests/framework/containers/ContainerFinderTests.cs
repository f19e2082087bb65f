/*
 * Checks the searches over sorted rows: by int key, by text hash and through columns with
 * shortened ends. Results for int keys are compared with a plain linear search. Words sorts its
 * items by hash on construction, and Get depends on that order and on the hashs filled with it.
 */
using System;
using System.Linq;
using Xunit;

namespace Quarn.Tests.Containers;

public class ContainerFinderTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(100)]
    public void EveryKeyIsFoundAndNothingBetweenThem(int rows)
    {
        var items = Enumerable.Range(1, rows).Select(number => new Numbered { key = number * 10 }).ToArray();
        // The 99 at each end lies outside the range given to GetIndex and must not disturb it. Key
        // 10 sits at position 1 and is answered with 1, so the index counts from the start of the
        // array and not of the range.
        int[] keys = [99, .. items.Select(item => item.key), 99];

        // Steps of 5 ask in turn for a stored key and for a gap, and also for values below the
        // first and above the last key. With 0 rows, the keys 0, 5 and 10 must all be missing.
        for (int key = 0; key <= rows * 10 + 10; key += 5)
        {
            var item = ContainerFinder.GetItem(items, key);
            Assert.Equal(Array.Find(items, other => other.key == key), item);
            Assert.Equal(item is null ? -1 : key / 10, ContainerFinder.GetIndex(key, keys, 1, rows));
        }
    }

    [Fact]
    public void OneOfSeveralRowsWithAKeyIsFound()
    {
        Numbered[] items = [.. new[] { 1, 1, 2, 2, 2, 2, 3, 3, 4, 5, 5, 5 }.Select(key => new Numbered { key = key })];

        // Which of the equal rows comes back is left open; only its key is checked.
        Assert.All([1, 2, 3, 4, 5], key => Assert.Equal(key, ContainerFinder.GetItem(items, key)!.key));
    }

    /// <summary>"bxCx" and "cxbx" have the same hash, and "bxCx\0y" has it too, though nobody stored it.</summary>
    [Fact]
    public void TextsWithTheSameHashAreToldApart()
    {
        string[] words = ["", "abc", "bxCx", "cxbx", "ruby", "日本"];
        var table = new Words(words);

        Assert.All(words, word => Assert.Equal(word, table.Get(word)!.key));
        // A matching hash is not enough: the text itself has to be compared as well.
        Assert.Null(table.Get("bxCx\0y"));
        Assert.Null(table.Get("Abc"));
        Assert.Null(new Words([]).Get("abc"));
        Assert.Equal(2, table.hashs.Count(hash => hash == ContainerFinderHash("bxCx")));
    }

    /// <summary>
    /// Of 10 rows the first 2 and the last 3 are not stored, which leaves 5 values with indexes 0
    /// to 4. The index is the row minus 2, held within those ends: row 3 gives 1, and row 9 would
    /// give 7 but gives 4.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 0)]
    [InlineData(3, 1)]
    [InlineData(9, 4)]
    public void RepeatedEndsOfAColumnReadTheirNeighbour(int row, int stored) =>
        Assert.Equal(stored, ContainerFinder.GetTruncateIndex(row, 10, 2, 3));

    private static int ContainerFinderHash(string text) => Quarn.Collections.TextHash.Of(text);

    private sealed class Numbered : IntKeyContainerBase.ItemBase;

    private sealed class Words : NotValueKeyContainerBase<string>
    {
        private readonly Item[] items;

        public Words(string[] words)
        {
            items = [.. words.Select(word => new Item { key = word })];
            SortByHash(items);
        }

        public Item? Get(string key) => GetItem(items, key);

        public sealed class Item : ItemBase;
    }
}
