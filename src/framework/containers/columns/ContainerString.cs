using System.Text;

namespace Quarn;

/// <summary>
/// The texts of a column table. Each is a count followed by its characters, in the byte pool or, at offsets behind that, in the
/// 16-bit pool; all of it is mixed with the column's key byte, and so is the index that a row holds.
/// </summary>
public static class ContainerString
{
    private static readonly StringBuilder builder = new();

    /// <summary>The text of a mixed index, decoded once. Null when there is none.</summary>
    public static string? GetString(string?[] caches, ushort[] stringToUInt16, byte[] stringToByte, int[] offsets, int index, byte key)
    {
        int text = index ^ key;
        if ((uint)text >= (uint)caches.Length)
            return null;
        if (!string.IsNullOrEmpty(caches[text]))
            return caches[text];
        if (offsets[text] < stringToByte.Length)
        {
            AsciiString ascii = default;
            GetDecryptAsciiString(ref ascii, stringToByte, offsets[text], key);
            return caches[text] = ascii.ToString();
        }

        builder.Clear();
        GetDecryptStringBuilder(builder, stringToUInt16, stringToByte, offsets[text], key);
        return caches[text] = builder.ToString();
    }

    /// <summary>Appends a text; only one of the 16-bit pool goes through the cache.</summary>
    public static void GetAsciiString(
        ref AsciiString str, string?[] caches, ushort[] stringToUInt16, byte[] stringToByte, int[] offsets, int index, byte key)
    {
        int offset = offsets[index ^ key];
        if (offset < stringToByte.Length)
            GetDecryptAsciiString(ref str, stringToByte, offset, key);
        else
            str.Append(GetString(caches, stringToUInt16, stringToByte, offsets, index, key));
    }

    public static void GetStringBuilder(
        StringBuilder builder, ushort[] stringToUInt16, byte[] stringToByte, int[] offsets, int index, byte key) =>
        GetDecryptStringBuilder(builder, stringToUInt16, stringToByte, offsets[index ^ key], key);

    public static void AllCaches(string?[] caches, ushort[] stringToUInt16, byte[] stringToByte, int[] offsets, byte key)
    {
        for (int text = 0; text < caches.Length; text++)
            GetString(caches, stringToUInt16, stringToByte, offsets, text ^ key, key);
    }

    public static void GetDecryptAsciiString(ref AsciiString str, byte[] stringToByte, int offset, byte key)
    {
        int count = stringToByte[offset] ^ key;
        for (int i = 1; i <= count; i++)
            str.Append((byte)(stringToByte[offset + i] ^ key));
    }

    public static void GetNotDecryptAsciiString(ref AsciiString str, byte[] stringToByte, int offset) =>
        GetDecryptAsciiString(ref str, stringToByte, offset, 0);

    public static void GetDecryptStringBuilder(StringBuilder builder, ushort[] stringToUInt16, byte[] stringToByte, int offset, byte key)
    {
        if (offset < stringToByte.Length)
        {
            int count = stringToByte[offset] ^ key;
            for (int i = 1; i <= count; i++)
                builder.Append((char)(stringToByte[offset + i] ^ key));
            return;
        }

        offset -= stringToByte.Length;
        int length = stringToUInt16[offset] ^ key;
        for (int i = 1; i <= length; i++)
            builder.Append((char)(stringToUInt16[offset + i] ^ key));
    }

    public static void GetNotDecryptStringBuilder(StringBuilder builder, ushort[] stringToUInt16, byte[] stringToByte, int offset) =>
        GetDecryptStringBuilder(builder, stringToUInt16, stringToByte, offset, 0);

    public static bool ConvertUInt16ArrayToString(ushort[] value, out string output, int offset, int length)
    {
        output = string.Create(length, (value, offset), static (characters, source) =>
        {
            for (int i = 0; i < characters.Length; i++)
                characters[i] = (char)source.value[source.offset + i];
        });
        return true;
    }

    /// <summary>Fills an array of one entry more than the text has characters. False when it does not fit.</summary>
    public static bool ConvertStringToByteArray(string value, byte[] output)
    {
        if (output.Length != value.Length + 1 || value.Length > byte.MaxValue)
            return false;
        output[0] = (byte)value.Length;
        for (int i = 0; i < value.Length; i++)
        {
            if (value[i] > byte.MaxValue)
                return false;
            output[i + 1] = (byte)value[i];
        }

        return true;
    }

    /// <summary>Fills an array of one entry more than the text has characters, whatever these are. False when it does not fit.</summary>
    public static bool ConvertStringToUInt16Array(string value, ushort[] output)
    {
        if (output.Length != value.Length + 1 || value.Length > ushort.MaxValue)
            return false;
        output[0] = (ushort)value.Length;
        for (int i = 0; i < value.Length; i++)
            output[i + 1] = value[i];
        return true;
    }
}
