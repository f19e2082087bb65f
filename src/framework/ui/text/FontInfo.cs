using Engine;

namespace Quarn;

/// <summary>Fonts whose bold letters are drawn as two normal ones side by side.</summary>
public class FontInfo : DataAsset
{
    public ParaBold[] paraBolds = [];

    /// <summary>The one in force. Without one bold letters are those of the font.</summary>
    public static FontInfo? current { get; set; }

    /// <summary>How far apart the two are drawn at a small and at a large size.</summary>
    [Authored]
    public class ParaBold
    {
        public Font? font;
        public float sizeS;
        public float offsetS;
        public float sizeL;
        public float offsetL;

        /// <summary>In between, and below the small size, it grows evenly with the size.</summary>
        public float GetOffset(float font_size)
        {
            if (font_size >= sizeL)
                return offsetL;
            float offset = offsetS + (font_size - sizeS) / (sizeL - sizeS) * (offsetL - offsetS);
            return offset > 0f ? offset : 0f;
        }
    }
}
