/*
 * Shows the places behind a category's winner, using the same slots twice. Set fills them for the
 * first turn; Play starts the first movement, whose end calls PlaySecond to refill the slots and
 * run the second. The field rank picks the turn for Fill, and isPlaying stays true from Play until
 * the second movement ends.
 */
using Quarn;

namespace Paperlight;

/// <summary>The lower places of a category, in two turns: first those further back, then those behind the winner.</summary>
public class CharacterAwardFinalResult03 : CharacterAwardPortraits
{
    /// <summary>By category.</summary>
    public static readonly string[] BG_FX_NAMES = ["ef_ui_01900_001_001_02", "ef_ui_01900_001_001_03", "ef_ui_01900_001_001_04"];

    /// <summary>Which place the first slot shows in each turn, counted from 0.</summary>
    private static readonly int[] firstPlaces = [3, 1];

    public Character[] characters = [];

    private TweenGroup? twnInAnim1;
    private TweenGroup? twnInAnim2;

    /// <summary>The turn: 0, then 1.</summary>
    private int rank;

    public override void Init()
    {
        StagingTweens.Reset(twnInAnim1);
        StagingTweens.Reset(twnInAnim2);
        isPlaying = false;
    }

    public override void LoadAhead() => StagingEffects.LoadAhead([.. BG_FX_NAMES, NODE_FX_NAME01, NODE_FX_NAME02]);

    public void Set(int category)
    {
        ceremonyInfo = FindCategory(category);
        // Has to be set before SetLook, which reads it to choose plates and shades.
        this.category = category;
        rank = 0;
        foreach (var slot in characters)
            SetLook(slot);
        Fill();
    }

    public void Play()
    {
        isPlaying = true;
        StagingEffects.PlayOnStage(rt_EFAnchor, At(BG_FX_NAMES, category) ?? "");
        StagingTweens.Play(twnInAnim1, PlaySecond);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        twnInAnim1 = StagingTweens.Find(SceneObject, "In_Anim_01");
        twnInAnim2 = StagingTweens.Find(SceneObject, "In_Anim_02");
    }

    private void PlaySecond()
    {
        rank = 1;
        Fill();
        StagingTweens.Reset(twnInAnim2);
        StagingTweens.Play(twnInAnim2, () => isPlaying = false);
    }

    /// <summary>
    /// With two slots the first turn takes indexes 3 and 4, the second 1 and 2; index 0, the
    /// winner, is never asked for. Set calls this too, so the effects of the first turn start there
    /// and not in Play.
    /// </summary>
    private void Fill()
    {
        for (int i = 0; i < characters.Length; i++)
        {
            var place = FindPlace(ceremonyInfo, firstPlaces[rank] + i);
            Fill(characters[i], place);
            if (place is not null)
                PlayEffects(characters[i]);
        }
    }
}
