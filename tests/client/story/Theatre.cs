using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;

namespace Paperlight.Tests.Story;

/// <summary>The game as it ships, with its title open, so that stories can be played over it.</summary>
internal sealed class Theatre : IDisposable
{
    /// <summary>No story lets the reader wait for so many frames.</summary>
    private const int Patience = 1800;

    private readonly Startup startup = new();

    public Theatre(bool isDrawn = true)
    {
        Host = isDrawn ? new TestHost(1704, 960) : new TestHost();
        ObjectPoolBase.DeleteAllPools();
        NetworkSettings.Replace("");
        Folders.Content = Path.Combine(AppContext.BaseDirectory, "content");
        startup.OnLoaded();
        Scenes.Load("Main");
        startup.OnFirstScene();
        WaitFor("the title",
            static () => PageManager.isValid && PageManager.instance is { isChanging: false, mainContext.hierarchy.last.name: "TitleTop" });
    }

    public TestHost Host { get; }

    /// <summary>Lets time pass. What loads is waited for a little.</summary>
    public void Run(float seconds)
    {
        for (int frames = (int)MathF.Ceiling(seconds * 30f); frames > 0; frames--)
        {
            Host.Step();
            if (AssetLoadManager.instance.isLoading)
                Thread.Sleep(2);
        }
    }

    public void WaitFor(string what, Func<bool> isOver) => Host.StepUntil(isOver, what);

    /// <summary>What the open story says; empty without one.</summary>
    public string Words => SkitTop.instanse.Alive is { } page && page.txt_Text.Alive is { } text ? text.Content : "";

    /// <summary>Reads until no story is open any more, and notes what is said. Of answers, one in its turn is taken.</summary>
    public void Read(List<string> shown, int answer = 0)
    {
        int waiting = 0;
        WaitFor("the end of the story", () =>
        {
            if (SkitTop.instanse is not { } page || page == null)
                return !SkitTop.isPlaying;
            if (Words is { Length: > 0 } words && shown.LastOrDefault() != words)
            {
                shown.Add(words);
                waiting = 0;
            }

            waiting += AssetLoadManager.instance.isLoading ? 0 : 1;
            if (waiting > Patience)
                throw new TimeoutException($"Script {SkitTop.scriptId} does not go on after \"{shown.LastOrDefault()}\".");
            if (page.c_Choice is { IsActiveAndEnabled: true } choice)
            {
                var answers = choice.btn_Choices.Where(static button => button.SceneObject.Active).ToArray();
                page.SendEvent(answers.Length > 0 ? answers[answer % answers.Length].clickEventName : choice.btn_Dummy!.clickEventName, 0);
            }
            else
            {
                page.SendEvent(OmikujiResult.instanse.Alive is { } fortune && fortune.OnUpdate() ? "OmikujiTouch" : "BLOCKER", 0);
            }

            return false;
        });
    }

    public void Tap(RectTransform part)
    {
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(part.TransformPoint(new Vector3(part.Rect.Center, 0f)));
        Host.Click(middle.X, middle.Y);
    }

    public void Dispose()
    {
        Host.Dispose();
        GameScreens.Current = new GameScreens();
    }
}
