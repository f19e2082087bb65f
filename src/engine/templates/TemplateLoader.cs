using System;
using System.IO;

namespace Engine;

/// <summary>Makes templates and data assets out of their packed form.</summary>
public static class TemplateLoader
{
    /// <summary>
    /// Gives a template tree or a data asset. Assets are asked for by path and type; one that is not found is logged
    /// and leaves its field empty. Damaged bytes are an <see cref="InvalidDataException"/>.
    /// </summary>
    public static EngineObject Load(string name, byte[] packed, Func<AssetLink, EngineObject?> findAsset)
    {
        try
        {
            return new PackedReader(name, packed, findAsset).Read();
        }
        catch (Exception error) when (error is not (InvalidDataException or OutOfMemoryException))
        {
            throw new InvalidDataException($"The template {name} cannot be read: {error.Message}", error);
        }
    }
}
