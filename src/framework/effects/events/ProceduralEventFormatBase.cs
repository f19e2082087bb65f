using System;

namespace Quarn;

/// <summary>Which kinds of events there are, and which tags. The game names its own before any event is initialised.</summary>
public class ProceduralEventFormatBase
{
    public static string[] tagFilterName { get; } = ["(NoTag)"];

    public static Type formatEnumType { get; private set; } = typeof(ID_BASE);

    public static Type? tagEnumType { get; private set; }

    /// <summary>Draws a tag where events are authored.</summary>
    public static Action<int>? eventTagDrawer { get; private set; }

    public static void SetFormatEnumType(Type type) => formatEnumType = type;

    public static void SetTagEnumType(Type type) => tagEnumType = type;

    public static void SetEventTagDrawer(Action<int> drawer) => eventTagDrawer = drawer;

    public static string GetTagFilterName(TAG_FILTER filter) => tagFilterName[(int)filter];

    public enum ID_BASE
    {
        EVENT_COLLIDER,
    }

    public enum TAG_FILTER
    {
        TAG_FILTER_NONE,
    }
}
