using System;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// One asset of an open bundle, which is made when it is first asked for and then remembered as long as somebody holds it.
/// </summary>
internal sealed class StoredAsset
{
    private readonly Archive archive;
    private readonly AssetKind? kind;
    private readonly WeakReference<EngineObject?> made = new(null);
    private Task<Content>? reading;
    private bool isBeingMade;

    internal StoredAsset(Archive archive, AssetEntry entry)
    {
        this.archive = archive;
        Entry = entry;
        kind = AssetKind.Find(entry.Type);
    }

    internal AssetEntry Entry { get; }

    /// <summary>The object, when it has been made and still exists.</summary>
    internal EngineObject? Made => made.TryGetTarget(out var asset) && asset != null ? asset : null;

    /// <summary>Whether all that is left to do needs the main thread.</summary>
    internal bool IsRead => reading is not { IsCompleted: false };

    internal bool Is(Type wanted) => kind is not null && kind.Class.IsAssignableTo(wanted);

    /// <summary>Begins to read the file on another thread.</summary>
    internal void BeginReading()
    {
        if (kind is not null)
            reading ??= Task.Run(Read);
    }

    /// <summary>Gives the one object of this asset, or null and a line in the log when it cannot be made.</summary>
    internal EngineObject? Get(AssetLoad load)
    {
        if (Made is { } existing)
            return existing;
        if (isBeingMade)
        {
            Log.Error($"{Entry.Path} needs itself.");
            return null;
        }

        isBeingMade = true;
        try
        {
            var asset = Make(load);
            made.SetTarget(asset);
            return asset;
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            Log.Error($"The {Entry.Type} {Entry.Path} cannot be loaded: {error.Message}");
            return null;
        }
        finally
        {
            isBeingMade = false;
            reading = null;
        }
    }

    private EngineObject Make(AssetLoad load)
    {
        var (asset, bytes) = reading is { } begun ? begun.GetAwaiter().GetResult() : Read();
        if (asset is { } finished)
            return Finish(finished);
        return Finish(
            kind!.Read is { } read ? read(bytes) : TemplateLoader.Load(Entry.Name, bytes, link => load.Find(this, link)?.Get(load)));
    }

    private Content Read()
    {
        byte[] bytes = archive.Read(Entry.File);
        return new Content(kind!.ReadsAnywhere ? kind.Read!(bytes) : null, bytes);
    }

    private EngineObject Finish(EngineObject asset)
    {
        if (asset is AssetRecipe recipe)
            asset = recipe.Make();
        // Shaders are found by a name of their own, objects in a tree too.
        if (asset is not (Shader or SceneObject))
            asset.Name = Entry.Name;
        if (asset is DataAsset data and IPackedAsset)
            data.Begin();
        return asset;
    }

    /// <summary>The asset, when it could be made beside the frames, or the bytes to make it from.</summary>
    private readonly record struct Content(EngineObject? Asset, byte[] Bytes);
}
