/*
 * Asks SpotManager for the places and fills the list in its callback. StoryListItem1.builder is
 * shared, so it is set before Initialize makes items that use it.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The map, with the places where something has happened.</summary>
public class MemoriesSpotStory : Page
{
    public DynamicList lst_List = null!;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        SpotManager.instance.GetMemoriesSpotEvent(() =>
        {
            StoryListItem1.builder = new MemoriesSpotStoryMiddleBuilder();
            lst_List.Initialize(SpotManager.instance.spotMemoriesShowList.Count);
        });
        return base.OnPretreat(ev);
    }
}
