/*
 * Enlarges the game's tables for the benchmarks by sending different visitors through a table's
 * Carry. ReadAll notes the values of an imported table with RecordedFields, carries the same table
 * again with RepeatedFields to overwrite it with repeated rows, and the constructor then stores it
 * packed and, through JsonFields, as JSON. Noting and refilling agree by order alone: within a row
 * both must step over the same values, or later fields get the wrong ones.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using Engine;
using Quarn;

namespace Paperlight.Benchmarks.Tables;

/// <summary>A table of the game with its rows many times over, each with texts of its own, packed and as JSON.</summary>
internal sealed class LargeTable
{
    private LargeTable(ITable table)
    {
        var packed = new ArrayBufferWriter<byte>();
        table.Pack(packed);
        Packed = packed.WrittenSpan.ToArray();
        var json = new MemoryStream();
        // Disposing the writer flushes it, so the stream may be read only after this block.
        using (var writer = new Utf8JsonWriter(json))
            table.Carry(new JsonFields(writer));
        Json = json.ToArray();
        Name = ((DataAsset)table).Name;
    }

    public string Name { get; }

    public byte[] Packed { get; }

    public byte[] Json { get; }

    public static IEnumerable<LargeTable> ReadAll(int times)
    {
        // Tables are made one at a time as the caller asks, and anew on each enumeration, so
        // callers keep the results.
        foreach (var table in ReadSources())
        {
            var rows = new RecordedFields();
            table.Carry(rows);
            table.Carry(new RepeatedFields(rows, times));
            yield return new LargeTable(table);
        }
    }

    /// <summary>The tables of the game as they are.</summary>
    public static IEnumerable<ITable> ReadSources()
    {
        foreach (string file in Directory.GetFiles(Find("")))
            yield return (ITable)new TableImporter().Import(file, File.ReadAllText(file))!;
    }

    /// <summary>Where a table is written.</summary>
    public static string Find(string name)
    {
        // Climbs from the program's own folder towards the root, whose Parent is null and ends the
        // search with the exception.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content/xor/one/container")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The benchmarks run outside of the repository.");
        return Path.Combine(folder.FullName, "content/xor/one/container", name);
    }

    /// <summary>Notes every value of a table in order.</summary>
    private sealed class RecordedFields : TableFields
    {
        /// <summary>
        /// How many lists of rows are open: 0 outside, 1 in the table's own rows, more in lists
        /// within a row.
        /// </summary>
        private int depth;

        /// <summary>
        /// Each value is boxed with its own type, and the refill must unbox it as exactly that
        /// type: a noted int cannot be cast to long.
        /// </summary>
        public List<object> Values { get; } = new();

        /// <summary>Where the values of each row begin.</summary>
        public List<int> Starts { get; } = new();

        public override void Int(string name, ref int value, string refersTo = "") => Values.Add(value);

        public override void Long(string name, ref long value) => Values.Add(value);

        public override void Float(string name, ref float value) => Values.Add(value);

        public override void Flag(string name, ref bool value) => Values.Add(value);

        public override void Text(string name, ref string value, string refersTo = "") => Values.Add(value);

        public override void Choice(string name, ref int value, Type enumeration) => Values.Add(value);

        protected override int BeginRows(int count, KeyOrder order)
        {
            // Only the counts of inner lists are noted, since the refill works out the outermost
            // count from Starts.
            if (depth++ > 0)
                Values.Add(count);
            return count;
        }

        protected override void BeginRow(int index)
        {
            if (depth == 1)
                Starts.Add(Values.Count);
        }

        protected override void EndRows() => depth--;
    }

    /// <summary>Fills a table with the noted rows again and again.</summary>
    private sealed class RepeatedFields(RecordedFields source, int times) : TableFields
    {
        private int depth;
        private int row;
        private int next;

        public override void Int(string name, ref int value, string refersTo = "") => value = IsKey(name) ? row : (int)Next();

        public override void Long(string name, ref long value) => value = (long)Next();

        public override void Float(string name, ref float value) => value = (float)Next();

        /// <summary>
        /// A flag outside the rows becomes false and takes no noted value. That shifts nothing
        /// within rows, as each outer row sets its own starting place.
        /// </summary>
        public override void Flag(string name, ref bool value) => value = depth > 0 && (bool)Next();

        public override void Text(string name, ref string value, string refersTo = "")
        {
            value = (string)Next();
            // "fire" in row 12 becomes "fire12", so that repeated rows do not share their texts;
            // an empty text stays empty.
            if (value.Length > 0)
                value += row;
        }

        public override void Choice(string name, ref int value, Type enumeration) => value = IsKey(name) ? row : (int)Next();

        /// <summary>
        /// With 30 noted rows and 100 times, the outermost list gets 3,000 rows; an inner list
        /// takes its noted count.
        /// </summary>
        protected override int BeginRows(int count, KeyOrder order) => depth++ == 0 ? source.Starts.Count * times : (int)Next();

        protected override void BeginRow(int index)
        {
            // Rows of an inner list read on from where the outer row has got to.
            if (depth > 1)
                return;
            row = index;
            // With 30 noted rows, row 31 starts again at the values of row 1.
            next = source.Starts[index % source.Starts.Count];
        }

        protected override void EndRows() => depth--;

        private object Next() => source.Values[next++];

        private bool IsKey(string name)
        {
            bool isKey = name == "key" && depth == 1;
            // Steps over the noted key, because the caller writes the row number instead and does
            // not call Next. It must therefore be asked just once for each field.
            next += isKey ? 1 : 0;
            return isKey;
        }
    }

    private sealed class JsonFields(Utf8JsonWriter json) : TableFields
    {
        /// <summary>
        /// Whether an object is open directly in the innermost open list.
        /// </summary>
        private bool isInRow;

        public override void Int(string name, ref int value, string refersTo = "") => json.WriteNumber(name, value);

        public override void Long(string name, ref long value) => json.WriteNumber(name, value);

        public override void Float(string name, ref float value) => json.WriteNumber(name, value);

        public override void Flag(string name, ref bool value)
        {
            // Outside a row there is no object to hold a property, and the writer would throw.
            if (isInRow)
                json.WriteBoolean(name, value);
        }

        public override void Text(string name, ref string value, string refersTo = "") => json.WriteString(name, value);

        public override void Choice(string name, ref int value, Type enumeration) => json.WriteNumber(name, value);

        protected override int BeginRows(int count, KeyOrder order)
        {
            if (isInRow)
                json.WritePropertyName("container");
            json.WriteStartArray();
            // Keeps the first inner row from closing the object of the row around it.
            isInRow = false;
            return count;
        }

        protected override void BeginRow(int index)
        {
            // A row is closed when the next one begins, or by EndRows for the last.
            if (isInRow)
                json.WriteEndObject();
            json.WriteStartObject();
            isInRow = true;
        }

        protected override void EndRows()
        {
            // Still false if the list had no rows, and then there is no object to close.
            if (isInRow)
                json.WriteEndObject();
            json.WriteEndArray();
            // After an inner list the object of the outer row is open again and can take further
            // fields.
            isInRow = true;
        }
    }
}
