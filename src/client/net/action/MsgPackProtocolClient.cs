using System;
using System.Buffers;
using System.IO;
using System.Runtime.InteropServices;
using MessagePack;

namespace Qel;

/// <summary>
/// Turns messages into bytes and back. A packet is one MessagePack value: a pair of header and body, or with a cipher the
/// enciphered bytes of that pair. All is written in MessagePack's old form.
/// </summary>
public class MsgPackProtocolClient<T> : TcpByteStreamClient where T : IMsgPackGen, new()
{
    /// <summary>A packet cipher. Counts are negative where it fails; an array that is long enough may be used again.</summary>
    public interface ICrypt
    {
        bool enabled { get; }

        void SetKey(string? str);

        int EncryptBytes(byte[]? raw_bytes, int raw_length, ref byte[]? encrypted_bytes);

        void ReleaseEncryptedBytes(ref byte[]? encrypted_bytes);

        int DecryptBytes(byte[]? encrypted_bytes, int encrypted_length, ref byte[]? decrypted_bytes);

        void ReleaseDecryptedBytes(ref byte[]? decrypted_bytes);
    }

    protected static readonly T msgPackGen = new();

    private readonly ArrayBufferWriter<byte> workStream = new(256);
    private readonly Lenient.Dictionary<Type, Action<IMsgPackHeader, IMsgPackData>> recvDelegates = new();

    public ICrypt? crypt { get; set; }

    /// <summary>Has <paramref name="func"/> told of each body of this type.</summary>
    public void AddReceiver<M>(Action<IMsgPackHeader, IMsgPackData> func) where M : IMsgPackData =>
        recvDelegates[typeof(M)] = recvDelegates[typeof(M)] + func;

    public void RemoveReceiver<M>(Action<IMsgPackHeader, IMsgPackData> func) where M : IMsgPackData =>
        recvDelegates[typeof(M)] = (recvDelegates[typeof(M)] - func)!;

    /// <summary>A packet that cannot be enciphered is not sent.</summary>
    public void Send(IMsgPackHeader header, IMsgPackData data)
    {
        workStream.ResetWrittenCount();
        Pack(header, data, workStream);
        if (crypt is not { enabled: true } || Encrypt(crypt))
            Send(BytesOf(workStream.WrittenMemory), workStream.WrittenCount);
    }

    /// <summary>Hands on each whole packet, and gives how many bytes they took.</summary>
    public int UnpackStream(byte[] buffer, int size)
    {
        int consumed = 0;
        while (consumed < size && Measure(buffer.AsMemory(consumed, size - consumed)) is > 0 and var length)
        {
            var packet = buffer.AsMemory(consumed, length);
            consumed += length;
            if (crypt is { enabled: true })
                ReceiveEncrypted(crypt, packet);
            else if (!Receive(packet))
                CatchException(new InvalidCastException("MsgPack parse failed."));
        }
        return consumed;
    }

    protected sealed override int OnReceiveStream(byte[] buffer, int size) => UnpackStream(buffer, size);

    /// <summary>Whether packets with this number only watch the connection.</summary>
    public virtual bool isPingPong(uint index) => false;

    protected virtual void OnReceiveMsgPack(IMsgPackHeader header, IMsgPackData data, Type data_type) =>
        recvDelegates[data_type]?.Invoke(header, data);

    private static void Pack(IMsgPackHeader header, IMsgPackData data, IBufferWriter<byte> stream)
    {
        var packer = new MessagePackWriter(stream) { OldSpec = true };
        packer.WriteArrayHeader(2);
        header.Index = data.Index;
        header.PackToMessage(ref packer);
        data.PackToMessage(ref packer);
        packer.Flush();
    }

    private static bool Unpack(ReadOnlyMemory<byte> packet, out IMsgPackHeader header, out Type? data_type, out IMsgPackData? data)
    {
        header = msgPackGen.CreateHeader();
        data_type = null;
        data = null;
        try
        {
            var unpacker = new MessagePackReader(packet);
            unpacker.ReadArrayHeader();
            header.UnpackFromMessage(ref unpacker);
            data_type = msgPackGen.GetType(header.Index);
            data = msgPackGen.CreateData(header.Index);
            data?.UnpackFromMessage(ref unpacker);
            return data is not null;
        }
        catch (Exception error) when (IsReadError(error))
        {
            return false;
        }
    }

    private static bool IsReadError(Exception error) =>
        error is MessagePackSerializationException or OverflowException or EndOfStreamException or InvalidDataException;

    private static byte[] BytesOf(ReadOnlyMemory<byte> memory) => MemoryMarshal.TryGetArray(memory, out var bytes) ? bytes.Array! : [];

    /// <summary>Puts the enciphered packet in the place of the plain one.</summary>
    private bool Encrypt(ICrypt cipher)
    {
        byte[]? encrypted = null;
        int length = cipher.EncryptBytes(BytesOf(workStream.WrittenMemory), workStream.WrittenCount, ref encrypted);
        if (length < 0)
            return false;
        workStream.ResetWrittenCount();
        var packer = new MessagePackWriter(workStream) { OldSpec = true };
        packer.Write(encrypted.AsSpan(0, length));
        packer.Flush();
        cipher.ReleaseEncryptedBytes(ref encrypted);
        return true;
    }

    /// <summary>The length of the next packet. 0 while it is not all there, and when it is none: then the connection closes.</summary>
    private int Measure(ReadOnlyMemory<byte> bytes)
    {
        try
        {
            return MsgPackValues.Measure(bytes);
        }
        catch (Exception error) when (IsReadError(error))
        {
            CatchException(error);
            return 0;
        }
    }

    private bool Receive(ReadOnlyMemory<byte> packet)
    {
        bool isKnown = Unpack(packet, out var header, out var type, out var data);
        if (isKnown)
            OnReceiveMsgPack(header, data!, type!);
        return isKnown;
    }

    /// <summary>What was not enciphered with this key is dropped.</summary>
    private void ReceiveEncrypted(ICrypt cipher, ReadOnlyMemory<byte> packet)
    {
        byte[]? encrypted;
        try
        {
            var unpacker = new MessagePackReader(packet);
            encrypted = unpacker.ReadByteArray();
        }
        catch (Exception error) when (IsReadError(error))
        {
            CatchException(error);
            return;
        }
        byte[]? plain = null;
        int length = cipher.DecryptBytes(encrypted, encrypted?.Length ?? 0, ref plain);
        if (length >= 0)
            Receive(plain.AsMemory(0, length));
        cipher.ReleaseDecryptedBytes(ref plain);
    }
}
