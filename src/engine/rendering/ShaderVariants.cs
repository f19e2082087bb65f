namespace Engine;

/// <summary>Shaders that are compiled when this list is loaded, so that no screen stops for them later.</summary>
public sealed class ShaderVariants : DataAsset
{
    public Shader?[] Shaders = [];

    protected internal override void OnLoaded()
    {
        foreach (var shader in Shaders)
        {
            if (shader != null && !shader.IsSupported)
                Log.Warning($"The shader {shader.Name} does not work on this device.");
        }
    }
}
