using System;
using Engine.Testing;
using Paperlight.Tests.MasterData;
using Paperlight.Tests.UserData;

namespace Paperlight.Tests;

/// <summary>A player's data on a machine without files, with the tables that a test gives, at a time that stands still.</summary>
internal sealed class StoredPlayer : IDisposable
{
    public StoredPlayer(string utc = "2024-01-01T00:00:00", double hoursFromUtc = 9)
    {
        Clock = new DeviceClock(hoursFromUtc, utc);
        PlayerData.Store = Store;
    }

    public TestHost Host { get; } = new();

    public DiffResultDataManager Store { get; } = new();

    public TableSet Tables { get; } = new();

    public DeviceClock Clock { get; }

    /// <inheritdoc cref="TableSet.Add(string, string[])"/>
    public StoredPlayer Add(string file, params string[] lines)
    {
        Tables.Add(file, lines);
        return this;
    }

    public void Dispose()
    {
        PlayerData.Store = null;
        Store.Dispose();
        Tables.Dispose();
        Clock.Dispose();
        Host.Dispose();
    }
}
