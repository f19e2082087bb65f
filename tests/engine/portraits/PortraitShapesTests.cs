/*
 * Checks that PortraitShapes refuses packed bytes that do not fit together, with an
 * InvalidDataException and nothing else. Pack builds a tiny portrait of one triangle and one
 * parameter, with at most one fault chosen by name, and Unpack reads it back. The damage test
 * starts from the faultless bytes and spoils them at each place in turn.
 */
using System;
using System.Buffers;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using Xunit;

namespace Engine.Tests.Portraits;

public class PortraitShapesTests
{
    private static readonly Vector2[] corners = [new(0f, 0f), new(0f, 1f), new(1f, 0f)];

    public static TheoryData<string> Faults =>
        ["limits crossed", "no such corner", "no such parameter", "keys out of order", "a shape too few", "half of its picture"];

    [Theory]
    [MemberData(nameof(Faults))]
    public void WhatDoesNotFitTogetherIsRefused(string fault) =>
        Assert.Throws<InvalidDataException>(() => Unpack(Pack(fault)));

    /// <summary>Cut short anywhere, or with a senseless number anywhere, it is read or refused, and never asks for much memory.</summary>
    [Fact]
    public void NoDamageGoesFurtherThanAnError()
    {
        byte[] good = Pack("");
        Unpack(good);
        // Each shorter length has to fail, even the one that lacks a single byte, so no part may
        // be read as optional.
        for (int length = 0; length < good.Length; length++)
            Assert.Throws<InvalidDataException>(() => Unpack(good[..length]));

        long before = GC.GetAllocatedBytesForCurrentThread();
        // The last number is 134,217,727. Times 16 it still fits an int, so a count like this
        // passes an overflow check and must be compared with the bytes that are left.
        foreach (int number in (int[])[-1, int.MaxValue, int.MinValue, 0x7fffffff >> 4])
        {
            // Moves on by one byte, not four, so numbers are also hit across their borders. Some
            // changes give a readable portrait, so no error is fine too.
            for (int at = 0; at + 4 <= good.Length; at++)
            {
                byte[] spoilt = (byte[])good.Clone();
                MemoryMarshal.Write(spoilt.AsSpan(at), number);
                var error = Record.Exception(() => Unpack(spoilt));
                Assert.True(error is null or InvalidDataException, $"{number} at {at}: {error}");
            }
        }

        // This counts all that was allocated, even if freed since. A single array of 134,217,727
        // bytes would break the limit.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000_000);
    }

    /// <summary>
    /// An empty fault gives a sound portrait: two keys times three corners make six offsets, the
    /// one parameter has index 0, and the triangle uses corners 0 to 2. Each fault breaks just one
    /// of these agreements.
    /// </summary>
    private static byte[] Pack(string fault)
    {
        var keys = new PortraitKeys(
            fault == "no such parameter" ? 1 : 0,
            fault == "keys out of order" ? [1f, 0f] : [0f, 1f],
            new Vector2[fault == "a shape too few" ? 3 : 6],
            []);
        var shapes = new PortraitShapes
        {
            Parameters = [new PortraitParameter("Nod", fault == "limits crossed" ? 2f : 0f, 1f, 0f)],
            Parts =
                [new PortraitForm("Head", corners, fault == "half of its picture" ? corners[..2] : corners,
                    [0, 1, (ushort)(fault == "no such corner" ? 3 : 2)], [keys])],
        };
        var buffer = new ArrayBufferWriter<byte>();
        ((IPackedAsset)shapes).Pack(buffer);
        return buffer.WrittenSpan.ToArray();
    }

    private static void Unpack(byte[] bytes) => ((IPackedAsset)new PortraitShapes()).Unpack(bytes);
}
