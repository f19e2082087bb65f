/*
 * Plays the scenes that follow a card's limit break. OnPretreat reads the card and closes the
 * bars, OnInitialize fills both pictures and hides what comes later, and OnPageStart sets off a
 * chain in which each stage starts the next: twn_ResultTween1, ShowLimitBreakEffect,
 * twn_ResultTween2, ShowAddStar. The rarity and star count from TakeCard decide the branches, so
 * it has to run first. OnEvent ends the stage under way or, with none left, goes back; OnFinalize
 * opens the bars again.
 */
using System.Collections;
using Engine;
using Quarn;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// A card has risen: a torn piece joins it, and it gets one star more. A rare one that can rise no further has its great moment in between.
/// Each tap ends what is going on; the last one leads back.
/// </summary>
public class CharacterLimitBreakResult : Page
{
    private const int SortId = 19;
    private const float LongestShow = 5.5f;
    private const int FavoriteSlots = 6;

    public string LIMIT_BLEAK_EFFECT = "ef_ui_00700_001_000_11";

    /// <summary>For the last time.</summary>
    public string MAX_LIMIT_BLEAK_EFFECT = "ef_ui_00700_001_000_12";

    public string ADD_STAR_EFFECT = "ef_ui_00700_001_000_13";
    public float AddStarWaitTime = 1.1f;

    /// <summary>The card before and after.</summary>
    public CardFullImage img_Image01 = null!;

    public CardFullImage img_Image02 = null!;
    public SceneObject[] go_LimitBreak = [];
    /// <summary>
    /// SetLimitIcon walks this array with the indexes of go_LimitBreak, so it needs at least as
    /// many entries.
    /// </summary>
    public ImageEx[] img_StarIcon = [];
    public SceneObject? go_Result1;
    public SceneObject go_Result2 = null!;
    public ImageEx? img_Base;
    public TemplateLinker? lnk_Itemicon;
    public TemplateLinker lnk_GetCharacter = null!;
    public TweenGroup twn_ResultTween1 = null!;
    public TweenGroup twn_ResultTween2 = null!;
    public Sprite? character_limitbreak_cutin_01;
    public Sprite? character_limitbreak_cutin_02;
    public Sprite? character_icon_big_star_01;
    public Sprite? character_icon_big_star_02;

    private ItemIcon? itemIcon;
    private GachaGetCharacter getCharacter = null!;
    private int cardId;
    private int charaID;
    private int limitBreakCount;
    /// <summary>
    /// Stays -1 when the card has no row, and Load then shows no picture.
    /// </summary>
    private int imageId = -1;
    private Rarity rarity;
    private bool isSkipGrowEffect;
    /// <summary>
    /// Which bars this page closed itself. OnFinalize opens just these, so a bar that was closed
    /// before stays closed.
    /// </summary>
    private (bool Header, bool Menu) hidden;

    private bool isLimitBreakMax => CardUtility.IsLimitBreakMax(limitBreakCount);

    private bool isShowSREffect => CardUtility.IsShowSREffect(rarity, limitBreakCount);

    /// <summary>The star that is new; none where the card has no more than those of its rarity.</summary>
    private ImageEx? NewStar =>
        limitBreakCount > (int)rarity && limitBreakCount <= img_StarIcon.Length ? img_StarIcon[limitBreakCount - 1] : null;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // The card is not read until TakeCard below, so all three effects are asked for, whichever
        // will be played.
        foreach (string effect in new[] { LIMIT_BLEAK_EFFECT, MAX_LIMIT_BLEAK_EFFECT, ADD_STAR_EFFECT })
        {
            if (EffectManager.isValid)
                EffectManager.instance.LoadAhead(effect);
        }

