using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A class in a row of classes: small, or big while it is in the middle, with the points that it takes.</summary>
public class ArenaLeagueClassIconSymbol : ArenaLeagueClassEmblem
{
    public Info small = new();
    public Info big = new();
    public TextEx? txt_ClassPoint;
    public SceneObject? go_Lock;

    public override void Set(ArenaClassClassGroup group, int grade)
    {
        base.Set(group, grade);
        LoadEmblem(LoadSupportUtility.GetArenaLeagueClassIconMiniImageAssetPath(group), small.img_Icon, big.img_Icon);
        Write(txt_ClassPoint, Row?.needClassPoint ?? 0);
        LightStars(small.img_Grades);
        LightStars(big.img_Grades);
    }

    /// <summary>The player has not reached the class yet.</summary>
    public void Lock(bool is_lock)
    {
        Show(small.go_Overlay, is_lock);
        Show(big.go_Overlay, is_lock);
        Show(go_Lock, is_lock);
    }

    public void Big(bool is_big)
    {
        Show(small.go_Base, !is_big);
        Show(big.go_Base, is_big);
    }

    /// <summary>The class in one of its two sizes.</summary>
    [Authored]
    public class Info
    {
        public SceneObject? go_Base;
        public SceneObject? go_Overlay;
        public SplitAlphaImage? img_Icon;
        public SplitAlphaImage?[] img_Grades = [];
    }
}
