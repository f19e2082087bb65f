namespace Engine;

/// <summary>
/// Stands for the part of a <see cref="Portrait"/> that has the name of this object. Switched off, it is neither seen nor touched.
/// </summary>
public sealed class PortraitPart : Component
{
    private bool wasShown = true;

    internal bool IsShown => IsActiveAndEnabled;

    internal bool NoticeChange()
    {
        bool changed = wasShown != IsShown;
        wasShown = IsShown;
        return changed;
    }
}
