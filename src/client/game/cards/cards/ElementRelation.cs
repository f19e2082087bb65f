namespace Paperlight;

/// <summary>How one element stands against another.</summary>
public enum ElementRelation
{
    None,
    Weak,
    Normal,
    Strong,
}
