using System;

namespace Paperlight;

/// <summary>A cipher of bytes that fills the last block by the rule of PKCS #7, and a scramble that only hides.</summary>
public static class AES
{
    private static byte[] SCRAMBLE_KEY => NetworkSettings.Scramble(1);

    private static byte[] SCRAMBLE_KEY2 => NetworkSettings.Scramble(2);

    private static byte[] SCRAMBLE_KEY3 => NetworkSettings.Scramble(3);

    public static string _Ky => NetworkSettings.BlockKey;

    public static string _IV => NetworkSettings.BlockStart;

    public static byte[] EncryptRJ256(byte[] to_encrypt, string? prm_key = null, string? prm_iv = null)
    {
        var fill = Rijndael.BlockBytes - to_encrypt.Length % Rijndael.BlockBytes;
        var blocks = new byte[to_encrypt.Length + fill];
        to_encrypt.CopyTo(blocks, 0);
        blocks.AsSpan(to_encrypt.Length).Fill((byte)fill);
        new Rijndael(prm_key ?? _Ky, prm_iv ?? _IV).Encrypt(blocks);
        return blocks;
    }

    /// <exception cref="FormatException">The bytes were not enciphered with this key and start value.</exception>
    public static byte[] DecryptRJ256(byte[] to_decrypt, string? prm_key = null, string? prm_iv = null)
    {
        byte[] blocks = [.. to_decrypt];
        new Rijndael(prm_key ?? _Ky, prm_iv ?? _IV).Decrypt(blocks);
        var fill = blocks.Length == 0 ? (byte)0 : blocks[^1];
        if (fill is 0 or > Rijndael.BlockBytes || blocks.AsSpan(blocks.Length - fill).ContainsAnyExcept(fill))
            throw new FormatException("The last block has no proper end.");
        return blocks[..^fill];
    }

    /// <summary>Scrambles in place from an offset on; false when there is nothing at all.</summary>
    public static bool Encode(byte[]? data, int offset, int key_offset) => Scramble(data, offset, key_offset, 1);

    /// <summary>Undoes <see cref="Encode"/> when the offsets are the same.</summary>
    public static bool Decode(byte[]? data, int offset, int key_offset) => Scramble(data, offset, key_offset, -1);

    private static bool Scramble(byte[]? data, int offset, int key_offset, int sign)
    {
        if (data is not { Length: > 0 })
            return false;
        var (first, second, third) = (SCRAMBLE_KEY, SCRAMBLE_KEY2, SCRAMBLE_KEY3);
        for (var i = offset; i < data.Length; i++)
        {
            var k = key_offset++ % first.Length;
            data[i] += (byte)(sign * (first[k] + second[(k + 3) % first.Length] + third[(k + 8) % first.Length]));
        }
        return true;
    }
}
