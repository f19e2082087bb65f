namespace Engine;

/// <summary>Hears of the back key while it, or something below it, is selected.</summary>
public interface IBackKey
{
    /// <summary>True when the key was meant for this, and for nobody else.</summary>
    bool OnBackKey();
}
