using System;
using System.Collections;
using Engine;
using Quarn;

namespace Qel;

/// <summary>Gives the HTTP client one request after the other, each when the one before has been answered.</summary>
public class HttpSendQueue
{
    private readonly SendItemList queue = new();
    private readonly Wait idle = Wait.While(() => HttpClient.instance.isBusy);
    private IEnumerator? sending;

    /// <summary>Called right before a request goes out; gives the body to send.</summary>
    public Func<UriInfo, string, string> OnPreSend { get; set; } = (_, body) => body;

    public bool isBusy => queue.Count > 0;

    public static void PoolDeleteAll() => ObjectPool<SendItem>.DeleteAllObjects();

    /// <summary>Takes the address over. <paramref name="dropped"/> is called when the request is given up without a reply.</summary>
    public int SendPost(ref UriInfo? uri, string send_data, HttpClient.ICrypt? crypt, HttpClient.RecvFunc recv_func, Action? dropped = null)
    {
        var item = SendItem.Get();
        (item.uri, item.send_data, item.recv_func, item.crypt, item.dropped) = (uri, send_data, recv_func, crypt, dropped);
        uri = null;
        queue.Add(item);
        return 0;
    }

    public int SendPost(ref UriInfo? uri, string send_data, HttpClient.RecvFunc recv_func) => SendPost(ref uri, send_data, null, recv_func);

    /// <summary>Called once a frame.</summary>
    public void Poll()
    {
        if (queue.Count == 0 || !HttpClient.isValid || (sending is not null && !idle.IsOver))
            return;
        sending ??= SendFront();
        if (!sending.MoveNext())
            sending = null;
    }

    /// <summary>Gives up what waits. A request that the HTTP client has already goes on.</summary>
    public void Clear()
    {
        sending = null;
        while (queue.Count > 0)
        {
            var dropped = queue.datas[0].uri is null ? null : queue.datas[0].dropped;
            RemoveFront();
            dropped?.Invoke();
        }
    }

    private IEnumerator SendFront()
    {
        var item = queue.datas[0];
        if (!idle.IsOver)
            yield return idle;
        var body = OnPreSend(item.uri!, item.send_data);
        var (recv, client) = (item.recv_func!, HttpClient.instance);
        if (client.SendPost(ref item.uri, body, item.crypt, recv, item.dropped) != 0)
            client.Fail(recv, "The request could not be sent.");
        if (!idle.IsOver)
            yield return idle;
        RemoveFront();
    }

    private void RemoveFront()
    {
        var item = queue.datas[0];
        queue.RemoveAt(0);
        SendItem.Release(ref item!);
    }

    /// <summary>One request that waits.</summary>
    public class SendItem : PoolableObject<SendItem>
    {
        /// <summary>Null once the HTTP client has it.</summary>
        public UriInfo? uri;
        public string send_data = "";
        public HttpClient.RecvFunc? recv_func;
        public HttpClient.ICrypt? crypt;
        public Action? dropped;

        public override void OnPool()
        {
            UriInfo.Release(ref uri);
            send_data = "";
            recv_func = null;
            crypt = null;
            dropped = null;
        }
    }

    public class SendItemList : Lenient.EqualsList<SendItem>
    {
        public override bool Equals(in SendItem a, in SendItem b) => ReferenceEquals(a, b);
    }
}
