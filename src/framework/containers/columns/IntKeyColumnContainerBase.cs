using System.Text;

namespace Quarn;

/// <summary>
/// A table stored column by column: equal values at both ends of a column once, all of it mixed with the column's key byte.
/// </summary>
public abstract class IntKeyColumnContainerBase : IntKeyContainerBase
{
    public int[] keys = [];
    public ushort[] stringToUInt16 = [];
    public byte[] stringToByte = [];

    /// <summary>Where each text begins, in the byte pool or behind it in the 16-bit pool.</summary>
    public int[] stringOffsets = [];

    public string?[] stringCaches = [];

    /// <summary>The row of a key, or -1.</summary>
    public int GetItemIndex(int key) => ContainerFinder.GetIndex(key, keys, 0, keys.Length);

    /// <summary>The value of a row as it is stored; the caller unmixes it.</summary>
    protected static V GetValue<V>(int index, V[] array, int head, int tail, int offset, int length) =>
        array[offset + ContainerFinder.GetTruncateIndex(index, length, head, tail)];

    protected string? GetString(int index, byte key) =>
        ContainerString.GetString(Caches, stringToUInt16, stringToByte, stringOffsets, index, key);

    protected void GetAsciiString(ref AsciiString str, int index, byte key) =>
        ContainerString.GetAsciiString(ref str, Caches, stringToUInt16, stringToByte, stringOffsets, index, key);

    protected void GetStringBuilder(StringBuilder str, int index, byte key) =>
        ContainerString.GetStringBuilder(str, stringToUInt16, stringToByte, stringOffsets, index, key);

    /// <summary>Decodes every text at once.</summary>
    protected void AllCache(byte key) =>
        ContainerString.AllCaches(Caches, stringToUInt16, stringToByte, stringOffsets, key);

    private string?[] Caches => stringCaches.Length == 0 ? stringCaches = new string?[stringOffsets.Length] : stringCaches;
}
