/*
 * Recolours the text on its own object whenever the followed toggle changes, and once on creation,
 * by picking the on or off half of each colour pair.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Gives a text other colours while a toggle is on.</summary>
public class ToggleTextColorChanger : Component
{
    /// <inheritdoc cref="ToggleImageChanger.tgl_TargetToggle"/>
    public ToggleEx? tgl_TargetToggle;

    public TextColor textColor = new();
    public TextColor gradientColor = new();
    /// <summary>
    /// Black at alpha 200 of 255 in both states, unlike the other pairs, which begin white.
    /// </summary>
    public TextColor shadowColor = new() { OnColor = Color.FromBytes(0, 0, 0, 200), OffColor = Color.FromBytes(0, 0, 0, 200) };
    public TextColor outlineColor = new();

    /// <summary>A shadow or outline of its own.</summary>
    public MultiShift? ms_TargetMultiShift;

    public TextColor baseColor = new();

    public void ChangeTextColor(bool isOn)
    {
        // Without a text the MultiShift keeps its colour too.
        if (Get<TextEx>() is not { } text)
            return;
        text.Color = textColor.Of(isOn);
        text.gradientColor = gradientColor.Of(isOn);
        text.shadowColor = shadowColor.Of(isOn);
        text.outlineColor = outlineColor.Of(isOn);
        // Comes after all four colours, so that the rebuilt vertices take them up together.
        text.SetVerticesDirty();
        if (ms_TargetMultiShift != null)
            ms_TargetMultiShift.baseColor = baseColor.Of(isOn);
    }

    protected override void OnCreated() => ToggleFollowing.Follow(this, ref tgl_TargetToggle, ChangeTextColor);

    [Authored]
    public class TextColor
    {
        public Color OnColor = Color.White;
        public Color OffColor = Color.White;

        public Color Of(bool isOn) => isOn ? OnColor : OffColor;
    }
}
