/*
 * Checks shaders by drawing small scenes and reading single colours back. AddSheet builds a square
 * sheet with a material of the named shader and returns that material, so that a test can set its
 * values before the first frame. Look runs a frame and reads one place, while Read takes further
 * places from the same frame, so a Look has to come first.
 */
using System.Linq;
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

/// <summary>What the built-in shaders promise.</summary>
public class ShaderTests
{
    [Fact]
    public void GlowAddsItsLightAndHidesNothing()
    {
        using var studio = new Studio();
        var canvas = studio.AddCanvas();
        Studio.Add<Image>(canvas, 0, 0, 200, 200, Blue);
        var glow = Studio.Add<Image>(canvas, 0, 0, 100, 100, new Color(1f, 0f, 0f, 0.5f));
        glow.Material = new Material(Shader.Find("Glow"));
        var seen = studio.Look(0, 0);
        Assert.Equal((0, 255), (seen.G, seen.B));
        // Full red at alpha 0.5 adds 127.5, with room for rounding. The blue below stays at 255,
        // where ordinary blending would have halved it.
        Assert.InRange(seen.R, 126, 129);
    }

    /// <summary>A character of one sheet, which lies as far away as another sheet or a little further.</summary>
    [Theory]
    [InlineData("PaperFigure", 0f, 0f, true, 0.005f)]
    [InlineData("PaperFigureNoZshift", 0f, 0f, false, 0.005f)]
    [InlineData("PaperFigureNoOutlineNoZshift", 1f, 0f, true, -0.005f)]
    [InlineData("PaperFigure", 0f, 1f, false, -1f)]
    public void CharactersStandForwardAndFade(string shader, float outline, float faded, bool isSeen, float further)
    {
        using var studio = new Studio();
        studio.Camera.Orthographic = false;
        // The plain sheet stands at 5 and the figure at 5 + further, so 0.005 puts the figure
        // behind the paper and -0.005 in front of it.
        foreach (var (name, color, place) in new[] { ("Paper", Blue, 5f), (shader, Red, 5f + further) })
        {
            var material = AddSheet(name, place);
            material.Color = color;
            material.SetFloat("_OutlineScalePyx", outline);
            // In the last case faded is 1 and the alpha 0: the figure stands a whole unit nearer
            // and must still not be seen.
            material.SetFloat("_Alpha", name == shader ? 1f - faded : 1f);
        }

        Assert.Equal(isSeen ? Red : Blue, studio.Look(0, 0));
    }

    /// <summary>A character that is half faded has lost about half of its points, and what stands behind it is seen there.</summary>
    [Fact]
    public void WhatStandsBehindAFadingCharacterShowsThroughIt()
    {
        using var studio = new Studio();
        studio.Camera.Orthographic = false;
        AddSheet("Paper", 5f).Color = Blue;
        var figure = AddSheet("PaperFigure", 4f);
        figure.Color = Red;
        figure.SetFloat("_Alpha", 0.5f);
        studio.Look(0, 0);
        var points = Enumerable.Range(0, 400).Select(i => studio.Read(i % 20, i / 20)).ToArray();
        // Of 400 places in a block of 20 x 20, 40 to 60 percent must be red. The next check rules
        // out mixed colours: a point is either kept or dropped whole.
        Assert.InRange(points.Count(static point => point == Red), 160, 240);
        Assert.All(points, static point => Assert.True(point == Red || point == Blue));
    }

    /// <summary>Below its print a character is bare paper. An arm that points at the viewer would be a white block.</summary>
    [Theory]
    [InlineData(40f, false)]
    [InlineData(80f, true)]
    public void ThePrintOfACharacterGoesOnOverItsEdge(float turned, bool isPrinted)
    {
        using var studio = new Studio();
        var print = new Texture(1, 1);
        print.SetPixels([0, 0, 255, 255]);
        // A bareness of 1 marks the whole sheet as unprinted, so blue can only come from the
        // shader's treatment of a steep turn: 40 degrees stays white, 80 degrees shows the print.
        AddSheet("PaperFigure", 5f, 1f, turned).MainTexture = print;
        Assert.Equal(isPrinted ? Blue : White, studio.Look(0, 0));
    }

