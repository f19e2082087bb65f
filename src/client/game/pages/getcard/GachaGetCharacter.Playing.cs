/*
 * Runs the presentation as a chain of routines that taps can shorten. DoPlayTween takes common
 * cards straight to PlayMain, while rare ones pass through DoPlaySerif and get corner effects
 * first. DoNextTween reads isPlaySerifEffect and currentTween to decide what a tap means at that
 * moment. Every ending goes through EndTween, whose isPlayTween guard makes the callback run once
 * per play. The card has to be set with SetParam before PlayTween; PlayInstance does both for use
 * without a page.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The stages: words, the way to the picture, the picture, the end.</summary>
public partial class GachaGetCharacter
{
    private const int InstanceSortId = 19;
    private const float NewCharacterTime = 3f;
    private const float OpenAllTime = 3f;
    private const int CommonBackGround = 5001;
    private const int BetterBackGround = 5002;

    /// <summary>Behind everything, for common cards.</summary>
    public RawImageEx? img_EffectUIBG;

    /// <summary>What is heard when the card is seen, by its rarity.</summary>
    public string[] soundNames = [];

    /// <summary>
    /// Holds only the corner effects, which EndTween deletes. DoPlaySerif deletes the effect behind
    /// the words itself.
    /// </summary>
    private readonly Lenient.List<EffectCtrl> effects = new();
    /// <summary>
    /// Null from the start of a play until PlayMain sets it, and taps outside the speech do nothing
    /// while it is null.
    /// </summary>
    private TweenGroup? currentTween;
    private SoundHandler? voiceHandler;
    private bool isSerifSkip;

    private bool IsFestival => CardId.IsFestivalChara(cardId);

    /// <summary>
    /// Chosen by tweenType; null when the list has no entry at that place.
    /// </summary>
    private TweenGroup? MainTween => Get(twn_ImageTween);

    /// <summary>A tap ends the picture in the middle of its movement; otherwise the first tap only brings it to its end.</summary>
    private static bool canSkip => !OutGameSettings.isValid || OutGameSettings.instance.safetySettings.isGachaStar3EffectSkip;

    public void PlayTween() => StartRoutine(DoPlayTween());

    /// <summary>The player has tapped.</summary>
    /// <param name="is_wait_tap">Outside of the button, which may end a picture at once.</param>
    public void DoNextTween(bool is_wait_tap)
    {
        if (isPlaySerifEffect)
        {
            SkipSerif();
            return;
        }

        if (currentTween == null || IsShown(go_SrTextTween))
            return;
        // A button tap ends a moving picture only if canSkip holds. Otherwise the first tap
        // finishes the movement and the next one ends the presentation, as with taps outside the
        // button.
        if (currentTween == MainTween && !is_wait_tap && (canSkip || !currentTween.isPlaying))
            EndTween();
        else if (currentTween.isPlaying)
            currentTween.FinishImmediate(true);
        else if (is_wait_tap)
            EndTween();
    }

    public void SkipSerif() => isSerifSkip = true;

    /// <summary>Ends it, wherever it is. What has ended already does not end again.</summary>
    public void EndTween()
    {
        if (!isPlayTween)
            return;
        // Cleared before anything else, so that a GoOn still waiting, or a second call from the
        // steps below, finds the play over and does not invoke the callback again.
        isPlayTween = false;
        if (MainTween is { } main)
            main.FinishImmediate(true);
        if (voiceHandler is { } voice && voice.IsPlaying())
            voice.Stop();
        if (twn_FadeOut != null)
            twn_FadeOut.PlayTweens(OnFadedOut);
        else
            OnFadedOut();
        foreach (var effect in effects)
        {
            if (effect != null)
                effect.Delete();
        }

        effects.Clear();
        // Does not wait for the fade-out: OnFadedOut may still be to come when the callback runs.
        cb?.Invoke();
    }

    /// <summary>Plays a card without a page.</summary>
    public void PlayInstance(int cardid)
    {
        // Comes first because LoadBackGround reads the rarity that this stores.
        Prepare(cardid);
        SetSortId(InstanceSortId);
        ShowScreen(false);
        if (btn_Button != null)
            btn_Button.Clicked = () => DoNextTween(false);
        LoadBackGround(img_EffectUIBG);
        SceneObject.SetActive(false);
        EffectManager.instance.LoadAhead(newCharacterEffect);
        // On the manager, since this object sleeps.
        PageManager.instance.StartRoutine(DoPlayInstance(cardid));
    }

    /// <summary>Puts a background behind the pictures and loads the one for the card. Rare cards have none. It is not shown yet.</summary>
    internal void LoadBackGround(RawImageEx? background)
    {
        if (background == null)
            return;
        SetChild(background.Transform);
        background.Transform.SetAsFirstSibling();
        Show(background, false);
        // Enabled also serves as the record of whether this card has a background; DoPlayInstance
        // reads it before showing the image.
        background.Enabled = cardRarity <= Rarity.R;
        if (background.Enabled)
            LoadSupportUtility.LoadTexture(
                loader, LoadSupportUtility.GetBackGroundAssetPath(cardRarity == Rarity.R ? BetterBackGround : CommonBackGround), false,
                (texture, _) => background.Texture = texture);
    }

    private void Prepare(int cardid) => SetParam(cardid, false, 0, false, false, null);

    private IEnumerator DoPlayInstance(int cardid)
    {
        while (EffectManager.instance.isLoading || AssetLoadManager.instance.isLoading)
            yield return null;
        var effect = Play(Transform, newCharacterEffect);
        yield return Wait.Seconds(NewCharacterTime);
        if (effect != null)
            effect.Stop();
        // The routine belongs to the manager, so this object may have been destroyed during the
        // wait.
        if (this == null)
            yield break;
        SceneObject.SetActive(true);
        // Draws the card again, now that the atlases have had time to load; sprites are skipped
        // while their atlas is missing.
        Prepare(cardid);
        Show(img_EffectUIBG, img_EffectUIBG is { Enabled: true });
        yield return DoPlayTween();
    }

    private IEnumerator DoPlayTween()
    {
        (isPlayTween, isPlaySerifEffect, currentTween) = (true, false, null);
        if (tweenType == 0)
        {
            ShowScreen(true);
            PlayMain(go_Animation1);
            yield break;
        }

        ShowScreen(false);
        yield return DoPlaySerif();
        // EndTween may have been called during the words, and then no picture or corner effects
        // may follow.
        if (!isPlayTween)
            yield break;
        effects.Clear();
        // One effect serves the left edge and one the upper edge, each played at both ends, so the
        // upper left corner gets both.
        var (left, right) = IsFestival ? (SR_EFFECT_TL_BL_FES, SR_EFFECT_TL_TR_FES) : (SR_EFFECT_TL_BL, SR_EFFECT_TL_TR);
        PlayAt(t_effectPointTL, left);
        PlayAt(t_effectPointBL, left);
        PlayAt(t_effectPointTL, right);
        PlayAt(t_effectPointTR, right);
        PlayMain(go_Animation2);
    }

    private void PlayMain(SceneObject? root)
    {
        // The cast to uint checks both bounds at once: -1 would become 4294967295 and fail the
        // comparison.
        if (SoundManagerEx.isValid && (uint)cardRarity < (uint)soundNames.Length)
            SoundManagerEx.instance.PlaySE(soundNames[(int)cardRarity]);
        currentTween = MainTween;
        if (currentTween == null)
        {
            Show(root, true);
            return;
        }

        // Put back to the start while the root is still hidden, so that the end pose of an earlier
        // play does not flash up.
        currentTween.ResetTweens();
        currentTween.StopTweens();
        Show(root, true);
        currentTween.PlayTweens(() =>
        {
            if (isOpenAll)
                StartRoutine(GoOn());
        });
    }

    private IEnumerator GoOn()
    {
        // A tap that ends the play also ends this wait, and the EndTween below then does nothing.
        for (float time = 0f; isPlayTween && time < OpenAllTime; time += Time.Delta)
            yield return null;
        EndTween();
    }

    /// <summary>The character says the card's line.</summary>
    private IEnumerator DoPlaySerif()
    {
        isPlaySerifEffect = true;
        isSerifSkip = false;
        var effect = Play(Transform, IsFestival ? TO_SERIF_FES : TO_SERIF, canvasItem,
            go_EffectRoot != null ? go_EffectRoot.RectTransform : null);
        // Gives an effect that has not started yet one frame before voice and words begin.
        if (effect != null && !effect.isPlaying)
            yield return null;
        Speak();
        var comes = TweenGroup.Find(go_SrTextTween, "SerifTextAnim_in");
        var goes = TweenGroup.Find(go_SrTextTween, "SerifTextAnim_out");
        Transform.SetAsLastSibling();
        if (go_SrTextTween != null)
            go_SrTextTween.Transform.SetAsLastSibling();
        Show(go_SrTextTween, true);
        if (goes != null)
            goes.ResetTweens();
        if (comes != null)
        {
            comes.ResetTweens();
            comes.PlayTweens();
        }

        // Lasts for SerifTime or until the voice ends, whichever is later: with 4.5 seconds, a
        // voice of 2 seconds waits 4.5 and one of 6 waits 6. A tap breaks it off on the next
        // frame.
        for (float rest = SerifTime; !isSerifSkip && (rest > 0f || voiceHandler?.IsPlaying() == true); rest -= Time.Delta)
            yield return null;
        // Copied because a tap during the closing wait below can still set the field, and that
        // must not cancel the fade.
        bool isSkipped = isSerifSkip;
        if (!isSkipped)
        {
            if (effect != null)
                effect.Stop();
            if (comes != null)
                comes.StopTweens();
            if (goes != null)
                goes.PlayTweens();
            yield return Wait.RealSeconds(SerifEndTime);
        }

        if (effect != null)
            effect.Delete();
        // From here until PlayMain taps are ignored, as currentTween is still null.
        isPlaySerifEffect = false;
        Show(go_SrTextTween, false);
        // After a skip the picture follows at once, without the fade. The voice is not stopped
        // here and may run on until EndTween.
        if (isSkipped || Play(Transform, FADE_IN) is not { } fade)
            yield break;
        // Tested for null each frame, since the effect may be destroyed while it is awaited.
        while (fade != null && !fade.isEnd)
            yield return null;
    }

    private void Speak()
    {
        if (voiceHandler is { } last && last.IsPlaying())
            last.Stop();
        // Forgotten at once, so that the wait in DoPlaySerif does not go by the former voice
        // before KeepVoice brings the new one.
        voiceHandler = null;
        if (SoundManagerEx.isValid)
            SoundManagerEx.instance.PlayVoiceCharaCard(cardId, SoundSettings.instance.charaVoiceId.systemGacha, 0, KeepVoice);
    }

    /// <summary>It may have had to load first, and come when everything is over.</summary>
    private void KeepVoice(SoundHandler voice)
    {
        voiceHandler = voice;
        if (!isPlayTween)
            voice.Stop();
    }

    private void PlayAt(Transform? corner, string name)
    {
        if (corner != null && Play(corner, name) is { } effect)
            effects.Add(effect);
    }

    /// <summary>In front of everything unless a canvas is given.</summary>
    private static EffectCtrl? Play(
        Transform at, string name, in CanvasItem canvas = default, RectTransform? parent = null) => !EffectManager.isValid
        ? null
        : EffectManagerEx.instance.PlayOneShot2D(at.Position, name, canvas.isValid ? canvas : UIManager.instance.frontEffectCanvas, parent);

    private void OnFadedOut()
    {
        // Also stops the image from taking taps; UpdateDisplay turns that on again for the next
        // card.
        HideAll();
        if (img_GachaGetCharacter != null)
            img_GachaGetCharacter.TakesPointers = false;
    }
}
