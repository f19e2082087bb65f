using System.Linq;

namespace Generators.Wire;

/// <summary>Writes the numbers, names and typed Sends of one server's calls.</summary>
internal static class CallsSource
{
    public static string Write(Schema schema, Server server)
    {
        var prefix = server.Name.ToUpperInvariant();
        var methods = prefix + "_PROTO_METHOD_DEF";
        var calls = server.Calls.OrderBy(call => call.Number).ToList();
        var count = calls.Last().Number + 1;
        var text = new SourceText();
        text.Line("#nullable enable").Line().Line("namespace proto;").Line();
        using (text.Block($"public partial class {server.Name}ProtoGen : ProtoGen<{server.Name}ProtoGen.{methods}>"))
        {
            using (text.Block($"public enum {methods}"))
            {
                foreach (var call in calls)
                    text.Line($"{call.Name.ToUpperInvariant()} = {call.Number},");
                text.Line($"sizeof_{methods} = {count},");
            }
            var names = Enumerable.Range(0, count).Select(number => calls.Find(call => call.Number == number)?.Name ?? "");
            text.Line("/// <summary>The last part of each call's address; empty where no call has the number.</summary>");
            using (text.Block($"public static readonly string[] {prefix}_PROTO_METHOD_NAME =", "};"))
            {
                foreach (var name in names)
                    text.Line($"\"{name}\",");
            }
            foreach (var call in calls.Where(call => !call.IsFrame))
                WriteSend(text, schema, call, $"{methods}.{call.Name.ToUpperInvariant()}");
            WriteForwarder(text, methods);
        }
        return text.ToString();
    }

    private static void WriteSend(SourceText text, Schema schema, Call call, string id)
    {
        var (send, receive) = (call.Name + "SendData", call.Name + "ReceiveData");
        text.Line($"public static int Send({send}? data, RecvSuccessCallback<{receive}>? recv_success_cb = null, " +
            $"RecvWarningCallback? recv_warning_cb = null)" +
            $" => Send(data, recv_success_cb, recv_warning_cb, {id}, {HasFields(schema, send)}, {HasFields(schema, receive)});");
    }

    private static void WriteForwarder(SourceText text, string methods)
    {
        text.Line("private static int Send<S, R>(S? data, RecvSuccessCallback<R>? success, RecvWarningCallback? warning, " +
            $"{methods} id, bool need_deserialize, bool need_serialize) where S : class, IRecord where R : class, IRecord, new()" +
            " => SendCall(data, id, (status, reply) => RecvCall(status, reply, success, warning, id, need_serialize), need_deserialize);");
    }

    private static string HasFields(Schema schema, string record) => schema.Record(record).Fields.Count > 0 ? "true" : "false";
}
