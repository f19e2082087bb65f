/*
 * Lists the enabled toggles that name it as their group and switches off the rest when one goes
 * on. Toggle calls Add and Remove as it comes and goes, and HasOtherOn before it lets itself be
 * switched off.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Keeps at most one of its toggles on.</summary>
public class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = new();

    /// <summary>Whether the one that is on can be switched off by itself.</summary>
    [Authored]
    public bool AllowNone { get; set; }

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle))
            return;
        toggles.Add(toggle);
        // A toggle that arrives switched on wins over the one that was on.
        if (toggle.IsOn)
            SwitchOffOthers(toggle, true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool HasOtherOn(Toggle toggle)
    {
        foreach (var other in toggles)
        {
            if (other.IsOn && !ReferenceEquals(other, toggle))
                return true;
        }

        return false;
    }

    internal void SwitchOffOthers(Toggle on, bool tell)
    {
        // Runs backwards, so that a toggle that leaves the group while it is told shifts only
        // entries already visited.
        for (int i = toggles.Count - 1; i >= 0; i--)
        {
            var other = toggles[i];
            if (ReferenceEquals(other, on) || !other.IsOn)
                continue;
            if (tell)
                other.IsOn = false;
            else
                other.SetSilently(false);
        }
    }
}
