using System;
using System.IO;

namespace Engine;

/// <summary>Keeps a folder to this process. The system lets go of it with the process, however that ends.</summary>
public sealed class FolderLock : IDisposable
{
    private const string FileName = "in-use";

    // What the systems say of a file that another process keeps to itself.
    private const int WindowsSharingViolation = unchecked((int)0x80070020);
    private const int LinuxWouldBlock = 11;
    private const int MacWouldBlock = 35;

    private readonly FileStream file;

    private FolderLock(FileStream file) => this.file = file;

    /// <summary>Null when another process has the folder and does not end within a second.</summary>
    /// <exception cref="IOException">Nobody can write there.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static FolderLock? TryTake(string folder)
    {
        try
        {
            string path = Path.Combine(folder, FileName);
            return new FolderLock(
                SafeFile.Patiently(() => new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1)));
        }
        catch (IOException error) when (IsHeld(error))
        {
            return null;
        }
    }

    /// <summary>Whether another process keeps a file to itself.</summary>
    public static bool IsHeld(Exception error) =>
        error is IOException { HResult: WindowsSharingViolation or LinuxWouldBlock or MacWouldBlock };

    public void Dispose() => file.Dispose();
}
