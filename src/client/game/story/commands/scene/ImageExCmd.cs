/*
 * Shows a picture by its path; Exec reads the cells at once, and Place applies them only after the
 * texture has loaded.
 */
using System.Numerics;
using Engine;

namespace Skit;

/// <summary>"image_ex,PATH,WIDTH,HEIGHT,X,Y,NAME": shows any picture in a given size and place, counted from the middle.</summary>
public class ImageExCmd() : PictureCmd("image_ex")
{
    public override bool Exec(Reader reader)
    {
        string path = ReadPath(reader);
        if (path.Length == 0 || !reader.Pop(out int width) | !reader.Pop(out int height))
            return false;
        reader.Pop(out int x);
        reader.Pop(out int y);
        string name = reader.current;
        // Without a name, the picture answers to its path.
        Show(path, name.Length > 0 ? name : path, Place);
        return true;

        void Place(RectTransform rect)
        {
            // With both anchors on one point, SizeDelta is the size itself, and the position
            // counts from the parent's middle.
            rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f);
            rect.LocalScale = Vector3.One;
            rect.SizeDelta = new Vector2(width, height);
            rect.AnchoredPosition = new Vector2(x, y);
        }
    }

    protected override string ReadPath(Reader reader) => reader.current;
}