    /// <summary>A square of 2 x 2 units cut out of a sheet of 4 x 4; a unit is 96 points.</summary>
    [Theory]
    [InlineData(0f, false, false)]
    [InlineData(0.5f, true, false)]
    [InlineData(0.9f, true, true)]
    public void AnOutlineFollowsWhatIsCutOut(float width, bool near, bool far)
    {
        using var studio = new Studio();
        studio.Camera.OrthographicSize = 5f;
        var material = AddSheet("PaperOutlined", 5f);
        (material.MainTexture, material.Color) = (Cutout(), Red);
        material.SetColor("_OutlineColor", Green);
        material.SetFloat("_OutlineWidth", width);

        Assert.Equal(Red, studio.Look(0, 0));
        Assert.Equal(Red, studio.Read(90, 0));
        // 30 points past the edge are 0.31 units, inside an outline of 0.5. The 70 points below
        // are 0.73 units, which only 0.9 reaches.
        Assert.Equal(near ? Green : Black, studio.Read(96 + 30, 0));
        Assert.Equal(far ? Green : Black, studio.Read(0, 96 + 70));
        // Off the corner the gap is 0.94 units both ways, more than the widest outline, so this
        // stays black in each case.
        Assert.Equal(Black, studio.Read(96 + 90, 96 + 90));
    }

    /// <summary>
    /// The sheet is 4 x 4 units around its own middle, so turning it leaves its centre at the given
    /// distance. Bareness is written to the x of the second texture coordinates, once for each of
    /// the four corners.
    /// </summary>
    private static Material AddSheet(string shader, float distance, float bareness = 0f, float turned = 0f)
    {
        var sheet = new SceneObject("Sheet").Add<MeshRenderer>();
        sheet.Mesh = new Mesh();
        sheet.Mesh.Vertices.AddRange([new(-2, -2, 0), new(-2, 2, 0), new(2, 2, 0), new(2, -2, 0)]);
        sheet.Mesh.Uv.AddRange([new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
        sheet.Mesh.Uv1.AddRange(Enumerable.Repeat(new Vector2(bareness, 0f), 4));
        sheet.Mesh.Triangles.Add([0, 1, 2, 2, 3, 0]);
        // Normals are worked out from the vertices and triangles, so both must be filled in
        // before, and Apply comes after the last change.
        sheet.Mesh.RecalculateNormals();
        sheet.Mesh.Apply();
        sheet.Transform.Position = new Vector3(0f, 0f, distance);
        sheet.Transform.LocalEulerAngles = new Vector3(0f, turned, 0f);
        // The assignment yields the new material itself. Callers change it afterwards and rely on
        // the renderer using that same object.
        return sheet.SharedMaterial = new Material(Shader.Find(shader));
    }

    /// <summary>
    /// Either texture may hold the lower alpha: 255 with 64 and 64 with 255 must both show 64.
    /// </summary>
    [Theory]
    [InlineData(255, 64, 64)]
    [InlineData(64, 255, 64)]
    public void TheSmallerOfTwoAlphasCounts(byte own, byte second, int seen)
    {
        using var studio = new Studio();
        var image = Studio.Add<RawImage>(studio.AddCanvas(), 0, 0, 100, 100);
        image.Texture = Filled(own);
        image.Renderer.AlphaTexture = Filled(second);
        image.Material = new Material(Shader.Load(
            "@shader Test/TwoAlphas\n@pass\n@fragment\nvoid main() { result = Shown(Limited(MainTexel(), texture(_AlphaTex, uv).a), tint); }"));
        Assert.InRange(studio.Look(0, 0).R, seen - 1, seen + 1);
    }

    private static Texture Filled(byte alpha)
    {
        var texture = new Texture(1, 1);
        // Colour and alpha get the same value. Were the colour multiplied by its alpha once more,
        // 64 would come out as about 16.
        texture.SetPixels([alpha, alpha, alpha, alpha]);
        return texture;
    }

    private static Texture Cutout()
    {
        const int Size = 64;
        var texture = new Texture(Size, Size) { Filter = TextureFilter.Point };
        // The index counts bytes: i / 4 is the texel, its remainder by 64 the column and its
        // quotient the row. Byte 4160 is texel 1040, column 16 and row 16, the first opaque one.
        // Columns and rows 16 to 47 are filled, half the sheet's width.
        texture.SetPixels(Enumerable.Range(0, Size * Size * 4)
            .Select(static i => i / 4 % Size is >= Size / 4 and < Size * 3 / 4 && i / 4 / Size is >= Size / 4 and < Size * 3 / 4
                ? (byte)255 : (byte)0).ToArray());
        return texture;
    }
}
