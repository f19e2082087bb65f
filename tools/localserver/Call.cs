namespace LocalServer;

/// <summary>One request as it arrived: its last path element, the rest of the address, and what came with it.</summary>
public sealed record Call(string Name, string Path, string Query, byte[] Body, string Cookie);

/// <summary>What goes back. A cookie opens or renews a session.</summary>
public sealed record Answer(int Status, byte[] Body, string ContentType = "application/json", string? Cookie = null);
