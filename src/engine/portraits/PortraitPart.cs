namespace Engine;

/// <summary>Stands for the part of a <see cref="Portrait"/> that has the name of this object. Switched off, it is neither seen nor touched.</summary>
public sealed class PortraitPart : Component
{
    private bool wasShown = true;

    public Portrait? Portrait { get; private set; }

    /// <summary>Never seen; there to be touched.</summary>
    public bool IsTouchArea => Form is { IsTouchArea: true };

    internal int Index { get; private set; }

    internal PortraitForm? Form { get; private set; }

    internal bool IsShown => IsActiveAndEnabled;

    internal void Join(Portrait portrait, int index, PortraitForm form) => (Portrait, Index, Form) = (portrait, index, form);

    internal bool NoticeChange()
    {
        bool changed = wasShown != IsShown;
        wasShown = IsShown;
        return changed;
    }
}
