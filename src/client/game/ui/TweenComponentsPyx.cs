using System.Numerics;
using Engine;
using Quarn;
using static Quarn.TweenAction;

namespace Paperlight;

// These move values of the game's own shaders, where a material has them, and pictures that may lack a part.

/// <summary>Fades by "_Alpha", or by the colour of materials without it.</summary>
public class TweenRendererAlphaPyx : TweenComponentBase
{
    public TweenRendererAlphaPyx()
        : base(ActionType.RendererAlpha, 1f, 0f)
    {
        SetWriter(Tween.ValueType.Float, WriteToMaterial(static (material, action) =>
        {
            if (material.Has("_Alpha"))
                material.SetFloat("_Alpha", action.Alpha);
            else
                material.Color = material.Color with { A = action.Alpha };
        }));
    }
}

public class TweenRendererAlphaPyx2 : TweenComponentBase
{
    public string paramName = "_Alpha";

    public TweenRendererAlphaPyx2()
        : base(ActionType.RendererAlpha, 1f, 0f)
    {
        SetWriter(Tween.ValueType.Float, WriteToMaterial((material, action) =>
        {
            if (material.Has(paramName))
                material.SetFloat(paramName, action.Alpha);
        }));
    }
}

public class TweenRendererColorPyx : TweenComponentBase
{
    public string paramName = "_Color";

    public TweenRendererColorPyx()
        : this(ActionType.RendererColorAlpha, Vector4.UnitX)
    {
    }

    private protected TweenRendererColorPyx(ActionType type, Vector4 from)
        : base(type, from, default)
    {
        SetWriter(Tween.ValueType.Vector4, WriteToMaterial((material, action) =>
        {
            if (material.Has(paramName))
                material.SetColor(paramName, action.value.Color with { A = action.ProcessAlpha(action.value.w) });
        }));
    }
}

/// <summary>Colours the edge along which something dissolves.</summary>
public class TweenRendererDissolveEdgePyx : TweenRendererColorPyx
{
    public TweenRendererDissolveEdgePyx()
        : base(ActionType.RendererDissolveEdge, default)
    {
        paramName = "_DissolveColor";
    }
}

/// <summary>Frames without a sprite or an alpha texture keep the one that is shown.</summary>
public class TweenSpriteAnimationPyx : TweenComponentBase
{
    public TweenSpriteAnimationPyx()
        : base(ActionType.UISpriteAnimation, 0f, 1f)
    {
        SetWriter(Tween.ValueType.Float, WriteTo<SplitAlphaImage>(static (image, action) =>
        {
            if (action.images.Length == 0 || action.from.x == action.to.x)
                return;
            var frame = action.images[action.GetFrame()];
            image.spriteData = new ImageEx.SpriteData(
                frame.sprite != null ? frame.sprite : image.Sprite, frame.alpha != null ? frame.alpha : image.alphaTexture);
        }));
    }
}

/// <summary>Frames without a texture keep the one that is shown.</summary>
public class TweenTextureAnimationPyx : TweenComponentBase
{
    public TweenTextureAnimationPyx()
        : base(ActionType.UITextureAnimation, 0f, 1f)
    {
        SetWriter(Tween.ValueType.Float, WriteTo<RawImageEx>(static (image, action) =>
        {
            if (action.images.Length > 0 && action.from.x != action.to.x && action.images[action.GetFrame()].texture is { } texture)
                image.Texture = texture;
        }));
    }
}
