namespace Qel;

public partial class HttpClient
{
    /// <summary>Enciphers request bodies and deciphers replies. One that is not enabled counts as none.</summary>
    public interface ICrypt
    {
        bool enabled { get; }

        void SetKey(string? str);

        /// <summary>Null when it fails.</summary>
        byte[]? EncryptStringToBytes(string text);

        /// <summary>The caller is done with what <see cref="EncryptStringToBytes"/> gave.</summary>
        void ReleaseEncryptedBytes(ref byte[]? bytes);

        /// <summary>Null when it fails.</summary>
        string? DecryptBytesToString(byte[] bytes);

        /// <summary>The caller is done with what <see cref="DecryptBytesToString"/> gave.</summary>
        void ReleaseDecryptedString(ref string? str);
    }
}