        TakeCard(ev);
        hidden = (Hide(PageManager.instance.GetHeader()), Hide(PageManager.instance.GetGlobalMenu()));
        PyxUIUtility.FitCard(img_Image01.Transform);
        PyxUIUtility.FitCard(img_Image02.Transform);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        // The picture from before is always plain; only the one from after can have the look of a
        // finished or shining card.
        Load(img_Image01, false, false);
        Load(img_Image02, isLimitBreakMax, isShowSREffect);
        SetLimitIcon();
        SetBaseImage(rarity);
        itemIcon = TemplateParts.Take<ItemIcon>(lnk_Itemicon);
        if (itemIcon != null)
        {
            itemIcon.SetParam(ItemManager.instance.GetLimitBreakItemID(), cardId, 0);
            itemIcon.Load();
        }

        getCharacter = TemplateParts.Take<GachaGetCharacter>(lnk_GetCharacter)!;
        getCharacter.SetParam(cardId, false, 0, isLimitBreakMax, isShowSREffect, null);
        if (isShowSREffect)
            getCharacter.SetLimitBreakResult(go_Result2.Transform);
        getCharacter.SetSortId(SortId);
        // These three stay hidden until ShowLimitBreakEffect turns them on, the show itself only
        // where isShowSREffect holds.
        getCharacter.SceneObject.SetActive(false);
        img_Image02.SceneObject.SetActive(false);
        go_Result2.SetActive(false);
        twn_ResultTween1.ResetTweens();
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        twn_ResultTween1.Enabled = true;
        // The next stage is handed over before FinishImmediate can end the movement below; in the
        // other order the chain would have nothing to go on with.
        twn_ResultTween1.PlayTweens(() => StartRoutine(ShowLimitBreakEffect()));
        if (isSkipGrowEffect)
        {
            twn_ResultTween1.FinishImmediate(true);
        }
        else
        {
            // Skipping leaves out both the effect and the marking of favorites, not just the
            // movement.
            PlayAt(itemIcon, isLimitBreakMax ? MAX_LIMIT_BLEAK_EFFECT : LIMIT_BLEAK_EFFECT);
            if (isLimitBreakMax)
                LightFavorites();
        }

