using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A driver that draws with the processor takes memory for each picture and frees it afterwards. The C library would hand it back to the
/// system every time, and getting it again can take longer than the drawing.
/// </summary>
internal static unsafe class DriverMemory
{
    /// <summary>The C library's number for "keep this much free memory".</summary>
    private const int TrimThreshold = -1;

    /// <summary>5,000 pictures need 3 MiB, four times as many four times that. What is kept beyond the need only costs memory.</summary>
    private const int Kept = 16 << 20;

    /// <summary>Has the process keep what the driver needs again. Where the C library has no such setting nothing happens.</summary>
    internal static void Keep()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint set))
            ((delegate* unmanaged<int, int, int>)set)(TrimThreshold, Kept);
    }
}
