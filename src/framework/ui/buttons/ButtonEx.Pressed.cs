using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>The buttons that are pressed now, from the press until they have moved back.</summary>
public partial class ButtonEx
{
    /// <summary>In the order in which they were pressed.</summary>
    public static List<DownInfo> downList { get; } = new();

    public static bool isDown(ButtonEx button) => GetDownInfoIndex(button) >= 0;

    /// <summary>Lets go of every button, without a click.</summary>
    public static void ClearDown()
    {
        // Whatever hears of it may press or let go of others.
        while (downList.Count > 0)
        {
            var button = downList.Front.button;
            if (button != null)
                button.LetGo();
            RemoveDown(button!);
        }
    }

    internal static void AddDown(ButtonEx button, PointerEvent pointer)
    {
        if (!isDown(button))
            downList.Add(new DownInfo(button, pointer.PressHit));
    }

    internal static void RemoveDown(ButtonEx button) => downList.RemoveAt(GetDownInfoIndex(button));

    private static int GetDownInfoIndex(ButtonEx button)
    {
        for (int i = 0; i < downList.Count; i++)
        {
            if (ReferenceEquals(downList.datas[i].button, button))
                return i;
        }

        return -1;
    }

    /// <summary>A pressed button, and what was hit when it was pressed.</summary>
    public readonly record struct DownInfo(ButtonEx button, PointerHit reycastResult);
}
