using System;
using System.Collections;
using System.IO;
using Engine;

namespace Paperlight;

/// <summary>Fetches pictures from the web.</summary>
internal static class WebPicture
{
    private const int MostBytes = 16 << 20;
    private const float Patience = 30f;

    /// <summary>A routine that hands the picture over; null when it cannot be had.</summary>
    internal static IEnumerator Load(string address, Action<Texture?>? on_complete)
    {
        using var request = new WebRequest(address) { MaxBytes = MostBytes, TimeOut = Patience };
        request.SetHeader("Accept-Encoding", "identity");
        yield return request.Send();
        on_complete?.Invoke(request.Error is null ? Read(request.Bytes) : null);
    }

    private static Texture? Read(byte[] file)
    {
        try
        {
            return new Texture(file);
        }
        catch (InvalidDataException error)
        {
            Log.Warning(error.Message);
            return null;
        }
    }
}
