using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What the C library of Linux does with the memory of everything that is not .NET: pictures, and the driver's own. Other libraries have no
/// such settings, and there nothing happens.
/// </summary>
internal static unsafe class NativeHeap
{
    // From this size on a block is memory of its own, which goes back to the system with it. By itself the library keeps more and more of
    // it, between what is still in use.
    private const int OwnMemoryOption = -3;
    private const int OwnMemorySize = 256 << 10;

    // By itself each thread has a heap of its own, with holes that no other thread can use.
    private const int HeapsOption = -8;
    private const int MostHeaps = 4;

    // A driver that draws with the processor takes memory for each picture and frees it afterwards. Getting it from the system every time
    // can take longer than the drawing. 5,000 pictures need 3 MiB, four times as many four times that; more than the need is a waste.
    private const int KeptOption = -1;
    private const int Kept = 16 << 20;

    /// <summary>To be called before anything large is made.</summary>
    internal static void Tune()
    {
        nint option = Find("mallopt");
        if (option == 0)
            return;
        var set = (delegate* unmanaged<int, int, int>)option;
        set(OwnMemoryOption, OwnMemorySize);
        set(HeapsOption, MostHeaps);
        set(KeptOption, Kept);
    }

    /// <summary>Gives back to the system what small things left behind that are gone by now. Takes some milliseconds.</summary>
    internal static void GiveBackHoles()
    {
        nint trim = Find("malloc_trim");
        if (trim != 0)
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint found) ? found : 0;
}
