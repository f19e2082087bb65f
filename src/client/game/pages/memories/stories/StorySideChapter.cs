using System;

namespace Paperlight;

/// <summary>Someone of the group whose stories are listed, another one each time.</summary>
public class StorySideChapter : StoryChapterPanel
{
    // These two groups are sides that characters take, all others organizations that they belong to.
    private const int Science = 1;
    private const int Magic = 2;

    protected override int FindCharacter(int llll)
    {
        var members = Array.FindAll(
            CharaContainer.instance.items, row => row.showFlag && ScheduleTags.IsReleased(row.scheduleTag) && IsOf(row, llll));
        // On a side there may be some who belong to the organization of the same number, and know the place.
        if (Array.FindAll(members, row => IsIn(row, llll)) is { Length: > 0 } closest)
            members = closest;
        return members.Length > 0 ? members[Random.Shared.Next(members.Length)].key : 0;
    }

    private static bool IsOf(CharaContainer.Item row, int group) => group switch
    {
        Science => row.faction is Faction.Science or Faction.MagicAndScience,
        Magic => row.faction is Faction.Magic or Faction.MagicAndScience,
        _ => IsIn(row, group),
    };

    private static bool IsIn(CharaContainer.Item row, int organization) =>
        ((ReadOnlySpan<int>)[row.organizationid1, row.organizationid2, row.organizationid3, row.organizationid4,
            row.organizationid5]).Contains(organization);
}
