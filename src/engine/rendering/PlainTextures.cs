/*
 * Builds four one-pixel textures once, as static fields, and hands the same instances to everyone
 * who takes them directly or asks for them by name.
 */
namespace Engine;

/// <summary>Textures of a single pixel, which shaders find where nothing else is set.</summary>
internal static class PlainTextures
{
    internal static readonly Texture White = Make("White", new Color32(255, 255, 255));
    internal static readonly Texture Black = Make("Black", new Color32(0, 0, 0));
    internal static readonly Texture Gray = Make("Gray", new Color32(128, 128, 128));
    internal static readonly Texture Clear = Make("Clear", new Color32(0, 0, 0, 0));

    /// <summary>
    /// Matching is exact and case-sensitive: "white" finds White, while "White" or an unknown name
    /// gives null.
    /// </summary>
    internal static Texture? Find(string name) => name switch
    {
        "white" => White,
        "black" => Black,
        "gray" => Gray,
        "clear" => Clear,
        _ => null,
    };

    private static Texture Make(string name, Color32 color)
    {
        var made = new Texture(1, 1) { Name = name, KeepsPixels = true };
        made.SetPixels([color.R, color.G, color.B, color.A]);
        return made;
    }
}
