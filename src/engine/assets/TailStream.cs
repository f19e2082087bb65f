using System;
using System.IO;

namespace Engine;

/// <summary>Shows only what follows a place in a file, as if the file began there.</summary>
internal sealed class TailStream : ReadingStream
{
    private readonly long start;

    internal TailStream(Stream file, long start)
        : base(file)
    {
        this.start = Math.Clamp(start, 0, file.Length);
        file.Position = this.start;
    }

    public override long Length => base.Length - start;

    public override long Position
    {
        get => base.Position - start;
        set => base.Position = value >= 0 ? value + start : throw new IOException("There is nothing before the beginning.");
    }
}
