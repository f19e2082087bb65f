using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>How something is drawn: passes of GLSL with their states, in variants by keyword.</summary>
public sealed class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader> known = new(StringComparer.Ordinal);
    private static readonly HashSet<string> globalKeywords = new(StringComparer.Ordinal);

    private readonly ShaderSource source;
    private readonly ShaderPass[] passes;

    private Shader(ShaderSource source)
    {
        this.source = source;
        Name = source.Name;
        ClippingBit = BitOf("CLIPPING");
        CutoutBit = BitOf("CUTOUT");
        PlainBit = BitOf("PLAIN");
        passes = source.Passes.Select(pass => new ShaderPass(this, source, pass)).ToArray();
        FillsShadows = source.Passes.Exists(static pass => pass.FillsShadows);
    }

    /// <summary>Values that every shader finds unless its material has its own.</summary>
    public static PropertyBlock Globals { get; } = new();

    public int PassCount => passes.Length;

    /// <summary>Whether every pass compiles on this device.</summary>
    public bool IsSupported => !Gpu.IsOpen || passes.All(pass => pass.Compiles);

    internal static int GlobalKeywordsVersion { get; private set; }

    internal int Queue => source.Queue;

    /// <summary>Whether what is drawn with it can cast a shadow.</summary>
    internal bool FillsShadows { get; }

    internal PropertyBlock Defaults => source.Defaults;

    internal string[] Keywords => source.Keywords;

    internal ReadOnlySpan<ShaderPass> Passes => passes;

    /// <summary>The variant for what has a clip rectangle.</summary>
    internal uint ClippingBit { get; }

    /// <summary>The variant for what cuts out the shape of a mask.</summary>
    internal uint CutoutBit { get; }

    /// <summary>The variant for what has no picture, only colours.</summary>
    internal uint PlainBit { get; }

    /// <summary>The loaded shader of this name, or the one that is built in: into the engine, or as the asset "Shaders/NAME".</summary>
    public static Shader? Find(string name)
    {
        if (known.TryGetValue(name, out var shader) && shader != null)
            return shader;
        if (BuiltIn.Read(name) is { } text)
            return Load(text);
        return Resources.Find(new AssetNeed($"Shaders/{name}", nameof(Shader)))?.Get(new AssetLoad()) as Shader;
    }

    /// <summary>
    /// Takes up a shader file, after which it is found by its name. Throws <see cref="InvalidDataException"/> when the file is none.
    /// </summary>
    public static Shader Load(string text)
    {
        var shader = new Shader(ShaderSource.Read(text));
        known[shader.Name] = shader;
        return shader;
    }

    /// <summary>Switches a keyword on for all materials.</summary>
    public static void EnableKeyword(string keyword)
    {
        if (globalKeywords.Add(keyword))
            MarkKeywordsStale();
    }

    public static void DisableKeyword(string keyword)
    {
        if (globalKeywords.Remove(keyword))
            MarkKeywordsStale();
    }

    public static void SetKeyword(string keyword, bool isOn)
    {
        if (isOn)
            EnableKeyword(keyword);
        else
            DisableKeyword(keyword);
    }

    public static bool IsKeywordEnabled(string keyword) => globalKeywords.Contains(keyword);

    internal static void Reset()
    {
        Globals.Clear();
        globalKeywords.Clear();
        GlobalKeywordsVersion++;
        known.Clear();
    }

    /// <summary>One bit for each of the shader's keywords that is on.</summary>
    internal uint VariantOf(HashSet<string> keywords)
    {
        uint bits = 0;
        for (int i = 0; i < Keywords.Length; i++)
        {
            if (keywords.Contains(Keywords[i]) || globalKeywords.Contains(Keywords[i]))
                bits |= 1u << i;
        }

        return bits;
    }

    protected override void OnReleased()
    {
        if (known.TryGetValue(Name, out var current) && ReferenceEquals(current, this))
            known.Remove(Name);
        foreach (var pass in passes)
            pass.Free();
    }

    private static void MarkKeywordsStale()
    {
        GlobalKeywordsVersion++;
        Drawing.MarkStale();
    }

    private uint BitOf(string keyword)
    {
        int index = Array.IndexOf(Keywords, keyword);
        return index < 0 ? 0 : 1u << index;
    }

    /// <summary>The engine's own shaders, which lie in the assembly.</summary>
    internal static class BuiltIn
    {
        internal static string? Read(string name)
        {
            using var stream = typeof(Shader).Assembly.GetManifestResourceStream($"shaders/{name.ToLowerInvariant()}.glsl");
            if (stream is null)
                return null;
            using var reader = new StreamReader(stream);
            return reader.ReadToEnd();
        }
    }
}
