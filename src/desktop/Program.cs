using System;
using System.IO;
using Engine;

namespace Paperlight.Desktop;

/// <summary>Opens the window and starts the boot scene.</summary>
public static class Program
{
    private const int Failed = 1;
    private const int Misunderstood = 2;

    private const string BootScene = "Main";
    private const string AlreadyOpen = "Paperlight is already open in another window.";
    private const string NoScreen = "Paperlight finds no screen to open its window on.\nPlease connect one, or sign in to a desktop, and start the game again.";
    private const string NoDrawing =
        "Paperlight cannot draw here: it needs OpenGL 3.3, and this computer’s graphics driver does not offer it.\n" +
        "Please install the latest driver for your graphics card and start the game again.";

    public static int Main(string[] args)
    {
        var arguments = Arguments.Read(args);
        if (arguments.WantsHelp)
        {
            Terminal.Open();
            Console.Out.WriteLine(Arguments.Usage);
            return 0;
        }

        using var end = new EndSignals();
        if ((arguments.Complaint ?? UseSettings(arguments.Settings)) is { } complaint)
        {
            Refuse(complaint);
            return Misunderstood;
        }

        using var owned = OpenUserFolder();
        if (owned is null)
            return Failed;

        TypeRegistry.AddAssembly(typeof(Quarn.Collections.List<>).Assembly);
        TypeRegistry.AddAssembly(typeof(DWAL.DwalSound).Assembly);
        TypeRegistry.AddAssembly(typeof(NetworkSettings).Assembly);
        try
        {
            using var window = new Window("Paperlight", Screen.Width, Screen.Height);
            using var host = new EngineHost(window);
            if (host.Start(BootScene))
            {
                host.Run();
                return 0;
            }
        }
        catch (WindowException error)
        {
            Log.Warning(error.Message);
            MessageBox.Tell(error.IsScreenMissing ? NoScreen : NoDrawing);
            return Failed;
        }

        MessageBox.Tell(DownloadManager.StartFailure);
        return Failed;
    }

    /// <summary>Says what is wrong with the file, or null when the game can use it.</summary>
    private static string? UseSettings(string? path)
    {
        if (path is null)
            return null;
        try
        {
            NetworkSettings.Replace(File.ReadAllText(path));
            return null;
        }
        catch (FormatException error)
        {
            return $"\"{path}\" is no settings file: {error.Message}";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Directory.Exists(path) ? $"\"{path}\" is a folder, not a settings file." : $"The settings file cannot be read: {error.Message}";
        }
    }

    private static void Refuse(string complaint)
    {
        if (Terminal.Open())
            Console.Error.WriteLine(complaint);
        else
            MessageBox.Tell(complaint);
        Console.Error.WriteLine(Arguments.Usage);
    }

    /// <summary>
    /// Makes sure that the player's folders are there and can be read, and that no other window writes to them. Null when the game cannot
    /// start: the player has been told why, and nothing was changed.
    /// </summary>
    private static FolderLock? OpenUserFolder()
    {
        while (true)
        {
            FolderLock? owned = null;
            try
            {
                owned = FolderLock.TryTake(Folders.Private);
                if (owned is null)
                {
                    MessageBox.Tell(AlreadyOpen);
                    return null;
                }

                Preferences.Load();
                _ = Folders.Persistent;
                return owned;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                owned?.Dispose();
                Log.Warning(error.Message);
                if (!MessageBox.Ask(FolderTrouble.Explain(error), "Try again", "Quit"))
                    return null;
            }
        }
    }
}
