using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Changes the sprites of several images at once.</summary>
public class SpriteSetter : Component
{
    /// <summary>Says what the change means. Only people read it.</summary>
    public string actionName = "";

    public SpriteSetting[] settings = [];

    public void Play()
    {
        foreach (var setting in settings)
            setting.Play();
    }
}

[Authored]
public class SpriteSetting
{
    public ImageEx? image;
    public Sprite? sprite;

    public void Play()
    {
        if (image != null && sprite != null)
            image.Sprite = sprite;
    }
}
