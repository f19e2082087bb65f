/*
 * Finds overlay materials by name in two separate lists, one for cards and one for backgrounds,
 * giving null when there is no match.
 */
using System;
using Engine;

namespace Paperlight;

/// <summary>Materials that lie over cards and backgrounds, by name.</summary>
[Authored]
public class PyxMaterials
{
    public Material[] cardEffectMaterial = [];
    public Material[] bgEffectMaterial = [];

    public Material? GetCardEffectMaterial(string name) => Find(cardEffectMaterial, name);

    public Material? GetBGEffectMaterial(string name) => Find(bgEffectMaterial, name);

    /// <summary>
    /// An empty name gives null without a search. Otherwise the comparison is exact, including
    /// case, and the first of several equal names wins.
    /// </summary>
    private static Material? Find(Material[] materials, string name) =>
        name.Length == 0 ? null : Array.Find(materials, material => material.Name == name);
}
