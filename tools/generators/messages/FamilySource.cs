/*
 * Writes one partial class for a family, with the header, records and messages as classes nested
 * in it. The look-ups at its top go from a message number to the class, its packet constants or a
 * new piece of data. RecordSource fills in the fields and the packing of each nested class, while
 * this code adds the class heads and what is particular to headers and messages.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators.Messages;

/// <summary>Writes the class of a family: its records, its messages, and what it answers about their numbers.</summary>
internal static class FamilySource
{
    public static string Write(Schema schema, Family family)
    {
        var text = new SourceText();
        text.Line("using System;").Line("using System.Collections.Generic;").Line("using MessagePack;").Line("using Qel;").Line();
        text.Line("namespace Paperlight;").Line();
        using (text.Block($"public partial class {family.Name} : IMsgPackGen"))
        {
            // A catalogue answers for the messages of all families, though only its own are nested
            // in it. FullName names the family too, so the others can be reached from here.
            WriteLookUps(text, (family.IsCatalogue ? schema.AllMessages : family.Messages).ToList());
            if (family.Header is not null)
                WriteHeader(text, schema, family.Header);
            foreach (var record in family.Records)
                WriteRecord(text, schema, record);
            foreach (var message in family.Messages)
                WriteMessage(text, schema, message);
        }
        return text.ToString();
    }

    /// <summary>
    /// The last text of each look-up is the answer for unknown numbers. A literal 0 converts to any
    /// enum, so it serves for the three packet constants.
    /// </summary>
    private static void WriteLookUps(SourceText text, List<Message> messages)
    {
        WriteLookUp(text, messages, "Type", "GetType", "null", message => $"typeof({message.FullName})");
        WriteLookUp(text, messages, "PacketType", "GetPacketType", "0", message => message.FullName + ".PACKET_TYPE");
        WriteLookUp(text, messages, "PacketLine", "GetPacketLine", "0", message => message.FullName + ".PACKET_LINE");
        WriteLookUp(text, messages, "PacketAttr", "GetPacketAttr", "0", message => message.FullName + ".PACKET_ATTR");
        WriteLookUp(text, messages, "IMsgPackData", "CreateData", "null", message => message.FullName + ".Get()");
        using (text.Block("public static void _ReleaseData(ref IMsgPackData data)"))
        {
            // Data that is null or has a number this class does not know is left with the caller.
            // Otherwise it goes back to its pool and the caller's reference is cleared, so that it
            // is not used again from there.
            text.Line("if (data is null || _GetType(data.Index) is null)").Line("    return;");
            text.Line("data.ReturnToPool();").Line("data = null;");
        }
        text.Line("public void ReleaseData(ref IMsgPackData data) => _ReleaseData(ref data);");
        // Each family hands out the same header class, named outright here, so
        // CommonMsgPackGen.Header must exist for the generated code to compile.
        text.Line("public IMsgPackHeader CreateHeader() => CommonMsgPackGen.Header.Get();");
        using (text.Block("public void ReleaseHeader(ref IMsgPackHeader header)"))
        {
            text.Line("header?.ReturnToPool();").Line("header = null;");
        }
    }

    private static void WriteLookUp(
        SourceText text, List<Message> messages, string type, string method, string none, Func<Message, string> answer)
    {
        // Each question gets two methods: a static one with an underscore that holds the switch,
        // and an instance one that passes on to it, as in GetType and _GetType.
        text.Line($"public {type} {method}(uint index) => _{method}(index);");
        using (text.Block($"public static {type} _{method}(uint index) => index switch", "};"))
        {
            // Two arms with the same number would not compile; Schema.Parse has refused such
            // numbers before this runs.
            foreach (var message in messages)
                text.Line($"{message.Number} => {answer(message)},");
            text.Line($"_ => {none},");
        }
    }

    private static void WriteHeader(SourceText text, Schema schema, Record header)
    {
        using (text.Block($"public class {header.Name} : PoolableMsgPackHeader<{header.Name}>"))
        {
            // The base class is answered through properties, while RecordSource packs the fields
            // behind them. For owner_type both the field owner_type and the property OwnerType are
            // written.
            foreach (var field in header.Fields)
                text.Line($"public override {field.Type} {Property(field.Name)} {{ get => {field.Name}; set => {field.Name} = value; }}");
            text.Line("public override void OnPool() => Clear();");
            new RecordSource(text, schema, header).Write("public override");
        }
    }

    /// <summary>owner_type gives OwnerType.</summary>
    private static string Property(string field) =>
        string.Concat(field.Split('_').Select(word => char.ToUpperInvariant(word[0]) + word.Substring(1)));

    private static void WriteRecord(SourceText text, Schema schema, Record record)
    {
        // A record with a base gets an empty subclass, which gives the base's code a name within
        // the family. It has no fields from the schema, so RecordSource is not used.
        if (record.Base is not null)
        {
            text.Line($"public class {record.Name} : {record.Base};");
            return;
        }
        // A plain record implements an interface and has nothing to override, unlike headers and
        // messages, whose bases declare the packing methods.
        using (text.Block($"public class {record.Name} : IMsgPackRecord"))
            new RecordSource(text, schema, record).Write("public");
    }

    private static void WriteMessage(SourceText text, Schema schema, Message message)
    {
        var name = message.Record.Name;
        using (text.Block($"public class {name} : PoolableMsgPackData<{name}>"))
        {
            // The constants let the look-ups answer without an instance; the properties below give
            // the same values for an object known only by its base.
            text.Line($"public const uint INDEX = {message.Number};");
            text.Line($"public const PacketType PACKET_TYPE = PacketType.{message.Kind};");
            text.Line($"public const PacketLine PACKET_LINE = PacketLine.{message.Line};");
            text.Line($"public const PacketAttr PACKET_ATTR = PacketAttr.{message.Attribute};");
            text.Line("public override uint Index => INDEX;");
            text.Line("public override PacketType packetType => PACKET_TYPE;");
            text.Line("public override PacketLine packetLine => PACKET_LINE;");
            text.Line("public override PacketAttr packetAttr => PACKET_ATTR;");
            text.Line("public override void OnPool() => Clear();");
            new RecordSource(text, schema, message.Record).Write("public override");
        }
    }
}
