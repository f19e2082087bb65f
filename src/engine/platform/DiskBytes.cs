using System;
using System.IO;
using System.IO.MemoryMappedFiles;

namespace Engine;

/// <summary>
/// Many bytes of which few are ever read. They lie in a file without a name, so that only those few take memory; it goes with the game,
/// however that ends.
/// </summary>
internal sealed unsafe class DiskBytes : IDisposable
{
    private readonly MemoryMappedFile file;
    private readonly MemoryMappedViewAccessor view;

    private DiskBytes(MemoryMappedFile file, int length)
    {
        this.file = file;
        view = file.CreateViewAccessor(0, length, MemoryMappedFileAccess.Read);
        byte* start = null;
        view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
        Start = (nint)(start + view.PointerOffset);
    }

    internal nint Start { get; }

    /// <summary>Null where there is no room for them.</summary>
    internal static DiskBytes? TryStore(ReadOnlySpan<byte> bytes)
    {
        try
        {
            string path = Path.Combine(Folders.Persistent, $"{Guid.NewGuid():N}.tmp");
            var options = new FileStreamOptions
            {
                Mode = FileMode.CreateNew, Access = FileAccess.ReadWrite,
                Options = FileOptions.DeleteOnClose, BufferSize = 0
            };
            var stream = new FileStream(path, options);
            try
            {
                // Windows takes the file away by itself, even from a game that crashed.
                if (!OperatingSystem.IsWindows())
                    File.Delete(path);
                stream.Write(bytes);
                return new DiskBytes(
                    MemoryMappedFile.CreateFromFile(stream, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, false),
                    bytes.Length);
            }
            catch
            {
                stream.Dispose();
                throw;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A large file stays in memory: {error.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        view.SafeMemoryMappedViewHandle.ReleasePointer();
        view.Dispose();
        file.Dispose();
    }
}
