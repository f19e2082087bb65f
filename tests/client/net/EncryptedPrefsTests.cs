/*
 * Checks values that are stored enciphered, name and content alike, in the preferences of a test
 * host. A device id is first pending and moves to its final place through RegistUUID, and
 * unreadable values must act as if they were not there.
 */
using System;
using Engine;
using Engine.Testing;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class EncryptedPrefsTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void ADeviceIdCountsOnceAServerHasAcceptedIt()
    {
        EncryptedPrefs.InitUUID(out var uuid);
        Assert.Equal(("", uuid), (EncryptedPrefs.GetUuid(), EncryptedPrefs.GetPreUuid()));
        Assert.True(EncryptedPrefs.RegistUUID());
        // Nothing is pending any more, so a second call changes nothing and says so.
        Assert.False(EncryptedPrefs.RegistUUID());
        Assert.Equal((uuid, ""), (EncryptedPrefs.GetUuid(), EncryptedPrefs.GetPreUuid()));
        Assert.False(Preferences.Has("account/uuid"));
    }

    [Fact]
    public void ADamagedValueCountsAsAbsent()
    {
        EncryptedPrefs.InitUUID(out var uuid);
        // Writes past EncryptedPrefs, straight under the enciphered name, so that the content
        // cannot be deciphered.
        Preferences.Set(AES2.EncryptRJ256("account/uuid"), "damaged");
        Preferences.Set(AES2.EncryptRJ256("auth_code"), "damaged");
        // This one deciphers well but is no number, so the default 7 is returned.
        EncryptedPrefs.SetEncryptedString("number", "12x");
        Assert.Equal(("", "", 7), (EncryptedPrefs.GetUuid(), AuthCode.Get(), EncryptedPrefs.GetDecryptedInt("number", 7)));
        // The pending id was not damaged and can still take the place of the broken one.
        Assert.True(EncryptedPrefs.RegistUUID());
        Assert.Equal(uuid, EncryptedPrefs.GetUuid());
        AuthCode.Set("first");
        // A code once set is not replaced; the damaged one did not count, so "first" could be
        // stored.
        AuthCode.Set("second");
        Assert.Equal("first", AuthCode.Get());
    }
}
