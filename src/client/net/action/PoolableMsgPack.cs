using MessagePack;
using Quarn;

namespace Qel;

public abstract class PoolableMsgPackHeader<T> : PoolablePacketHeader<T>, IMsgPackHeader where T : PoolableMsgPackHeader<T>, new()
{
    public abstract void PackToMessage(ref MessagePackWriter packer);

    public abstract void UnpackFromMessage(ref MessagePackReader unpacker, bool isNew = false);

    void IMsgPackHeader.ReturnToPool()
    {
        var header = (T?)this;
        Release(ref header);
    }
}

public abstract class PoolableMsgPackData<T> : PoolablePacketData<T>, IMsgPackData where T : PoolableMsgPackData<T>, new()
{
    public abstract uint Index { get; }

    public abstract void PackToMessage(ref MessagePackWriter packer);

    public abstract void UnpackFromMessage(ref MessagePackReader unpacker, bool isNew = false);

    void IMsgPackData.ReturnToPool()
    {
        var data = (T?)this;
        Release(ref data);
    }
}
