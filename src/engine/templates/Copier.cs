using System;

namespace Engine;

/// <summary>Makes live copies of templates, objects and assets.</summary>
internal static class Copier
{
    internal static T Copy<T>(T original, Transform? parent) where T : EngineObject =>
        throw new NotSupportedException($"{original} cannot be copied yet.");
}
