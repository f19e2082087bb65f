/*
 * Hands the plug-in one texture with its size, then has the base class place and show the view;
 * only the first setup counts, so after an earlier InitAndSettings the call from OnStarted changes
 * nothing.
 */
using Engine;

namespace Quarn;

/// <summary>A picture that the platform shows.</summary>
public sealed class QrnImageView : QrnPlatformView
{
    public Texture? texture;

    /// <summary>The part of it that shows; an empty one stands for the whole.</summary>
    public Rect textureRect;

    protected override string PluginClass => "jp.corvane.quarn.QrnImageViewPlugin";

    public bool Init() => InitAndSettings(texture, textureRect, manualWidth, manualHeight);

    public bool InitAndSettings(Texture? _texture, Rect texture_rect, int manual_width = 0, int manual_height = 0, bool is_show = true)
    {
        if (!InitPlugin())
            return false;
        texture = _texture;
        textureRect = texture_rect;
        if (texture != null)
            Call("Init", texture, WidthOf(texture, textureRect), HeightOf(texture, textureRect));
        InitCommonParam(manual_width, manual_height, is_show);
        return true;
    }

    /// <summary>
    /// Below 1 the texture's own width is taken, otherwise the fraction is cut: on a texture 128
    /// wide, 0.5 gives 128 and 64.9 gives 64.
    /// </summary>
    internal static int WidthOf(Texture texture, Rect part) => part.Width >= 1f ? (int)part.Width : texture.Width;

    internal static int HeightOf(Texture texture, Rect part) => part.Height >= 1f ? (int)part.Height : texture.Height;

    protected override void OnStarted() => Init();
}