        base.OnPageStart();
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        if (hidden.Header)
            PageManager.instance.GetHeader()!.hierarchyData!.canvasItem.SetOpenCloseInstant(true);
        if (hidden.Menu)
            PageManager.instance.GetGlobalMenu()!.ShowMenu(true, false);
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Chara);
        // Null when the page goes before OnInitialize has taken the part.
        if (getCharacter != null)
            getCharacter.EndTween();
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        // An event is used up here while the system blocks input or when it ended a stage; only
        // otherwise does it become the step back.
        if (UISystemManager.instance.isSystemBlocking || EndStage())
            return true;
        ev.name = "[BACK]";
        return base.OnEvent(ev);
    }

    /// <summary>The last star glows on at home, too.</summary>
    private void LightFavorites()
    {
        for (int i = 0; i < FavoriteSlots; i++)
        {
            // Slots whose is_anime is already set are passed over and not saved again.
            if (UserManager.instance.GetFavoriteInfo(i) is { is_anime: 0 } favorite && favorite.cardid == cardId)
                UserManager.instance.SaveFavoriteIsEffectFlag(i, true);
        }
    }

    /// <summary>The card that the event names, or else the one that the player works with.</summary>
    private void TakeCard(PageEvent ev)
    {
        var cards = CardManager.instance;
        var card = cards.GetOwned(cards.currentCharacterType, cards.currentUniqId);
        // The first integer names a card by its unique id; one that the player does not own falls
        // back on the current card.
        if (ev.ints.Count > 0 && cards.GetOwned(ev.GetInt(0)) is { exists: true } named)
            card = named;
        limitBreakCount = card.limit_break_count;
        if (card.row is { } row)
            (cardId, imageId, rarity, charaID) = (row.key, row.imageid, row.rarity, row.GetVoiceCharaId());
        // A second integer replaces the card's own star count, and a third above 0 skips the
        // growing. With 4 and 1 after the id, the page shows four stars and ends the first
        // movement at once.
        if (ev.ints.Count > 1)
            (limitBreakCount, isSkipGrowEffect) = (ev.GetInt(1), ev.GetInt(2) > 0);
    }

    private void SetLimitIcon()
    {
        for (int i = 0; i < go_LimitBreak.Length; i++)
        {
            // With a rarity of 2 and a count of 3, three places are shown: the first two with the
            // first sprite, the third with the second.
            go_LimitBreak[i].SetActive(i < limitBreakCount);
            img_StarIcon[i].Sprite = i < (int)rarity ? character_icon_big_star_01 : character_icon_big_star_02;
        }

        // Its place is active but its image is off, so that it looks empty until ShowAddStar
        // lights it. In the example above that is index 2.
        if (NewStar is { } star)
            star.Enabled = false;
    }

    private void SetBaseImage(Rarity rarity)
    {
        if (img_Base != null)
            img_Base.Sprite = rarity == Rarity.Sr ? character_limitbreak_cutin_02 : character_limitbreak_cutin_01;
    }

    private IEnumerator ShowLimitBreakEffect()
    {
        // Without the great show a voice line is started, and the second stage follows in the same
        // step without waiting for it.
        if (!isShowSREffect)
        {
            if (SoundManagerEx.isValid)
                SoundManagerEx.instance.PlayVoiceChara(charaID, SoundSettings.instance.charaVoiceId.systemLimitBreak);
        }
        else
        {
            getCharacter.SceneObject.SetActive(true);
            getCharacter.ShowSkipButton(isSkipGrowEffect);
            getCharacter.PlayTween();
            // The wait for this effect has no limit of its own. The one after it does: it ends
            // with the movement or after 5.5 seconds, so a movement that runs on cannot hold up
            // the result.
            while (getCharacter.isPlaySerifEffect)
                yield return null;
            for (float time = 0f; getCharacter.isPlayCurrentTween && time < LongestShow; time += Time.Delta)
                yield return null;
        }

        img_Image02.SceneObject.SetActive(true);
        go_Result2.SetActive(true);
        twn_ResultTween2.Enabled = true;
        twn_ResultTween2.ResetTweens();
        twn_ResultTween2.PlayTweens(() => StartRoutine(ShowAddStar()));
    }

    private IEnumerator ShowAddStar()
    {
        // Without a new star the chain ends here and the page waits for an event.
        if (NewStar is not { } star)
            yield break;
        // Busy needs its Unbusy after the wait. The star is turned on only when AddStarWaitTime is
        // over, so the effect plays over the empty place.
        Busy();
        PlayAt(star, ADD_STAR_EFFECT);
        yield return Wait.Seconds(AddStarWaitTime);
        star.Enabled = true;
        Unbusy();
    }

    /// <summary>Whether there was one to end.</summary>
    private bool EndStage()
    {
        // One call ends one movement at most. Ending the first lets the chain go on to the next
        // stage, which takes another event to end.
        foreach (var movement in new[] { twn_ResultTween1, twn_ResultTween2 })
        {
            if (!movement.isPlaying)
                continue;
            movement.FinishImmediate(true);
            return true;
        }

        // With neither movement running, the event pushes the character's show on. The answer is
        // read after that, so false means that nothing plays any more and OnEvent may go back.
        getCharacter.DoNextTween(true);
        return getCharacter.isPlayTween;
    }

    private void Load(CardFullImage image, bool isMax, bool isShining)
    {
        if (imageId <= 0)
            return;
        image.ShowCard(imageId, isMax, isShining);
    }

    private static void PlayAt(Component? part, string effect)
    {
        if (part != null && EffectManager.isValid)
            PageEffects.Play(part, effect, true);
    }

    /// <summary>
    /// True only when the bar was there, open, and has now been closed; OnFinalize relies on this.
    /// </summary>
    private static bool Hide(Page? bar)
    {
        if (bar is not { hierarchyData.canvasItem: { isOpen: true } canvas })
            return false;
        canvas.SetOpenCloseInstant(false);
        return true;
    }
}
