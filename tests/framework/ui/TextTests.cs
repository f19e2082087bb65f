/*
 * Checks the quads that a TextEx produces: their colours, order and places, and what happens when
 * its content changes. The constructor puts the text on an open screen together with a mesh
 * modifier that copies the vertices whenever the text is rebuilt. Tests change the text, step the
 * host so that it is drawn, and then read that copy. Each visible letter has four vertices.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Quarn.Tests.UI;

public sealed class TextTests : UITests
{
    private readonly TextEx text;
    private readonly Mesh mesh;

    public TextTests()
    {
        var obj = new SceneObject("Text", Open("Screen", 1).transform, true);
        obj.RectTransform.SetSize(new Vector2(200f, 100f));
        text = obj.Add<TextEx>();
        text.Font = LoadFont();
        text.FontSize = 20f;
        text.Anchor = TextAnchor.UpperLeft;
        mesh = obj.Add<Mesh>();
    }

    /// <summary>Shadow, outline and bold letters made of two: how each of the two quads is drawn, from the back to the front.</summary>
    [Theory]
    [InlineData(false, false, false, "text")]
    [InlineData(true, false, false, "shadow text")]
    [InlineData(true, true, true, "shadow outline outline outline outline text text")]
    public void EachEffectDrawsAllLettersOnceMore(bool shadow, bool outline, bool bold, string expected)
    {
        // Letter copies are offset by an amount that depends on the font size: 20 lies halfway
        // between 10 and 30, so the offset is halfway between 1 and 3, which is 2.
        var info =
            new FontInfo { paraBolds = [new FontInfo.ParaBold { font = text.Font, sizeS = 10f, offsetS = 1f, sizeL = 30f, offsetL = 3f }] };
        // The copy picks the info up while it is instantiated. The field is static, so it is
        // cleared right after that.
        FontInfo.current = bold ? info : null;
        text.Style = FontStyle.Bold;
        var copy = Component.Instantiate(text, text.Transform.Parent);
        FontInfo.current = null;
        copy.Color = Color.White;
        copy.shadowColor = new Color(1f, 0f, 0f);
        copy.outlineColor = new Color(0f, 1f, 0f);
        (copy.enableShadow, copy.enableOutline) = (shadow, outline);
        copy.Content = "a b";
        host.Step();
        var drawn = copy.Get<Mesh>()!.Vertices;
        // A colour that is not listed makes the lookup throw, so a stray pass fails the test too.
        var names = new Dictionary<Color32, string>
        {
            [Color.White] = "text", [copy.shadowColor] = "shadow",
            [copy.outlineColor] = "outline"
        };
        // The space has no quad, so a pass over "a b" takes 2 * 4 = 8 vertices, and every eighth
        // vertex stands for one pass.
        Assert.Equal(expected, string.Join(' ', drawn.Where((_, i) => i % 8 == 0).Select(vertex => names[vertex.Color])));
        // The characters asked for are the space and the b, of which only the b has a quad: the
        // one at index 1.
        Assert.Equal((expected.Split(' ').Length, 2, (1, 1)), (copy.passCount, copy.quadCount, copy.GetQuads(1, 2)));
        // The last two passes are the letters themselves, beginning 16 and 8 vertices before the
        // end.
        if (bold)
            Assert.Equal(2f, drawn[^16].Position.X - drawn[^8].Position.X, 3);
    }

    /// <summary>
    /// A spacing of 25 at font size 20 widens each of the two gaps by 5. The anchor decides where
    /// the extra 10 goes: to the right, to both sides or to the left.
    /// </summary>
    [Theory]
    [InlineData(TextAnchor.UpperLeft, 0f, 5f, 10f)]
    [InlineData(TextAnchor.UpperCenter, -5f, 0f, 5f)]
    [InlineData(TextAnchor.UpperRight, -10f, -5f, 0f)]
    public void SpacedLettersStayAnchored(TextAnchor anchor, params float[] expected)
    {
        text.Anchor = anchor;
        text.Content = "abc";
        host.Step();
        var before = mesh.Vertices.Select(static vertex => vertex.Position.X).ToArray();
        float width = text.PreferredWidth;
        (text.enableCharSpacing, text.charSpacing) = (true, 25f);
        text.SetVerticesDirty();
        host.Step();
        for (int i = 0; i < expected.Length; i++)
            Assert.Equal(expected[i], mesh.Vertices[i * 4].Position.X - before[i * 4], 3);
        Assert.Equal(10f, text.PreferredWidth - width, 3);
    }

    [Fact]
    public void ABuilderIsShownInPlaceOfTheText()
    {
        text.Content = "long text";
        var first = Temporary.GetStringBuilder().Append("abc");
        Assert.True(text.SetText(ref first));
        var same = Temporary.GetStringBuilder().Append("abc");
        Assert.False(text.SetText(ref same));
        // Null only if both variables are: SetText takes the builder from its caller even when the
        // content is unchanged and it returns false.
        Assert.Null(first ?? same);
        host.Step();
        Assert.Equal((12, "", 3), (mesh.Vertices.Length, text.Content, text.textLength));
        // Content already reads as empty while a builder is shown, but setting it must still
        // remove the builder's letters.
        text.Content = "";
        host.Step();
        Assert.Empty(mesh.Vertices);
    }

    private static Font LoadFont()
    {
        using var source = typeof(TextTests).Assembly.GetManifestResourceStream("sample.otf")!;
        using var copy = new MemoryStream();
        source.CopyTo(copy);
        return new Font(copy.ToArray());
    }

    /// <summary>Keeps what the text has drawn.</summary>
    private sealed class Mesh : MeshModifier
    {
        /// <summary>
        /// Replaced at each rebuild by a copy, so an array read earlier keeps the old places.
        /// </summary>
        public CanvasVertex[] Vertices = [];

        public override void ModifyMesh(MeshBuilder mesh) => Vertices = mesh.Vertices.ToArray();
    }
}
