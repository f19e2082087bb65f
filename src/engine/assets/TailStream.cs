using System;
using System.IO;

namespace Engine;

/// <summary>Shows only what follows a place in a file, as if the file began there.</summary>
internal sealed class TailStream : Stream
{
    private readonly Stream file;
    private readonly long start;

    internal TailStream(Stream file, long start)
    {
        this.file = file;
        this.start = Math.Clamp(start, 0, file.Length);
        file.Position = this.start;
    }

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    public override long Length => file.Length - start;

    public override long Position
    {
        get => file.Position - start;
        set => file.Position = value >= 0 ? value + start : throw new IOException("There is nothing before the beginning.");
    }

    public override int Read(byte[] buffer, int offset, int count) => file.Read(buffer, offset, count);

    public override int Read(Span<byte> buffer) => file.Read(buffer);

    public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
    {
        SeekOrigin.Begin => 0,
        SeekOrigin.Current => Position,
        _ => Length,
    };

    public override void Flush()
    {
    }

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            file.Dispose();
        base.Dispose(disposing);
    }
}
