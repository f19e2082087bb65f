using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Loads what screens load most, through the loader of the screen, which then holds it. Without a loader, or when the load fails,
/// the answer is null. Pictures come with the texture that holds their alpha when the whole bundle is loaded.
/// </summary>
public static partial class LoadSupportUtility
{
    private const string AlphaSuffix = "__a";

    public static void LoadSprite(
        AssetLoader? loader,
        in AssetPath asset_path,
        AssetLoadFlag load_flag = AssetLoadFlag.LoadAllAssets,
        Action<Sprite?, Texture?>? on_complete = null) =>
        Load(loader, asset_path, load_flag, on_complete, GetAlphaFinder(asset_path));

    public static void LoadSprite(AssetLoader? loader, in AssetPath asset_path, bool find_alpha, Action<Sprite?, Texture?>? on_complete) =>
        LoadSprite(loader, asset_path, AlphaFlag(find_alpha), on_complete);

    public static void LoadTexture(
        AssetLoader? loader,
        in AssetPath asset_path,
        AssetLoadFlag load_flag = AssetLoadFlag.LoadAllAssets,
        Action<Texture?, Texture?>? on_complete = null) =>
        Load(loader, asset_path, load_flag, on_complete, FindAlpha);

    public static void LoadTexture(
        AssetLoader? loader, in AssetPath asset_path, bool find_alpha, Action<Texture?, Texture?>? on_complete) =>
            LoadTexture(loader, asset_path, AlphaFlag(find_alpha), on_complete);

    /// <summary>The sprites of an atlas of the user interface. Nobody is told when the load fails.</summary>
    public static void LoadAtlas(
        AssetLoader? loader,
        string? atlas_name,
        AssetLoadFlag load_flag = AssetLoadFlag.LoadAllAssets,
        Action<TextureSpriteList?>? on_complete = null)
    {
        if (loader == null || string.IsNullOrEmpty(atlas_name))
            on_complete?.Invoke(null);
        else
            loader.Load<TextureSpriteList>(
                UIAtlas.SpriteListPath(atlas_name), load_flag, () => on_complete?.Invoke(Loaded<TextureSpriteList>()));
    }

    /// <inheritdoc cref="LoadAtlas"/>
    public static void LoadSpriteFromAtlas(
        AssetLoader? loader,
        string? atlas_name,
        string? sprite_name,
        AssetLoadFlag load_flag = AssetLoadFlag.LoadAllAssets,
        Action<Sprite?, Texture?>? on_complete = null)
    {
        if (loader == null || string.IsNullOrEmpty(atlas_name) || string.IsNullOrEmpty(sprite_name))
        {
            on_complete?.Invoke(null, null);
            return;
        }

        LoadAtlas(loader, atlas_name, load_flag, list =>
        {
            var alpha = load_flag.HasFlag(AssetLoadFlag.LoadAllAssets) ? AssetLoadManager.current?.FindAlphaTexture() : null;
            on_complete?.Invoke(list != null ? list.Get(sprite_name) : null, alpha);
        });
    }

    /// <inheritdoc cref="LoadAtlas"/>
    public static void LoadSpriteFromAtlas(
        AssetLoader? loader, string? atlas_name, string? sprite_name, bool find_alpha, Action<Sprite?, Texture?>? on_complete) =>
        LoadSpriteFromAtlas(loader, atlas_name, sprite_name, AlphaFlag(find_alpha), on_complete);

    /// <summary>Nobody is told when the load fails.</summary>
    public static void LoadCsv(AssetLoader? loader, in AssetPath path, Action<TextAsset?>? on_complete)
    {
        if (loader == null)
            on_complete?.Invoke(null);
        else
            loader.Load<TextAsset>(path, 0, () => on_complete?.Invoke(Loaded<TextAsset>()));
    }

    /// <inheritdoc cref="LoadCsv(AssetLoader, in AssetPath, Action{TextAsset})"/>
    public static void LoadCsv(AssetLoader? loader, string category, string name, Action<TextAsset?>? on_complete) =>
        LoadCsv(loader, new AssetPath(AssetPacking.one, AssetEncrypt.xor, category, name), on_complete);

    /// <summary>
    /// Hands every line of a text to the caller, as a reader that stands at its first field, and says in the end whether there was one.
    /// </summary>
    public static void LoadCsv(AssetLoader? loader, string category, string name, Action<CsvReader>? on_line, Action<bool>? on_complete) =>
        LoadCsv(loader, category, name, text =>
        {
            if (text != null && on_line is not null)
                ReadLines(text.Text, on_line);
            on_complete?.Invoke(text != null);
        });

    /// <summary>Gives a picture that is there already. False when it has yet to be loaded.</summary>
    internal static bool TakeSprite(AssetLoader loader, in AssetPath asset_path, bool find_alpha, out Sprite? sprite, out Texture? alpha)
    {
        var load = loader.Take<Sprite>(asset_path, find_alpha);
        sprite = load?.GetAsset<Sprite>();
        alpha = find_alpha && sprite != null ? GetAlphaFinder(asset_path)(load!, sprite) : null;
        return load is not null;
    }

    internal static void ReadLines(string text, Action<CsvReader> on_line)
    {
        var reader = new CsvReader(text);
        while (!reader.isAllEnd)
        {
            on_line(reader);
            reader.NextLine();
        }
    }

    private static void Load<T>(
        AssetLoader? loader, in AssetPath path, AssetLoadFlag flag, Action<T?, Texture?>? on_complete,
        Func<AssetLoadObject, T, Texture?> findAlpha)
        where T : EngineObject
    {
        if (loader == null)
        {
            on_complete?.Invoke(null, null);
            return;
        }

        loader.Load<T>(
            path,
            flag,
            () =>
            {
                var asset = Loaded<T>();
                bool hasAlpha = asset != null && flag.HasFlag(AssetLoadFlag.LoadAllAssets);
                on_complete?.Invoke(asset, hasAlpha ? findAlpha(AssetLoadManager.current!, asset!) : null);
            },
            () => on_complete?.Invoke(null, null));
    }

    private static T? Loaded<T>() where T : EngineObject => AssetLoadManager.current?.GetAsset<T>();

    private static AssetLoadFlag AlphaFlag(bool find_alpha) => find_alpha ? AssetLoadFlag.LoadAllAssets : 0;

    private static Func<AssetLoadObject, Sprite, Texture?> GetAlphaFinder(in AssetPath path) =>
        path.packing == AssetPacking.one ? FindAlpha : FindNamedAlpha;

    private static Texture? FindAlpha(AssetLoadObject load, EngineObject picture) => load.FindAlphaTexture();

    /// <summary>A bundle of many pictures has as many alpha textures.</summary>
    private static Texture? FindNamedAlpha(AssetLoadObject load, Sprite sprite) =>
        load.FindAsset<Texture>(sprite.Texture.Name + AlphaSuffix);
}
