using System;

namespace Engine;

/// <summary>
/// A component beside a <see cref="Portrait"/> that has the last word over its parameters, after all clips. What it writes holds for
/// this frame only.
/// </summary>
internal interface IPortraitDriver
{
    void Drive(Portrait portrait, Span<float> values);
}
