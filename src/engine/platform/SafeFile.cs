using System;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>Writes files so that a crash at any moment leaves the old content or the new one, never a part.</summary>
public static class SafeFile
{
    private const string Beside = ".new";

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using (var file = new FileStream(path + Beside, FileMode.Create, FileAccess.Write, FileShare.None, 1))
        {
            file.Write(content);
            file.Flush(true);
        }

        File.Move(path + Beside, path, true);
    }

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));
}
