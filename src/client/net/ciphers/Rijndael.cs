using System;
using System.Text;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Parameters;

namespace Paperlight;

/// <summary>
/// Rijndael with blocks of 256 bits, chained from a start value. AES has shorter blocks, so the platform's own cipher does
/// not read what this one wrote.
/// </summary>
public sealed class Rijndael
{
    public const int BlockBytes = 32;

    private readonly KeyParameter key;
    private readonly byte[] start;

    /// <summary>Both texts have 32 ASCII characters.</summary>
    public Rijndael(string key, string start)
        : this(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(start))
    {
    }

    public Rijndael(byte[] key, byte[] start)
    {
        if (key.Length != BlockBytes || start.Length != BlockBytes)
            throw new ArgumentException($"The key and the start value have {BlockBytes} bytes each.");
        this.key = new KeyParameter(key);
        this.start = start;
    }

    /// <summary>Enciphers whole blocks in place.</summary>
    public void Encrypt(Span<byte> blocks)
    {
        var engine = Engine(blocks.Length, true);
        ReadOnlySpan<byte> previous = start;
        for (; !blocks.IsEmpty; blocks = blocks[BlockBytes..])
        {
            var block = blocks[..BlockBytes];
            Mix(block, previous);
            engine.ProcessBlock(block, block);
            previous = block;
        }
    }

    /// <summary>Deciphers whole blocks in place.</summary>
    /// <exception cref="FormatException">The length is no multiple of a block's.</exception>
    public void Decrypt(Span<byte> blocks)
    {
        var engine = Engine(blocks.Length, false);
        Span<byte> previous = stackalloc byte[BlockBytes];
        Span<byte> enciphered = stackalloc byte[BlockBytes];
        start.CopyTo(previous);
        for (; !blocks.IsEmpty; blocks = blocks[BlockBytes..])
        {
            var block = blocks[..BlockBytes];
            block.CopyTo(enciphered);
            engine.ProcessBlock(block, block);
            Mix(block, previous);
            enciphered.CopyTo(previous);
        }
    }

    private RijndaelEngine Engine(int length, bool encrypt)
    {
        if (length % BlockBytes != 0)
            throw new FormatException($"{length} bytes are no whole blocks.");
        var engine = new RijndaelEngine(BlockBytes * 8);
        engine.Init(encrypt, key);
        return engine;
    }

    private static void Mix(Span<byte> block, ReadOnlySpan<byte> with)
    {
        for (var i = 0; i < BlockBytes; i++)
            block[i] ^= with[i];
    }
}
