/*
 * Builds a texture path from a story and a picture number; Exec and the base class's LoadAhead
 * share ReadPath, so what is preloaded is what is shown.
 */
using Engine;
using Paperlight;

namespace Skit;

/// <summary>"image,STORY,NUMBER,NAME": shows a picture of a story, or a background for story 0.</summary>
public class ImageCmd() : PictureCmd("image")
{
    public override bool Exec(Reader reader)
    {
        if (ReadPath(reader, out int image) is not { } path)
            return false;
        reader.Pop(out string name, $"{image}");
        Show(path, name, null);
        return true;
    }

    internal static string GetPath(int story, int image) => $"xor/dir/story_img/{story:D9}/story_img_{image:D3}";

    protected override string? ReadPath(Reader reader) => ReadPath(reader, out _);

    private static string? ReadPath(Reader reader, out int image)
    {
        // The single | pops both cells even if the first fails, so image is always assigned.
        if (!reader.Pop(out int story) | !reader.Pop(out image))
            return null;
        return story <= 0 ? LoadSupportUtility.GetBackGroundPath(image) : GetPath(story, image);
    }
}
