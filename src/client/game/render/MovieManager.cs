using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Plays the films of the game.</summary>
public partial class MovieManager : SceneSingleton<MovieManager>
{
    /// <summary>The engine's player is always ready.</summary>
    public IEnumerator DoInitialize()
    {
        yield break;
    }
}
