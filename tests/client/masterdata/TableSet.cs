using System;
using System.Collections.Generic;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.MasterData;

/// <summary>Tables written in a test, in force until it ends.</summary>
internal sealed class TableSet : IDisposable
{
    private readonly List<ISingletonAsset> tables = new();

    /// <summary>Takes "chara.csv" or the like and its lines.</summary>
    public TableSet Add(string file, params string[] lines)
    {
        var importer = new TableImporter();
        var table = importer.Import(file, string.Join('\n', lines));
        Assert.Empty(importer.Faults);
        Add(table!);
        return this;
    }

    public void Add(DataAsset table)
    {
        var singleton = (ISingletonAsset)table;
        singleton._SetInstance();
        tables.Add(singleton);
    }

    public void Dispose()
    {
        foreach (var table in tables)
            table._ClearInstance();
    }
}
