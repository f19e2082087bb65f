using System;
using Quarn;

namespace Paperlight;

/// <summary>The places of the map, and which of the tales that happened there the player can read again.</summary>
public partial class SpotManager : SceneSingleton<SpotManager>
{
    /// <summary>All places, in the order of their table; null before anybody asks.</summary>
    public SpotMemoriesData[]? spotMemoriesDatas { get; set; }

    /// <summary>Those with tales to read, in the same order.</summary>
    public Lenient.List<SpotContainer.Item> spotMemoriesShowList { get; set; } = new();

    /// <summary>Looks again what can be read. A tale that cannot be read when somebody asks is gone until the game starts anew.</summary>
    public void GetMemoriesSpotEvent(Action? cb)
    {
        spotMemoriesDatas ??= CreateDatas();
        spotMemoriesShowList.Clear();
        foreach (var spot in spotMemoriesDatas)
        {
            for (int i = spot.list.Count - 1; i >= 0; i--)
            {
                var tale = spot.list.datas[i];
                tale.is_show = OwnStories.Find(tale.item.storyid) is { } story && UserStoryInfoEx.IsOpen(story);
                if (!tale.is_show)
                    spot.list.RemoveAt(i);
            }

            spot.showCount = spot.list.Count;
            if (spot.showCount > 0)
                spotMemoriesShowList.Add(spot.item);
        }

        cb?.Invoke();
    }

    /// <summary>By its place in <see cref="spotMemoriesShowList"/>; null for none.</summary>
    public SpotMemoriesData? GetShowMemoriesSpotEvent(int index)
    {
        foreach (var spot in spotMemoriesDatas ?? [])
        {
            if (spot.showCount > 0 && index-- == 0)
                return spot;
        }

        return null;
    }

    private static SpotMemoriesData[] CreateDatas()
    {
        var spots = Array.ConvertAll(SpotContainer.instance.Rows(), static row => new SpotMemoriesData(row));
        foreach (var tale in SpotEventContainer.instance.Rows())
            Array.Find(spots, spot => spot.item.key == tale.spotid)?.list.Add(new SpotMemoriesData.SpotData(tale));
        return spots;
    }

    /// <summary>A place and its tales.</summary>
    public sealed class SpotMemoriesData(SpotContainer.Item item)
    {
        public readonly SpotContainer.Item item = item;
        public readonly Lenient.List<SpotData> list = new();
        public int showCount;

        public sealed class SpotData(SpotEventContainer.Item item)
        {
            public readonly SpotEventContainer.Item item = item;
            public bool is_show;
        }
    }
}
