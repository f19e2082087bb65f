using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Pixels on their way from a file to the driver. They lie outside of what the garbage collector looks after, which would keep room
/// for them long after they are gone.
/// </summary>
internal sealed unsafe class LoosePixels : SafeHandle
{
    private readonly int length;

    internal LoosePixels(int length)
        : base(0, true)
    {
        this.length = length;
        SetHandle((nint)NativeMemory.AllocZeroed((nuint)length));
    }

    public override bool IsInvalid => handle == 0;

    /// <summary>Only as long as this object is held.</summary>
    internal Span<byte> Bytes => new((void*)handle, length);

    protected override bool ReleaseHandle()
    {
        NativeMemory.Free((void*)handle);
        return true;
    }
}
