/*
 * Checks that damaged files are refused instead of breaking or stalling the code that reads them.
 * One test runs the fuzzing program as a child process and goes by its exit code. Another hands
 * inputs in the program's printed form straight to one reader, where null means that no fault was
 * found. The last patches the end position in a good Ogg sound and compares the frames that come
 * out.
 */
using System;
using System.Buffers.Binary;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Engine;
using Xunit;

namespace Paperlight.Fuzzer.Tests;

public sealed class DamagedInputTests : IDisposable
{
    private readonly Engine.Testing.TestHost host = new() { ExpectsErrors = true };

    public void Dispose() => host.Dispose();

    /// <summary>A small share of the damage, always the same; the program itself takes as much as one likes.</summary>
    [Fact]
    public void NoReaderBreaks()
    {
        using var run = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(Readers).Assembly.Location, "--count", "1000", "--at-once", "2"])
            { RedirectStandardOutput = true })!;
        // The output is read to its end before the wait. A child that fills the pipe stalls until
        // somebody reads, so waiting first could leave both sides waiting for ever.
        string output = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        // The program's own lines serve as the failure message, so a broken reader shows in the
        // test log.
        Assert.True(run.ExitCode == 0, output);
    }

    /// <summary>What the program has found. It prints such lines.</summary>
    [Theory]
    [InlineData("ogg", "", "809PD2ZgYoAC3tLLCSB6coySDKMcY1l+UVJmMUiASSkMomJVP5D4/5+BgdEfpBMA")]
    [InlineData("ogg", "",
        "809PD2ZgYoAC3tLLCSA63fFBJaMcY1l+UVJmMUiASSkMosKqH0KvYvQH6WRA1skIpAVk3rDzu/xHBo+ZIeaYAKUjMgsy9PyL0hVyGEbBKBgFo2AUjIIhCsBVIIugNqIKBNWk09RX1Ikne7u5urg5u7k6uDg4Ozq7uHn4ePu6WYbFtqfM/7Vgz+3No6E3CkbBKBgFo4AsAAA=")]
    [InlineData("manifest", "AssetBundleManifestInfo", "Y2VgYDDXM9AzFAMyGIE4kImBgUmLgYGFUZwh0sqQIQqIo4E4Bogj7Q1XRdkbMvz/z8AQA6QjrQA=")]
    [InlineData("template", "Material",
        "Xck7CsJAFIXhPGfyUBdhZxVcgI1NEEwIEqyE4aoXHZg8vDOD2YXbtTSKhXi6/3x1tV1OZwUYJAlqhyfZI19bqcymDSvokdgelEXtBCU0GIpcdXde2uaIpJnICWQb1TgYS6gjUYxZ45N/n/nQUXaWlGkDFxQaTaZvFgizq1RKtAjkThzfZZ6feEnghYxxHjh/S98QjbA4PFa/ECfux5I0dl4=")]
    [InlineData("acts", "AnimationController",
        "hY5LTsMwFEXt2HmtE0qh4ddVRKhjQIVphZCaDRjlIQVSu3Kcls7YAeOyDXbAuF0Oc5ymKigdMLF0r4/uecnD6LIfDVU2kTbT6k4ra3Seo4GRXKApCIyttFjwezlBPpeZ5R4hxB9PEVNmSuW6/IXb0qgwMVIVWTVTeIlmqFL/Nq/e4ZNF48AZskc9Z896Eb1qE2uFsbOVU4yzNMdmVw03u8qzz82w1+icplk5K0Qnp2fnF4TSgIYeZUE79BgHHwRpcULebjaxDYK2+GDwWUexifUv5xCA8LaxGmEH0Dnk69XqqvvLHIFge8zHsn/9hzkGwf9jeiD8LUMIJTXz/vW9c7nzOrvjfwA=")]
    [InlineData("scene", "SceneObject",
        "lVDbTsJAEN1eaKEKeH3Fyw9U/AECQgyRCAnluRnKtFbb3Wa7Ffrmq3/jgx9otyRGMUSYZGZ2Zs+cObvOZNS+JM0uRwojhCDDqQDe+lH3Q46eCGkgL8bz56KwnCUivecsSyqTCDw0hzEEOFips0TvsyU1utR7YtwMmNuDFGW+ac+SZpklT08GUZP1rRxoCHfg+wX1erAWSO5HiNGQwCFtcExRjGk/TGEeoSWkgC7nkFtQiGPUyRM8LKBBgSo16j5nsSpYZYER5NVFxkHiGkDDuDzdZfwVtQfMdSnNWOswpgkPBdYdeMF0wkIqkKfXK8ZtRtHOQhdBEKntIceY0dxOi5Uu8/2r/yBUbV0QRSEK2Wpvnd9OtvhHT7quapqm62Qvxo3+N2tpSoUYO9EVoa5oTfXIOD6xlANinGrv1TNT38Sfy9bnzsvNv8v3fkB144e/AA==")]
    public void WhatBrokeAReaderOnceIsRefused(string reader, string kind, string input) =>
        Assert.Null(Readers.Find(reader).FindFault(Input.Parse(kind, input)));

    /// <summary>A sound whose last part claims to end before all others kept the decoder busy for ever.</summary>
    [Theory]
    [InlineData(11025, 11025)]
    [InlineData(10800, 10800)]
    [InlineData(1, null)]
    [InlineData(-1, null)]
    public void ASoundEndsWhereItsLastPartSays(long end, int? frames)
    {
        byte[] file = Samples.File("bell.ogg").Single().Bytes;
        // In an Ogg page, four letters, a version byte and a flag byte come before the 64-bit end
        // position, hence 6 bytes past the last "OggS".
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(file.AsSpan().LastIndexOf("OggS"u8) + 6), end);
        // A page's checksum covers its header too, so the patched file needs this step to be
        // judged by its end and not by a wrong sum.
        Checksums.OfOgg(file);
        // At 22050 frames a second, 11025 frames are half a second and 10800 end 225 frames
        // sooner. The ends 1 and -1 must be refused.
        if (frames is null)
            Assert.Throws<InvalidDataException>(() => SoundFile.Read(file));
        else
            Assert.Equal((frames, 2, 22050), (SoundFile.Read(file).Frames, SoundFile.Read(file).Channels, SoundFile.Read(file).Rate));
    }
}
