using System;
using System.Security.Cryptography;
using BenchmarkDotNet.Attributes;
using Quarn;

namespace Paperlight.Benchmarks.Framework;

/// <summary>What reading a scrambled bundle of one megabyte costs, beside copying and a common checksum.</summary>
public class BundleBytes
{
    private readonly byte[] bytes = RandomNumberGenerator.GetBytes(1 << 20);
    private readonly byte[] copy = new byte[1 << 20];

    [Benchmark(Baseline = true)]
    public void Copy() => bytes.AsSpan().CopyTo(copy);

    [Benchmark]
    public void Descramble() => AssetBundleUtility.Decrypt(bytes, 0x12345678);

    [Benchmark]
    public byte[] Md5() => MD5.HashData(bytes);

    [Benchmark]
    public Int4 ContentHash() => Hash.FromBytes(bytes);
}
