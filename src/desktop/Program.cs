/*
 * Runs the program from its arguments to its exit code. Main reads the arguments, applies a
 * settings file if one is named, checks that content and letters are there, takes the lock on the
 * player's folder, opens the log, and only then creates the window and runs the engine. Each step
 * that fails tells the player why and ends Main, so later steps can rely on the earlier ones.
 */
using System;
using System.IO;
using System.Runtime.InteropServices;
using Engine;

namespace Paperlight.Desktop;

/// <summary>Opens the window and starts the boot scene.</summary>
public static class Program
{
    /// <summary>
    /// Exit codes: 0 after help or a finished game, 1 when the game could not start, 2 when the
    /// arguments or the settings file were refused.
    /// </summary>
    private const int Failed = 1;
    private const int Misunderstood = 2;

    private const string BootScene = "Main";
    private const string StillPacked =
        "Paperlight does not find its files. Most likely it was started from inside the archive that it came in.\n" +
        "Please unpack the whole archive into a folder, and start the game there.";
    private const string NoLetters =
        "Paperlight cannot show any letters: this system lacks the library fontconfig.\n" +
        "Please install it (its package is called fontconfig or libfontconfig1) and start the game again.";
    private const string AlreadyOpen = "Paperlight is already open in another window.";
    private const string NoScreen =
        "Paperlight finds no screen to open its window on.\nPlease connect one, or sign in to a desktop, and start the game again.";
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
        // The file is read only if the arguments raised no complaint. For "--settings" without a
        // name, Arguments.Read complains and UseSettings is not called.
        if ((arguments.Complaint ?? UseSettings(arguments.Settings)) is { } complaint)
        {
            Refuse(complaint);
            return Misunderstood;
        }

        if (FindLack() is { } lack)
        {
            MessageBox.Tell(lack);
            return Failed;
        }

        // Held until Main returns. Disposal runs in reverse order, so the log, which lies in the
        // locked folder, is closed before the lock is given up.
        using var owned = OpenUserFolder();
        if (owned is null)
            return Failed;
        using var log = LogFile.TryOpen(Path.Combine(Folders.Private, "log.txt"));
        Log.Info($"Paperlight {Device.AppVersion}, {RuntimeInformation.OSDescription}, {RuntimeInformation.ProcessArchitecture}");

        TypeRegistry.AddAssembly(typeof(Quarn.Collections.List<>).Assembly);
        TypeRegistry.AddAssembly(typeof(DWAL.DwalSound).Assembly);
        TypeRegistry.AddAssembly(typeof(NetworkSettings).Assembly);
        try
        {
            using var window = new Window("Paperlight", Screen.Width, Screen.Height);
            if (OperatingSystem.IsLinux())
                window.SetIcon(typeof(Program).Assembly.GetManifestResourceStream("icon")!);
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
            // Window and host are already disposed when this handler runs.
            MessageBox.Tell(error.IsScreenMissing ? NoScreen : NoDrawing);
            return Failed;
        }

        // Reached when Start returned false, which throws nothing; the window is gone by now.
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
            // Reading a folder as a file fails with an access error that would mislead, so this
            // case gets its own words.
            return Directory.Exists(path)
                ? $"\"{path}\" is a folder, not a settings file." : $"The settings file cannot be read: {error.Message}";
        }
    }

    /// <summary>What the game cannot start without, in words for the player; null when all is there.</summary>
    private static string? FindLack() => !Directory.Exists(Folders.Content) ? StillPacked : !MessageBox.HasLetters ? NoLetters : null;

    /// <summary>
    /// Without a terminal the complaint goes into a message box; the usage is written to the error
    /// stream either way.
    /// </summary>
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
        // Each "Try again" begins anew with the lock; a lock held elsewhere ends the loop without
        // asking.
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

                // Loaded only under the lock, so that two windows do not work on the same
                // progress.
                Preferences.Load();
                // The value is not needed: reading the property here brings a failure into the
                // catch below, while the player can still be asked.
                _ = Folders.Persistent;
                return owned;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The lock may already be taken when a later line fails. Giving it up lets the
                // next round take it again, and leaves nothing held after "Quit".
                owned?.Dispose();
                Log.Warning(error.Message);
                if (!MessageBox.Ask(FolderTrouble.Explain(error), "Try again", "Quit"))
                    return null;
            }
        }
    }
}
