using System.Text;
using Qel;

namespace Paperlight;

/// <summary>Enciphers the bodies of requests and deciphers those of replies.</summary>
public class HttpAESCrypt : AESCryptBase, HttpClient.ICrypt
{
    public HttpAESCrypt()
    {
    }

    public HttpAESCrypt(string? key) => SetAESKey(key);

    public bool enabled => enabledAES;

    public void SetKey(string? key) => SetAESKey(key);

    public byte[]? EncryptStringToBytes(string? str)
    {
        if (string.IsNullOrEmpty(str) || keyBytes is null)
            return null;
        var plain = Encoding.UTF8.GetBytes(str);
        byte[]? encrypted = null;
        return AESAPI.Encrypt(keyBytes, plain, plain.Length, ref encrypted) < 0 ? null : encrypted;
    }

    public void ReleaseEncryptedBytes(ref byte[]? encrypted_bytes) => encrypted_bytes = null;

    public string? DecryptBytesToString(byte[]? encrypted_bytes)
    {
        if (encrypted_bytes is null || keyBytes is null)
            return null;
        byte[]? plain = null;
        return AESAPI.Decrypt(keyBytes, encrypted_bytes, encrypted_bytes.Length, ref plain) < 0 ? null : Encoding.UTF8.GetString(plain!);
    }

    public void ReleaseDecryptedString(ref string? str) => str = null;
}
