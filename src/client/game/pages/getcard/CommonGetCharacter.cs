/*
 * Presents one card: the page event's id names it, and the event's first integer says whether it
 * is new. OnPretreat sets up the template and leaves it hidden, then OnPageStart starts Show,
 * which plays an opening effect for a new card and hands over to PlayTween. The way out is the
 * callback given in SetParam, which posts "[BACK]"; isPlayTween is already false by then, so
 * OnEvent passes it to the base class.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Somebody has joined the troupe, or comes once more. The page closes when their presentation is over.</summary>
public class CommonGetCharacter : Page
{
    private const int SortId = 19;
    private const float NewCharacterTime = 3f;

    /// <summary>Behind the presentation.</summary>
    public RawImageEx? img_EffectUIBG;

    public TemplateLinker lnk_GetCharacter = null!;

    /// <summary>Seen until somebody new steps out.</summary>
    public SceneObject? go_NewCharacter;

    public string newCharacterEffect = "ef_ui_00800_001_000_00";

    private int cardID;
    private GachaGetCharacter? getCharacter;
    private bool isNewCharacter = true;

    private Rarity Rarity => CardUtility.GetRarity(cardID);

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        cardID = ev.id;
        // No integers count as new; otherwise 0 or less means that the player has the card
        // already.
        isNewCharacter = ev.ints.Count == 0 || ev.GetInt(0) > 0;
        lnk_GetCharacter.SceneObject.SetActive(true);
        getCharacter = TemplateParts.Take<GachaGetCharacter>(lnk_GetCharacter);
        if (getCharacter.Alive is { } show)
            Prepare(show);
        return base.OnPretreat(ev);
    }

    protected override void OnPageStart()
    {
        if (getCharacter != null)
            StartRoutine(Show(getCharacter));
        else
            PostEvent("[BACK]");
        base.OnPageStart();
    }

    /// <summary>The key does what a tap does, as long as there is something to see.</summary>
    protected override bool OnEvent(PageEvent ev)
    {
        bool isPlaying = getCharacter is { isPlayTween: true };
        // "CharacterGet" is used up even when nothing plays, but "[BACK]" only during play.
        if (ev.name is not ("CharacterGet" or "[BACK]") || (ev.name == "[BACK]" && !isPlaying))
            return base.OnEvent(ev);
        if (isPlaying)
            getCharacter!.DoNextTween(true);
        return true;
    }

    private void Prepare(GachaGetCharacter show)
    {
        // Has to precede LoadBackGround, which chooses by the rarity stored here. The 0 is
        // provisional until Show sets the count.
        SetParam(show, 0);
        show.SetSortId(SortId);
        show.ShowScreen(false);
        if (!isNewCharacter)
            show.SetLimitBreakIcon();
        show.LoadBackGround(img_EffectUIBG);
        show.SceneObject.SetActive(false);
        if (EffectManager.isValid)
            EffectManager.instance.LoadAhead(newCharacterEffect);
    }

    private IEnumerator Show(GachaGetCharacter show)
    {
        Busy();
        if (isNewCharacter && EffectManager.isValid)
        {
            TemplateParts.Show(go_NewCharacter, true);
            var effect = PageEffects.Play(this, newCharacterEffect, true);
            yield return Wait.Seconds(NewCharacterTime);
            if (effect != null)
                effect.Stop();
            TemplateParts.Show(go_NewCharacter, false);
        }

        Unbusy();
        show.SceneObject.SetActive(true);
        // Repeated because the first call came before the icons were taken, and perhaps before the
        // atlases had loaded. The 1 is not seen, since the count shows only for a card owned
        // already.
        SetParam(show, isNewCharacter ? 1 : ItemUtility.GetLimitBreakDuplicateNum(Rarity));
        TemplateParts.Show(img_EffectUIBG, Rarity < Rarity.Sr);
        show.ShowSkipButton(!isNewCharacter);
        show.PlayTween();
    }

    private void SetParam(GachaGetCharacter show, int itemNum) =>
        show.SetParam(cardID, !isNewCharacter, itemNum, false, false, () => PostEvent("[BACK]"));
}
