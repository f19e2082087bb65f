using Paperlight.Tests.MasterData;
using Xunit;

namespace Paperlight.Tests.Cards;

public sealed class CardStatusWordsTests
{
    /// <summary>The words are kept, but not longer than the texts that they are made of.</summary>
    [Fact]
    public void OtherTextsMakeOtherWords()
    {
        Assert.Equal("Lv 5 Grade 5", Tell("Lv {0}", "Grade {0}"));
        Assert.Equal("Rang 5 Stufe 5", Tell("Rang {0}", "Stufe {0}"));
    }

    private static string Tell(string rank, string grade)
    {
        using var texts = new TableSet().Add("string.json", $$"""{ "cardicon_rank": { "1": "{{rank}}", "2": "{{grade}}" } }""");
        return $"{CardStatusWords.Get(CardIcon.Status.Rank, 5)} {CardStatusWords.Get(CardIcon.Status.Grade, 5)}";
    }
}
