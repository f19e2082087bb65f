/*
 * Supplies shared comparer objects in pairs, so a caller can pass one to a sort without creating
 * it. The forward one of each pair is a library comparer, and the reverse one wraps it in the
 * nested class. Static fields are initialised from top to bottom, so each forward field must stand
 * above its reverse, which would otherwise capture null.
 */
using System;
using System.Collections.Generic;

namespace Quarn.Collections;

/// <summary>Ready-made orders for <see cref="List{T}.Sort"/>: forward is ascending, reverse descending. Texts compare ordinally.</summary>
public static class Comparers
{
    public static readonly IComparer<sbyte> sbyteForward = Comparer<sbyte>.Default;
    public static readonly IComparer<sbyte> sbyteReverse = new Reverse<sbyte>(sbyteForward);
    public static readonly IComparer<byte> byteForward = Comparer<byte>.Default;
    public static readonly IComparer<byte> byteReverse = new Reverse<byte>(byteForward);
    public static readonly IComparer<short> shortForward = Comparer<short>.Default;
    public static readonly IComparer<short> shortReverse = new Reverse<short>(shortForward);
    public static readonly IComparer<ushort> ushortForward = Comparer<ushort>.Default;
    public static readonly IComparer<ushort> ushortReverse = new Reverse<ushort>(ushortForward);
    public static readonly IComparer<int> intForward = Comparer<int>.Default;
    public static readonly IComparer<int> intReverse = new Reverse<int>(intForward);
    public static readonly IComparer<uint> uintForward = Comparer<uint>.Default;
    public static readonly IComparer<uint> uintReverse = new Reverse<uint>(uintForward);
    /// <summary>
    /// NaN compares below every number here, so it sorts to the front, and to the back with the
    /// reverse order.
    /// </summary>
    public static readonly IComparer<float> floatForward = Comparer<float>.Default;
    public static readonly IComparer<float> floatReverse = new Reverse<float>(floatForward);
    public static readonly IComparer<double> doubleForward = Comparer<double>.Default;
    public static readonly IComparer<double> doubleReverse = new Reverse<double>(doubleForward);
    public static readonly IComparer<decimal> decimalForward = Comparer<decimal>.Default;
    public static readonly IComparer<decimal> decimalReverse = new Reverse<decimal>(decimalForward);
    public static readonly IComparer<string> stringForward = StringComparer.Ordinal;
    public static readonly IComparer<string> stringReverse = new Reverse<string>(stringForward);

    private sealed class Reverse<T>(IComparer<T> forward) : IComparer<T>
    {
        /// <summary>
        /// Swapping the arguments avoids negating the result, which fails for int.MinValue. With
        /// intReverse, Compare(1, 2) asks forward for (2, 1) and gets a positive number, so 2 goes
        /// first; equal values still give 0.
        /// </summary>
        public int Compare(T? x, T? y) => forward.Compare(y, x);
    }
}
