using System;
using System.IO;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The program's window with its OpenGL context. An offscreen one needs no display and is drawn just the same.
/// </summary>
public sealed unsafe class Window : IDisposable
{
    private const SDL_InitFlags Video = SDL_InitFlags.SDL_INIT_VIDEO;

    private const SDL_WindowFlags Unseen =
        SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;

    // Wayland tells neither of title bars nor of panels.
    private const int HeightForBars = 80;

    private const float UsualDisplayWidth = 1920f;
    private const float UsualDisplayHeight = 1080f;

    private SDL_Window* handle;
    private SDL_GLContextState* context;
    private WaylandView? view;

    public Window(string title, int width, int height, bool offscreen = false)
    {
        NativeHeap.Tune();
        if (offscreen)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL_InitSubSystem(Video))
            throw new WindowException($"There is no screen: {SDL_GetError()}", isScreenMissing: true);
        try
        {
            Open(title, width, height, offscreen);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>For what SDL does with a window, such as taking text input.</summary>
    public SDL_Window* Handle => handle;

    public string Title
    {
        get => SDL_GetWindowTitle(handle) ?? "";
        set => SDL_SetWindowTitle(handle, value);
    }

    /// <summary>The picture that desktops show for the window, where they do not take that of the program.</summary>
    public void SetIcon(Stream file)
    {
        using var picture = SKBitmap.Decode(file);
        var surface = SDL_CreateSurfaceFrom(
            picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(handle, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>The size in the units that pointer events are given in.</summary>
    public Vector2 Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(handle, &width, &height);
            return new Vector2(width, height);
        }
        set => SDL_SetWindowSize(handle, (int)value.X, (int)value.Y);
    }

    /// <summary>The size in real pixels, which is larger than <see cref="Size"/> on dense displays.</summary>
    public Vector2 PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(handle, &width, &height);
            return new Vector2(width, height);
        }
    }

    /// <summary>Whether nobody sees it: it is minimised, hidden, or wholly behind others where the system tells.</summary>
    public bool IsUnseen => (SDL_GetWindowFlags(handle) & Unseen) != 0 || view is { IsSeen: false };

    /// <summary>Hands out the next event that waits, as SDL gives it.</summary>
    public bool TryReadEvent(out SDL_Event next)
    {
        SDL_Event read;
        bool found = SDL_PollEvent(&read);
        next = read;
        return found;
    }

    /// <summary>Shows what was drawn.</summary>
    public void Present()
    {
        view?.Ask();
        SDL_GL_SwapWindow(handle);
    }

    public void Dispose()
    {
        if (context != null)
            SDL_GL_DestroyContext(context);
        if (handle != null)
            SDL_DestroyWindow(handle);
        context = null;
        handle = null;
        SDL_QuitSubSystem(Video);
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        GC.SuppressFinalize(this);
    }

    /// <summary>The address of an OpenGL function, 0 when the driver lacks it.</summary>
    internal static nint GetDrawingFunction(string name) => SDL_GL_GetProcAddress(name);

    private static void Check(bool success, string complaint)
    {
        if (!success)
            throw new WindowException($"{complaint}: {SDL_GetError()}");
    }

    private void Open(string title, int width, int height, bool offscreen)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);

        // What an earlier window has left says nothing of this one.
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_WINDOW_FIRST, (uint)SDL_EventType.SDL_EVENT_WINDOW_LAST);
        handle = offscreen
            ? SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL) : OpenOnDisplay(title, width, height);
        Check(handle != null, "No window could be opened");
        context = SDL_GL_CreateContext(handle);
        Check(context != null, "The graphics driver offers no OpenGL 3.3");
        SDL_GL_MakeCurrent(handle, context);

        // The loop keeps its own rate; waiting for the display as well would stretch its frames.
        SDL_GL_SetSwapInterval(0);
        view = WaylandView.Find(handle);
    }

    /// <summary>
    /// How much larger things must be on a display to take the same share of it as on a usual one. Not all systems enlarge them by
    /// themselves.
    /// </summary>
    internal static float FindGrowth(in SDL_Rect display) =>
        MathF.Max(1f, MathF.Min(display.w / UsualDisplayWidth, display.h / UsualDisplayHeight));

    /// <summary>How large a window is at first: it grows with the display, as far as there is room for its shape.</summary>
    internal static (int Width, int Height) ChooseSize(int width, int height, in SDL_Rect display, int roomAcross, int roomDown)
    {
        float scale = MathF.Min(FindGrowth(display), MathF.Min((float)roomAcross / width, (float)roomDown / height));
        return ((int)(width * scale), (int)(height * scale));
    }

    private static SDL_Window* OpenOnDisplay(string title, int width, int height)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        SDL_Rect display, room;
        if (!SDL_GetDisplayBounds(SDL_GetPrimaryDisplay(), &display) || !SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
            return SDL_CreateWindow(title, width, height, flags);
        var (firstWidth, firstHeight) = ChooseSize(width, height, display, room.w, room.h);
        var opened = SDL_CreateWindow(title, firstWidth, firstHeight, flags);
        if (opened != null)
            FitFrame(opened, width, height, display, room);
        return opened;
    }

    /// <summary>Leaves the frame its place. How large that is shows only once it is there.</summary>
    private static void FitFrame(SDL_Window* window, int width, int height, in SDL_Rect display, in SDL_Rect room)
    {
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
            return;
        int top, left, bottom, right;
        if (!SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right))
            top = HeightForBars;
        int across = room.w - left - right;
        int down = room.h - top - bottom;
        (width, height) = ChooseSize(width, height, display, across, down);
        SDL_SetWindowSize(window, width, height);
        SDL_SetWindowPosition(window, room.x + left + ((across - width) / 2), room.y + top + ((down - height) / 2));
    }
}
