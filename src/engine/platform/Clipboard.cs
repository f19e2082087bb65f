using static SDL.SDL3;

namespace Engine;

/// <summary>The text that the player copied last, here or in another program.</summary>
public static class Clipboard
{
    private static string own = "";

    public static string Text
    {
        get => HasSystem ? SDL_GetClipboardText() ?? "" : own;
        set
        {
            own = value;
            if (HasSystem)
                SDL_SetClipboardText(value);
        }
    }

    /// <summary>Without a window there is only the program's own.</summary>
    private static bool HasSystem => (SDL_WasInit(SDL.SDL_InitFlags.SDL_INIT_VIDEO) & SDL.SDL_InitFlags.SDL_INIT_VIDEO) != 0;
}
