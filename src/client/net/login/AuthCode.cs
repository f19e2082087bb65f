using Engine;
using Paperlight;

namespace Qel;

/// <summary>The code that the login server hands out once; an existing one is never replaced.</summary>
public static class AuthCode
{
    private const string authCodeKey = "auth_code";

    public static string Get() => EncryptedPrefs.GetDecryptedString(authCodeKey, "");

    public static void Set(string auth_code)
    {
        if (Get().Length == 0)
            EncryptedPrefs.SetEncryptedString(authCodeKey, auth_code);
    }

    public static bool HasKey() => Preferences.Has(AES2.EncryptRJ256(authCodeKey));

    public static void Delete() => Preferences.Delete(AES2.EncryptRJ256(authCodeKey));
}
