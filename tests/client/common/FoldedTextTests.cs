/*
 * Checks FoldedText, which finds and orders Japanese and Latin text regardless of script, width
 * and case.
 */
using System;
using System.Linq;
using Xunit;

namespace Paperlight.Tests.Common;

public sealed class FoldedTextTests
{
    /// <summary>
    /// A plain う finds ヴ, but the marked ば is not found in はは. An empty part is found in a text.
    /// </summary>
    [Theory]
    [InlineData("すず", "スズ", true)]
    [InlineData("ガラスのパン", "ｶﾞﾗｽﾉﾊﾟﾝ", true)]
    [InlineData("ヴァン", "うぁ", true)]
    [InlineData("か\u3099", "が", true)]
    [InlineData("Ｐａｐｅｒ　２", "paper 2", true)]
    [InlineData("はは", "ば", false)]
    [InlineData("すず", "", true)]
    [InlineData("", "゛", false)]
    public void TextsAreFoundHoweverTheyAreWritten(string text, string part, bool isFound) =>
    Assert.Equal(isFound, FoldedText.Contains(text, part));

    /// <summary>As in a dictionary: marks and small letters decide only between words that are otherwise the same.</summary>
    [Fact]
    public void NamesAreOrderedAsInADictionary()
    {
        // ガイ follows かい, as only the mark differs, yet precedes かき, where the last letter already
        // decides.
        string[] sorted = ["anna", "Ben", "かい", "ガイ", "かき", "がく", "はつか", "はっかい", "パン", "ひ"];
        // Starting from the reverse makes a comparer that calls words equal fail, since Order is
        // stable.
        Assert.Equal(sorted, sorted.Reverse().Order(Comparer));
    }

    private static System.Collections.Generic.IComparer<string> Comparer =>
        System.Collections.Generic.Comparer<string>.Create(FoldedText.Compare);
}
