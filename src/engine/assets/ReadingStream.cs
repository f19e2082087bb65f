/*
 * Hands reading and seeking on to the source and refuses writing. The array Read ends in the span
 * Read, and Seek sets Position, so a subclass changes the view by overriding Length, Position and
 * the span Read. It owns the source and closes it when disposed.
 */
using System;
using System.IO;

namespace Engine;

/// <summary>Shows another stream in its own way, and can only be read.</summary>
public abstract class ReadingStream(Stream source) : Stream
{
    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    public override long Length => source.Length;

    public override long Position
    {
        get => source.Position;
        set => source.Position = value;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer) => source.Read(buffer);

    /// <summary>
    /// The switch binds before the plus: with a Length of 100, -10 from the end gives 90.
    /// </summary>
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
            source.Dispose();
        base.Dispose(disposing);
    }
}
