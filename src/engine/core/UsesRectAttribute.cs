using System;

namespace Engine;

/// <summary>The component works only on an object with a <see cref="RectTransform"/>; templates give it one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UsesRectAttribute : Attribute
{
    /// <summary>A rectangle of its own, which may hang on an object without one.</summary>
    public bool IsOutermost { get; init; }
}
