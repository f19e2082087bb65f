using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Finds, shows and fills parts that a template may lack.</summary>
internal static class TemplateParts
{
    internal static void Show(SceneObject? part, bool b)
    {
        if (part != null)
            part.SetActive(b);
    }

    internal static void Show(Component? part, bool b)
    {
        if (part != null)
            part.SceneObject.SetActive(b);
    }

    internal static void Show<T>(T?[] parts, bool b) where T : Component
    {
        foreach (var part in parts)
            Show(part, b);
    }

    internal static void Show(SceneObject?[] parts, bool b)
    {
        foreach (var part in parts)
            Show(part, b);
    }

    /// <summary>What a template has put in another one's place.</summary>
    internal static T? Take<T>(TemplateLinker? linker) where T : Component =>
        linker != null && linker.instantiatedObject is { } copy ? copy.Get<T>() : null;

    /// <summary>What templates have put in the places of others. Those that are missing are left out.</summary>
    internal static void TakeAll<T>(Lenient.List<T> parts, TemplateLinker?[] linkers) where T : Component
    {
        parts.Clear();
        foreach (var linker in linkers)
        {
            if (Take<T>(linker).Alive is { } part)
                parts.Add(part);
        }
    }

    internal static bool IsShown(SceneObject? part) => part != null && part.Active;

    /// <summary>Where the language has rules for it, the lines are broken by them.</summary>
    internal static void Write(Text? text, string words)
    {
        if (text == null)
            return;
        if (text.Get<TextProhibition>().Alive is { } lines)
            lines.text = words;
        else
            text.Content = words;
    }

    internal static void Write(Text? text, long number, string pattern = "0") =>
        Write(text, number.ToString(pattern, CultureInfo.InvariantCulture));
}
