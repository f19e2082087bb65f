using System;
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Plays the films of the game.</summary>
public partial class MovieManager : SceneSingleton<MovieManager>
{
    /// <summary>Where a film lies: its name says what it belongs to.</summary>
    public static AssetPath GetMovieAssetPath(string movie_name)
    {
        string folder = movie_name.StartsWith("gacha", StringComparison.Ordinal) ? "movie_gacha"
            : movie_name.StartsWith("story", StringComparison.Ordinal) ? "movie_story"
            : "movie_common";
        return new AssetPath($"xor/one/{folder}/{movie_name}.usm");
    }

    /// <summary>The engine's player is always ready.</summary>
    public IEnumerator DoInitialize()
    {
        yield break;
    }
}
