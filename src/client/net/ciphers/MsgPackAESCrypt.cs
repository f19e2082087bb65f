using Qel;

namespace Paperlight;

/// <summary>
/// Enciphers packets. The counts tell how much of an array is in use, since an array that is long enough is used again.
/// </summary>
public class MsgPackAESCrypt : AESCryptBase, MsgPackProtocolClient<ActionsvMsgPackGen>.ICrypt
{
    public MsgPackAESCrypt()
    {
    }

    public MsgPackAESCrypt(string? key) => SetAESKey(key);

    public bool enabled => enabledAES;

    public void SetKey(string? key) => SetAESKey(key);

    public int EncryptBytes(byte[]? raw_bytes, int raw_length, ref byte[]? encrypted_bytes) =>
        raw_bytes is null || keyBytes is null ? -1 : AESAPI.Encrypt(keyBytes, raw_bytes, raw_length, ref encrypted_bytes);

    public void ReleaseEncryptedBytes(ref byte[]? encrypted_bytes) => encrypted_bytes = null;

    public int DecryptBytes(byte[]? encrypted_bytes, int encrypted_length, ref byte[]? decrypted_bytes) =>
        encrypted_bytes is null || keyBytes is null ? -1 : AESAPI.Decrypt(keyBytes, encrypted_bytes, encrypted_length, ref decrypted_bytes);

    public void ReleaseDecryptedBytes(ref byte[]? decrypted_bytes) => decrypted_bytes = null;
}
