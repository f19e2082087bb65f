/*
 * Packs a table in two stages. The table's Carry first sends its columns here, where row data is
 * buffered and texts are collected under numbers; Write then puts out the shape, the texts and the
 * buffered rows. TableReader takes the same sequence back, so a change of order or width here
 * needs the same change there.
 */
using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Text;

namespace Quarn;

/// <summary>
/// Writes a table's packed form: its shape, every different text once, then the rows, numbers little-endian and texts by number.
/// </summary>
public sealed class TableWriter : TableFields
{
    private readonly ArrayBufferWriter<byte> rows = new();
    private readonly Dictionary<string, int> texts = new(StringComparer.Ordinal);

    private TableWriter()
    {
    }

    public static void Write(ITable table, IBufferWriter<byte> to)
    {
        var writer = new TableWriter();
        // Comes before the output because the texts precede the rows, yet are known only once the
        // whole table has passed.
        table.Carry(writer);
        WriteInt(to, table.Shape);
        WriteInt(to, writer.texts.Count);
        // A text's number is its place in this sequence, so the keys must come in the order they
        // were added; removing entries could upset that.
        foreach (string text in writer.texts.Keys)
        {
            // Counts bytes, not characters: "é" is one character but two bytes.
            WriteInt(to, Encoding.UTF8.GetByteCount(text));
            Encoding.UTF8.GetBytes(text, to);
        }

        to.Write(writer.rows.WrittenSpan);
    }

    public override void Int(string name, ref int value, string refersTo = "") => WriteInt(rows, value);

    public override void Long(string name, ref long value)
    {
        BinaryPrimitives.WriteInt64LittleEndian(rows.GetSpan(sizeof(long)), value);
        rows.Advance(sizeof(long));
    }

    public override void Float(string name, ref float value) => WriteInt(rows, BitConverter.SingleToInt32Bits(value));

    public override void Flag(string name, ref bool value) => rows.Write([value ? (byte)1 : (byte)0]);

    public override void Text(string name, ref string value, string refersTo = "")
    {
        // A new text gets the count before it is added: "a", "b", "a" are written as 0, 1, 0.
        if (!texts.TryGetValue(value, out int number))
            texts.Add(value, number = texts.Count);
        WriteInt(rows, number);
    }

    public override void Choice(string name, ref int value, Type enumeration) => WriteInt(rows, value);

    protected override int BeginRows(int count, KeyOrder order)
    {
        WriteInt(rows, count);
        return count;
    }

    private static void WriteInt(IBufferWriter<byte> to, int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(to.GetSpan(sizeof(int)), value);
        to.Advance(sizeof(int));
    }
}
