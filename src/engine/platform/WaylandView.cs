using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Whether a window is seen under Wayland. Many desktops there do not say that one was minimised: they only ask it for no more pictures.
/// </summary>
internal sealed unsafe partial class WaylandView
{
    private const string Library = "libwayland-client.so.0";
    private const uint AskForCall = 3;
    private const double MostSeconds = 2.0;

    private static readonly nint callKind = NativeLibrary.GetExport(NativeLibrary.Load(Library), "wl_callback_interface");
    private static readonly nint* listener = MakeListener();

    // One window is seen at a time.
    private static double askedAt = double.PositiveInfinity;

    private readonly nint surface;

    private WaylandView(nint surface)
    {
        this.surface = surface;
        askedAt = double.PositiveInfinity;
    }

    /// <summary>Read after the events.</summary>
    internal bool IsSeen => Time.Realtime - askedAt < MostSeconds;

    /// <summary>Null elsewhere.</summary>
    internal static WaylandView? Find(SDL_Window* window)
    {
        nint surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        return surface == 0 ? null : new WaylandView(surface);
    }

    /// <summary>Asks to be called when the next picture is seen.</summary>
    internal void Ask()
    {
        if (!double.IsPositiveInfinity(askedAt))
            return;
        nint made = 0;
        AddListener(Send(surface, AskForCall, &made, callKind), listener, 0);
        askedAt = Time.Realtime;
    }

    private static nint* MakeListener()
    {
        var made = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
        *made = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&Take;
        return made;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Take(nint data, nint call, uint time)
    {
        Destroy(call);
        askedAt = double.PositiveInfinity;
    }

    [LibraryImport(Library, EntryPoint = "wl_proxy_marshal_array_constructor")]
    private static partial nint Send(nint target, uint request, nint* arguments, nint kind);

    [LibraryImport(Library, EntryPoint = "wl_proxy_add_listener")]
    private static partial int AddListener(nint call, nint* listener, nint data);

    [LibraryImport(Library, EntryPoint = "wl_proxy_destroy")]
    private static partial void Destroy(nint call);
}
