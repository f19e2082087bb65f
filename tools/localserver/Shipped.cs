using System.IO;

namespace LocalServer;

/// <summary>Text files that are built into the program.</summary>
internal static class Shipped
{
    public static string Read(string name)
    {
        using var stream = typeof(Shipped).Assembly.GetManifestResourceStream(name)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
