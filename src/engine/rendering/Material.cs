/*
 * Keeps a shader with its values, keywords and queue in a Content object, which the public members
 * read and write. Under makes materials that differ only in stencil and point to the same Content,
 * so a change through one shows in them all. For drawing, GetVariant turns the keywords into
 * shader bits and caches them until MarkStale or a change of the global keywords. The Find methods
 * resolve a value from the property block first, then the material, then the shader globals.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A shader with its values and keywords.</summary>
public sealed class Material : EngineObject
{
    internal const int TransparentQueue = 3000;
    internal const int FirstTransparentQueue = 2500;

    private const string MainTextureName = "_MainTex";

    private readonly Content content;

    public Material(Shader? shader)
    {
        content = new Content { Shader = shader };
    }

    /// <summary>A copy that has the same values now and changes on its own from here on.</summary>
    public Material(Material original)
        : this(original.Shader)
    {
        Name = original.Name;
        Stencil = original.Stencil;
        // Copies the nullable field rather than the property, so an unset queue stays unset and
        // the copy goes on following its shader.
        content.Queue = original.content.Queue;
        content.Keywords.UnionWith(original.content.Keywords);
        original.content.Properties.CopyTo(content.Properties);
    }

    private Material(Material original, StencilState stencil)
    {
        Name = original.Name;
        // Takes the reference, not a copy, while the name is taken just once: renaming the
        // original later does not reach this one.
        content = original.content;
        Stencil = stencil;
    }

    public Shader? Shader
    {
        get => content.Shader;
        set
        {
            content.Shader = value;
            // The cached bits were worked out by the former shader and mean nothing to the new
            // one.
            content.MarkStale();
        }
    }

    public int PassCount => Shader != null ? Shader.PassCount : 0;

    /// <summary>When it is drawn among things of the same sorting order; the shader's own number unless set.</summary>
    public int Queue
    {
        // A number set here wins, then the shader's, then 3000 when there is no shader.
        get => content.Queue ?? (Shader != null ? Shader.Queue : TransparentQueue);
        set => content.Queue = value;
    }

    public Texture? MainTexture
    {
        get => GetTexture(MainTextureName);
        set => SetTexture(MainTextureName, value);
    }

    public Color Color
    {
        get => GetColor("_Color");
        set => SetColor("_Color", value);
    }

    internal StencilState Stencil { get; private set; }

    /// <summary>Whether the material has this value, set or from its shader.</summary>
    public bool Has(PropertyName name) => content.Properties.Has(name) || (Shader != null && Shader.Defaults.Has(name));

    public void EnableKeyword(string keyword)
    {
        // Add returns false for a keyword that is already on, so enabling it again keeps the
        // cached variant.
        if (content.Keywords.Add(keyword))
            content.MarkStale();
    }

    public void DisableKeyword(string keyword)
    {
        if (content.Keywords.Remove(keyword))
            content.MarkStale();
    }

    public void SetKeyword(string keyword, bool isOn)
    {
        if (isOn)
            EnableKeyword(keyword);
        else
            DisableKeyword(keyword);
    }

    public float GetFloat(PropertyName name) => GetVector(name).X;

    public Color GetColor(PropertyName name)
    {
        var value = GetVector(name);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public Vector4 GetVector(PropertyName name)
    {
        // Looks only at the material and its shader's defaults; unlike FindVector it passes over
        // property blocks and globals.
        if (content.Properties.TryGetVector(name.Id, out var value))
            return value;
        return Shader != null ? Shader.Defaults.GetVector(name) : Vector4.Zero;
    }

    public Texture? GetTexture(PropertyName name) => content.Properties.GetTexture(name);

    public void SetFloat(PropertyName name, float value) => content.Properties.SetFloat(name, value);

    public void SetInt(PropertyName name, int value) => content.Properties.SetInt(name, value);

    public void SetColor(PropertyName name, Color value) => content.Properties.SetColor(name, value);

    public void SetVector(PropertyName name, Vector4 value) => content.Properties.SetVector(name, value);

    public void SetTexture(PropertyName name, Texture? value) => content.Properties.SetTexture(name, value);

    /// <summary>Which part of the texture is laid over the surface: texture coordinates times scale, plus offset.</summary>
    public void SetTextureFrame(PropertyName name, Vector2 scale, Vector2 offset) =>
        content.Properties.SetVector(PropertyName.FrameOf(name), new Vector4(scale, offset.X, offset.Y));

    /// <summary>
    /// The frame is one vector under a name derived from the texture's: scale (2, 1) with offset
    /// (0.5, 0) is kept as (2, 1, 0.5, 0). Unset, it gives scale one and offset zero, which leaves
    /// coordinates as they are.
    /// </summary>
    public (Vector2 Scale, Vector2 Offset) GetTextureFrame(PropertyName name) =>
        content.Properties.TryGetVector(PropertyName.FrameOf(name).Id, out var frame)
            ? (new Vector2(frame.X, frame.Y), new Vector2(frame.Z, frame.W))
            : (Vector2.One, Vector2.Zero);

    internal override EngineObject CopyAsset() => new Material(this);

    /// <summary>This material, drawn under a stencil: its values and keywords stay shared.</summary>
    internal Material Under(StencilState stencil)
    {
        // The list lies in the shared Content, so the same stencil gives the same instance even
        // when asked through another stencilled material. The given stencil replaces the present
        // one; they are not combined.
        foreach (var known in content.Stencilled)
        {
            if (known.Stencil == stencil)
                return known;
        }

        var made = new Material(this, stencil);
        content.Stencilled.Add(made);
        return made;
    }

    /// <summary>The bits of the shader's keywords that are on here or for all materials.</summary>
    internal uint GetVariant()
    {
        // Needs a shader whenever the bits must be worked out anew; Painter makes sure of one
        // before it calls this.
        if (content.VariantVersion != Shader.GlobalKeywordsVersion)
        {
            content.Variant = content.Shader!.VariantOf(content.Keywords);
            content.VariantVersion = Shader.GlobalKeywordsVersion;
        }

        return content.Variant;
    }

    /// <summary>Adds all that the shadow of something with this material depends on, but for its shape.</summary>
    internal void DescribeShadow(PropertyBlock? block, ref HashCode all)
    {
        all.Add(GetVariant());
        foreach (var pass in Shader!.Passes)
        {
            if (!pass.FillsShadows)
                continue;
            // A pass that follows the time makes the hash change along with DrawList.Picture;
            // others add a constant zero.
            all.Add(pass.FollowsTime ? DrawList.Picture : 0);
            pass.GetProgram(GetVariant()).Describe(this, block, ref all);
        }
    }

    internal Vector4 FindVector(int id, PropertyBlock? block, Vector4 fallback)
    {
        // The first source that knows the id wins: block, material, globals, shader defaults, and
        // the caller's fallback last.
        if (block is not null && block.TryGetVector(id, out var value))
            return value;
        if (content.Properties.TryGetVector(id, out value) || Shader.Globals.TryGetVector(id, out value))
            return value;
        return Shader != null && Shader.Defaults.TryGetVector(id, out value) ? value : fallback;
    }

    internal Matrix4x4 FindMatrix(int id, PropertyBlock? block)
    {
        if (block is not null && block.TryGetMatrix(id, out var value))
            return value;
        // Shader defaults are not asked for matrices; what nobody has set is the identity.
        return content.Properties.TryGetMatrix(id, out value) || Shader.Globals.TryGetMatrix(id, out value) ? value : Matrix4x4.Identity;
    }

    /// <summary>White when nothing is set; clear when what was set has been destroyed.</summary>
    internal Texture FindTexture(int id, PropertyBlock? block)
    {
        Texture? found = null;
        // The search ends at the first source that has the id, even if it holds null. The cast to
        // object tells a real null, which gives white, from a destroyed texture, which only the
        // engine's own comparison reports as null.
        if ((block is not null && block.TryGetTexture(id, out found)) || content.Properties.TryGetTexture(id, out found)
            || Shader.Globals.TryGetTexture(id, out found) || (Shader != null && Shader.Defaults.TryGetTexture(id, out found)))
            return (object?)found is null ? Texture.White : found == null ? PlainTextures.Clear : found;
        return Texture.White;
    }

    /// <summary>What a material shares with its likes under a stencil.</summary>
    private sealed class Content
    {
        internal readonly HashSet<string> Keywords = new(StringComparer.Ordinal);
        internal readonly PropertyBlock Properties = new();
        internal readonly List<Material> Stencilled = new();
        internal Shader? Shader;
        internal int? Queue;
        internal uint Variant;
        /// <summary>
        /// Differs from the global version at the start, so the first GetVariant works out the
        /// bits.
        /// </summary>
        internal int VariantVersion = -1;

        internal void MarkStale()
        {
            VariantVersion = -1;
            Drawing.MarkStale();
        }
    }
}
