using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Finds the parts of shows that come from templates of their own.</summary>
internal static class StagingParts
{
    /// <summary>Null where the template has no such part.</summary>
    internal static T? Get<T>(TemplateLinker? link) where T : Component =>
        link != null && link.instantiatedObject is { } copy && copy != null ? copy.Get<T>() : null;

    /// <summary>Those that are missing are left out.</summary>
    internal static void Fill<T>(List<T> parts, TemplateLinker?[] links) where T : Component
    {
        parts.Clear();
        foreach (var link in links)
        {
            if (Get<T>(link) is { } part && part != null)
                parts.Add(part);
        }
    }
}
