/*
 * Checks the CSV reader's grammar, its typed Pop calls and the variant that picks columns by name.
 * A caller reads fields until the line has no more, then calls NextLine to go on. Pop reports
 * whether it got a value and otherwise hands back the default it was given.
 */
using System.Text;
using Quarn.Collections;
using Xunit;

namespace Quarn.Tests.Core;

public class CsvReaderTests
{
    /// <summary>
    /// Fields are joined by |, followed by the line number and a semicolon. A comma at the end of a
    /// line opens no further field, and \r\n counts as one break. A break inside quotes becomes \n
    /// and still raises the line number. Quotes only have a meaning at the start of a field, and an
    /// unclosed one runs to the end of the text.
    /// </summary>
    [Theory]
    [InlineData("a,\"b,c\",d\ne", "a|b,c|d/1;e/2;")]
    [InlineData("a,b,\r\n,c\r\rd", "a|b/1;|c/2;/3;d/4;")]
    [InlineData("\"x\r\ny\",z\nw", "x\ny|z/2;w/3;")]
    [InlineData("a\"b\"c, d \n", "a\"b\"c| d /1;")]
    [InlineData("\"say \"\"hi\"\"\",\"a\"b\",\"open", "say \"hi\"|ab|open/1;")]
    [InlineData("\"\"\na", "/1;a/2;")]
    [InlineData("", "")]
    public void FieldsAndLinesFollowTheGrammar(string text, string expected)
    {
        var csv = new CsvReader(text);
        var builder = new StringBuilder();
        string read = "";
        while (!csv.isAllEnd)
        {
            var fields = new List<string>();
            while (csv.Read(builder))
                fields.Add(builder.ToString());
            read += $"{string.Join('|', fields)}/{csv.lineNumber};";
            csv.NextLine();
        }

        Assert.Equal(expected, read);
    }

    /// <summary>
    /// Only an empty field yields the default 9. "abc" counts as filled and gives 0, because no
    /// digit comes before the first other character.
    /// </summary>
    [Theory]
    [InlineData("12,5", true, 12)]
    [InlineData("-34ab,5", true, -34)]
    [InlineData("abc,5", true, 0)]
    [InlineData(",5", false, 9)]
    [InlineData("", false, 9)]
    public void IntegersStopAtTheFirstOtherCharacter(string text, bool filled, int expected)
    {
        var csv = new CsvReader(text);
        Assert.Equal(filled, csv.Pop(out int v, 9));
        Assert.Equal(expected, v);
    }

    [Fact]
    public void NextLinePassesOverFieldsThatWereNotRead()
    {
        var csv = new CsvReader("1,\"a\nb\",3\n-1.5,word,99999999999");

        Assert.True(csv.NextLine());
        Assert.Equal(3, csv.lineNumber);
        Assert.True(csv.Pop(out float v, 0f));
        Assert.Equal(-1.5f, v);
        // Unlike an integer, a float that cannot be parsed gives false and the default.
        Assert.False(csv.Pop(out v, 2f));
        Assert.Equal(2f, v);
        Assert.True(csv.Pop(out long large, 0L));
        Assert.Equal(99999999999L, large);
        Assert.False(csv.NextLine());
    }

    private enum Mood
    {
        Calm,
        Happy,
    }

    [Fact]
    public void NamedColumnsAreReadInTheOrderWanted()
    {
        const string Table = "about\nid,name,,mood,name\n---\n1,Ann,x,Happy,no\n2,Bea,x,1\n3,Cleo\n\n4,Dora";
        var csv = new NamedColumnCsvReader(Table, "name,missing,mood,id", 2, 4);
        string read = "";
        while (csv.ReadLine())
        {
            csv.Pop(out string name, null);
            csv.Pop(out string missing, "-");
            csv.Pop(out Mood mood, Mood.Calm);
            csv.Pop(out int id, 0);
            read += $"{name}{missing}{mood}{id} ";
        }

        Assert.Equal("Ann-Happy1 Bea-Calm2 Cleo-Calm3 ", read);
    }
}
