using System;
using System.IO;

namespace Engine;

/// <summary>Where files lie. Each user has folders of their own; shipped content is only read.</summary>
public static class Folders
{
    private const UnixFileMode Others =
        UnixFileMode.GroupRead | UnixFileMode.GroupWrite | UnixFileMode.GroupExecute | UnixFileMode.OtherRead | UnixFileMode.OtherWrite
            | UnixFileMode.OtherExecute;

    private static string user = "";
    private static string? keptPrivate;
    private static string? persistent;

    static Folders() => UseApplication("Paperlight");

    /// <summary>Holds all of the user's files, or will hold them.</summary>
    public static string User => user;

    /// <summary>What the game keeps for itself: saves, keys, preferences. Other people on this machine cannot look into it.</summary>
    /// <exception cref="MissingFolderException">It is made when it is first asked for, and that failed.</exception>
    public static string Private => keptPrivate ??= CloseToOthers(Make(Path.Combine(user, "private")));

    /// <summary>What is fetched or made: downloads, caches, pictures.</summary>
    /// <exception cref="MissingFolderException">The same.</exception>
    public static string Persistent => persistent ??= Make(Path.Combine(user, "persistent"));

    /// <summary>What came with the program.</summary>
    public static string Content { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Bytes free for new files in the user's folders, or 0 when that cannot be told.</summary>
    public static long FreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Make(user)).AvailableFreeSpace;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                Log.Warning($"The free space of {user} cannot be told: {error.Message}");
                return 0;
            }
        }
    }

    /// <summary>The shipped file that an address or a path names, or null when it names none.</summary>
    public static string? TryFindContent(string address)
    {
        const string scheme = "file://";
        if (address.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
            address = Uri.UnescapeDataString(address[scheme.Length..]);
        if (!Path.IsPathRooted(address))
            return null;
        string path = Path.GetFullPath(address);
        string root = Path.GetFullPath(Content) + Path.DirectorySeparatorChar;
        return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path) ? path : null;
    }

    /// <summary>Uses the folder that the system has for this application's data.</summary>
    public static void UseApplication(string name) =>
        Use(
            Path.Combine(Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), name));

    /// <summary>Keeps all of the user's files in this folder.</summary>
    public static void Use(string folder)
    {
        user = Path.GetFullPath(folder);
        keptPrivate = persistent = null;
    }

    private static string Make(string folder)
    {
        try
        {
            return Directory.CreateDirectory(folder).FullName;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException && !SafeFile.IsDiskFull(error)
            && IsMissing(folder))
        {
            throw new MissingFolderException(folder, error);
        }
    }

    /// <summary>A folder that nobody may look at is not missing.</summary>
    private static bool IsMissing(string folder)
    {
        try
        {
            // A link may lead to a drive that is not there.
            return (File.GetAttributes(folder) & FileAttributes.Directory) == 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is FileNotFoundException or DirectoryNotFoundException;
        }
    }

    /// <summary>Windows does so itself for all that a user has.</summary>
    private static string CloseToOthers(string folder)
    {
        if (OperatingSystem.IsWindows())
            return folder;
        try
        {
            var mode = File.GetUnixFileMode(folder);
            if ((mode & Others) != 0)
                File.SetUnixFileMode(folder, mode & ~Others);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{folder} stays open to others: {error.Message}");
        }

        return folder;
    }
}
