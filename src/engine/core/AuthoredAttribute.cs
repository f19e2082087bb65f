using System;

namespace Engine;

/// <summary>
/// Lets templates set a field that is not public, or a property. Public fields need no mark.
/// On a class it says that its objects are plain values, which live inside the fields of components and data assets;
/// on a structure, that it holds other things besides, which templates and copies leave out.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredAttribute : Attribute
{
    public AuthoredAttribute(string? name = null)
    {
        Name = name;
    }

    /// <summary>The name in templates, where it is not the field's own.</summary>
    public string? Name { get; }
}

/// <summary>Keeps a public field out of templates and copies.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotAuthoredAttribute : Attribute
{
}
