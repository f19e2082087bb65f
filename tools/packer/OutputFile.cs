using System.IO;

namespace Paperlight.Packer;

internal static class OutputFile
{
    /// <summary>Writes a file that whoever reads it meanwhile finds whole. Nothing is lost that could not be made again.</summary>
    internal static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string beside = path + ".new";
        File.WriteAllBytes(beside, bytes);
        File.Move(beside, path, true);
    }
}
