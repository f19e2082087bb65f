/*
 * Turns small XML templates into bytes and the bytes into live objects, then compares these with
 * what was written. Load does both steps, and Compile alone serves the tests that tamper with the
 * bytes in between. The classes at the end are the vocabulary of the XML: their names are the
 * elements and their fields the attributes or child elements. Compile registers most of them on
 * each call, while Mover is registered by the one test that uses it. Tests that load make a
 * TestHost first.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Templates;

public class TemplateTests
{
    /// <summary>
    /// One label given by the user fills both places that name it. The ".." of Face leads to the
    /// button's own Part, and children of a Use element end up where Slot stands, here inside
    /// Inner.
    /// </summary>
    private const string Button = """
        <Object name="Button" size="200,56">
          <Part label="{label:OK}" target="{target?}" />
          <Part name="Face" size="1,2" label="on {label:OK}" target=".." />
          <Object name="Inner"><Slot /></Object>
        </Object>
        """;

    /// <summary>
    /// The "endless" template uses itself, which the compiler has to notice instead of going round
    /// forever.
    /// </summary>
    private static readonly Dictionary<string, string> templates =
        new() { ["button"] = Button, ["endless"] = "<Use template='endless' />" };

    public enum Mood
    {
        Calm,
        Merry,
    }

    [Fact]
    public void AWholeTemplateComesOutAsItWasWritten()
    {
        using var host = new TestHost();
        var icon = TypeRegistry.CreateDataAsset(nameof(Icon));
        // Holds one example of each kind of value. Repeated rows elements add to the list, class
        // picks a derived kind, row fills a single field, and font-size reaches the property
        // FontSize.
        var root = (SceneObject)Load("""
            <Object name="Root">
              <Part label="a &amp; b" count="-3" mood="merry" spot="1,2.5" tint="#ff000080" shade="#01020304" icon="pictures/icon" target="Group/Yes"
                    friends="Group;Group/Yes" numbers="1;2;3" words=";b;;d" font-size="14">
                <rows label="first" part="." />
                <rows label="second" class="LongRow" length="7" />
                <row label="alone"><icons>pictures/icon</icons></row>
              </Part>
              <Object name="Group" active="false" anchor="bottom-right" at="-16,12" size="200,24" layer="5" turn="90">
                <Use template="button" name="Yes" label="Yes!" target="Other" at="0,8"><Part name="Extra" /></Use>
              </Object>
              <Part name="Other" />
            </Object>
            """, link => link == new AssetLink("pictures/icon", typeof(Icon)) ? icon : null);

        var part = root.Get<Part>()!;
        var group = root.Transform.Find("Group")!.SceneObject;
        var button = root.Transform.Find("Group/Yes")!.SceneObject;
        Assert.Equal(("a & b", -3, Mood.Merry, new Vector2(1f, 2.5f)), (part.label, part.count, part.mood, part.spot));
        // Eight hex digits are red, green, blue and alpha, so the ending 80 is an alpha of 128.
        Assert.Equal((Color.FromBytes(255, 0, 0, 128), new Color32(1, 2, 3, 4)), (part.tint, part.shade));
        Assert.Equal(14, part.FontSize);
        Assert.Same(icon, part.icon);
        Assert.Same(button.Get<Part>(), part.target);
        Assert.Equal([group, button], part.friends);
        Assert.Equal([1, 2, 3], part.numbers);
        // Empty entries between semicolons are kept: ";b;;d" gives four words.
        Assert.Equal(["", "b", "", "d"], part.words);
        Assert.Equal(("first", "second", 7), (part.rows[0].label, part.rows[1].label, ((LongRow)part.rows[1]).length));
        Assert.Same(part, part.rows[0].part);
        Assert.Equal(("alone", icon), (part.row!.label, part.row.icons[0]));

        // The button sets no layer and has the 5 of its group.
        Assert.Equal((false, 5, 5), (group.Active, group.Layer, button.Layer));
        // The anchor also sets the pivot: bottom-right is (1, 0).
        Assert.Equal((new Vector2(1f, 0f), new Vector2(-16f, 12f)), (group.RectTransform.Pivot, group.RectTransform.AnchoredPosition));
        Assert.Equal(90f, group.Transform.LocalEulerAngles.Z, 3);

        // The size comes from the template and the position from the Use element.
        Assert.Equal((new Vector2(200f, 56f), new Vector2(0f, 8f)), (button.RectTransform.Size, button.RectTransform.AnchoredPosition));
        Assert.Equal("Yes!", button.Get<Part>()!.label);
        // "Other" is a child of Root and neither of Group nor of the button, so a path handed to a
        // template is followed from where it was written, not from inside the button.
        Assert.Same(root.Transform.Find("Other")!.Get<Part>(), button.Get<Part>()!.target);
        var face = button.Transform.Find("Face")!.Get<Part>()!;
        Assert.Equal(("on Yes!", button.Get<Part>()), (face.label, face.target));
        Assert.NotNull(button.Transform.Find("Inner/Extra"));
    }

    [Fact]
    public void WhatARecordLeavesOutStaysAsItsOwnerMadeIt()
    {
        using var host = new TestHost();
        TypeRegistry.Add<Mover>();
        var root = (SceneObject)Load("""
            <Object>
              <Mover><path to="3" /><stop at="1" /></Mover>
              <Mover><path with="Child" /></Mover>
              <Object name="Child" />
            </Object>
            """);

        // The Movers start at index 1, as another component holds index 0.
        var first = (Mover)root.Components[1];
        var second = (Mover)root.Components[2];
        // Only "to" is written, and its single number fills the first part: "3" becomes (3, 0, 0).
        // The "from" is still that of Mover.usual.
        Assert.Equal((new Triple(1f, 2f, 3f), new Triple(3f, 0f, 0f)), (first.path.from, first.path.to));
        Assert.Equal((1, 5), (first.stop.at, first.stop.length));
        // Both Movers begin with the same Path object. Had the first one's value been written into
        // it, "to" would be (3, 0, 0) here as well.
        Assert.Equal((new Triple(1f, 2f, 3f), new Triple(0f, 0f, 0f)), (second.path.from, second.path.to));
        Assert.Same(root.Transform.Find("Child")!.SceneObject, second.path.with);

        first.stop.told = () => { };
        var copy = EngineObject.Instantiate(first);
        // The copy keeps the numbers of the struct but not the delegate beside them.
        Assert.Equal((1, 5, null), (copy.stop.at, copy.stop.length, copy.stop.told));
    }

    /// <summary>
    /// A message begins with file and line, then element and field. A private field is reported
    /// just like a missing one, and a fault inside a used template names that template's file. The
    /// outermost Object has no name, hence ".at".
    /// </summary>
    [Theory]
    [InlineData("<Object><Prat /></Object>", "t.xml(1): Prat: no Component class named \"Prat\" is registered")]
    [InlineData("<Object>\n<Part lable='x' /></Object>", "t.xml(2): Part.lable: there is no such field")]
    [InlineData("<Object><Part hidden='x' /></Object>", "t.xml(1): Part.hidden: there is no such field")]
    [InlineData("<Object><Part target='Nowhere' /></Object>", "t.xml(1): Part.target: \"Nowhere\" leads nowhere")]
    [InlineData("<Object><Part target='A' /><Object name='A' /></Object>", "t.xml(1): Part.target: \"A\" has no Part")]
    [InlineData("<Object><Part icon='pictures/none' /></Object>", "t.xml(1): Part.icon: \"pictures/none\" leads nowhere")]
    [InlineData("<Object><Part count='many' /></Object>", "t.xml(1): Part.count: \"many\" is no Int32")]
    [InlineData("<Object><Part mood='angry' /></Object>", "t.xml(1): Part.mood: \"angry\" is no Mood")]
    [InlineData("<Object><Part count='1'><count>2</count></Part></Object>", "t.xml(1): Part.count: is set twice")]
    [InlineData("<Object><Part><rows class='Part' /></Part></Object>", "t.xml(1): rows: \"class\" has to name a kind of Row")]
    [InlineData("<Object><Use template='knob' /></Object>", "t.xml(1): Use: there is no template \"knob\"")]
    [InlineData("<Object><Use template='button' lable='x' /></Object>", "t.xml(1): Use: template \"button\" takes no \"lable\"")]
    [InlineData("<Use template='endless' />", "endless.xml(1): Use: template \"endless\" uses itself")]
    [InlineData("<Object at='here' />", "t.xml(1): .at: \"here\" is no at")]
    [InlineData("<Object><Part></Object>", "t.xml(1): The 'Part' start tag on line 1 position 10 does not match the end tag of 'Object'.")]
    [InlineData("<!DOCTYPE x [<!ENTITY a SYSTEM 'file:///etc/passwd'>]><Object name='&a;' />",
        "t.xml(1): For security reasons DTD is prohibited")]
    public void AFaultIsNamedWithItsFileLineAndField(string xml, string fault)
    {
        using var host = new TestHost();
        var error = Assert.Throws<TemplateException>(() => Load(xml));
        // Only the beginning is compared, as the XML reader's own messages go on after it.
        Assert.StartsWith(fault, error.Message);
    }

    [Fact]
    public void DamagedBytesAreRefusedWhateverTheyHold()
    {
        using var host = new TestHost { ExpectsErrors = true };
        var packed = Compile("<Object><Part label='text' numbers='1;2' target='.' /><Object name='A' /></Object>").Bytes;
        // The fixed seed makes a failing case come back on the next run.
        var random = new Random(1);
        for (int i = 0; i < 2000; i++)
        {
            var damaged = (byte[])packed.Clone();
            damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            // The upper bound of Next is exclusive, so the + 1 lets the whole length occur too; a
            // cut to nothing is also possible.
            var cut = damaged[..random.Next(damaged.Length + 1)];
            var error = Record.Exception(() => TemplateLoader.Load("t", cut, static _ => null));
            // Damage may go unnoticed, but when loading fails it has to be with
            // InvalidDataException and not, say, an index out of range.
            Assert.True(error is null or InvalidDataException, error?.ToString());
        }
    }

    /// <summary>Each of these lists claims to hold all that is left of 99 KB.</summary>
    [Fact]
    public void ListsInsideOneAnotherTakeNoMoreThanTheyHold()
    {
        byte[] packed = [.. Compile("<SpriteRecipe PixelsPerUnit='1' />").Bytes, .. new byte[99000]];
        // Four bytes lie between the name and the tag of its value; the next check fails if that
        // layout changes.
        int at = packed.AsSpan().IndexOf("PixelsPerUnit"u8) + "PixelsPerUnit".Length + 4;
        Assert.Equal((byte)ValueTag.Float, packed[at]);
        for (; at + 4 < packed.Length; at += 4)
        {
            int left = packed.Length - at - 4;
            // A header is a tag and a length in groups of seven bits, lowest first, where the high
            // bit says that more follow. A length of 99000 becomes B8 85 06. Three groups hold up
            // to 2,097,151, enough for these bytes.
            byte[] list = [(byte)ValueTag.List, (byte)(left | 0x80), (byte)(left >> 7 | 0x80), (byte)(left >> 14)];
            list.CopyTo(packed, at);
        }

        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => TemplateLoader.Load("t", packed, static _ => null));
        // Some 24,000 lists lie inside one another. Making room for what each claims would take
        // far more than the 1 MB allowed here, so room may only grow with what is really read.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    private static EngineObject Load(string xml, Func<AssetLink, EngineObject?>? assets = null) =>
        TemplateLoader.Load("t", Compile(xml).Bytes, assets ?? (static _ => null));

    private static PackedTemplate Compile(string xml)
    {
        TypeRegistry.Add<Part>();
        TypeRegistry.Add<LongRow>();
        TypeRegistry.Add<Icon>();
        // A template is parsed under its name plus ".xml", which is the file that faults then
        // report. The second function knows a single asset, so other paths are refused while
        // compiling.
        var compiler = new TemplateCompiler(
            name => templates.TryGetValue(name, out string? text) ? TemplateSource.Parse(name + ".xml", text) : null,
            (path, type) => path == "pictures/icon" && type == typeof(Icon));
        return compiler.Compile(TemplateSource.Parse("t.xml", xml));
    }

    public record struct Triple(float A, float B, float C);

    [Authored]
    public class Path
    {
        public Triple from;
        public Triple to;
        public EngineObject? with;
    }

    [Authored]
    public struct Stop
    {
        public int at;
        public int length;
        public Action? told;
    }

    public class Mover : Component
    {
        /// <summary>
        /// Shared by each new Mover until its path is replaced, so loading must not write into it.
        /// </summary>
        public static readonly Path usual = new() { from = new Triple(1f, 2f, 3f) };

        public Path path = usual;
        public Stop stop = new() { length = 5 };
    }

    public class Icon : DataAsset
    {
    }

    [Authored]
    public class Row
    {
        public string label = "";
        public Part? part;
        public List<Icon> icons = new();
    }

    public class LongRow : Row
    {
        public int length;
    }

    public class Part : Component
    {
        public string label = "";
        public int count;
        public Mood mood;
        public Vector2 spot;
        public Color tint;
        public Color32 shade;
        public Icon? icon;
        public Part? target;
        public SceneObject[] friends = [];
        public int[] numbers = [];
        public string[] words = [];
        public List<Row> rows = new();
        public Row? row;
        /// <summary>
        /// Public fields can be written in a template without a mark, whereas this private one
        /// cannot; the property below is open through its attribute.
        /// </summary>
        private string hidden = "";

        [Authored]
        public int FontSize { get; set; }

        public override string ToString() => hidden;
    }
}
