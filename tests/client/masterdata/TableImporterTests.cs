/*
 * Follows tables from written text to objects, to packed bytes and back. Import reads one file and
 * collects faults instead of stopping at the first, and CheckReferences afterwards looks for the
 * rows that other tables should hold. Pack and Unpack are small helpers for the tests of the
 * binary form. The last test covers which table a container class gives out as its current
 * instance.
 */
using System.Buffers;
using System.IO;
using System.Linq;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.MasterData;

public class TableImporterTests
{
    [Theory]
    [InlineData("chara.csv", "key,name,sex\n# the troupe\n1,\"Suzu, the lantern\",Female\n2,Ren,2", "")]
    [InlineData("chara.csv", "key,nmae\n1,Suzu", "chara.csv(2): nmae: there is no such column")]
    [InlineData("chara.csv", "key,sex\n1,Lantern", "chara.csv(2): sex: \"Lantern\" is no Sex")]
    [InlineData("chara.csv", "key,series\n1,two", "chara.csv(2): series: \"two\" is no whole number")]
    [InlineData("chara.csv", "key,showFlag\n1,maybe", "chara.csv(2): showFlag: \"maybe\" is neither true nor false")]
    [InlineData("chara.csv", "key\n2\n1", "chara.csv(3): key: 1 stands behind 2")]
    [InlineData("chara.csv", "key\n1\n1", "chara.csv(3): key: 1 is there twice")]
    [InlineData("chara.csv", "key,name\n,Suzu", "chara.csv(2): key: is missing")]
    [InlineData("chara.csv", "key\n1,Suzu", "chara.csv(2): there are 2 cells for 1 columns")]
    [InlineData("charaalias.csv", "key,name\n1,a\n1,b",
        "charaalias.csv(2): key: there is no 1 in chara;charaalias.csv(3): key: there is no 1 in chara")]
    [InlineData("battlecard.csv", "key,skillid1\n100111001,7", "battlecard.csv(2): skillid1: there is no 7 in skill")]
    [InlineData("lantern.csv", "key\n1", "lantern.csv(1): no table is called lantern")]
    [InlineData("string.json", "{ \"a\": { \"1\": \"x\",\n\"1\": \"y\" } }", "string.json(2): key: 1 is there twice")]
    [InlineData("string.json", "{ \"a\": {\n\"1\": { \"txet\": \"x\" } } }", "string.json(2): txet: there is no such column")]
    [InlineData("string.json", "{ \"a\": {\n\"1\": } }", "string.json(2): ")]
    [InlineData("string.json", "{ \"a\": 1 }", "string.json(1): rows are missing here")]
    [InlineData("cardstatusrank.json", "{ \"1\": [\n5 ] }", "cardstatusrank.json(2): 5: stands in place of several columns")]
    public void FaultsNameFileLineAndColumn(string file, string text, string fault)
    {
        var importer = new TableImporter();
        importer.Import(file, text);
        // References are checked in a step of their own after the import. No chara or skill table
        // is loaded here, so each reference to one is a fault.
        importer.CheckReferences();

        // Only the beginning is compared, because one expected text stops before the details of a
        // JSON error. Every text starts with an empty one, so the next assertion is what makes the
        // faultless case count.
        Assert.StartsWith(fault, string.Join(';', importer.Faults));
        Assert.Equal(fault.Length > 0, importer.Faults.Count > 0);
    }

    [Fact]
    public void TheCallerFillsWhatBeginsWithAnEqualsSign()
    {
        var importer = new TableImporter((cell, file, line) => $"{cell} of {file}({line})");
        // Only the cell with the equals sign goes to the callback, sign included, along with its
        // file and line; "Suzu" is stored as written.
        var table = (StoryCharacterContainer)importer.Import("storycharacter.csv", "key,name,face_offset\n1,Suzu,=offset:suzu")!;
        Assert.Equal(("Suzu", "=offset:suzu of storycharacter.csv(2)"), (table.Get(1)!.name, table.Get(1)!.face_offset));
    }

