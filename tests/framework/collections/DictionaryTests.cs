/*
 * Checks the dictionaries of Quarn.Collections and the text hash. Their entries lie in one list
 * sorted by signed hash, which the tests read directly through list, beside the public calls. The
 * main test makes random changes to a dictionary and to the platform's own one and compares them
 * after each step; the others pin down replacing, several entries under one key, and fixed hash
 * values.
 */
using System;
using System.Linq;
using Quarn.Collections;
using Xunit;

namespace Quarn.Tests.Collections;

public class DictionaryTests
{
    /// <summary>A key whose hash is chosen by the test.</summary>
    private sealed record Key(string Name, int Hash)
    {
        public override int GetHashCode() => Hash;
    }

    [Fact]
    public void BehavesLikeAPlainModelUnderRandomChanges()
    {
        // The fixed seed gives the same steps in each run, so a failure can be repeated.
        var random = new Random(1);
        // Dividing by 3 gives three keys the same hash: k0 to k2 have -10000, k57 to k59 have
        // 9000. So collisions and negative hashes both occur.
        var keys = Enumerable.Range(0, 60).Select(i => new Key($"k{i}", (i / 3 - 10) * 1000)).ToArray();
        var model = new System.Collections.Generic.Dictionary<Key, int>();
        var dictionary = new Dictionary<Key, int>();

        for (int step = 0; step < 20000; step++)
        {
            var key = keys[random.Next(keys.Length)];
            bool known = model.ContainsKey(key);
            switch (random.Next(5))
            {
                case 0 or 1:
                    // For a known key Add gives false and leaves the value, but index still points
                    // to the entry that is there.
                    Assert.Equal(!known, dictionary.Add(key, step, out int index));
                    Assert.Equal(key, dictionary.list.datas[index].key);
                    model.TryAdd(key, step);
                    break;
                case 2:
                    dictionary[key] = step;
                    model[key] = step;
                    break;
                default:
                    Assert.Equal(known, dictionary.Remove(key));
                    model.Remove(key);
                    break;
            }

            // For a missing key TryGetValue sets 0, and the indexer has to give the same default
            // instead of throwing.
            model.TryGetValue(key, out int expected);
            Assert.Equal(expected, dictionary[key]);
            Assert.Equal(model.Count, dictionary.list.Count);
        }

        Assert.All(model, entry => Assert.Equal(entry.Value, dictionary[entry.Key]));
        // Changes must keep the list sorted, with equal hashes side by side.
        Assert.Equal(dictionary.list.Select(e => e.hash).Order(), dictionary.list.Select(e => e.hash));
    }

    [Fact]
    public void EntriesStandInTheOrderOfTheirSignedHashes()
    {
        // As a signed number 4000000000 is 4000000000 - 4294967296 = -294967296, so it stands
        // before 1.
        var unsigned = new UIntKeyDictionary<string> { [1] = "low", [4000000000] = "high" };

        Assert.Equal([4000000000, 1u], unsigned.list.Select(e => e.key));
    }

    [Fact]
    public void AddReplacesOnlyWhenAsked()
    {
        var dictionary = new IntKeyDictionary<string>();

        Assert.True(dictionary.Add(1, "a"));
        Assert.False(dictionary.Add(1, "b"));
        Assert.Equal("a", dictionary[1]);
        // With true the value is replaced, but the result is still false because the key was not
        // new.
        Assert.False(dictionary.Add(1, "b", true));
        Assert.Equal("b", dictionary.Pop(1));
        Assert.Null(dictionary.Pop(1));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(30)]
    public void OneKeyMayHoldSeveralEntries(int others)
    {
        var dictionary = new IntKeyDictionary<string>();
        // The keys are multiples of 10. With 2 of them, 15 lies behind the last; with 30 it lies
        // between 10 and 20.
        for (int i = 0; i < others; i++)
            dictionary[i * 10] = "other";
        dictionary.AddMulti(15, "a");
        dictionary.AddMulti(15, "b");
        dictionary.AddMulti(15, "c");

        string seen = "";
        dictionary.Each(15, v => seen += v);
        // The order among entries of one key is not relied on, hence the sorting.
        Assert.Equal("abc", string.Concat(seen.Order()));
        dictionary.Each(14, v => seen += v);
        Assert.Equal(3, seen.Length);

        // Nothing has the key 14, so this must remove nothing, not even its neighbours 10 and 15.
        dictionary.RemoveMulti(14);
        dictionary.RemoveMulti(15);
        Assert.Equal(others, dictionary.list.Count);
        Assert.False(dictionary.GetMultiIndexes(15, out int start, out int end));
        Assert.Equal((-1, -1), (start, end));
    }

    /// <summary>
    /// The numbers are written out, so a hash that changes between runs or versions fails. Text
    /// counts only up to its first zero character, which is why the last two rows share a number.
    /// </summary>
    [Theory]
    [InlineData("", 371857150)]
    [InlineData("abc", 1099313834)]
    [InlineData("abc\0def", 1099313834)]
    public void TextKeysHashTheSameForEver(string text, int hash) => Assert.Equal(hash, TextHash.Of(text));
}
