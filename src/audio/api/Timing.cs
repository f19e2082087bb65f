using System.Runtime.InteropServices;

namespace DWAL;

/// <summary>A place in a piece of music.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Timing(int bar, int beat, int unit)
{
    public override readonly string ToString() => $"{bar}, {beat}, {unit}";
}
