using System;
using System.Globalization;
using System.IO;
using Engine;

namespace Paperlight.Desktop;

/// <summary>Opens the window and starts the boot scene.</summary>
public static class Program
{
    private const string BootScene = "Main";
    private const string AlreadyOpen = "Paperlight is already open in another window.";
    private const string NoDrawing =
        "Paperlight cannot draw here: it needs OpenGL 3.3, and this computer's graphics driver does not offer it.\n" +
        "Please install the latest driver for your graphics card and start the game again.";
    private const string FullDisk = "The disk is full, and Paperlight needs a little room for your progress.\nMake some, then try again.";
    private const string Forbidden = "Paperlight may not read and write in its own folder:\n{0}\nAllow it to, then try again. Nothing was changed.";
    private const string Unreadable = "Your progress cannot be read: another program may be using it.\nClose that program, then try again. Nothing was changed.";

    public static int Main(string[] args)
    {
        using var end = new EndSignals();

        // Other hosts and keys than the shipped ones, such as those of the server on this machine.
        if (Array.IndexOf(args, "--settings") is var place and >= 0 && place + 1 < args.Length)
            NetworkSettings.Replace(File.ReadAllText(args[place + 1]));

        using var owned = OpenUserFolder();
        if (owned is null)
            return 1;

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
            MessageBox.Tell(NoDrawing);
            return 1;
        }

        MessageBox.Tell(DownloadManager.StartFailure);
        return 1;
    }

    /// <summary>
    /// Makes sure that the player's files can be read, and that no other window writes them. Null when the game cannot start: the player
    /// has been told why, and nothing was changed.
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
                    MessageBox.Tell(AlreadyOpen);
                else
                    Preferences.Load();
                return owned;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                owned?.Dispose();
                Log.Warning(error.Message);
                if (!MessageBox.Ask(Explain(error), "Try again", "Quit"))
                    return null;
            }
        }
    }

    private static string Explain(Exception error) =>
        SafeFile.IsDiskFull(error) ? FullDisk : SafeFile.IsForbidden(error) ? string.Format(CultureInfo.InvariantCulture, Forbidden, Folders.User) : Unreadable;
}
