/*
 * Fills the master data tables from the shipped files and adds the managers for cards, items and
 * decks to the stage's root. The stage must exist first; tests put player data into Store.
 */
using System;
using System.IO;
using Paperlight.Tests.MasterData;
using proto;
using Quarn;

namespace Paperlight.Tests.Shell;

/// <summary>The cards that the game comes with, on a stage whose pages show them.</summary>
internal sealed class ShippedCards : IDisposable
{
    private static readonly string[] parts = ["card", "chara", "skill", "item", "faction", "costume", "string"];

    private readonly TableSet tables = new();

    public ShippedCards(PageStage stage)
    {
        foreach (string file in Directory.GetFiles(Repository.Find("content/xor/one/container")))
        {
            // Any file whose name contains one of the parts is taken, wherever in the name it
            // stands.
            if (Array.Exists(parts, Path.GetFileName(file).Contains))
                tables.Add(Path.GetFileName(file), File.ReadAllLines(file));
        }

        PlayerData.Store = Store;
        stage.Root.Add<GlobalSettings>();
        stage.Root.Add<AssetLoadManager>();
        stage.Root.Add<ItemManager>();
        stage.Root.Add<RewardManager>();
        stage.Root.Add<CardManager>();
        stage.Root.Add<CardInventoryManager>();
        stage.Root.Add<DeckManager>();
    }

    public DiffResultDataManager Store { get; } = new();

    public void Dispose()
    {
        // The store is reachable through a static, so it is unhooked before it is disposed.
        PlayerData.Store = null;
        Store.Dispose();
        tables.Dispose();
    }
}
