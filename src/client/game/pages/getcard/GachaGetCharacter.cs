using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

/// <summary>
/// Shows off one card that the player has got. Common cards slide in over a coloured base; for rare ones the character speaks first, then
/// the picture pans past. A tap ends one stage; when the last one is over, the callback is called, once.
/// </summary>
public partial class GachaGetCharacter : Component
{
    private const int FirstSortId = 3;
    private const string ResultAtlas = "gacha_result";
    private const string CutinAtlas = "gacha_cutin";

    /// <summary>Takes taps as long as something is shown.</summary>
    public ImageEx? img_GachaGetCharacter;

    public ButtonEx? btn_Button;

    /// <summary>Goes on by itself.</summary>
    public bool isOpenAll;

    public string newCharacterEffect = "ef_ui_00800_001_000_00";

    /// <summary>The least seconds for the character's words.</summary>
    public float SerifTime = 4.5f;

    public float SerifEndTime = 0.3f;

    // The corners of a rare card, those of one from a festival, what lies behind the words, and what comes between them and the picture.
    public string SR_EFFECT_TL_BL = "ef_ui_00300_001_000_05";
    public string SR_EFFECT_TL_TR = "ef_ui_00300_001_000_06";
    public string SR_EFFECT_TL_BL_FES = "ef_ui_00300_001_000_11";
    public string SR_EFFECT_TL_TR_FES = "ef_ui_00300_001_000_12";
    public string TO_SERIF = "ef_ui_00300_001_000_07_01";
    public string TO_SERIF_FES = "ef_ui_00300_001_000_10";
    public string FADE_IN = "ef_ui_00300_001_000_08";

    private TextureSpriteList? results;
    private TextureSpriteList? cutins;
    private CanvasItem canvasItem;
    private CanvasItem skipCanvasItem;

    private int cardId;
    private CharacterType characterType;
    private Rarity cardRarity = Rarity.N;
    private int imageId;
    private int itemId;
    private int itemNum;
    private bool isLimitbreakItem;
    private bool isLimitBreakMax;
    private bool isShowSREffect;

    /// <summary>0 for common cards, 1 for rare ones: the place of all parts that there are for both.</summary>
    private int tweenType;

    private Action? cb;

    /// <summary>It has begun and not ended.</summary>
    public bool isPlayTween { get; private set; }

    /// <summary>The character speaks.</summary>
    public bool isPlaySerifEffect { get; private set; }

    /// <summary>Something moves, or has yet to begin.</summary>
    public bool isPlayCurrentTween => isPlaySerifEffect || currentTween == null || currentTween.isPlaying;

    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Prepares a card.</summary>
    /// <param name="cardId">Which.</param>
    /// <param name="is_limit_break_item">The player has it already, and gets pieces of it.</param>
    /// <param name="item_num">How many pieces.</param>
    /// <param name="is_limit_break_max">Shows the picture of a card that can rise no further.</param>
    /// <param name="is_show_sreffect">With its light.</param>
    /// <param name="cb">Told when all is over.</param>
    public void SetParam(int cardId, bool is_limit_break_item, int item_num, bool is_limit_break_max, bool is_show_sreffect, Action? cb)
    {
        (this.cardId, isLimitbreakItem, itemNum) = (cardId, is_limit_break_item, item_num);
        (isLimitBreakMax, isShowSREffect, this.cb) = (is_limit_break_max, is_show_sreffect, cb);
        if (twn_FadeOut != null)
            twn_FadeOut.ResetTweens();
        FitPictures();
        UpdateDisplay();
    }

    /// <summary>Takes over the icons for the pieces.</summary>
    public void SetLimitBreakIcon()
    {
        for (int i = 0; i < lnk_ItemLinker.Length && i < itemIcon.Length; i++)
        {
            itemIcon[i] = TemplateParts.Take<ItemIcon>(lnk_ItemLinker[i]);
            if (itemIcon[i] is { } icon)
                icon.ShowBackGround(false);
        }
    }

    /// <summary>Plays with this in place of its own name plate.</summary>
    public void SetLimitBreakResult(Transform result)
    {
        SetChild(result);
        Show(go_SrCutIn, false);
        Show(go_SrUiAnchor, false);
    }

    /// <summary>Has something lie on the canvas of the pictures.</summary>
    public void SetChild(Transform child) => child.SetParent(go_EffectRoot!.Transform, false);

    public void SetSortId(int sortId)
    {
        canvasItem.ChangeSortID(sortId);
        skipCanvasItem.ChangeSortID(sortId);
    }

    public void ShowScreen(bool b)
    {
        if (img_Screen != null)
            img_Screen.Enabled = b;
    }

    public void ShowSkipButton(bool b) => Show(go_SkipButton, b);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (EffectManager.isValid)
        {
            foreach (string effect in new[] { SR_EFFECT_TL_BL, SR_EFFECT_TL_TR, SR_EFFECT_TL_BL_FES, SR_EFFECT_TL_TR_FES, TO_SERIF,
                TO_SERIF_FES, FADE_IN })
                EffectManager.instance.LoadAhead(effect);
        }

        if (UISystemManager.isValid)
        {
            canvasItem = TakeCanvas("CharagetEffectRoot", true, go_EffectRoot);
            skipCanvasItem = TakeCanvas("CharagetSkipRoot", false, rt_SkipButtonBase);
        }

        if (ItemManager.isValid)
            itemId = ItemManager.instance.GetLimitBreakItemID();
        LoadSupportUtility.LoadAtlas(loader, ResultAtlas, on_complete: list => results = list);
        LoadSupportUtility.LoadAtlas(loader, CutinAtlas, on_complete: list => cutins = list);
    }

    protected override void OnDestroyed()
    {
        if (!UISystemManager.isValid)
            return;
        canvasItem.Release();
        skipCanvasItem.Release();
    }

    /// <summary>Pictures and effects lie on canvases of their own. Taps go through them to the page.</summary>
    private static CanvasItem TakeCanvas(string name, bool takesPointers, SceneObject? content)
    {
        var canvas = UISystemManager.instance.canvasContainer.Get(
            name, FirstSortId, true, takesPointers, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        canvas.canvasGroup.BlocksPointers = false;
        if (content != null)
            content.Transform.SetParent(canvas.transform, false);
        return canvas;
    }

    /// <summary>The pictures cover the screen, whatever its shape.</summary>
    private void FitPictures()
    {
        var scale = PyxUIUtility.GetCoveringScale();
        if (img_SrCharaImage != null)
            img_SrCharaImage.Transform.Parent!.LocalScale = scale;
        if (img_SrCharaImagePan1 != null)
            img_SrCharaImagePan1.Transform.Parent!.LocalScale = new Vector3(scale.Y, scale.Y, 1f);
    }
}
