/*
 * Presents a category's winner in two stages: a spoken line, then the card and figure with their
 * movements. Set looks up the winner, the line, the card picture and the rarity; Play raises
 * isPlaying and starts the routine SpeakAndAppear, which lowers it when In_Anim ends. The voice
 * arrives through a callback, and the counter spoken ties it to the line that asked for it. Init
 * has to come before Set, since it clears the rarity, hides the second stage and stops a voice.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The winner of a category: first a voice from the dark, then a card, a name and a light.</summary>
public class CharacterAwardFinalResult05 : CharacterAwardPortraits
{
    /// <summary>By category.</summary>
    public static readonly string[] FX_NAMES = ["ef_ui_01900_001_000_01", "ef_ui_01900_001_000_02", "ef_ui_01900_001_000_03"];

    public TextEx? txt_Serif;
    public SceneObject? go_Direction;
    public MeshImage? img_Cutin;
    public Character characterL = new();

    /// <summary>Seconds in which the line can be read.</summary>
    public float waitSerifTime = 5f;

    private TweenGroup? twnSerifInAnim;
    private TweenGroup? twnSerifOutAnim;
    private TweenGroup? twnBGAnim;
    private TweenGroup? twnInAnim;
    private int cardID;
    private Rarity rarity;
    private SoundHandler? voiceHandler;

    /// <summary>Counts the lines: a voice that comes after its line is not heard.</summary>
    private int spoken;

    private bool HasLine => txt_Serif != null && txt_Serif.Content.Length > 0;

    public override void Init()
    {
        foreach (var movement in (System.ReadOnlySpan<TweenGroup?>)[twnSerifInAnim, twnSerifOutAnim, twnBGAnim, twnInAnim])
            StagingTweens.Reset(movement);
        isPlaying = false;
        Write(txt_Serif, "");
        Show(go_Direction, false);
        (cardID, rarity) = (0, Rarity.None);
        StopVoice();
    }

    public override void LoadAhead() => StagingEffects.LoadAhead([.. FX_NAMES, NODE_FX_NAME01, NODE_FX_NAME02]);

    public void Set(int category)
    {
        ceremonyInfo = FindCategory(category);
        this.category = category;
        var winner = FindPlace(ceremonyInfo, 0);
        SetLook(characterL);
        Fill(characterL, winner);
        Write(txt_Serif, "");
        cardID = winner is null ? 0 : CharaContainer.instance.Get(winner.charaid)?.awardCardID ?? 0;
        // Without a card the winner's name and votes are still filled in, but rarity keeps the
        // None that Init left, so no voice is asked for.
        if (CardContainerEx.Find(cardID) is not { } card)
            return;
        rarity = card.rarity;
        Write(txt_Serif, card.gachaText);
        var picture = LoadSupportUtility.GetCardCutinImageAssetPath(card.imageid);
        if (img_Cutin == null || !AssetLoadManager.instance.CheckBundleExist(picture.ToString()))
            return;
        // Emptied first so that an earlier winner's card is not seen while the new one loads.
        img_Cutin.spriteData = default;
        LoadSupportUtility.LoadSprite(SkitScripter.currentLoader, img_Cutin, picture, true);
    }

    public void Play()
    {
        isPlaying = true;
        StagingEffects.PlayOnStage(rt_EFAnchor, At(FX_NAMES, category) ?? "");
        PlayEffects(characterL);
        StartRoutine(SpeakAndAppear());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        twnSerifInAnim = StagingTweens.Find(SceneObject, "Serif_In_Anim");
        twnSerifOutAnim = StagingTweens.Find(SceneObject, "Serif_Out_Anim");
        twnBGAnim = StagingTweens.Find(SceneObject, "BG_Anim");
        twnInAnim = StagingTweens.Find(SceneObject, "In_Anim");
    }

    protected override void OnDestroyed()
    {
        StopVoice();
        base.OnDestroyed();
    }

    private IEnumerator SpeakAndAppear()
    {
        if (HasLine)
            StagingTweens.Play(twnSerifInAnim);
        if (rarity > Rarity.R)
            Speak();
        // All three have to be over: with 5 seconds to read and a voice of 7, the routine waits
        // for the voice. The time runs even without a line, and a voice that has not arrived by
        // the end is not waited for.
        for (float left = waitSerifTime; left > 0f || voiceHandler?.IsPlaying() == true
            || StagingTweens.IsPlaying(twnSerifInAnim); left -= Time.Delta)
            yield return null;
        if (HasLine)
            StagingTweens.Play(twnSerifOutAnim);
        while (StagingTweens.IsPlaying(twnSerifOutAnim))
            yield return null;
        Show(go_Direction, true);
        StagingTweens.Play(twnBGAnim);
        // Only this movement ends the scene; the one of the background is not waited for.
        StagingTweens.Play(twnInAnim, () => isPlaying = false);
    }

    private void Speak()
    {
        StopVoice();
        if (!SoundManagerEx.isValid)
            return;
        // If own is 3 and StopVoice raises spoken to 4 before the voice arrives, the numbers
        // differ and the voice is stopped at once.
        int own = spoken;
        SoundManagerEx.instance.PlayVoiceCharaCard(cardID, SoundSettings.instance.charaVoiceId.systemGacha, 0, voice =>
        {
            if (own == spoken)
                voiceHandler = voice;
            else
                voice.Stop();
        });
    }

    private void StopVoice()
    {
        spoken++;
        voiceHandler?.Stop();
        voiceHandler = null;
    }
}
