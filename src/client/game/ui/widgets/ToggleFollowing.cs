using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How components keep up with a toggle.</summary>
internal static class ToggleFollowing
{
    /// <summary>Calls back with the toggle's present state, and then with each new one.</summary>
    internal static void Follow(Component follower, ref ToggleEx? toggle, Action<bool> change)
    {
        if (toggle == null && follower.Transform.Parent is { } parent)
            toggle = parent.Get<ToggleEx>();
        if (toggle == null)
            return;
        change(toggle.IsOn);
        toggle.ValueChanged += isOn =>
        {
            if (follower != null)
                change(isOn);
        };
    }
}
