/*
 * Draws one small puppet, Doll, in many ways and reads single pixels or error messages to see
 * whether poses, costumes, faces, crops and picture tables are followed. Each test writes its
 * sources into the folder of SourceFolder before the shelf or a table reader asks for them.
 * Problems gather in the shared Errors and are read back through Messages. Tests of good input
 * expect that text to be empty or look only at the picture, and tests of bad input look for a file
 * name, a line and a reason.
 */
using System;
using System.Linq;
using SkiaSharp;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class PuppetTests : SourceFolder
{
    private const string Doll = """
        <Puppet name="doll" size="100 100" lift="0">
          <Colors coat="#0000ff" />
          <Joint name="Arm" at="50 50"><Joint name="Hand" at="50 80" /></Joint>
          <Part name="body" layer="1" side="both"><rect x="40" y="40" width="20" height="40" fill="$coat" /></Part>
          <Part name="head" layer="3"><rect x="30" y="0" width="40" height="40" fill="#ffddcc" /></Part>
          <Part name="hand" joint="Hand" layer="2" side="both"><rect x="45" y="80" width="10" height="10" fill="#ff0000" /></Part>
          <Part name="bag" layer="4" side="back"><rect x="40" y="50" width="5" height="5" fill="#00ff00" /></Part>
          <Part name="eyes/open" layer="5"><rect x="40.5" y="10.5" width="4" height="8" /><rect x="55.5" y="10.5" width="4" height="8" /></Part>
          <Part name="eyes/shut" layer="5"><rect x="40" y="16" width="20" height="2" /></Part>
          <Part name="fringe" layer="6"><rect x="30" y="0" width="40" height="13.5" fill="#552200" /></Part>
          <Costume name="plain" />
          <Costume name="red"><Colors coat="#aa0000" /><Part name="hat" layer="7"><rect x="30" y="0" width="40" height="8" fill="$coat" /></Part></Costume>
          <Costume name="green" like="red"><Colors coat="#00aa00" /></Costume>
          <Pose name="rest" />
          <Pose name="point" turn="Arm 90" />
          <Pose name="greet" turn="Arm 180 0 10" nearest="Arm" />
          <Pose name="away" back="true" />
          <Face name="awake" number="10" eyes="open" />
          <Face name="asleep" number="11" eyes="shut" />
          <Crop name="all" rect="0 0 100 100" />
          <Crop name="head" rect="27 0 46 40" />
          <Crop name="look" rect="33 5 34 20" within="head" only="face" />
        </Puppet>
        """;

    /// <summary>
    /// A turn of 90 about (50, 50) brings the hand from (50, 85) to (15, 50). A turn of 180 brings
    /// it to (50, 15), and the shift of 0 10 to (50, 25), where it shows only because nearest lifts
    /// it above the head. From behind, the head has no side to show, and the bag at x 40 to 45 is
    /// mirrored to 55 to 60.
    /// </summary>
    [Theory]
    [InlineData("rest", "plain", 50, 85, "#ffff0000")]
    [InlineData("rest", "red", 50, 60, "#ffaa0000")]
    [InlineData("rest", "green", 50, 4, "#ff00aa00")]
    [InlineData("point", "plain", 15, 50, "#ffff0000")]
    [InlineData("greet", "plain", 50, 25, "#ffff0000")]
    [InlineData("away", "plain", 50, 20, "nothing")]
    [InlineData("away", "plain", 57, 52, "#ff00ff00")]
    public void Parts_follow_pose_costume_and_side(string pose, string costume, int x, int y, string seen)
    {
        Write("doll.puppet.xml", Doll);

        using SKBitmap picture = PuppetRenderer.Render(Puppets.Get("doll")!, new Figure("doll", pose, costume), 100, 100);

        Assert.Equal(seen, At(picture, x, y));
    }

    [Fact]
    public void A_part_shown_alone_lies_as_at_rest()
    {
        Write("doll.puppet.xml", Doll);

        using SKBitmap picture = PuppetRenderer.Render(Puppets.Get("doll")!, new Figure("doll", "point", Only: "Arm"), 100, 100);

        // The pose would swing the hand to (15, 50), but shown alone it stays at (50, 85), and the
        // head is left out.
        Assert.Equal(("#ffff0000", "nothing"), (At(picture, 50, 85), At(picture, 50, 20)));
    }

    [Fact]
    public void A_face_laid_over_the_bare_head_gives_the_picture_drawn_at_once()
    {
        Write("doll.puppet.xml", Doll);
        string table = Write("faces.pictures.csv", """
            path,puppet,pose,costume,face,crop,size,setting
            head,doll,,,none,head,1.37,
            face_{face},doll,,,*,look,1.37,
            whole,doll,,,asleep,head,1.37,
            """);
        // The star makes one picture for each face, so face_{face} becomes face_10 and face_11.
        // The second argument is the density, in pixels per unit.
        PictureRow[] rows = [.. PicturesTable.Read(table, 1.5f, Puppets, Errors)];
        SKBitmap Draw(string path) => PicturesTable.Render(rows.Single(row => row.Path == path), Puppets, Errors)!;

        using SKBitmap head = Draw("head");
        using SKBitmap face = Draw("face_11");
        using SKBitmap whole = Draw("whole");
        // The offset counts up from the lower left corner of the head, while Skia counts down from
        // the top. That is why the height of the face is taken off as well.
        SKPoint offset = rows.Single(row => row.Path == "face_11").Place.Offset;
        using (SKCanvas canvas = new(head))
            canvas.DrawBitmap(face, offset.X, head.Height - offset.Y - face.Height, SKSamplingOptions.Default);

        Assert.Equal("", Messages());
        // Compared byte by byte, so even a shift by a part of a pixel or a soft edge blended twice
        // would fail.
        Assert.Equal(whole.Bytes, head.Bytes);
        Assert.Equal("nothing", At(face, 2, face.Height - 2));
        // The face brings some skin colour along beside the shut eye. Pixel 13 of the row has it
        // and pixel 12 is empty, which pins down where it ends.
        Assert.Equal(("nothing", "#ffffddcc"), (At(face, 12, 24), At(face, 13, 24)));
        string cell = new PictureOffsets(rows, 1.5f).Fill("=offset:face_11", "t.csv", 2, Errors);
        // The cell holds units and not pixels, so the offset is divided by the density, with at
        // most two decimals and a point in every culture.
        Assert.Equal(FormattableString.Invariant($"{offset.X / 1.5f:0.##},{offset.Y / 1.5f:0.##}"), cell);
    }

    [Fact]
    public void A_row_makes_all_pictures_of_its_set()
    {
        Write("doll.puppet.xml", Doll);
        // The set is a template that the columns of dolls.pictures.csv fill in, so it must be
        // there before that table is read. In {grown-pose|pose} the second column steps in when
        // the first is empty.
        Write("dolls.set.csv", """
            path,puppet,pose,costume,face,crop,size,setting
            # as it is, and when it has grown
            doll_{number},doll,{pose},,,all,9x9,
            doll_{number}_e,doll,{grown-pose|pose},,,all,9x9,
            doll_{number}_{face},doll,{pose},,*,look,1,
            """);
        string table = Write("dolls.pictures.csv", "number,pose,grown-pose\n7,rest,\n8,rest,point");

        // ToDictionary throws if two rows give the same path.
        var rows = PicturesTable.Read(table, 1, Puppets, Errors).ToDictionary(row => row.Path, row => row.Figure!.Pose);

        Assert.Equal("", Messages());
        // Two rows give four pictures each: one plain, one with _e and one for each of the two
        // faces. The numbers are filled up to nine digits, so 7 becomes 000000007.
        Assert.Equal(
            ["doll_000000007", "doll_000000007_10", "doll_000000007_11", "doll_000000007_e", "doll_000000008", "doll_000000008_10",
                "doll_000000008_11", "doll_000000008_e"],
            rows.Keys.Order());
        // Row 7 has no grown-pose and falls back to rest, while row 8 uses point.
        Assert.Equal(("rest", "rest", "point"), (rows["doll_000000007_e"], rows["doll_000000008"], rows["doll_000000008_e"]));
    }

    /// <summary>
    /// Each case swaps a right piece of Doll for a wrong one. The chains and the ball go in front
    /// of the face on the same line, so the line stays 19.
    /// </summary>
    [Theory]
    [InlineData("joint=\"Hand\"", "joint=\"Foot\"", "doll.puppet.xml:6: there is no joint \"Foot\"")]
    [InlineData("$coat\"", "$cloak\"", "doll.puppet.xml:4: no colour is named \"cloak\"")]
    [InlineData("like=\"red\"", "like=\"blue\"", "doll.puppet.xml:13: no costume \"blue\" stands before this one")]
    [InlineData("eyes=\"shut\"", "eyes=\"half\"", "doll.puppet.xml:19: there is no part \"eyes/half\"")]
    [InlineData("turn=\"Arm 90\"", "turn=\"Arm up\"",
        "doll.puppet.xml:15: \"Arm up\" must be a joint, its degrees and perhaps how far it moves")]
    [InlineData("within=\"head\"", "within=\"hat\"", "doll.puppet.xml:22: no crop \"hat\" stands before this one")]
    [InlineData("<Crop name=\"all\" rect=\"0 0 100 100\" />", "<Hat />", "doll.puppet.xml:20: a puppet has no <Hat>")]
    [InlineData("<Face name=\"asleep\"", "<Chain name=\"Cape\" joint=\"Arm\" parts=\"cape\" at=\"1 1, 2 2, 3 3\" /><Face name=\"asleep\"",
        "doll.puppet.xml:19: there is no part \"cape\"")]
    [InlineData("<Face name=\"asleep\"", "<Chain name=\"Cape\" joint=\"Arm\" parts=\"hand\" at=\"1 1, 2\" /><Face name=\"asleep\"",
        "doll.puppet.xml:19: at names where the chain hangs and then its bones: \"x y, x y, x y\"")]
    [InlineData("<Face name=\"asleep\"", "<Ball joint=\"Tail\" at=\"1 1\" radius=\"2\" /><Face name=\"asleep\"",
        "doll.puppet.xml:19: there is no joint \"Tail\"")]
    public void A_wrong_puppet_is_refused_at_its_line(string right, string wrong, string message)
    {
        string path = Write("doll.puppet.xml", Doll.Replace(right, wrong, StringComparison.Ordinal));

        PuppetSource.Load(path, Errors);

        Assert.Contains(message, Messages());
    }

    [Theory]
    [InlineData("a,doll,,,,head", "t.pictures.csv:2: a row has 8 cells, not 6")]
    [InlineData("a,dolly,,,,head,9x9,", "t.pictures.csv:2: there is no puppet \"dolly\"")]
    [InlineData("a,doll,jump,,,head,9x9,", "t.pictures.csv:2: the puppet \"doll\" has no pose \"jump\"")]
    [InlineData("a,doll,,,,head,large,",
        "t.pictures.csv:2: \"large\" must be a size like 128x128, or how large one unit of the puppet becomes")]
    [InlineData("a_{face},doll,,,,head,9x9,", "t.pictures.csv:2: no column fills the name \"a_{face}\"")]
    [InlineData("a,,,,,,9x9,", "t.pictures.csv:2: a row without a puppet needs a setting and a size like 128x128")]
    [InlineData("a,doll,,,,head,9x9,\na,doll,,,,head,9x9,", "t.pictures.csv:3: the picture \"a\" is there twice")]
    public void A_wrong_row_is_refused_at_its_line(string row, string message)
    {
        Write("doll.puppet.xml", Doll);
        string path = Write("t.pictures.csv", "path,puppet,pose,costume,face,crop,size,setting\n" + row);

        PicturesTable.Read(path, 1, Puppets, Errors);

        // The whole text is compared, so one wrong row must give one message and no more.
        Assert.Equal(message, Messages());
    }
}
