using System;
using Engine;

namespace Quarn;

/// <summary>The materials that all graphics share: one for each shader, and one more of each for what soft masks clip.</summary>
public static class UIMaterials
{
    /// <summary>By type, less one.</summary>
    private static readonly string[] shaderNames =
    [
        "Hidden/Quarn/UI/AlphaBlend",
        "Hidden/Quarn/UI/Font",
        "Hidden/Quarn/UI/SplitAlphaBlend",
        "Hidden/Quarn/UI/AddAttenuation",
        "Hidden/Quarn/UI/Opaque",
        "Hidden/Quarn/UI/Additive",
        "Hidden/Quarn/UI/SolidColor",
        "Hidden/Quarn/UI/Bokeh",
        "Hidden/Quarn/UI/SplitAlphaBlendOneTexU",
        "Hidden/Quarn/UI/SplitAlphaBlendOneTexV",
    ];

    private static readonly Material?[] materials = new Material?[shaderNames.Length * 2];

    public enum Type
    {
        /// <summary>Whatever the asking class draws with.</summary>
        Default = 0,

        Basic = 1,
        Font = 2,

        /// <summary>Colours from one texture, alpha from another.</summary>
        SplitAlpha = 3,

        /// <summary>Pictures of 3D scenes, whose light adds to what lies behind.</summary>
        Monitor = 4,

        Opaque = 5,
        Additive = 6,
        SolidColor = 7,
        Bokeh = 8,

        /// <summary>Colours and alpha from the same texture.</summary>
        SplitAlphaOneTexU = 9,
        SplitAlphaOneTexV = 10,
    }

    /// <summary>Gives out the clipping variants only.</summary>
    public static bool forceClipping { get; set; }

    /// <param name="type">The shader.</param>
    /// <param name="clipping">For a graphic that soft masks clip.</param>
    /// <param name="defaultType">Stands in for <see cref="Type.Default"/>.</param>
    public static Material Get(Type type, bool clipping, Type defaultType)
    {
        if (type == Type.Default)
            type = defaultType;
        clipping |= forceClipping;
        ref var shared = ref materials[((int)type - 1) * 2 + (clipping ? 1 : 0)];
        if (shared == null)
            shared = Create(type, clipping);
        if (shared.Shader == null)
            shared.Shader = Find(type);
        return shared;
    }

    public static Material Create(Type type, bool clipping)
    {
        var made = new Material(Find(type)) { Name = type.ToString() };
        if (clipping)
            made.EnableKeyword("CLIPPING");
        return made;
    }

    private static Shader? Find(Type type) => Shader.Find(shaderNames[(int)type - 1]);
}
