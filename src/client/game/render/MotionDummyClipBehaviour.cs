using Engine;

namespace Paperlight;

/// <summary>
/// Marks a state that all characters share but for its motion: its own clip is a placeholder, in whose place each character has the
/// clip of the same name without <see cref="dummyClipKey"/>.
/// </summary>
public class MotionDummyClipBehaviour : StateBehaviour
{
    public const string dummyClipKey = "DUMMY_";
}
