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
            string found = Path.Combine(folder.FullName, path);
            if (Path.Exists(found))
                return found;
        }

        throw new FileNotFoundException("The tests run outside of the repository.", path);
    }
}
