using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The class that somebody has in the arena league.</summary>
public class ArenaLeagueClassIcon : ArenaLeagueClassEmblem
{
    public SplitAlphaImage? img_Icon;

    /// <summary>The emblem once more, out of the light.</summary>
    public SplitAlphaImage? img_IconDark;

    public SceneObject? go_IconDark;
    public SplitAlphaImage?[] img_Grades = [];

    /// <summary>By the numbers that the table of classes has for them. Some may be missing.</summary>
    public SceneObject?[] go_Overlays = [];

    /// <summary>Shows a class with its sign over the emblem, where a template has a place for it.</summary>
    internal static void ShowClass(ArenaLeagueClassIcon? icon, ArenaClassClass arena_class)
    {
        if (icon == null)
            return;
        icon.Set(arena_class);
        icon.PlayAnim(true);
    }

    public override void Set(ArenaClassClassGroup group, int grade)
    {
        base.Set(group, grade);
        LoadEmblem(LoadSupportUtility.GetArenaLeagueClassIconImageAssetPath(group), img_Icon, img_IconDark);
        LightStars(img_Grades);
        UpdateOverlay();
    }

    public void UpdateOverlay()
    {
        int shown = is_show_overlay ? Row?.overlayType ?? -1 : -1;
        for (int i = 0; i < go_Overlays.Length; i++)
            Show(go_Overlays[i], i == shown);
    }

    /// <summary>Shows the sign of the class over its emblem, or no longer.</summary>
    public void PlayAnim(bool is_play)
    {
        is_show_overlay = is_play;
        UpdateOverlay();
    }

    public void ShowStar(bool is_show) => Show(img_Grades, is_show);

    public void ShowDark(bool is_show) => Show(go_IconDark, is_show);
}
