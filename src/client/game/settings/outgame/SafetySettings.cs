using Engine;

namespace Paperlight;

/// <summary>Switches for parts of the game.</summary>
[Authored]
public class SafetySettings
{
    public bool isGachaStar3EffectSkip = true;
    public bool isContinueBackKeyDisablePage = true;

    /// <inheritdoc cref="Quarn.UISystemManager.isLongDownThreshold"/>
    public bool isLongDownThreshold = true;

    public bool isIgnoreReceiveEvent = true;
}
