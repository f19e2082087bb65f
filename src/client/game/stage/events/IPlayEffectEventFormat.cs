using Engine;

namespace Paperlight;

/// <summary>Finds the nodes at which timed effects play.</summary>
public interface IPlayEffectEventFormat
{
    /// <summary>The owner's node of that name, or that of its target.</summary>
    Transform? GetTransform(string name, bool is_target_effect);
}
