using System;
using System.Collections;
using Engine;
using Qel;

namespace Paperlight;

/// <summary>Whether a web page can be reached at all, before a page of the game is opened for it.</summary>
public partial class PageManager
{
    private const float DefaultTimeOut = 30f;

    public void CheckURLAccess(string url, Action<bool>? cb) => StartRoutine(DoCheckURLAccess(url, cb));

    public IEnumerator DoCheckURLAccess(string url, Action<bool>? cb)
    {
        using var request = new WebRequest(url) { TimeOut = HttpClient.isValid ? HttpClient.instance.timeoutTime : DefaultTimeOut };
        if (OutGameSettings.isValid)
            request.SetHeader("User-Agent", OutGameSettings.instance.webViewUserAgentAndroid);
        yield return request.Send();
        cb?.Invoke(request.Error is null);
    }
}
