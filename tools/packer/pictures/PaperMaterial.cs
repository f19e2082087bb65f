using System;
using System.Numerics;
using System.Xml.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>The material of everything that is made of paper.</summary>
internal static class PaperMaterial
{
    internal const string Scenery = "Paper";

    /// <summary>Shown with or without an outline, and a little before what is as far away.</summary>
    internal const string Character = "PaperFigure";

    /// <param name="shader">Which of the two it is for.</param>
    /// <param name="texture">The asset path of what is printed on it, if anything is.</param>
    /// <param name="values">What differs from plain paper, by the names of the shader.</param>
    internal static XElement Describe(string shader, string? texture, params ReadOnlySpan<(string Name, Vector4 Value)> values)
    {
        var recipe = new XElement(nameof(MaterialRecipe), new XAttribute(nameof(MaterialRecipe.BuiltIn), shader));
        foreach (var (name, value) in values)
        {
            recipe.Add(new XElement(
                nameof(MaterialRecipe.Values),
                new XAttribute(nameof(MaterialValue.Name), name),
                new XAttribute(nameof(MaterialValue.Numbers), FormattableString.Invariant($"{value.X},{value.Y},{value.Z},{value.W}"))));
        }

        if (texture is not null)
        {
            recipe.Add(new XElement(
                nameof(MaterialRecipe.Textures),
                new XAttribute(nameof(MaterialTexture.Name), "_MainTex"),
                new XAttribute(nameof(MaterialTexture.Texture), texture)));
        }

        return recipe;
    }
}
