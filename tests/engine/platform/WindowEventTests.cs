/*
 * Runs a whole EngineHost on an offscreen window and checks in which frame, and in which order,
 * system events reach a component. Player does one act in each frame, mostly pushing SDL events,
 * and writes what it sees into Seen. As it looks at the input before it acts, what act 0 pushes
 * appears under frame 1. The last act pushes a quit event, which lets Run return, and the list is
 * compared as a whole.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SDL;
using Xunit;
using static SDL.SDL3;

namespace Engine.Tests.Platform;

public class WindowEventTests
{
    [Fact]
    public void WhatTheSystemReportsReachesTheGameFrameByFrame()
    {
        // The window has half the size of the screen, so positions double, and Y is turned to
        // count from the bottom: 100,80 becomes 200 and 960 - 2 * 80 = 800.
        using var window = new Window("Events", Screen.Width / 2, Screen.Height / 2, true);
        using var host = new EngineHost(window);
        var player = new SceneObject("player").Add<Player>();
        player.Window = window;
        player.Acts =
        [
            () =>
            {
                // Press and release arrive together, yet the game must see them in two frames, 1
                // and 2; otherwise a quick click would be lost.
                Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 100f, 80f);
                Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 110f, 80f);
                Push(
                    new SDL_Event { key =
                        new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_ESCAPE,
                            mod = SDL_Keymod.SDL_KMOD_LSHIFT } });
            },
            () => Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST),
            player.Hide,
            () => Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 0f, 0f),
            () => Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST),
            () => Push(SDL_EventType.SDL_EVENT_QUIT),
        ];
        host.Run();
        // Focus and pause are told before the frame's input, so "focused False" stands before "2
        // Released". Losing the focus with the button down gives Cancelled instead of Released, at
        // the place of the press.
        Assert.Equal(
            [
                "1 Pressed 200,800", "1 Escape Shift",
                "focused False",
                "2 Released 220,800",
                "paused True", "focused True", "paused False",
                "4 Pressed 0,960",
                "focused False", "5 Cancelled 0,960",
            ],
            player.Seen);
        Assert.InRange(Time.Frame, 7, 8);
    }

    private static void Button(SDL_EventType type, float x, float y) =>
        Push(new SDL_Event { button = new SDL_MouseButtonEvent { type = type, button = 1, x = x, y = y } });

    private static void Push(SDL_EventType type) => Push(new SDL_Event { window = new SDL_WindowEvent { type = type } });

    private static unsafe void Push(SDL_Event next) => Assert.True(SDL_PushEvent(&next));

    /// <summary>Does one thing a frame and writes down what it sees.</summary>
    public class Player : Component
    {
        internal readonly List<string> Seen = new();
        internal Action[] Acts = [];
        internal Window? Window;
        private int frame;

        protected internal override void OnFrame()
        {
            foreach (var pointer in Input.Pointers)
            {
                // Pointers that merely hover or rest are left out, so the list holds changes only
                // and does not depend on how many quiet frames pass.
                if (pointer.Phase is not (PointerPhase.Hovering or PointerPhase.Still))
                    Seen.Add($"{frame} {pointer.Phase} {Show(pointer.Position)}");
            }

            foreach (var press in Input.KeyPresses)
                Seen.Add($"{frame} {press.Key} {press.Modifiers}");
            // The counter moves on before the act runs, and stays at the number of acts once they
            // are used up.
            if (frame < Acts.Length)
                Acts[frame++]();
        }

        /// <summary>
        /// Shows the window again from within the pause, since no act does it. This is what brings
        /// "focused True" and "paused False".
        /// </summary>
        protected internal override void OnPaused(bool paused)
        {
            Seen.Add($"paused {paused}");
            if (paused)
                Show();
        }

        protected internal override void OnFocused(bool focused) => Seen.Add($"focused {focused}");

        internal unsafe void Hide() => SDL_HideWindow(Window!.Handle);

        private unsafe void Show() => SDL_ShowWindow(Window!.Handle);

        private static string Show(Vector2 place) => $"{place.X},{place.Y}";
    }
}
