using System;
using System.Security.Cryptography;

namespace Paperlight;

/// <summary>
/// Enciphers bytes for the wire so that a changed or foreign message is noticed. Every failure is the answer -1.
/// </summary>
public static class AESAPI
{
    private static byte[]? lastEncryptKeyBytes;
    private static byte[]? lastDecryptKeyBytes;

    public static bool enabled { get; set; } = true;

    /// <summary>Gives the enciphered length. An array that is long enough is used again.</summary>
    public static int Encrypt(byte[] key_bytes, byte[] raw, int raw_size, ref byte[]? encrypted)
    {
        if (!enabled)
            return -1;
        if (!ReferenceEquals(key_bytes, lastEncryptKeyBytes))
            Lib.EncKey(lastEncryptKeyBytes = key_bytes);
        return Run(Lib.Encrypt, raw, raw_size, Lib.GetEncryptedSize(raw_size), ref encrypted);
    }

    /// <summary>Gives the plain length. An array that is long enough is used again.</summary>
    public static int Decrypt(byte[] key_bytes, byte[] encrypted, int encrypted_size, ref byte[]? raw)
    {
        if (!enabled)
            return -1;
        if (!ReferenceEquals(key_bytes, lastDecryptKeyBytes))
            Lib.DecKey(lastDecryptKeyBytes = key_bytes);
        return Run(Lib.Decrypt, encrypted, encrypted_size, Lib.GetDecryptedSize(encrypted_size), ref raw);
    }

    /// <summary>The low 8 bits of each character; null for no text.</summary>
    public static byte[]? StringToBytes(string? str) =>
        string.IsNullOrEmpty(str) ? null : Array.ConvertAll(str.ToCharArray(), character => (byte)character);

    private static int Run(Func<byte[], int, byte[], int, int> cipher, byte[] from, int fromSize, int size, ref byte[]? to)
    {
        if (size < 0)
            return -1;
        if (to is null || to.Length < size)
            to = new byte[size];
        return cipher(from, fromSize, to, size);
    }

    /// <summary>
    /// AES-GCM with a fresh nonce in front of each message and a tag behind it. Sizes are asked for first and are exact.
    /// </summary>
    private static class Lib
    {
        private const int NonceBytes = 12;
        private const int TagBytes = 16;
        private const int Overhead = NonceBytes + TagBytes;

        private static AesGcm? encrypting;
        private static AesGcm? decrypting;

        public static void EncKey(byte[] key) => Replace(ref encrypting, key);

        public static void DecKey(byte[] key) => Replace(ref decrypting, key);

        public static int GetEncryptedSize(int length) => length is >= 0 and <= int.MaxValue - Overhead ? length + Overhead : -1;

        public static int GetDecryptedSize(int length) => length >= Overhead ? length - Overhead : -1;

        public static int Encrypt(byte[] plain, int plainLength, byte[] output, int outputLength)
        {
            var message = output.AsSpan(0, outputLength);
            var nonce = message[..NonceBytes];
            RandomNumberGenerator.Fill(nonce);
            encrypting!.Encrypt(nonce, plain.AsSpan(0, plainLength), message[NonceBytes..^TagBytes], message[^TagBytes..]);
            return outputLength;
        }

        public static int Decrypt(byte[] cipher, int cipherLength, byte[] output, int outputLength)
        {
            var message = cipher.AsSpan(0, cipherLength);
            try
            {
                var plain = output.AsSpan(0, outputLength);
                decrypting!.Decrypt(message[..NonceBytes], message[NonceBytes..^TagBytes], message[^TagBytes..], plain);
                return outputLength;
            }
            catch (AuthenticationTagMismatchException)
            {
                return -1;
            }
        }

        /// <summary>The service's keys are texts of any length.</summary>
        private static void Replace(ref AesGcm? cipher, byte[] key)
        {
            cipher?.Dispose();
            cipher = new AesGcm(SHA256.HashData(key), TagBytes);
        }
    }
}
