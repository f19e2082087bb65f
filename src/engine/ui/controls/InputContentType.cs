namespace Engine;

/// <summary>What may be typed into an input field. Stored by number.</summary>
public enum InputContentType
{
    Standard = 0,
    Autocorrected = 1,
    Integer = 2,
    Decimal = 3,
    Alphanumeric = 4,

    /// <summary>Letters, with a capital at the beginning of each word.</summary>
    Name = 5,
    Email = 6,
    Password = 7,

    /// <summary>Hidden digits.</summary>
    Pin = 8,

    /// <summary>Only <see cref="InputField.ValidateInput"/> decides.</summary>
    Custom = 9,
}
