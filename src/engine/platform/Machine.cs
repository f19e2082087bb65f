using System;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Machine
{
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
}
