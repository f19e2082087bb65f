using Engine;
using Paperlight;

namespace Skit;

/// <summary>"image,STORY,NUMBER,NAME": shows a picture of a story, or a background for story 0.</summary>
public class ImageCmd() : PictureCmd("image")
{
    public override bool Exec(Reader reader)
    {
        if (!reader.Pop(out int story) | !reader.Pop(out int image))
            return false;
        reader.Pop(out string name, $"{image}");
        Show(story <= 0 ? LoadSupportUtility.GetBackGroundPath(image) : GetPath(story, image), name, null);
        return true;
    }

    internal static string GetPath(int story, int image) => $"xor/dir/story_img/{story:D9}/story_img_{image:D3}";
}
