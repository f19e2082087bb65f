/*
 * Sends the plug-in a size with each texture that is set, then this object's name, and leaves
 * placing and showing to the base class. Clicks come back through OnNativeCall and end in cbClick.
 * Setup happens once: through an earlier call of Init or InitAndSettings, or else in OnStarted
 * with the fields as they stand.
 */
using System;
using Engine;

namespace Quarn;

/// <summary>A button that the platform shows, with a picture for each of its two states.</summary>
public sealed class QrnButtonView : QrnPlatformView, INativeListener
{
    public const int TEXTURE_ARRAY_NUM = 2;

    public Texture?[] textureArray = new Texture?[TEXTURE_ARRAY_NUM];

    /// <summary>The parts of them that show; an empty one stands for the whole.</summary>
    public Rect[] textureRectArray = new Rect[TEXTURE_ARRAY_NUM];

    public Action? cbClick { get; set; }

    protected override string PluginClass => "jp.corvane.quarn.QrnButtonViewPlugin";

    public bool Init() => InitAndSettings(textureArray, textureRectArray, manualWidth, manualHeight);

    /// <summary>
    /// Both arrays need at least TEXTURE_ARRAY_NUM entries, as the loop indexes them. Once set up,
    /// it returns false and leaves the fields untouched.
    /// </summary>
    public bool InitAndSettings(
        Texture?[] _texture_array, Rect[] _texture_rect_array, int manual_width = 0, int manual_height = 0, bool is_show = true)
    {
        if (!InitPlugin())
            return false;
        textureArray = _texture_array;
        textureRectArray = _texture_rect_array;
        for (int i = 0; i < TEXTURE_ARRAY_NUM; i++)
        {
            var (texture, part) = (textureArray[i], textureRectArray[i]);
            if (texture != null)
                Call("SetTexture", i, texture, QrnImageView.WidthOf(texture, part), QrnImageView.HeightOf(texture, part));
        }

        Call("Init", Name);
        InitCommonParam(manual_width, manual_height, is_show);
        return true;
    }

    public void OnClick(string msg) => cbClick?.Invoke();

    /// <summary>
    /// Compares with the method's name, so renaming OnClick also changes which operation is
    /// answered.
    /// </summary>
    void INativeListener.OnNativeCall(string operation, string text)
    {
        if (operation == nameof(OnClick))
            OnClick(text);
    }

    protected override void OnStarted() => Init();
}
