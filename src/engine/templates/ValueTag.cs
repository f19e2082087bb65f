namespace Engine;

/// <summary>What kind of value follows in a packed template. The numbers are stored.</summary>
internal enum ValueTag : byte
{
    Null = 0,
    False = 1,
    True = 2,

    /// <summary>A whole number or an enumeration, as a signed number of variable length.</summary>
    Integer = 3,
    Float = 4,
    Double = 5,
    Text = 6,

    /// <summary>A vector, a rotation, a colour or a rectangle, as a count and that many floats.</summary>
    Floats = 7,

    /// <summary>An object of this template by its number, and which of its components, counted from 1.</summary>
    Link = 8,
    Asset = 9,
    List = 10,

    /// <summary>A class name, or an empty one for the field's own type, and the fields that are set.</summary>
    Record = 11,
}
