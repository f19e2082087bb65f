/*
 * Feeds made-up SDL events to a MessageWindow and checks which button WaitForAnswer returns,
 * counted from zero in the order of the labels. Push stamps each event with the id of a window and
 * queues it before the wait begins, so the wait finds its answer there and the test needs no
 * second thread. A game window is opened first, and the second test checks that its events and its
 * GL context survive the message.
 */
using SDL;
using Xunit;
using static SDL.SDL3;

namespace Engine.Tests.Platform;

public sealed unsafe class MessageWindowTests
{
    private const SDL_EventType KeyDown = SDL_EventType.SDL_EVENT_KEY_DOWN;

    /// <summary>
    /// The number is the expected answer: 0 for Try again, 1 for Quit. A click must go down and
    /// come up on the same button: down at 20 and up at 500 answers nothing, so the Escape behind
    /// it has to end the wait with 1.
    /// </summary>
    public static TheoryData<string, SDL_Event[], int> Acts => new()
    {
        { "Enter takes the first", [Press(SDL_Keycode.SDLK_RETURN)], 0 },
        { "Escape takes the last", [Press(SDL_Keycode.SDLK_ESCAPE)], 1 },
        { "the arrows lead to the other", [Press(SDL_Keycode.SDLK_LEFT), Press(SDL_Keycode.SDLK_RETURN)], 1 },
        { "a click on the first, in the lower right", [Click(true, 500f), Click(false, 500f)], 0 },
        { "a click that began elsewhere is none", [Click(true, 20f), Click(false, 500f), Press(SDL_Keycode.SDLK_ESCAPE)], 1 },
        { "so does a finger",
            [new SDL_Event { tfinger = new SDL_TouchFingerEvent { type = SDL_EventType.SDL_EVENT_FINGER_UP, x = 0.9f, y = 0.8f } }], 0 },
        { "the closed window takes the last",
            [new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED } }], 1 },
    };

    [Theory]
    [MemberData(nameof(Acts))]
    public void AnswersAreGivenByKeysAndClicks(string what, SDL_Event[] acts, int answer)
    {
        using var game = new Window("Game", 320, 180, offscreen: true);
        using var message = new MessageWindow("Message", "One line.\nAnother one.", ["Try again", "Quit"]);
        foreach (var act in acts)
            Push(act, message.Id);
        Assert.True(message.WaitForAnswer() == answer, what);
    }

    [Fact]
    public void TheGameGoesOnWhereItWas()
    {
        using var game = new Window("Game", 320, 180, offscreen: true);
        using (var message = new MessageWindow("Message", "A word that no other font has: 夜.", ["OK"]))
        {
            // This one belongs to the game. The message must leave it in the queue, where it is
            // looked for after the message has closed.
            Push(new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } },
                SDL_GetWindowID(game.Handle));
            Push(Press(SDL_Keycode.SDLK_RETURN), message.Id);
            message.WaitForAnswer();
        }

        Assert.True(SDL_HasEvent(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED));
        // Opening the message may take the GL context away; if it were not given back, the game
        // would draw into the wrong window.
        Assert.True(SDL_GL_GetCurrentWindow() == game.Handle);
    }

    private static SDL_Event Press(SDL_Keycode key) => new() { key = new SDL_KeyboardEvent { type = KeyDown, key = key } };

    private static SDL_Event Click(bool down, float x) => new()
    {
        button = new SDL_MouseButtonEvent
        {
            type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
            button = 1,
            x = x,
            y = 150f,
        },
    };

    private static void Push(SDL_Event next, SDL_WindowID window)
    {
        // SDL_Event is a union. Key, button and window events hold windowID at the same offset, so
        // next.window serves them all; a finger event holds it further back, behind its
        // coordinates.
        if (next.Type == SDL_EventType.SDL_EVENT_FINGER_UP)
            next.tfinger.windowID = window;
        else
            next.window.windowID = window;
        Assert.True(SDL_PushEvent(&next));
    }
}
