using System;
using System.Text;

namespace Paperlight;

/// <summary>
/// The cipher of what the client stores: a text to Base64 text and back. The same text always gives the same result, so that a
/// stored entry is found by its enciphered name.
/// </summary>
public static class AES2
{
    public static string _Ky => NetworkSettings.StorageKey;

    public static string _IV => NetworkSettings.StorageStart;

    public static string EncryptRJ256(string prm_text_to_encrypt) => EncryptRJ256(_Ky, _IV, prm_text_to_encrypt);

    public static string EncryptRJ256(string prm_key, string prm_iv, string prm_text_to_encrypt)
    {
        var length = Encoding.UTF8.GetByteCount(prm_text_to_encrypt);
        var blocks = new byte[(length + Rijndael.BlockBytes - 1) / Rijndael.BlockBytes * Rijndael.BlockBytes];
        Encoding.UTF8.GetBytes(prm_text_to_encrypt, blocks);
        new Rijndael(prm_key, prm_iv).Encrypt(blocks);
        return Convert.ToBase64String(blocks);
    }

    /// <inheritdoc cref="DecryptRJ256(string, string, string)"/>
    public static string DecryptRJ256(string prm_text_to_decrypt) => DecryptRJ256(_Ky, _IV, prm_text_to_decrypt);

    /// <summary>Another key gives a text without meaning. NUL characters are lost.</summary>
    /// <exception cref="FormatException">The text is not Base64, or no whole blocks.</exception>
    public static string DecryptRJ256(string prm_key, string prm_iv, string prm_text_to_decrypt)
    {
        var blocks = Convert.FromBase64String(prm_text_to_decrypt);
        new Rijndael(prm_key, prm_iv).Decrypt(blocks);
        return Encoding.UTF8.GetString(blocks).Replace("\0", "");
    }
}