    [Fact]
    public void EmptyCellsStandForWhatIsUsual()
    {
        // The row marked * holds the defaults and is no row of the table itself. {number} stands
        // for the key in nine digits, so key 7 gives the name "Coat 000000007" and, read as a
        // number, the icon 7. Row 8 has fewer cells than there are columns, which is allowed; the
        // missing ones count as empty.
        var table = (CostumeContainer)new TableImporter().Import("costume.csv", """
            key,name,iconid,anime,portrait2d_scale
            *,Coat {number},{number},true,0.5
            7,,,,
            8
            9,Hat,3,false,0
            """)!;

        // In row 9 the values false and 0 are kept: only an empty cell falls back to the default,
        // not a zero.
        Assert.Equal(
            [("Coat 000000007", 7, true, 0.5f), ("Coat 000000008", 8, true, 0.5f), ("Hat", 3, false, 0f)],
            table.items.Select(row => (row.name, row.iconid, row.anime, row.portrait2d_scale)));
    }

    [Fact]
    public void ATableComesBackFromItsPackedForm()
    {
        var written = new TableImporter().Import("skillcondition.csv", "key,rimColor\nGoodBegin,ffffff\nPoison,800080")!;
        var read = Unpack(new SkillConditionContainer(), Pack(written));
        Assert.Equal("800080", read.Get(BattleConditionType.Poison)!.rimColor);

        // Comments, a comma after the last entry, groups in any order and negative numbers are all
        // accepted here.
        var texts = new TableImporter().Import("string.json", """
            { "system": { "1": "OK", "2": "戻る", }, /* groups stand in any order */ "item": { "-3": "OK" } }
            """)!;
        var strings = Unpack(new StringContainer(), Pack(texts));
        // Number 1 exists in system but not in item, so the empty result shows that groups are
        // kept apart after packing.
        Assert.Equal(("戻る", "OK", ""), (strings.Get("system", 2), strings.Get("item", -3), strings.Get("item", 1)));
    }

    [Fact]
    public void DamagedBytesAndThoseOfAnotherBuildAreRefused()
    {
        byte[] packed = Pack(new TableImporter().Import("chara.csv", "key,name\n1,Suzu\n2,Ren")!);

        Assert.Throws<InvalidDataException>(() => Unpack(new ItemContainer(), packed));
        // Each shorter piece, from no bytes up to all but the last, must be refused with the same
        // exception, not with one about an index out of range.
        for (int length = 0; length < packed.Length; length++)
            Assert.Throws<InvalidDataException>(() => Unpack(new CharaContainer(), packed[..length]));
        // The length stays whole this time, so the refusal has to come from the changed content.
        packed[4] = 0xff;
        packed[7] = 0x7f;
        Assert.Throws<InvalidDataException>(() => Unpack(new CharaContainer(), packed));
    }

    [Fact]
    public void OnlyTheCurrentTableLeavesItsClass()
    {
        var first = new ItemContainer();
        var second = new ItemContainer();
        first._SetInstance();
        second._SetInstance();
        // A table marked as debug does not take the place of the current one.
        new ItemContainer { isDebug = true }._SetInstance();
        // The first table is no longer current, so clearing it must leave the second in place.
        // This lets tables be cleared in any order.
        first._ClearInstance();
        Assert.Same(second, ItemContainer.instance);
        second._ClearInstance();
        Assert.True(ItemContainer.instance == null);
    }

    /// <summary>
    /// Copies just the written part of the buffer, which may have room to spare; the test of
    /// damaged bytes needs the exact length.
    /// </summary>
    private static byte[] Pack(DataAsset table)
    {
        var bytes = new ArrayBufferWriter<byte>();
        ((IPackedAsset)table).Pack(bytes);
        return bytes.WrittenSpan.ToArray();
    }

    /// <summary>
    /// Fills the given table and hands the same object back with its own type, so callers can go on
    /// to its Get methods. Exceptions of Unpack pass through.
    /// </summary>
    private static T Unpack<T>(T table, byte[] packed) where T : ITable
    {
        table.Unpack(packed);
        return table;
    }
}
