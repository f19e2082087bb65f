/*
 * Gives each component its action type and its first from and to, which the TweenComponentBase
 * constructor puts into a new TweenAction. Playing, advancing and resetting are inherited, and the
 * target is looked up on the component's own object at the first Play if none is set.
 */
using System.Numerics;
using static Quarn.TweenAction;

namespace Quarn;

// Each is one built-in action with the values from which authors start.

public class TweenLocalPosition() : TweenComponentBase(ActionType.LocalPosition, Vector3.Zero, Vector3.UnitX);

/// <summary>
/// Uses the kind EulerAnglesSlerp and writes LocalRotation; TweenLocalAngles moves a plain Vector3
/// of angles.
/// </summary>
public class TweenLocalRotation() : TweenComponentBase(ActionType.LocalRotation, Vector3.Zero, new Vector3(180f, 0f, 0f));

public class TweenLocalAngles() : TweenComponentBase(ActionType.LocalAngles, Vector3.Zero, new Vector3(180f, 0f, 0f));

public class TweenLocalScale() : TweenComponentBase(ActionType.LocalScale, Vector3.One, new Vector3(2f, 1f, 1f));

public class TweenUISize() : TweenComponentBase(ActionType.UISize, new Vector2(100f), new Vector2(200f));

public class TweenUIAnchoredPosition() : TweenComponentBase(ActionType.UIAnchoredPosition, Vector3.Zero, new Vector3(100f, 0f, 0f));

/// <summary>
/// Goes from white to black; the w of both ends is 1 but is not written.
/// </summary>
public class TweenUIGraphicColor() : TweenComponentBase(ActionType.UIGraphicColor, Vector4.One, Vector4.UnitW);

public class TweenUIGraphicAlpha() : TweenComponentBase(ActionType.UIGraphicAlpha, 1f, 0f);

public class TweenUICanvasGroupAlpha() : TweenComponentBase(ActionType.UICanvasGroupAlpha, 1f, 0f);

public class TweenUIImageFillAmount() : TweenComponentBase(ActionType.UIImageFillAmount, 1f, 0f);

public class TweenUIRawImageUVOffset() : TweenComponentBase(ActionType.UIRawImageUVOffset, Vector2.Zero, Vector2.One);

public class TweenRendererColor() : TweenComponentBase(ActionType.RendererColor, Vector4.One, Vector4.UnitW);

public class TweenRendererAlpha() : TweenComponentBase(ActionType.RendererAlpha, 1f, 0f);

public class TweenRendererUVScale() : TweenComponentBase(ActionType.RendererUVScale, Vector2.One, new Vector2(2f));

public class TweenRendererUVOffset() : TweenComponentBase(ActionType.RendererUVOffset, Vector2.Zero, Vector2.One);

/// <summary>
/// The writer switches the object on only above 0.9999, so halfway, at 0.5, it is still off.
/// </summary>
public class TweenSceneObjectActive() : TweenComponentBase(ActionType.SceneObjectActive, 0f, 1f);

/// <summary>From red over green and blue to white.</summary>
public class TweenRenderer4Color : TweenComponentBase
{
    public TweenRenderer4Color()
        : base(ActionType.Renderer4Color, default, new Vector4(0f, 0.33f, 0.66f, 1f))
    {
        // Makes from2 the source of the colours, which is why from is left at its default.
        tween.fromType = Tween.FromType.From2;
        // One colour for each time in to: red at 0, green at 0.33, blue at 0.66, white at 1.
        tween.from2 = new Int4(Pack(255, 0, 0), Pack(0, 255, 0), Pack(0, 0, 255), Pack(255, 255, 255));
    }

    /// <summary>
    /// The 0 in the fourth place never reaches the material as alpha, because Recolor keeps the old
    /// one.
    /// </summary>
    private static int Pack(byte r, byte g, byte b) => new Byte4(r, g, b, 0).Int;
}
