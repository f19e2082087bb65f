using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Finds the parts of shows that come from templates of their own.</summary>
internal static class StagingParts
{
    /// <summary>Those that are missing are left out.</summary>
    internal static void Fill<T>(List<T> parts, TemplateLinker?[] links) where T : Component
    {
        parts.Clear();
        foreach (var link in links)
        {
            if (TemplateParts.Take<T>(link) is { } part && part != null)
                parts.Add(part);
        }
    }
}
