using System;
using Engine;

namespace Quarn;

/// <summary>Stands in for the platform's web view: pages of the web open in the system's browser, beside the game.</summary>
internal sealed class BrowserStandIn : INativeObject
{
    public object? Call(string method, params object?[] arguments)
    {
        if (method == "LoadURL" && arguments[0] is string url && url.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            Machine.OpenAddress(url);
        return null;
    }

    public void Dispose()
    {
    }
}
