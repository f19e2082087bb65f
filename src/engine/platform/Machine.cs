using System;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Machine
{
    // The C library of Linux has an option for the size from which on a block is memory of its own.
    private const int OwnMemoryOption = -3;
    private const int OwnMemorySize = 256 << 10;

    // And one for how many heaps there are. By itself each thread has its own, with holes that no other thread can use.
    private const int HeapsOption = -8;
    private const int MostHeaps = 4;

    private static bool keepsAwake;

    /// <summary>The memory that the game can use, in megabytes.</summary>
    public static int MemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>False where the processor has to draw the pictures too.</summary>
    public static bool HasGraphicsCard => Gpu.IsCard;

    /// <summary>The system runs out of memory and asks for whatever can be spared.</summary>
    public static event Action? MemoryLow;

    /// <summary>How full the battery is, from 0 to 1; -1 where there is none.</summary>
    public static unsafe float BatteryLevel
    {
        get
        {
            int percent = -1;
            SDL_GetPowerInfo(null, &percent);
            return percent < 0 ? -1f : percent / 100f;
        }
    }

    /// <summary>Whether the screen stays on when nobody touches anything.</summary>
    public static bool KeepsAwake
    {
        get => keepsAwake;
        set
        {
            keepsAwake = value;
            if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0)
                return;
            if (value)
                SDL_DisableScreenSaver();
            else
                SDL_EnableScreenSaver();
        }
    }

    /// <summary>How an address is shown; a test may look at it instead.</summary>
    public static Func<string, bool> AddressOpener { get; set; } = static address => SDL_OpenURL(address);

    /// <summary>
    /// Has what pictures took given back to the system as soon as they are gone. By itself Linux keeps more and more of it, between what
    /// is still in use.
    /// </summary>
    internal static unsafe void GiveBackMemory()
    {
        if (FindInLibrary("mallopt") is var setOption and not 0)
        {
            var set = (delegate* unmanaged<int, int, int>)setOption;
            set(OwnMemoryOption, OwnMemorySize);
            set(HeapsOption, MostHeaps);
        }
    }

    /// <summary>Gives back to the system what small things left behind in the heap that are gone by now. Takes some milliseconds.</summary>
    internal static unsafe void GiveBackHoles()
    {
        if (FindInLibrary("malloc_trim") is var trim and not 0)
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    internal static void TellMemoryLow() => MemoryLow?.Invoke();

    /// <summary>Shows a web page in the system's browser. Anything but an http or https address is refused.</summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning($"\"{address}\" is no web address.");
            return false;
        }

        return AddressOpener(uri.AbsoluteUri);
    }

    /// <summary>A function that only some C libraries of Linux have, or 0.</summary>
    private static nint FindInLibrary(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint found) ? found : 0;
}
