/*
 * Pairs a choice's text with an optional picture; the empty constructor leaves the text empty and
 * the picture null.
 */
namespace Engine;

/// <summary>One choice of a drop-down.</summary>
[Authored]
public sealed class DropDownOption
{
    public string Text = "";
    public Sprite? Picture;

    public DropDownOption()
    {
    }

    public DropDownOption(string text, Sprite? picture = null)
    {
        Text = text;
        Picture = picture;
    }
}
