using System;
using System.Globalization;
using Engine;

namespace Paperlight;

/// <summary>
/// The account's values in the preferences, under enciphered names. A value that cannot be deciphered counts as absent.
/// </summary>
public static class EncryptedPrefs
{
    public static string uuidKey => "account/uuid";

    public static string preUuidKey => "account/pre_uuid";

    public static string isLoggedinKey => "account/is_loggedin";

    public static string isAgreedKey => "account/is_agreed";

    /// <summary>The device's id that the login server has accepted; empty when there is none.</summary>
    public static string GetUuid() => GetDecryptedString(uuidKey, "");

    /// <summary>An id made here that no server has accepted yet.</summary>
    public static string GetPreUuid() => GetDecryptedString(preUuidKey, "");

    /// <summary>Forgets every id and makes a new one, which waits to be accepted.</summary>
    public static void InitUUID(out string new_uuid)
    {
        DeleteUUID();
        new_uuid = Guid.NewGuid().ToString();
        SetEncryptedString(preUuidKey, new_uuid);
    }

    /// <summary>The waiting id has been accepted. False when there is none, or an accepted one already.</summary>
    public static bool RegistUUID()
    {
        var uuid = GetPreUuid();
        if (uuid.Length == 0 || GetUuid().Length > 0)
            return false;
        ForceUpdateUUID(uuid);
        Preferences.Flush();
        return true;
    }

    public static void DeletePreUuid() => Preferences.Delete(AES2.EncryptRJ256(preUuidKey));

    public static void DeleteUUID()
    {
        DeletePreUuid();
        Preferences.Delete(AES2.EncryptRJ256(uuidKey));
    }

    public static void ForceUpdateUUID(string uuid)
    {
        SetEncryptedString(uuidKey, uuid);
        DeletePreUuid();
    }

    public static bool GetIsLoggedin() => GetFlag(isLoggedinKey);

    public static void SetIsLoggedin(bool flag) => SetFlag(isLoggedinKey, flag);

    public static void DeleteIsLoggedin() => Preferences.Delete(AES2.EncryptRJ256(isLoggedinKey));

    /// <summary>The player has agreed to the terms.</summary>
    public static bool GetIsAgreed() => GetFlag(isAgreedKey);

    public static void SetIsAgreed(bool flag) => SetFlag(isAgreedKey, flag);

    public static void DeleteIsAgreed() => Preferences.Delete(AES2.EncryptRJ256(isAgreedKey));

    /// <summary>Neither the name nor the value is enciphered.</summary>
    public static bool GetBool(string key, bool def) => Preferences.GetInt(key, def ? 1 : 0) != 0;

    public static void SetBool(string key, bool v) => Preferences.Set(key, v ? 1 : 0);

    public static string GetDecryptedString(string? key, string def)
    {
        if (string.IsNullOrEmpty(key))
            return def;
        var name = AES2.EncryptRJ256(key);
        if (!Preferences.Has(name))
            return def;
        try
        {
            return AES2.DecryptRJ256(Preferences.GetText(name));
        }
        catch (FormatException)
        {
            Log.Warning($"The stored value of {key} is damaged and counts as absent.");
            return def;
        }
    }

    public static void SetEncryptedString(string? key, string value)
    {
        if (!string.IsNullOrEmpty(key))
            Preferences.Set(AES2.EncryptRJ256(key), AES2.EncryptRJ256(value));
    }

    public static int GetDecryptedInt(string? key, int def) =>
        int.TryParse(GetDecryptedString(key, ""), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : def;

    public static void SetEncryptedInt(string? key, int value) => SetEncryptedString(key, value.ToString(CultureInfo.InvariantCulture));

    private static bool GetFlag(string key) => Preferences.GetInt(AES2.EncryptRJ256(key)) != 0;

    private static void SetFlag(string key, bool flag) => Preferences.Set(AES2.EncryptRJ256(key), flag ? 1 : 0);
}
