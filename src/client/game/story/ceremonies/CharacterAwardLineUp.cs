/*
 * Shows a category's places, each with plates, rank, votes and a figure. OnCreated finds a
 * movement for coming and one for going, Init resets both, Set fills the slots, and PlayIn and
 * PlayOut start one each. IsPlaying covers both, so a caller can wait for either with the same
 * property. A derived scene may override PlayIn to add effects and then call the base for the
 * movement.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The best places of a category side by side.</summary>
public abstract class CharacterAwardLineUp : CharacterAwardStaging
{
    public SplitAlphaImage? img_Logo;

    /// <summary>The winner first.</summary>
    public Character[] characters = [];

    /// <summary>The looks of plates, by category.</summary>
    public Sprite?[] spr_Bases = [];

    /// <inheritdoc cref="spr_Bases"/>
    public Sprite?[] spr_Ranks = [];

    /// <inheritdoc cref="spr_Bases"/>
    public Sprite?[] spr_VoteNums = [];

    private TweenGroup? twnInAnim;
    private TweenGroup? twnOutAnim;
    private EventVoteCategoryCeremonyInfo? ceremonyInfo;

    public override bool IsPlaying => StagingTweens.IsPlaying(twnInAnim, twnOutAnim);

    public override void Init()
    {
        StagingTweens.Reset(twnOutAnim);
        StagingTweens.Reset(twnInAnim);
    }

    public void Set(int category)
    {
        ceremonyInfo = FindCategory(category);
        if (ceremonyInfo is not null)
            LoadBanner(img_Logo, ceremonyInfo.event_topid);
        // The slots of the template set the count: with five slots and three places the last two
        // are hidden, and places beyond the slots are not shown.
        for (int i = 0; i < characters.Length; i++)
        {
            var slot = characters[i];
            // The plates depend on the category alone, so they are set even for a slot that Fill
            // then hides.
            Dress(slot.img_Base, spr_Bases, category);
            Dress(slot.img_Rank, spr_Ranks, category);
            Dress(slot.img_VoteNum, spr_VoteNums, category);
            Fill(slot, FindPlace(ceremonyInfo, i));
        }
    }

    public virtual void PlayIn() => StagingTweens.Play(twnInAnim);

    public void PlayOut() => StagingTweens.Play(twnOutAnim);

    protected override void OnCreated()
    {
        base.OnCreated();
        twnInAnim = StagingTweens.Find(SceneObject, "In_Anim");
        twnOutAnim = StagingTweens.Find(SceneObject, "Out_Anim");
    }

    /// <summary>A place that nobody has is not seen.</summary>
    private static void Fill(Character slot, EventVoteCategoryRankingInfo? place)
    {
        Show(slot.go_Slot, place is not null);
        if (place is null)
            return;
        Write(slot.txt_Rank, place.ranking_rank);
        Write(slot.txt_VoteNum, CountVotes(place));
        // Rank and votes are written before this, so they are shown even when there is no figure
        // or character.
        if (slot.actor.Alive is not { } actor || CharaContainer.instance.Get(place.charaid) is not { } character)
            return;
        // Comes before Show, so that the figure is already set to this character when it is made
        // visible.
        actor.Init(character.imageid, CharacterAwardManager.FINALRESULT_FACIAL_ID);
        Show(actor, true);
    }

    /// <summary>A favourite with place and votes.</summary>
    [Authored]
    public class Character
    {
        /// <summary>All of it.</summary>
        public SceneObject? go_Slot;

        public RectTransform? rt_EFAnchor;
        public TemplateLinker? lnk_Actor;
        public ImageEx? img_Base;
        public TextEx? txt_Rank;
        public ImageEx? img_Rank;
        public TextEx? txt_VoteNum;
        public ImageEx? img_VoteNum;

        public ActorCharacterAward? actor => TemplateParts.Take<ActorCharacterAward>(lnk_Actor);
    }
}
