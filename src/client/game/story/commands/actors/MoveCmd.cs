using System;
using Engine;

namespace Skit;

/// <summary>"WHO.move,FROM,TO,SECONDS": moves a figure to a place by its number, or to a point "(x,y,z)".</summary>
public static class MoveCmd
{
    public static Func<int, RectTransform?>? GetPlace { get; set; }
}
