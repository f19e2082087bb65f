using System;
using System.Security.Cryptography.X509Certificates;
using Engine;

namespace Qel;

public partial class HttpClient
{
    /// <summary>When it names any, a server's certificate must carry one of these public keys and be valid as well.</summary>
    public Lenient.List<string>? acceptAllCertificatePubKeyList { get; set; }

    private void SetAcceptAllCertificateHandler(WebRequest made)
    {
        if (acceptAllCertificatePubKeyList is { Count: > 0 } keys)
            made.CertificateCheck = new AcceptAllCertificatesSignedWithASpecificKeyPublicKey(keys).ValidateCertificate;
    }

    /// <summary>Accepts certificates by their public key, on top of the usual check.</summary>
    public class AcceptAllCertificatesSignedWithASpecificKeyPublicKey(Lenient.List<string> pubKeyList)
    {
        public bool ValidateCertificate(X509Certificate2 certificate)
        {
            var key = certificate.GetPublicKeyString();
            foreach (var accepted in pubKeyList)
            {
                if (accepted.Equals(key, StringComparison.OrdinalIgnoreCase))
                    return true;
            }
            return false;
        }
    }
}
