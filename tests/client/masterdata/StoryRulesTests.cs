/*
 * Runs selections and text lookups against small tables written in the class itself. The field
 * imports them and makes them the current instances before each case, the tests reach them through
 * the static instance of each container, and Dispose withdraws them again. A story number without
 * its last two digits is the number of its book, which ties the two tables together.
 */
using System;
using System.Linq;
using Quarn;
using Xunit;

namespace Paperlight.Tests.MasterData;

public sealed class StoryRulesTests : IDisposable
{
    /// <summary>The last story has no book, so it is never out.</summary>
    private readonly TableSet tables = new TableSet()
        .Add("story.csv", "key", "100010101", "100010181", "100010201", "100020101", "400010101")
        .Add("storybook.csv", "key", "1000101", "1000102", "1000201")
        .Add("string.json", "{ \"system\": { \"0\": \"zero\", \"3\": \"three {0}\", \"4\": \"{broken\", \"5\": \"\" } }");

    public void Dispose() => tables.Dispose();

    /// <summary>
    /// A category of -1 lets everything through, whatever the other numbers say, as the nines in
    /// the first row show; elsewhere -1 leaves just that number open. In 100010181 the category is
    /// 1, large 1 and middle 1, and the ending 81 makes it hard. Asking for stories that are out
    /// drops 400010101, because there is no book 4000101.
    /// </summary>
    [Theory]
    [InlineData(-1, 9, 9, 9, false, "100010101 100010181 100010201 100020101 400010101")]
    [InlineData(-1, -1, -1, -1, true, "100010101 100010181 100010201 100020101")]
    [InlineData(1, 1, -1, -1, false, "100010101 100010181 100010201")]
    [InlineData(1, 1, 1, 0, false, "100010101")]
    [InlineData(1, -1, -1, 1, false, "100010181")]
    [InlineData(4, -1, -1, -1, true, "")]
    public void StoriesAreSelectedByTheirNumbers(int category, int large, int middle, int hard, bool isOut, string expected) =>
        Assert.Equal(expected,
            string.Join(' ', StoryContainer.instance.Gets(category, large, middle, hard, isOut).Select(story => story.key)));

    [Theory]
    [InlineData(StoryType.Main, 1, -1, "1000101 1000102")]
    [InlineData(StoryType.Main, -1, 1, "1000101 1000201")]
    [InlineData(StoryType.Side, -1, -1, "")]
    public void BooksAreSelectedByTheirNumbers(StoryType type, int large, int middle, string expected) =>
        Assert.Equal(expected, string.Join(' ', StoryBookContainer.instance.Gets(type, large, middle, false).Select(book => book.key)));

    /// <summary>
    /// Text behind the closing bracket is dropped. A number that can't be read counts as 0, hence
    /// "zero", while a readable number without a row gives an empty text. Without the comma or the
    /// bracket it is no reference and comes back unchanged.
    /// </summary>
    [Theory]
    [InlineData("STR[system,3]", "three {0}")]
    [InlineData("STR[system, 3 ] and more", "three {0}")]
    [InlineData("STR[system,x]", "zero")]
    [InlineData("STR[system,7]", "")]
    [InlineData("STR[system]", "STR[system]")]
    [InlineData("STR[system,3", "STR[system,3")]
    [InlineData("Hello, [you]", "Hello, [you]")]
    [InlineData("a,b STR[system]", "a,b STR[system]")]
    public void AReferenceStandsForAWholeText(string text, string expected) =>
        Assert.Equal(expected, StringContainer.instance.PageString(text));

    /// <summary>
    /// Text 4 is no valid format, so it comes back as it stands instead of throwing. Number 6 has
    /// no row and gives the same empty result as the empty text 5.
    /// </summary>
    [Theory]
    [InlineData(3, "three 5")]
    [InlineData(4, "{broken")]
    [InlineData(5, "")]
    [InlineData(6, "")]
    public void AFormatTakesItsValuesOrStaysAsItIs(int number, string expected) =>
        Assert.Equal(expected, StringContainer.instance.Format("system", number, 5));
}
