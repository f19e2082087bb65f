using System.Buffers;
using Engine;

namespace Quarn;

/// <summary>What can pass its columns, one by one and always in the same order, to whoever reads or writes them.</summary>
public interface ITableRow
{
    void Carry(TableFields fields);
}

/// <summary>A table of the master data.</summary>
public interface ITable : ITableRow, ISingletonAsset, IPackedAsset
{
    /// <summary>Changes with the table's columns.</summary>
    int Shape { get; }

    void IPackedAsset.Pack(IBufferWriter<byte> to) => TableWriter.Write(this, to);

    void IPackedAsset.Unpack(byte[] from) => TableReader.Read(this, from);
}
