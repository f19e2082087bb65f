/*
 * Tests the ciphers from the single block upwards: Rijndael itself, AES2 for stored texts, AES for
 * bytes and for a simple scramble, and the two classes that encipher web messages and packets.
 * Most tests encipher, check the size or shape, and decipher again. They also fix how each class
 * refuses bad input, which is an exception in AES and AES2 but null in HttpAESCrypt.
 */
using System;
using System.Linq;
using System.Text;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class CipherTests
{
    /// <summary>The cipher's published example for blocks and keys of 256 bits: digits of pi under digits of e.</summary>
    [Fact]
    public void ABlockIsEncipheredAsPublished()
    {
        var cipher = new Rijndael(Convert.FromHexString("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe"), new byte[32]);
        var block = Convert.FromHexString("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
        // Encrypt and Decrypt change the array in place, so the plain bytes are copied first.
        var plain = block.ToArray();
        cipher.Encrypt(block);
        Assert.Equal("a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a", Convert.ToHexStringLower(block));
        cipher.Decrypt(block);
        Assert.Equal(plain, block);
    }

    /// <summary>
    /// A block has 32 bytes, which are 44 characters in base64; 33 letters need two blocks, so 64
    /// bytes and 88 characters. A text of exactly 32 gets no further block, and an empty one stays
    /// empty.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 44)]
    [InlineData(31, 44)]
    [InlineData(32, 44)]
    [InlineData(33, 88)]
    public void StoredTextsFillWholeBlocksWithZeros(int length, int encipheredLength)
    {
        var text = new string('x', length);
        var enciphered = AES2.EncryptRJ256(text);
        Assert.Equal(encipheredLength, enciphered.Length);
        // The same text must give the same result each time, because enciphered names serve as
        // keys for stored preferences and could not be found again otherwise.
        Assert.Equal(enciphered, AES2.EncryptRJ256(text));
        Assert.Equal(text, AES2.DecryptRJ256(enciphered));
    }

    [Theory]
    [InlineData("not base64!")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA==")]
    public void ADamagedStoredTextIsRefused(string damaged) => Assert.Throws<FormatException>(() => AES2.DecryptRJ256(damaged));

    [Theory]
    [InlineData(0)]
    [InlineData(31)]
    [InlineData(32)]
    [InlineData(33)]
    public void BytesComeBackWithTheirLengthAndOnlyWithTheirKey(int length)
    {
        // Values run 0, 1, 2, so 31 bytes end in a zero, which must not be lost as if it were
        // padding.
        var bytes = Enumerable.Range(0, length).Select(i => (byte)(i % 3)).ToArray();
        var (key, otherKey, start) = (new string('k', 32), new string('o', 32), new string('s', 32));
        var enciphered = AES.EncryptRJ256(bytes, key, start);
        // There is always some padding, even behind a full block: 0 and 31 bytes take 32, while 32
        // and 33 take 64.
        Assert.Equal(length / 32 * 32 + 32, enciphered.Length);
        Assert.Equal(bytes, AES.DecryptRJ256(enciphered, key, start));
        Assert.Throws<FormatException>(() => AES.DecryptRJ256(enciphered, otherKey, start));
    }

    [Fact]
    public void AScrambleIsUndoneFromTheSamePlaceInItsTable()
    {
        var data = new byte[60];
        Assert.True(AES.Encode(data, 3, 25));
        var later = new byte[60];
        AES.Encode(later, 3, 4);
        // Starting at 25 gives the same bytes as starting at 4, so the place in the table wraps
        // around.
        Assert.Equal(later, data);
        // The bytes before offset 3 are untouched and the one at the offset is changed.
        Assert.Equal(3, data.TakeWhile(value => value == 0).Count());
        AES.Decode(data, 3, 25);
        Assert.All(data, value => Assert.Equal(0, value));
    }

    [Fact]
    public void AWireMessageIsReadOnlyWholeUnchangedAndWithItsKey()
    {
        var cipher = new HttpAESCrypt("key\u0142");
        var message = cipher.EncryptStringToBytes("{\"name\":\"すず\"}")!;
        Assert.Equal("{\"name\":\"すず\"}", new HttpAESCrypt("keyB").DecryptBytesToString(message));
        Assert.Null(new HttpAESCrypt("other").DecryptBytesToString(message));
        Assert.Null(cipher.DecryptBytesToString(message[..^1]));
        Assert.Null(cipher.DecryptBytesToString(message[..5]));
        // Changes the message in place, which is why this check comes after those that need it
        // intact.
        message[15] ^= 1;
        Assert.Null(cipher.DecryptBytesToString(message));
        cipher.SetKey("");
        Assert.False(cipher.enabled);
    }

    [Fact]
    public void APacketCipherUsesALongEnoughArrayAgain()
    {
        var cipher = new MsgPackAESCrypt("key");
        var array = new byte[100];
        var given = array;
        // Only the first 6 of the 15 bytes are enciphered. The array given is longer than the
        // result, so the returned length has to go along to DecryptBytes.
        var length = cipher.EncryptBytes(Encoding.ASCII.GetBytes("packet and more"), 6, ref given);
        Assert.Same(array, given);
        byte[]? plain = null;
        Assert.Equal(6, cipher.DecryptBytes(given, length, ref plain));
        Assert.Equal("packet", Encoding.ASCII.GetString(plain!));
    }
}
