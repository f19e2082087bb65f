using System;
using System.Collections.Generic;
using proto;

namespace Paperlight.Tests.Net;

/// <summary>A social server that keeps everybody waiting until a test answers.</summary>
internal sealed class PatientServer : IDisposable
{
    private readonly Queue<Qel.HttpClient.RecvFunc> waiting = new();
    private string asked = "";

    public PatientServer() => SocialsvProtoGen.onSendCall += Receive;

    /// <summary>What it was asked since the last call.</summary>
    public string Take()
    {
        string text = asked;
        asked = "";
        return text;
    }

    /// <summary>Answers whoever has waited longest.</summary>
    public void Answer(string reply = "{}") => waiting.Dequeue()(200, "\n" + reply);

    public void Refuse(SvErr error) => waiting.Dequeue()(403, $$"""{"err_no":{{(int)error}}}""");

    public void Dispose() => SocialsvProtoGen.onSendCall -= Receive;

    private int Receive(string body, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF id, Qel.HttpClient.RecvFunc reply)
    {
        asked += $"{id}{body}";
        waiting.Enqueue(reply);
        return 0;
    }
}
