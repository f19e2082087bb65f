using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;

namespace Engine;

/// <summary>
/// Files that must not be lost. A crash at any moment leaves the old content or the new one, never a part. What is not there reads as
/// null, and what is damaged gives way to a copy. What cannot be read now may be whole: that is an <see cref="IOException"/> or an
/// <see cref="UnauthorizedAccessException"/>, and nothing may be written in its place.
/// </summary>
public static class SafeFile
{
    /// <summary>The end of the name under which a damaged content is kept beside.</summary>
    public const string Damaged = ".damaged";

    private const string Beside = ".new";

    /// <summary>The waits between them grow from 2 ms, so that a frame is held up as briefly as can be, and come to a second.</summary>
    private const int MostTries = 10;

    // What the systems say of a disk that is full, or of whose space this user has no more, and of one that is only to be read.
    private const int WindowsDiskFull = unchecked((int)0x80070070);
    private const int WindowsHandleDiskFull = unchecked((int)0x80070027);
    private const int WindowsReadOnly = unchecked((int)0x80070013);
    private const int UnixDiskFull = 28;
    private const int UnixReadOnly = 30;
    private const int LinuxQuota = 122;
    private const int MacQuota = 69;

    /// <param name="before">Where the old content is kept, if there is any.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, string? before = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        try
        {
            using var file = Patiently(() => new FileStream(path + Beside, FileMode.Create, FileAccess.Write, FileShare.None, 1));
            file.Write(content);
            file.Flush(true);
        }
        catch (IOException error) when (IsDiskFull(error))
        {
            // Even a part of it is too much to leave there.
            File.Delete(path + Beside);
            throw;
        }

        Patiently(() => Replace(path, before));
    }

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>The whole content, or null when there is no such file.</summary>
    public static byte[]? Read(string path)
    {
        try
        {
            return Patiently(() => File.ReadAllBytes(path));
        }
        catch (Exception error) when (IsMissing(error))
        {
            return null;
        }
    }

    /// <summary>
    /// What a file says. Where it is missing or damaged, the first of its copies that is whole takes its place. Null when none is whole.
    /// </summary>
    /// <param name="parse">Gives null, or fails in any way, for a damaged content.</param>
    public static T? Read<T>(string path, IEnumerable<string> copies, Func<byte[], T?> parse)
        where T : class
    {
        bool isKept = true;
        foreach (string candidate in copies.Prepend(path))
        {
            if (Read(candidate) is not { } content)
                continue;
            if (Parse(candidate, content, parse) is not { } whole)
            {
                // Someone could still read a part of it.
                isKept &= TryWrite(candidate + Damaged, content);
                continue;
            }

            if (candidate != path && isKept)
                TryWrite(path, content);
            return whole;
        }

        return null;
    }

    /// <summary>Whether there was no room for a file. Waiting does not help then, but the player can.</summary>
    public static bool IsDiskFull(Exception error) =>
        error is IOException { HResult: WindowsDiskFull or WindowsHandleDiskFull or UnixDiskFull or LinuxQuota or MacQuota };

    /// <summary>
    /// Whether the system does not let this user read or write there. On Windows a file that another program holds can look the same.
    /// </summary>
    public static bool IsForbidden(Exception error) =>
        error is UnauthorizedAccessException or IOException { HResult: WindowsReadOnly or UnixReadOnly };

    /// <summary>Scanners and backups hold files for moments: what fails is tried again for a second.</summary>
    internal static T Patiently<T>(Func<T> work)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return work();
            }
            catch (Exception error) when (tries < MostTries && MayPass(error))
            {
                Thread.Sleep(1 << tries);
            }
        }
    }

    private static bool Replace(string path, string? before)
    {
        if (before is not null && File.Exists(path))
            File.Replace(path + Beside, path, before, true);
        else
            File.Move(path + Beside, path, true);
        return true;
    }

    private static bool MayPass(Exception error) =>
        IsRefusal(error) && !IsMissing(error) && !IsDiskFull(error) && (!IsForbidden(error) || OperatingSystem.IsWindows());

    private static bool IsMissing(Exception error) => error is FileNotFoundException or DirectoryNotFoundException;

    private static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;

    private static T? Parse<T>(string path, byte[] content, Func<byte[], T?> parse)
        where T : class
    {
        string complaint = "nothing is in it";
        try
        {
            if (parse(content) is { } whole)
                return whole;
        }
        catch (Exception error)
        {
            complaint = error.Message;
        }

        Log.Error($"{path} is damaged: {complaint}");
        return null;
    }

    private static bool TryWrite(string path, byte[] content)
    {
        try
        {
            Write(path, content);
            return true;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Warning($"{path} could not be written: {error.Message}");
            return false;
        }
    }
}
