using System;
using System.IO;

namespace Paperlight.Tests.MasterData;

/// <summary>Finds sources of the repository from wherever the tests were built to.</summary>
internal static class Repository
{
    public static string Find(string path)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            // The program's folder has a "content" of its own, the packed one.
            if (File.Exists(Path.Combine(folder.FullName, "Paperlight.slnx")))
                return Path.Combine(folder.FullName, path);
        }

        throw new FileNotFoundException("The tests run outside of the repository.", path);
    }
}
