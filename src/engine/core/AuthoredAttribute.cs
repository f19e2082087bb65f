using System;

namespace Engine;

/// <summary>Lets templates set a field that is not public, or a property. Public fields need no mark.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
}
