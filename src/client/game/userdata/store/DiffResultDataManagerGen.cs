using System;
using Engine;

namespace proto;

/// <summary>
/// The player's data as the server last told it: single records, absent until they first come, and lists of rows. Every
/// difference that a reply carries is merged here before its caller hears of the reply.
/// </summary>
public partial class DiffResultDataManagerGen
{
    private const int AlreadyAsked = -1;
    private const int Pages = 1;

    private bool _getOnceExecuted;

    public DiffResultDataManagerGen()
    {
        AddReceivers();
        CreateLists();
    }

    /// <summary>Hears of no further difference. The data stays.</summary>
    public void Dispose() => RemoveReceivers();

    /// <summary>Asks for everything, once in the life of a store.</summary>
    public void SendGetOnceDiffResultAll(SocialsvProtoGen.RecvSuccessCallback<GetOnceDiffResultAll2ReceiveData>? recv_success_cb,
        SocialsvProtoGen.RecvWarningCallback? recv_warning_cb)
    {
        if (_getOnceExecuted)
        {
            recv_warning_cb?.Invoke(AlreadyAsked, "get once executed!");
            return;
        }
        _getOnceExecuted = true;
        _SendGetOnceDiffResultAll(Pages, recv_success_cb, recv_warning_cb);
    }

    /// <summary>The last page has the number 0.</summary>
    private void _SendGetOnceDiffResultAll(int pages,
        SocialsvProtoGen.RecvSuccessCallback<GetOnceDiffResultAll2ReceiveData>? recv_success_cb,
        SocialsvProtoGen.RecvWarningCallback? recv_warning_cb)
    {
        pages--;
        SocialsvProtoGen.Send(new GetOnceDiffResultAll2SendData { idx = pages }, data =>
        {
            if (pages > 0)
                _SendGetOnceDiffResultAll(pages, recv_success_cb, recv_warning_cb);
            else
                recv_success_cb?.Invoke(data);
        }, recv_warning_cb);
    }

    private static void Set<T>(ref T member, object value)
    {
        if (value is T fitting)
            member = fitting;
        else
            Log.Error($"The player's data takes a {typeof(T).Name} here, not a {value?.GetType().Name ?? "null"}.");
    }
}
