using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Announces a special skill over the whole picture: who plays it, its name, and the colour of its element. It switches itself off when
/// its movement is over; switch it on again for the next.
/// </summary>
public partial class InGameCutinSpecial : Component
{
    public SplitAlphaRawImage? img_CharImage;
    public TextEx txt_Text = null!;

    /// <summary>Lies in front of the effect while it plays.</summary>
    public Transform? t_Title;

    /// <summary>Has the movements "FadeOut" and "FadeIn".</summary>
    public SceneObject? go_Fade;

    protected CanvasItem baseCanvas;
    protected CanvasItem frontCanvas;
    protected ElementType element;
    protected TweenGroup? tweens;

    private EffectCtrl? frontEffect;

    /// <summary>The skill has to wait for it.</summary>
    public bool isPlaying { get; protected set; }

    /// <param name="card">Who plays it.</param>
    /// <param name="is_limit_break">The card has grown as far as it can, and has another picture.</param>
    /// <param name="base_canvas">On which it lies.</param>
    /// <param name="front_canvas">Before its effect.</param>
    /// <param name="skill">Null for one without a name.</param>
    public virtual void SetParam(
        BattleCardContainer.Item card, bool is_limit_break, CanvasItem base_canvas, CanvasItem front_canvas, SkillContainer.Item? skill)
    {
        TakeParam(card, base_canvas, front_canvas, skill);
        LoadPicture(card, 0, is_limit_break, img_CharImage);
        tweens = TweenGroup.Find(SceneObject, "Cutin" + GetColorName());
    }

    public virtual void Play()
    {
        isPlaying = false;
        if (tweens == null)
            return;
        DeleteFrontEffect();
        if (TweenGroup.Find(go_Fade, "FadeOut") is not { } fade)
            return;
        isPlaying = true;
        tweens.ResetTweens();
        fade.ResetTweens();
        fade.PlayTweens(() => StartRoutine(DoPlay()));
    }

    /// <summary>A load that fails leaves pictures as they were.</summary>
    protected static void LoadPicture(
        BattleCardContainer.Item card, int combination, bool isLimitBreak, params SplitAlphaRawImage?[] images)
    {
        if (!InGameManager.isValid)
            return;
        InGameManager.instance.LoadSpCutinIcon(card.imageid, combination, isLimitBreak, (sprite, alpha) =>
        {
            foreach (var image in images)
            {
                if (sprite == null || image == null)
                    continue;
                (image.Texture, image.alphaTexture) = (sprite.Texture, alpha);
                image.SetMaterialDirty();
            }
        });
    }

    protected void TakeParam(BattleCardContainer.Item card, CanvasItem base_canvas, CanvasItem front_canvas, SkillContainer.Item? skill)
    {
        (baseCanvas, frontCanvas, element) = (base_canvas, front_canvas, EnumGenEx.ToBaseElement(card.element));
        TextProcess.SetSkillPhrase(txt_Text, skill?.name ?? "");
    }

    protected override void OnDisabled()
    {
        isPlaying = false;
        DeleteFrontEffect();
    }

    private string GetColorName() =>
        element is ElementType.Blue or ElementType.Green or ElementType.Yellow or ElementType.Purple ? element.ToString() : "Red";

    private void DeleteFrontEffect()
    {
        if (frontEffect != null && !frontEffect.isEnd)
            frontEffect.Delete();
        frontEffect = null;
    }

    private IEnumerator DoPlay()
    {
        var battle = InGameSettings.instance.inGameBattle;
        string effect = element switch
        {
            ElementType.Blue => battle.specialCutinBlueEffectName,
            ElementType.Green => battle.specialCutinGreenEffectName,
            ElementType.Yellow => battle.specialCutinYellowEffectName,
            ElementType.Purple => battle.specialCutinPurpleEffectName,
            _ => battle.specialCutinRedEffectName,
        };
        frontEffect = EffectManager.instance.Create(effect, Transform, UIUtility.uiLayer);
        if (frontEffect != null)
            frontEffect.SetRenderersSortingLayerID(-1, baseCanvas.canvas.SortingOrder + 1);
        if (t_Title != null && frontCanvas.isValid)
            t_Title.SetParent(frontCanvas.transform);
        tweens!.PlayTweens(() =>
        {
            if (t_Title != null)
                t_Title.SetParent(Transform);
            SceneObject.SetActive(false);
        });
        yield return Wait.Seconds(battle.specialCutinEffectTime);
        if (TweenGroup.Find(go_Fade, "FadeIn") is { } fade)
        {
            fade.ResetTweens();
            fade.PlayTweens();
        }

        isPlaying = false;
    }
}
