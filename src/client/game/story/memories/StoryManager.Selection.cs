using proto;
using Quarn;

namespace Paperlight;

/// <summary>What the pages of stories hand on to each other.</summary>
public partial class StoryManager
{
    /// <summary>Where the player came from to play a story, and goes back to.</summary>
    public enum BackTo
    {
        None,
        CharaList,
        GrowUp,
        Gacha,
        Event,
        ItemInventory,
        FactionGrow,
    }

    public BackTo backTo { get; set; }

    /// <summary>What is shown there.</summary>
    public int backToId { get; set; }

    public int selectEventId { get; set; }

    /// <summary>The tab of the lists of characters and organizations.</summary>
    public TitleFilter currentSideTab { get; set; } = TitleFilter.All;

    /// <summary>Something has changed that the list of stories shows.</summary>
    public bool listUpdateFlag { get; set; }

    /// <summary>The enemies that a page about them is to show.</summary>
    public static void OpenEnemyDetail(PageEvent? ev)
    {
        if (ev is null || ev.sender == null)
            return;
        var thumbnail = ev.sender.GetInParents<EnemyThumbnail>();
        if (thumbnail == null)
            thumbnail = ev.sender.GetInChildren<EnemyThumbnail>(true);
        if (thumbnail != null && thumbnail.icon.enemyInfo is { } enemy)
            OpenEnemyDetail(ev, enemy);
    }

    public static void OpenEnemyDetail(PageEvent ev, EnemyInfo enemy) => OpenEnemyDetail(ev, new Lenient.List<EnemyInfo>([enemy]));

    public static void OpenEnemyDetail(PageEvent ev, Lenient.List<EnemyInfo> enemies)
    {
        ev.objects.Clear();
        foreach (var enemy in enemies)
            ev.objects.Add(enemy);
        OpenIfThere(PageManager.instance.systemContext, "CommonEnemyDetails", ev);
    }
}
