using System;
using Engine;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>A word that puts a picture on the scene. The picture can then be shaken and faded by its name.</summary>
public abstract class PictureCmd(string name) : Command(name)
{
    public override void LoadAhead(Reader reader, SkitScripter scripter)
    {
        if (ReadPath(reader) is { Length: > 0 } path)
            scripter.LoadAhead<Texture>(new AssetPath(path));
    }

    /// <summary>Reads which texture a line shows; null for none.</summary>
    protected abstract string? ReadPath(Reader reader);

    /// <param name="path">Of the texture.</param>
    /// <param name="name">What the script calls the picture. Of several with one name, the first answers to it.</param>
    /// <param name="onLoaded">Places the picture.</param>
    protected static void Show(string path, string name, Action<RectTransform>? onLoaded)
    {
        if (SkitScripter.current is not { } scripter)
            return;
        var shown = SkitScripter.CreateSceneObject?.Invoke("Image", name);
        var image = shown == null ? null : shown.Get<RawImageEx>();
        // Without its picture it would be a white sheet over the scene.
        if (image != null)
            image.Enabled = false;
        if (shown != null)
            scripter.AddCommand(new ShakeCmd(name, shown.Transform));
        scripter.AddCommand(new AlphaCmd(name, color =>
        {
            if (image == null)
                return;
            image.Color = color;
            if (image.SceneObject.GetInChildren<TextEx>(true) is { } words)
                words.Color = words.Color with { A = color.A };
        }));
        if (image != null)
            scripter.AddCommand(new WriteCmd(name, image));
        scripter.LoadPicture(new AssetPath(path), texture =>
        {
            if (image == null || texture == null)
                return;
            (image.Texture, image.Enabled) = (texture, true);
            onLoaded?.Invoke(image.RectTransform);
        });
    }
}
