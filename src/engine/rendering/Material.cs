using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A shader with its values and keywords.</summary>
public sealed partial class Material : EngineObject
{
    private readonly HashSet<string> keywords = new(StringComparer.Ordinal);

    public Material(Shader? shader)
    {
        Shader = shader;
    }

    /// <summary>A copy that has the same values now and changes on its own from here on.</summary>
    public Material(Material original)
    {
        Name = original.Name;
        Shader = original.Shader;
        keywords.UnionWith(original.keywords);
        original.Properties.CopyTo(Properties);
    }

    public Shader? Shader { get; set; }

    public PropertyBlock Properties { get; } = new();

    public void EnableKeyword(string keyword) => keywords.Add(keyword);

    public void DisableKeyword(string keyword) => keywords.Remove(keyword);

    public bool IsKeywordEnabled(string keyword) => keywords.Contains(keyword);

    public float GetFloat(PropertyName name) => Properties.GetFloat(name);

    public int GetInt(PropertyName name) => Properties.GetInt(name);

    public Vector4 GetVector(PropertyName name) => Properties.GetVector(name);

    public Color GetColor(PropertyName name) => Properties.GetColor(name);

    public Texture? GetTexture(PropertyName name) => Properties.GetTexture(name);

    public void SetFloat(PropertyName name, float value) => Properties.SetFloat(name, value);

    public void SetInt(PropertyName name, int value) => Properties.SetInt(name, value);

    public void SetVector(PropertyName name, Vector4 value) => Properties.SetVector(name, value);

    public void SetColor(PropertyName name, Color value) => Properties.SetColor(name, value);

    public void SetMatrix(PropertyName name, Matrix4x4 value) => Properties.SetMatrix(name, value);

    public void SetTexture(PropertyName name, Texture? value) => Properties.SetTexture(name, value);

    internal override EngineObject CopyAsset() => new Material(this);
}
