/*
 * Offers a start-up routine that finishes on its first step, without waiting a frame.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>What lies behind all screens.</summary>
public partial class BackGroundManager : SceneSingleton<BackGroundManager>
{
    public IEnumerator DoInitialize()
    {
        yield break;
    }

    public void Disable()
    {
    }
}
