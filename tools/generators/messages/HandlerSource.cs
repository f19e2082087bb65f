/*
 * Writes a packet handler whose switch goes from the message number to one virtual method for each
 * message of the family. A subclass overrides the methods it cares for; the rest answer true, as
 * does a number the family does not have.
 */
namespace Generators.Messages;

/// <summary>Writes the handler of a family: one method for each message, which a subclass may take up.</summary>
internal static class HandlerSource
{
    /// <summary>
    /// CommonMsgPackGen gives CommonMsgPackHandlerGen. The family's name must contain "MsgPackGen",
    /// or the handler would get the same name as the family's class.
    /// </summary>
    public static string NameOf(Family family) => family.Name.Replace("MsgPackGen", "MsgPackHandlerGen");

    public static string Write(Family family)
    {
        var text = new SourceText();
        text.Line("#nullable enable").Line("using Qel;").Line().Line("namespace Paperlight;").Line();
        text.Line(
            "/// <summary>Each method says whether its packet is consumed. The body is null where a packet carries another.</summary>");
        using (text.Block(
            $"public class {NameOf(family)}(PacketHub hub, PacketOwnerType ownerType, uint ownerId) : PacketHandler(hub, ownerType, ownerId)"))
        {
            using (text.Block("public override bool OnTryConsumePacket(Packet packet, bool hurry) => packet.Header.Index switch", "};"))
            {
                // The cast gives null when the data is of another class, so overriding methods
                // have to expect a null body.
                foreach (var message in family.Messages)
                    text.Line($"{message.Number} => OnRecv{message.Record.Name}(packet.Data as {message.FullName}, hurry),");
                text.Line("_ => true,");
            }
            foreach (var message in family.Messages)
                text.Line($"public virtual bool OnRecv{message.Record.Name}({message.FullName}? data, bool hurry) => true;");
        }
        return text.ToString();
    }
}
