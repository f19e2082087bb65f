namespace Quarn;

/// <summary>Stands on the root of a screen and says how it comes, how it goes and what lies behind it.</summary>
public class UIOnScreen : SafeAreaAnchors
{
    // The first name is for groups on the screen or button itself, the others for those that all share.
    public static readonly string[] tweenDownNames = Number("ButtonDown");
    public static readonly string[] tweenUpNames = Number("ButtonUp");
    public static readonly string[] openNames = Number("Open");
    public static readonly string[] closeNames = Number("Close");

    public TweenType openCloseTweenType = TweenType.Type1;
    public BlockerType blockerType = BlockerType.Clear;

    /// <summary>Hides all that lies behind it, which then need not be drawn.</summary>
    public bool backCanvasesNoRendering;

    /// <summary>How a canvas opens and closes.</summary>
    public enum TweenType
    {
        /// <summary>At once.</summary>
        None = -1,

        /// <summary>With the groups "Open" and "Close" on the screen itself.</summary>
        AttachedTweenGroup = 0,

        Type1 = 1,
        Type2 = 2,
        Type3 = 3,
        Type4 = 4,
        Type5 = 5,
        Type6 = 6,
        Type7 = 7,
        Type8 = 8,
    }

    /// <summary>What keeps touches from all that lies behind a canvas.</summary>
    public enum BlockerType
    {
        None = -1,

        /// <summary>Cannot be seen.</summary>
        Clear = 0,

        /// <summary>Darkens.</summary>
        Color = 1,

        /// <summary>Blurs.</summary>
        Effect = 2,
    }

    /// <summary>For screens without this component.</summary>
    public static TweenType defaultTweenType { get; set; } = TweenType.Type1;

    private static string[] Number(string name) =>
        [name, $"{name}1", $"{name}2", $"{name}3", $"{name}4", $"{name}5", $"{name}6", $"{name}7", $"{name}8"];
}
