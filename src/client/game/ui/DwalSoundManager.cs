/*
 * Hands out the base class's instance as this type; another kind there makes the cast throw.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The sound of the game.</summary>
public partial class DwalSoundManager : SoundManagerBase
{
    public static new DwalSoundManager instance => (DwalSoundManager)SoundManagerBase.instance;

    public IEnumerator DoInitialize()
    {
        yield break;
    }
}
