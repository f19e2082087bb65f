/*
 * Keeps the player's choice in the toggles while the page is open. "Sort" only moves the toggle to
 * the event's id; the list itself is sorted on "[YES]", with the direction that was read when the
 * page opened.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>By what the titles are sorted. Their direction stays.</summary>
public class ProfileUserTitleSort : Page
{
    /// <summary>One for each kind of <see cref="ProfileManager.UserTitleSortType"/>.</summary>
    public SwitcherGroup tgl_Toggles = null!;

    private int curSortDir;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        curSortDir = ProfileManager.instance.userTitleSortDir;
        tgl_Toggles.activeSwitcherIndex = (int)ProfileManager.instance.userTitleSortType;
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "Sort")
            tgl_Toggles.activeSwitcherIndex = ev.id;
        else if (ev.name == "[YES]")
            ProfileManager.instance.SortUserTitleList((ProfileManager.UserTitleSortType)tgl_Toggles.activeSwitcherIndex, curSortDir);
        // Reached for "Sort" and "[YES]" too, so the base page still handles both.
        return base.OnEvent(ev);
    }
}
