using System;

namespace Quarn;

public partial class InputArea
{
    /// <summary>What a finger does. Those that say "begin" hold for one frame.</summary>
    [Flags]
    public enum Conditions
    {
        None = 0,

        /// <summary>Forgotten before it was lifted.</summary>
        Clear = 1,

        /// <summary>Its last frame.</summary>
        End = 2,

        /// <summary>The finger of a pinch that counts for both.</summary>
        GroupOwner = 4,

        /// <summary>The other one.</summary>
        GroupSub = 8,

        Down = 16,
        Up = 32,
        Drag = 64,

        /// <summary>Held still for long.</summary>
        Long = 128,

        /// <summary>Lifted while it moved fast.</summary>
        Flick = 256,

        Pinch = 512,

        /// <summary>Has moved in this frame.</summary>
        IsMoving = 1024,

        DownBegin = 2048,
        DragBegin = 4096,
        LongBegin = 8192,
        PinchBegin = 16384,

        // Of several fingers that do the same, the first one.
        MainTouch = 32768,
        MainDrag = 65536,
        MainLong = 131072,
        MainPinch = 262144,

        OffOnFrameEndFlags = IsMoving | DownBegin | DragBegin | LongBegin | PinchBegin,
        OffOnUpFlags = Down | Drag | Long | Pinch | MainTouch | MainDrag | MainLong | MainPinch,
    }
}
