/*
 * Fills slots with favourites whose shadow and silhouette are cut from their own picture. A
 * derived scene stores ceremonyInfo and category in its Set, then calls SetLook for what depends
 * on the category and Fill for what depends on the place. Fill starts loading the figure, and a
 * routine gives the shades their shape once the loader is idle. The derived scene raises and
 * lowers isPlaying itself, as one run may be made of several movements or a routine.
 */
using System.Collections;
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A scene in which favourites step out of the dark, one after the other.</summary>
public abstract class CharacterAwardPortraits : CharacterAwardStaging
{
    public const string NODE_FX_NAME01 = "ef_ui_01900_001_001_00";
    public const string NODE_FX_NAME02 = "ef_ui_01900_001_001_01";

    /// <summary>The effect of the whole scene.</summary>
    public RectTransform? rt_EFAnchor;

    /// <summary>The looks of plates, by category.</summary>
    public Sprite?[] spr_Names = [];

    /// <inheritdoc cref="spr_Names"/>
    public Sprite?[] spr_Ranks = [];

    /// <inheritdoc cref="spr_Names"/>
    public Sprite?[] spr_VoteNums = [];

    /// <inheritdoc cref="spr_Names"/>
    public Color[] clr_VoteTexts = [];

    private protected EventVoteCategoryCeremonyInfo? ceremonyInfo;
    /// <summary>
    /// SetLook and Fill index the looks with this, so it has to be set before they are called.
    /// </summary>
    private protected int category;

    public bool isPlaying { get; private protected set; }

    public override bool IsPlaying => isPlaying;

    /// <summary>The plates and shades of the category.</summary>
    private protected void SetLook(Character slot)
    {
        // Of three shadows, category 1 leaves just the second visible; a category outside the
        // array hides them all.
        for (int i = 0; i < slot.go_Shadows.Length; i++)
            Show(slot.go_Shadows[i], i == category);
        for (int i = 0; i < slot.go_Silhouettes.Length; i++)
            Show(slot.go_Silhouettes[i], i == category);
        Dress(slot.img_Name, spr_Names, category);
        Dress(slot.img_Rank, spr_Ranks, category);
        Dress(slot.img_VoteNum, spr_VoteNums, category);
    }

    /// <summary>A place that nobody has is not seen.</summary>
    private protected void Fill(Character slot, EventVoteCategoryRankingInfo? place)
    {
        Show(slot.go_Slot, place is not null);
        // A character that is not found leaves the slot visible with the texts and figure it had.
        if (place is null || CharaContainer.instance.Get(place.charaid) is not { } character)
            return;
        if (slot.actor.Alive is { } actor)
        {
            // The figure loads through the shared loader, the same one that ShadeWhenLoaded
            // watches.
            actor.Init(character.imageid, CharacterAwardManager.FINALRESULT_FACIAL_ID, SkitScripter.currentLoader);
            Show(actor, true);
            // Blanks and disables the shades, so that the shape of an earlier figure is not seen
            // during loading.
            Shade(slot, default);
            StartRoutine(ShadeWhenLoaded(slot, actor));
        }

        Write(slot.txt_Name, character.shortName());
        Write(slot.txt_Rank, place.ranking_rank);
        Write(slot.txt_VoteNum, CountVotes(place));
        if ((uint)category >= (uint)clr_VoteTexts.Length)
            return;
        Tint(slot.txt_VoteTitle, clr_VoteTexts[category]);
        Tint(slot.txt_VoteNum, clr_VoteTexts[category]);
    }

    private protected static void PlayEffects(Character slot)
    {
        StagingEffects.PlayInFront(At(slot.rt_EFAnchors, 0), NODE_FX_NAME01);
        StagingEffects.PlayInFront(At(slot.rt_EFAnchors, 1), NODE_FX_NAME02);
    }

    /// <summary>Shadow and silhouette have the shape of the figure.</summary>
    private static IEnumerator ShadeWhenLoaded(Character slot, Actor actor)
    {
        // Waits for everything in that loader, not just this figure; with no loader the wait ends
        // at once.
        while (SkitScripter.currentLoader is { isLoading: true })
            yield return null;
        // The figure may be gone after the wait, and the shades then stay disabled.
        if (actor == null || actor.imageBase.Alive is not { } body)
            yield break;
        Shade(slot, new ImageEx.SpriteData(body.Sprite, body.alphaTexture));
    }

    private static void Shade(Character slot, ImageEx.SpriteData shape)
    {
        foreach (var shade in (System.ReadOnlySpan<SplitAlphaImage?>)[.. slot.img_Shadows, .. slot.img_Silhouettes])
        {
            if (shade == null)
                continue;
            shade.spriteData = shape;
            // The default shape that Fill passes has no sprite, so this turns the image off until
            // the real shape comes.
            shade.Enabled = shape.sprite != null;
        }
    }

    private static void Tint(TextEx? text, Color color)
    {
        if (text != null)
            text.Color = color;
    }

    /// <summary>A favourite with name, place and votes.</summary>
    [Authored]
    public class Character
    {
        /// <summary>All of it.</summary>
        public SceneObject? go_Slot;

        /// <summary>
        /// PlayEffects puts NODE_FX_NAME01 on the first anchor and NODE_FX_NAME02 on the second, so
        /// their order matters.
        /// </summary>
        public RectTransform?[] rt_EFAnchors = [];
        public TemplateLinker? lnk_Actor;

        /// <summary>Behind the figure, and before it until it is told who that is; by category.</summary>
        public SceneObject?[] go_Shadows = [];

        public SplitAlphaImage?[] img_Shadows = [];

        /// <inheritdoc cref="go_Shadows"/>
        public SceneObject?[] go_Silhouettes = [];

        public SplitAlphaImage?[] img_Silhouettes = [];
        public TextEx? txt_Name;
        public ImageEx? img_Name;
        public TextEx? txt_Rank;
        public ImageEx? img_Rank;
        public TextEx? txt_VoteTitle;
        public TextEx? txt_VoteNum;
        public ImageEx? img_VoteNum;

        public Actor? actor => TemplateParts.Take<Actor>(lnk_Actor);
    }
}
