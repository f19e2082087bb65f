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
}
