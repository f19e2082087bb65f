/*
 * Tests the text layer from markup to drawn quads: the parser's tags, readings above characters,
 * tips that can be clicked, gradual reveal and line breaking. The constructor puts one text of 200
 * by 100 on a canvas and adds a Mesh, which keeps the vertices of the last drawing. Most tests set
 * the content, step the host so that it is drawn, and then count quads or measure them with
 * Around. Tests of pure parsing need no step.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

/// <summary>A text of font size 20 in the middle of the screen, and the quads that it draws.</summary>
public sealed class TextTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly TextEx text;
    private readonly Mesh mesh;

    public TextTests()
    {
        RichTextEx.Init();
        var canvas = new SceneObject("UIManager").Add<UISystemManager>().canvasContainer.Get(
            "Text", 1, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var obj = new SceneObject("Text", canvas.transform, true);
        obj.RectTransform.SetSize(new Vector2(200f, 100f));
        text = obj.Add<TextEx>();
        text.Font = LoadFont();
        text.FontSize = 20f;
        text.Anchor = TextAnchor.MiddleCenter;
        text.Color = Color.Black;
        // Added ahead of any TextSpeed, so it records the whole text even while a test reveals it
        // bit by bit.
        mesh = obj.Add<Mesh>();
    }

    public void Dispose()
    {
        // The tables are static; a reading or tip left in them would turn up in other tests.
        RubyContainer.instance = null!;
        TipsContainer.instance = null!;
        host.Dispose();
    }

    /// <summary>Runs are written as kind, first character and number of characters.</summary>
    [Theory]
    [InlineData("<ruby=にほん>日本</ruby>!", "日本!", "Ruby0+2")]
    [InlineData("<size=30>a</size>", "<size=30>a</size>", "")]
    [InlineData("<ruby>日</ruby><ruby>本</ruby>", "日本", "Ruby0+2")]
    [InlineData("<ruby=に>日</ruby><ruby=に>本</ruby>", "日本", "Ruby0+1 Ruby1+1")]
    [InlineData("a<tips>b<sub=5>c</sub></tips><BR>d<br>e<Br>", "abc\nd\ne<Br>", "Sub2+1 Tips1+2")]
    [InlineData("1 < 2 <ruby=x\n> <> <other>", "1 < 2 <ruby=x\n> <> <other>", "")]
    [InlineData("<tips=k><b>a</b></tips>", "<b>a</b>", "Tips0+8")]
    public void TagsOfThisLayerLeaveTheText(string source, string expected, string runs)
    {
        var additions = new List<IAdditionInfo>();
        // Positions count characters of the resulting text, including markup that stays in it:
        // "<b>a</b>" is a run of 8. Runs are listed as they close, so an inner Sub comes before
        // its Tips. Neighbouring ruby tags without a reading merge into one run, those with a
        // reading do not.
        Assert.Equal(expected, TextParser.ParseRichText(source, additions));
        Assert.Equal(
            runs, string.Join(' ', additions.Cast<AdditionInfo>().Select(static run => $"{run.GetType().Name}{run.start}+{run.count}")));
    }

    /// <summary>Players may call themselves what they like, also in the middle of a sentence.</summary>
    [Theory]
    [InlineData("<b>")]
    [InlineData("<size=99>A")]
    [InlineData("a<br>b")]
    [InlineData("<tips>a</tips>")]
    [InlineData("<<b>")]
    public void ANameIsShownAsItWasTyped(string name)
    {
        text.Content = $"<b>{TextParser.AsTyped(name)}</b>";
        host.Step();
        // One quad for each typed character shows that none was taken as markup, and a single line
        // that "<br>" broke nothing.
        Assert.Equal((name.Length, 1), (text.quadCount, text.Generator.Lines.Count));
        // At size 20 no character is this wide; one would be if "<size=99>" had been obeyed.
        Assert.All(text.Generator.Characters, static character => Assert.True(character.Advance < 30f));
    }

    /// <summary>Markup, blanks and line ends have no quads; readings stand over their characters all the same.</summary>
    [Theory]
    [InlineData("<ruby=か>日本</ruby>", 2)]
    [InlineData("a b <size=20>c</size> <ruby=か>日本</ruby>", 5)]
    [InlineData("a\n\n<ruby=か><b>日</b>本</ruby> b", 4)]
    [InlineData("<ruby=かきくけこさ>日本</ruby>", 2)]
    public void AReadingStandsAboveTheMiddleOfItsCharacters(string source, int letters)
    {
        // The shadow doubles the quads. The letters proper follow their shadows, from index
        // letters on, and the reading begins at letters * 2.
        text.enableShadow = true;
        text.Content = source;
        host.Step();
        Assert.Equal(letters, text.quadCount);
        // Finds the first full-width character, as only those advance by the whole font size. In
        // "a b c 日本" it is quad 3 of 5, so the pair is measured from quad 8 and the reading from
        // 10.
        int first = text.Generator.QuadCharacters.ToList().FindIndex(index => text.Generator.Characters[index].Advance >= 20f);
        var characters = Around(letters + first, 2);
        var reading = Around(letters * 2, mesh.Quads - letters * 2);
        Assert.Equal(characters.Center.X, reading.Center.X, 1.5f);
        Assert.InRange(reading.YMin - characters.YMax, 0f, 8f);
        // Half the font size, give or take the shape of the glyphs.
        Assert.Equal(10f, reading.Height, 3f);
    }

    [Fact]
    public void ALongReadingStaysInTheTextsRectangle()
    {
        text.Anchor = TextAnchor.MiddleLeft;
        text.Content = "<ruby=かきくけこさ>日本</ruby>";
        host.Step();
        // Six characters at half size are 60 wide over a word of 40, and centred they would stand
        // out by 10 on the left. The rectangle is 200 wide around zero, so its edge is at -100.
        // The reading's quads follow the two of the word.
        Assert.Equal(-100f, Around(2, 6).XMin, 1.5f);
    }

    [Fact]
    public void TheTablesKnowReadingsAndExplanations()
    {
        // The hash at an index belongs to the item at the same index, so both lists must be kept
        // in step.
        RubyContainer.instance = new RubyContainer
        {
            items = [new RubyContainer.Item { key = "日本", ruby = "にほん" }],
            hashs = [Lenient.TextHash.Of("日本")],
        };
        TipsContainer.instance = new TipsContainer
        {
            items = [new TipsContainer.Item { key = "lantern", desc = "It glows." }],
            hashs = [Lenient.TextHash.Of("lantern")],
        };
        var shown = new List<string>();
        TipsArea.OnClickTips = shown.Add;
        text.Content = "<ruby>日本</ruby>";
        host.Step();
        // Two characters, and three for the reading that the table supplied, as the tag gives
        // none.
        Assert.Equal(5, mesh.Quads);

        text.Content = "The <tips>lantern</tips> and the <tips>bell</tips>";
        host.Step(3);
        // Blanks draw nothing, and there are two quads more than letters, as many as there are
        // tips.
        Assert.Equal("Thelanternandthebell".Length + 2, mesh.Quads);
        // Quads that lie within "lantern", which fills 3 to 9, and within "bell", which fills 16
        // to 19.
        foreach (int letter in new[] { 4, 17 })
        {
            var middle = Around(letter, 3).Center;
            // From the text's coordinates to the screen's: the middle is at 852, 480, and one unit
            // is 1.5 pixels, so an X of 10 is clicked at 867.
            host.Click(852f + middle.X * 1.5f, 480f + middle.Y * 1.5f);
        }

        // "bell" is not in the table, so clicking it reports nothing.
        Assert.Equal(["lantern"], shown);
        text.Content = "No words";
        host.Step(2);
        host.Click(852f, 480f);
        // The new text has no tips, and the area of the old one must not answer any more.
        Assert.Single(shown);
    }

    [Fact]
    public void ReadingsComeWithTheirCharacters()
    {
        var reveal = text.SceneObject.Add<TextSpeed>();
        // Added after the reveal, so it keeps only what the reveal has let through.
        var seen = text.SceneObject.Add<Mesh>();
        reveal.speed = 0.03f;
        reveal.Init();
        (text.enableShadow, text.enableOutline) = (true, true);
        text.Content = "a <b>b</b><ruby=かきくけ>日本</ruby>";
        var counts = new List<int>();
        while (!reveal.IsEnd())
        {
            host.Step();
            // Shadow and outline together draw each character six times.
            counts.Add(seen.Quads / 6);
        }

        // First "a", then "b", then 日 with two of the four characters of the reading, then 本 with
        // the other two. Several frames show the same count, hence Distinct.
        Assert.Equal([1, 2, 3 + 2, 4 + 4], counts.Distinct());

        reveal.Init();
        text.Content = "again";
        host.Step(2);
        // Shows the rest at once: five letters, six quads each.
        reveal.ToEnd();
        host.Step();
        Assert.Equal(5 * 6, seen.Quads);

        reveal.Init();
        text.Content = "faster";
        host.Step(2);
        // A speed of zero, even when set halfway, also shows everything with the next frame.
        reveal.speed = 0f;
        host.Step();
        Assert.Equal(6 * 6, seen.Quads);
    }

    /// <summary>A reading may have characters without a picture, or none with one.</summary>
    [Theory]
    [InlineData(" ", 0)]
    [InlineData("か き", 2)]
    [InlineData("\ue000か", 1)]
    public void AReadingWithGapsComesToItsEnd(string reading, int letters)
    {
        var reveal = text.SceneObject.Add<TextSpeed>();
        var seen = text.SceneObject.Add<Mesh>();
        reveal.Init();
        text.Content = $"<ruby={reading}>日本</ruby>";
        host.Step(30);
        // "か き" has three characters but only two quads. The reveal must not wait for a third, or
        // it would never report its end.
        Assert.Equal((true, 2 + letters), (reveal.IsEnd(), seen.Quads));
    }

    [Theory]
    [InlineData("これは「本」です。", "こ|れ|は|「本」|で|す。")]
    [InlineData("ちょっと、まって！", "ちょっ|と、|まっ|て！")]
    [InlineData("Don't stop, well-known (100%) 'you'!", "Don't| |stop,| |well-known| |(100%)| |'you'!")]
    [InlineData("明日は10:30にね", "明|日|は|10:30|に|ね")]
    [InlineData("a\nb", "a\n|b")]
    [InlineData("<color=#ff0000>赤い</color>花", "<color=#ff0000>赤|い</color>|花")]
    [InlineData("日<ruby=に ほ>本</ruby>語", "日|<ruby=に ほ>本</ruby>|語")]
    public void LinesMayBreakBetweenTheseWords(string source, string expected)
    {
        var words = new Lenient.List<Range>();
        TextProhibition.GetWordList(source, words);
        // Words are ranges of the source, so tags stay with the text they touch and a ruby pair is
        // never split. Closing marks and the small っ stay with what precedes them, an opening 「
        // with what follows.
        Assert.Equal(expected.Split('|'), words.Select(word => source[word]));
    }

    [Theory]
    [InlineData("あいうえおかきくけこ、さ", 200f, "あいうえおかきくけ\nこ、さ")]
    [InlineData("<size=40>あいう</size>えおかきく", 200f, "<size=40>あいう</size>えおかき\nく")]
    [InlineData("あいう<br>えお", 60f, "あいう\nえお")]
    [InlineData("Incomprehensibilities", 60f, "Incomprehensibilities")]
    [InlineData("あああ い", 60f, "あああ \nい")]
    [InlineData("ああ <\u200babc>", 60f, "ああ \n<\u200babc>")]
    [InlineData("ああ <Go>", 60f, "ああ \n<Go>")]
    [InlineData("あい\nあいうえお", 60f, "あい\nあいう\nえお")]
    public void WordsThatWouldPassTheEdgeBeginALine(string source, float width, string expected)
    {
        text.Truncate = true;
        text.RectTransform.SetSize(new Vector2(width, 100f));
        text.SceneObject.Add<TextProhibition>().SetText(source);
        // A full-width character is 20 wide, so ten fit into 200. In the first case こ would still
        // fit, but 、 may not begin a line and takes こ along. A word wider than the whole line
        // stays unbroken, and a blank at a break stays on the upper line.
        Assert.Equal(expected, text.Content);
    }

    [Fact]
    public void WithoutAFontNothingIsBroken()
    {
        text.Font = null;
        text.SceneObject.Add<TextProhibition>().SetText("あい\nう");
        host.Step();
        // Without a font nothing can be measured, so the text keeps its own line ends and draws no
        // quads.
        Assert.Equal(("あい\nう", 0), (text.Content, mesh.Quads));
    }

    [Fact]
    public void ABuildersTextHasItsReadingsToo()
    {
        var builder = Temporary.GetStringBuilder();
        builder.Append("<ruby=にほん>日本</ruby>");
        text.SetText(ref builder);
        host.Step();
        // The width is that of the two characters, 20 each; the reading above them adds quads but
        // no width.
        Assert.Equal((2 + 3, 40f), (mesh.Quads, text.PreferredWidth));
    }

    [Theory]
    [InlineData("", "", "")]
    [InlineData("光の a", "<size=20>光</size><size=15>の a</size>", "<size=20>光</size><size=17><sub=5>の</sub></size><size=17> </size>a")]
    public void CharactersHaveSizesOfTheirOwn(string source, string phrase, string name)
    {
        // In a phrase 光 gets size 20, and the kana, blank and Latin letter after it share one run
        // of 15. In a name の and the blank get 17 each, の is shifted by a sub tag as well, and the
        // "a" keeps the text's own size.
        TextProcess.SetSkillPhrase(text, source);
        Assert.Equal(phrase, text.Content);
        TextProcess.SetCharacterName(text, source);
        Assert.Equal(name, text.Content);
    }

    private static Font LoadFont()
    {
        using var source = typeof(TextTests).Assembly.GetManifestResourceStream("sample.otf")!;
        using var copy = new MemoryStream();
        source.CopyTo(copy);
        // The font is made from bytes, so the embedded resource is copied into memory first.
        return new Font(copy.ToArray());
    }

    /// <summary>
    /// The smallest rectangle around count quads from the given one on, at four vertices each. At
    /// least one of them must have been drawn, because Min throws on an empty sequence.
    /// </summary>
    private Rect Around(int quad, int count)
    {
        var places = mesh.Vertices.Skip(quad * 4).Take(count * 4).Select(static vertex => vertex.Position).ToList();
        return Rect.FromEdges(
            places.Min(static place => place.X), places.Min(static place => place.Y), places.Max(static place => place.X),
            places.Max(static place => place.Y));
    }

    /// <summary>Keeps what the text has drawn.</summary>
    private sealed class Mesh : MeshModifier
    {
        public CanvasVertex[] Vertices = [];

        public int Quads => Vertices.Length / 4;

        /// <summary>
        /// Replaces what an earlier drawing left, so the counts are those of the latest one.
        /// </summary>
        public override void ModifyMesh(MeshBuilder mesh) => Vertices = mesh.Vertices.ToArray();
    }
}
