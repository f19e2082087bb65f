using System;
using Engine;

namespace Quarn;

/// <summary>Stands in for the platform's web view: pages of the web open in the system's browser, beside the game.</summary>
internal sealed class BrowserStandIn : INativeObject
{
    /// <summary>A page that is loaded answers whether a browser took it.</summary>
    public object? Call(string method, params object?[] arguments) =>
        method == "LoadURL" && arguments[0] is string url && url.StartsWith("http", StringComparison.OrdinalIgnoreCase)
            ? Machine.OpenAddress(url) : null;

    public void Dispose()
    {
    }
}
