using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What all signs of a class of the arena league have in common: its emblem, and a star for each grade.</summary>
public abstract class ArenaLeagueClassEmblem : Component
{
    /// <summary>The dark star, then the bright one.</summary>
    public Sprite?[] spr_Grades = [];

    /// <inheritdoc cref="spr_Grades"/>
    public Texture?[] tex_GradeAlphas = [];

    /// <summary>Whether the sign of the class is shown over the emblem.</summary>
    protected bool is_show_overlay;

    public ArenaClassClassGroup arenaClassGroup { get; private set; }

    /// <summary>Counted from 1.</summary>
    public int arenaClassGrade { get; private set; }

    public ArenaClassClass arenaClass => (ArenaClassClass)ArenaLeagueManager.MakeClass((int)arenaClassGroup, arenaClassGrade - 1);

    /// <summary>A template may bring one.</summary>
    [field: Authored("loader")]
    public AssetLoader loader => AssetLoader.For(this, ref field);

    protected ArenaClassContainer.Item? Row => ArenaClassContainer.instance.Get((int)arenaClass);

    public void Set(ArenaClassClass arena_class) =>
        Set(ArenaLeagueManager.ClassToGroup(arena_class), ArenaLeagueManager.ClassToRank(arena_class));

    /// <summary>Shows the class that these points reach.</summary>
    public void Set(int class_point) =>
        Set((ArenaClassClass)(ArenaClassContainer.instance.GetByPoint(class_point)?.key ?? (int)ArenaClassClass.Iron1));

    /// <param name="group">The emblem.</param>
    /// <param name="grade">How many stars are lit.</param>
    public virtual void Set(ArenaClassClassGroup group, int grade) => (arenaClassGroup, arenaClassGrade) = (group, grade);

    /// <summary>The emblem that was asked for last counts, whichever comes last.</summary>
    protected void LoadEmblem(in AssetPath path, params SplitAlphaImage?[] images)
    {
        var group = arenaClassGroup;
        LoadSupportUtility.LoadSprite(loader, path, AssetLoadFlag.LoadAllAssets, (sprite, alpha) =>
        {
            if (this == null || group != arenaClassGroup)
                return;
            foreach (var image in images)
            {
                if (image != null)
                    image.spriteData = new ImageEx.SpriteData(sprite, alpha);
            }
        });
    }

    protected void LightStars(SplitAlphaImage?[] stars)
    {
        for (int i = 0; i < stars.Length; i++)
        {
            int kind = i < arenaClassGrade ? 1 : 0;
            if (stars[i].Alive is { } star && kind < spr_Grades.Length)
                star.spriteData = new ImageEx.SpriteData(spr_Grades[kind], kind < tex_GradeAlphas.Length ? tex_GradeAlphas[kind] : null);
        }
    }
}
