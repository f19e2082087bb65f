using System.Numerics;
using Engine;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>
/// "PICTURE.write,WORDS,X,Y,WIDTH,SIZE": writes on a picture, counted from its middle. Words that are too wide are written smaller.
/// </summary>
/// <param name="name">Of the picture.</param>
/// <param name="picture">On which the words lie.</param>
public class WriteCmd(string name, RawImageEx picture) : Command($"{name}.write")
{
    private static readonly Color ink = new(0.13f, 0.19f, 0.29f);

    public override bool Exec(Reader reader)
    {
        string message = StoryText.WriteName(reader.current);
        reader.Pop(out int x);
        reader.Pop(out int y);
        reader.Pop(out int width, 200);
        reader.Pop(out int size, 24);
        if (picture == null)
            return true;
        var words = new SceneObject("Words", picture.Transform, true).Add<TextEx>();
        words.RectTransform.SizeDelta = new Vector2(width, size * 2f);
        words.RectTransform.AnchoredPosition = new Vector2(x, y);
        (words.Anchor, words.Style, words.Wrap, words.TakesPointers) = (TextAnchor.MiddleCenter, FontStyle.Bold, false, false);
        (words.Color, words.FontSize, words.Content) = (ink with { A = picture.Color.A }, size, message);
        if (words.PreferredWidth > width)
            words.FontSize = (int)(size * width / words.PreferredWidth);
        return true;
    }
}
