using proto;

namespace Paperlight;

/// <summary>Where the rules of this folder find the player's data; null before the game has any.</summary>
internal static class PlayerData
{
    public static DiffResultDataManagerGen? Store { get; set; }
}
