/*
 * Lists the stories of one place, whose index arrives as ev.id, and replays the one chosen through
 * TaleReplay. If the index finds no place, the name and the list are left as they are.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What has happened at a place, to be read again.</summary>
public class MemoriesSpotStorySelect : Page
{
    public TextEx txt_SpotName = null!;
    public DynamicList lst_List = null!;

    /// <summary>The place, among those that the map shows.</summary>
    private int selectSpotIndex;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        selectSpotIndex = ev.id;
        if (SpotManager.instance.GetShowMemoriesSpotEvent(selectSpotIndex) is { } spot)
        {
            txt_SpotName.Content = spot.item.name;
            // Set before Initialize, because an item without a place index leaves its UpdateItem
            // at once.
            lst_List.OnCreateItemCallback = (item, _, _, _) => ((MemoriesSpotStoryListItem)item).SetSpotIndex(selectSpotIndex);
            lst_List.Initialize(spot.showCount);
        }

        return base.OnPretreat(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "ToStory")
            return base.OnEvent(ev);
        StoryManager.instance.selectStoryId = ev.id;
        TaleReplay.Play(ev.id, this);
        return true;
    }
}
