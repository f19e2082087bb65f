namespace Paperlight;

/// <summary>Holds the key of a wire cipher; without one the cipher is off.</summary>
public abstract class AESCryptBase
{
    protected byte[]? keyBytes;

    public bool enabledAES => AESAPI.enabled && keyBytes is not null;

    public void SetAESKey(string? key) => keyBytes = AESAPI.StringToBytes(key);
}
