using System;
using System.IO;
using Engine;
using Engine.Testing;
using Quarn;

namespace Paperlight.Tests.Boot;

/// <summary>The whole game as it ships, from its first scene on, without a window.</summary>
internal sealed class Run : IDisposable
{
    private readonly Startup startup = new();

    /// <param name="settings">Of the network; the shipped ones say that the service has ended.</param>
    /// <param name="content">What comes with the game, when it is not <see cref="Content"/>.</param>
    /// <param name="earlier">The files of an earlier run, from <see cref="Keep"/>.</param>
    public Run(string settings = "", string? content = null, string? earlier = null)
    {
        if (earlier is not null)
            Copy(earlier, UserFolder);
        ObjectPoolBase.DeleteAllPools();
        NetworkSettings.Replace(settings);
        Folders.Content = content ?? Content;
        startup.OnLoaded();
        Scenes.Load("Main");
        startup.OnFirstScene();
    }

    public static string Content => Path.Combine(AppContext.BaseDirectory, "content");

    public TestHost Host { get; } = new();

    private static string UserFolder => Path.GetDirectoryName(Folders.Private)!;

    /// <summary>The page in front, whatever its context.</summary>
    public static bool IsOpen(PageContextBase? context, string page) =>
        context?.hierarchy.last?.name == page && !PageManager.instance.isChanging;

    public void WaitForTitle() =>
        WaitFor("the title", static () => PageManager.isValid && IsOpen(PageManager.instance.mainContext, "TitleTop"));

    public void WaitFor(string what, Func<bool> isOver) => Host.StepUntil(isOver, what);

    /// <summary>Copies all that the game has stored.</summary>
    public void Keep(string folder)
    {
        Preferences.Flush();
        Copy(UserFolder, folder);
    }

    public void Dispose()
    {
        Host.Dispose();
        NetworkSettings.Replace("");
        GameScreens.Current = new GameScreens();
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, true);
        }
    }
}
