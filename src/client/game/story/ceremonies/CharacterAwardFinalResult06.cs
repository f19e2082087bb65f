/*
 * Shows the winners of the categories together, one slot for each. Set reads the vote record and
 * gives slot i the first place of category i, with logo and figure; a slot without a winner is
 * hidden. Play needs Set before it, because it counts the categories in the stored record to know
 * how many effects to start, and then runs the one movement that IsPlaying follows.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The winners of all categories.</summary>
public class CharacterAwardFinalResult06 : CharacterAwardStaging
{
    /// <summary>One for each category.</summary>
    public Character[] characters = [];

    private TweenGroup? twnAnim;
    private EventVoteCeremonyInfo? ceremonyInfo;

    public override bool IsPlaying => StagingTweens.IsPlaying(twnAnim);

    public override void Init() => StagingTweens.Reset(twnAnim);

    public override void LoadAhead() => StagingEffects.LoadAhead(CharacterAwardFinalResult07.NODE_FX_NAME);

    public void Set()
    {
        ceremonyInfo = CeremonyRecords.Vote;
        for (int i = 0; i < characters.Length; i++)
        {
            var slot = characters[i];
            var category = FindCategory(i);
            var winner = FindPlace(category, 0);
            Show(slot.go_Slot, winner is not null);
            if (winner is null || category is null)
                continue;
            LoadBanner(slot.img_Logo, category.event_topid);
            // The slot is already visible and its logo requested, so a missing figure or character
            // only leaves the figure as it was.
            if (slot.actor.Alive is not { } actor || CharaContainer.instance.Get(winner.charaid) is not { } character)
                continue;
            actor.Init(character.imageid, CharacterAwardManager.FINALRESULT_FACIAL_ID);
            Show(actor, true);
        }
    }

    public void Play()
    {
        // With three slots and two categories two effects start; without a record none do, though
        // the movement still plays.
        for (int i = 0; i < int.Min(characters.Length, ceremonyInfo?.group_info?.Length ?? 0); i++)
            StagingEffects.PlayInFront(characters[i].rt_EFAnchor, CharacterAwardFinalResult07.NODE_FX_NAME);
        StagingTweens.Play(twnAnim);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        twnAnim = StagingTweens.Find(SceneObject, "In_Anim");
    }

    /// <summary>The winner of one category.</summary>
    [Authored]
    public class Character
    {
        /// <summary>All of it.</summary>
        public SceneObject? go_Slot;

        public RectTransform? rt_EFAnchor;
        public TemplateLinker? lnk_Actor;
        public SplitAlphaImage? img_Logo;

        public ActorCharacterAward? actor => TemplateParts.Take<ActorCharacterAward>(lnk_Actor);
    }
}
