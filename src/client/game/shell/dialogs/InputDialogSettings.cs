using Engine;

namespace Paperlight;

/// <summary>What may be typed into the input dialog.</summary>
public class InputDialogSettings
{
    /// <summary>0 for any number.</summary>
    public int characterLimit;

    public InputContentType contentType = InputContentType.Standard;
}
