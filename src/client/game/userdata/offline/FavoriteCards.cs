using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;

namespace Paperlight;

/// <summary>A list of favourite cards as the player's record holds it: a text of its own, {"ids":[...]}.</summary>
internal static class FavoriteCards
{
    public static string Write(int[] ids) => $"{{\"ids\":[{string.Join(',', ids)}]}}";

    /// <summary>Empty for a text that is something else.</summary>
    public static int[] Read(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return [];
        try
        {
            using var json = JsonDocument.Parse(text);
            return json.RootElement.GetProperty("ids").EnumerateArray().Select(id => id.GetInt32()).ToArray();
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException or FormatException)
        {
            return [];
        }
    }
}
