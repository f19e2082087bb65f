using System.Globalization;
using Paperlight;

namespace Qel;

/// <summary>What a player is told of an answer that was none.</summary>
internal static class ErrorWords
{
    private const int Stranger = 13;
    private const int ServerInTrouble = 14;
    private const int LoginToNetwork = 511;
    private const int Longest = 500;

    /// <summary>
    /// The server's own words come with a number of its own. With any other code the text may be anybody's, and the code tells who it was
    /// that answered.
    /// </summary>
    public static string Of(long code, string text) => (code, text) switch
    {
        (-1 or -2 or LoginToNetwork or (> 0 and < 500), _) => GameScreens.Current.NetworkText(Stranger),
        ( > 0, _) => GameScreens.Current.NetworkText(ServerInTrouble, code),
        (_, { Length: > 0 }) => text[..int.Min(text.Length, Longest)],
        _ => code.ToString(CultureInfo.InvariantCulture),
    };
}
