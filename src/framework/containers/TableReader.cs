/*
 * Rebuilds a table from a byte array in one forward pass. The constructor takes the shape number
 * and the pool of texts, which leaves the position at the first column; the table's Carry then
 * calls back column by column, and each call takes its bytes from there. The bytes name no
 * columns, so Carry must ask in the order and types used for writing.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.Text;

namespace Quarn;

/// <summary>Fills a table from the form that <see cref="TableWriter"/> writes.</summary>
public sealed class TableReader : TableFields
{
    private readonly byte[] data;
    private readonly string[] texts;
    private int position;

    private TableReader(byte[] data, int shape)
    {
        this.data = data;
        if (ReadInt() != shape)
            throw new InvalidDataException("its columns are those of another build");
        texts = new string[ReadCount()];
        for (int i = 0; i < texts.Length; i++)
            texts[i] = Encoding.UTF8.GetString(Take(ReadCount()));
    }

    public static void Read(ITable table, byte[] data)
    {
        // The constructor runs before Carry, so a wrong shape leaves the table as it was, while a
        // failure further on leaves it partly filled.
        try
        {
            table.Carry(new TableReader(data, table.Shape));
        }
        catch (Exception error) when (error is ArgumentException or IndexOutOfRangeException or InvalidDataException)
        {
            throw new InvalidDataException($"{table.GetType().Name} cannot be read: {error.Message}", error);
        }
    }

    public override void Int(string name, ref int value, string refersTo = "") => value = ReadInt();

    public override void Long(string name, ref long value) => value = BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public override void Float(string name, ref float value) => value = BitConverter.Int32BitsToSingle(ReadInt());

    public override void Flag(string name, ref bool value) => value = Take(1)[0] != 0;

    /// <summary>
    /// A number outside the pool raises IndexOutOfRangeException, which Read turns into
    /// InvalidDataException.
    /// </summary>
    public override void Text(string name, ref string value, string refersTo = "") => value = texts[ReadInt()];

    public override void Choice(string name, ref int value, Type enumeration) => value = ReadInt();

    protected override int BeginRows(int count, KeyOrder order) => ReadCount();

    /// <summary>A damaged number must not ask for more memory than the table can fill.</summary>
    private int ReadCount()
    {
        int count = ReadInt();
        // As uint a negative count becomes huge, so one comparison refuses -1 and, with 10 bytes
        // left, 11.
        return (uint)count <= (uint)(data.Length - position) ? count : throw new InvalidDataException("it is damaged");
    }

    private int ReadInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    private ReadOnlySpan<byte> Take(int length)
    {
        var taken = data.AsSpan(position, length);
        position += length;
        return taken;
    }
}
