using System;
using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>Keeps one of its switchers on, or none, as radio buttons and tabs want it.</summary>
public class SwitcherGroup : Component
{
    private const int None = -1;

    public Switcher?[] switchers = [];

    [Authored("activeSwitcherIndex")]
    private int m_ActiveSwitcherIndex;

    /// <summary>-1 while none is on.</summary>
    public int activeSwitcherIndex
    {
        get => m_ActiveSwitcherIndex;
        set
        {
            if (m_ActiveSwitcherIndex == value)
                return;
            m_ActiveSwitcherIndex = value;
            UpdateAllSwitchers();
        }
    }

    /// <summary>One that is not in the group is ignored.</summary>
    public Switcher? activeSwitcher
    {
        get => (uint)m_ActiveSwitcherIndex < (uint)switchers.Length ? switchers[m_ActiveSwitcherIndex] : null;
        set
        {
            int index = value == null ? None : Array.IndexOf(switchers, value);
            if (value == null || index >= 0)
                activeSwitcherIndex = index;
        }
    }

    /// <summary>Switches on and off. Switchers with a third look keep it.</summary>
    public void UpdateAllSwitchers()
    {
        if (!IsActiveAndEnabled)
            return;
        for (int i = 0; i < switchers.Length; i++)
        {
            if (switchers[i] is { currentIndex: 0 or 1 } switcher)
                switcher.SetCurrentIndex(i == m_ActiveSwitcherIndex ? 1 : 0, false, false);
        }
    }

    /// <summary>Takes all active switchers below into the group, and numbers the buttons of those whose number is too high.</summary>
    public void ResetActiveSwitchers()
    {
        var found = new List<Switcher>();
        SceneObject.GetAllInChildren(found);
        switchers = found.ToArray();
        for (int i = 0; i < switchers.Length; i++)
        {
            if (switchers[i]!.button is { } button && button.clickEventID >= switchers.Length)
                button.clickEventID = i;
        }

        UpdateAllSwitchers();
    }

    protected override void OnEnabled() => UpdateAllSwitchers();
}
