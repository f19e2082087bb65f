using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The one who is being chosen, as they will be seen at home. The home page lends its own place for that.</summary>
public partial class HomeCoordination
{
    private const float PictureAspect = 16f / 9f;

    /// <summary>Where whoever is chosen stands.</summary>
    public RectTransform rt_Navigator = null!;

    /// <summary>Seen for cards that can shine.</summary>
    public SceneObject? go_SwitchImageEffectBtn;

    private RectMask2DSoft? navigatorMask;
    private float navigatorX;
    private float navigatorMaskRight;
    private bool isImageEffectEnabled;

    /// <summary>How the switch looks when it is off, and when it is on.</summary>
    private TweenGroup[] twn_SwitchImageEffects = [];

    private Routine? previewUpdate;

    /// <summary>Only a fully restored card can shine.</summary>
    public void EnableSwitchImageEffectBtn()
    {
        int card = tempData[selectSlot].cardid;
        isImageEffectEnabled = card > 0 && CardManager.isValid && CardManager.instance.IsLimitBreakMax(card);
        TemplateParts.Show(go_SwitchImageEffectBtn, isImageEffectEnabled);
        isImageEffects[selectSlot] &= isImageEffectEnabled;
        UpdateSwitchImageEffectBtn(true, null);
    }

    public void UpdateSwitchImageEffectBtn(bool is_immidiate, Action? cb)
    {
        if (!TemplateParts.IsShown(go_SwitchImageEffectBtn) || twn_SwitchImageEffects.Length < 2)
        {
            cb?.Invoke();
            return;
        }

        foreach (var group in twn_SwitchImageEffects)
            group.ResetTweens();
        var look = twn_SwitchImageEffects[isImageEffects[selectSlot] ? 1 : 0];
        look.PlayTweens(cb);
        if (is_immidiate)
            look.FinishImmediate(true);
    }

    public void UpdateNavigator()
    {
        var place = tempData[selectSlot];
        Home.tempCharacter = place.charaid;
        Home.tempCostumeData.SetInfo(place);
        Home.tempCostumeData.isEffect = isImageEffects[selectSlot];
        previewUpdate?.Stop();
        previewUpdate = StartRoutine(DoUpdateNavigator());
    }

    private void FindPreview()
    {
        navigatorMask = rt_Navigator.SceneObject.Get<RectMask2DSoft>();
        navigatorX = rt_Navigator.LocalPosition.X;
        navigatorMaskRight = navigatorMask != null ? navigatorMask.right : 0f;
        if (go_SwitchImageEffectBtn != null)
        {
            using var loan = Temporary.Borrow<TweenGroup>(out var groups);
            go_SwitchImageEffectBtn.GetAll(groups);
            twn_SwitchImageEffects = [.. groups];
        }
    }

    private void SwitchImageEffect()
    {
        if (!isImageEffectEnabled)
        {
            Say(7);
            return;
        }

        isImageEffects[selectSlot] = !isImageEffects[selectSlot];
        isChanged[selectSlot] = true;
        UpdateSwitchImageEffectBtn(false, UpdateNavigator);
        UpdateSlot();
    }

    private IEnumerator DoUpdateNavigator()
    {
        Busy();
        try
        {
            if (homeTop != null)
                homeTop.SetTempNavigator(rt_Navigator, PlaceNavigator);
            while (AssetLoadManager.isValid && AssetLoadManager.instance.isLoading)
                yield return null;
            bool isClear = !Home.tempCostumeData.isAnime;
            if (!isClear)
                PageManager.instance.ClearMemoryLight(false, () => isClear = true);
            while (!isClear)
                yield return null;
        }
        finally
        {
            if (Exists(this))
                Unbusy();
        }
    }

    /// <summary>Cards have their figure in the middle. It is moved to where it can be seen, by what the table of offsets says.</summary>
    private void PlaceNavigator()
    {
        if (homeTop == null || homeTop.navigator is not { } shown)
            return;
        MovePreview(0f, 1f);
        shown.localPosition = Vector3.Zero;
        if (CharaImageOffsetContainer.instance.Get(Home.tempCostumeData.cardid) is not { offset: var offset })
            return;
        float stretch = PictureAspect / (Screen.Size.X / Screen.Size.Y);
        if (offset < 0f && stretch - 1f < -offset)
            MovePreview(offset, 1f + offset);
        else
            shown.localPosition = new Vector3(offset * shown.RectTransform.Size.X * shown.Transform.LocalScale.X, 0f, 0f);
    }

    /// <param name="way">In widths of the preview.</param>
    /// <param name="maskShare">How much of the mask's soft edge is left.</param>
    private void MovePreview(float way, float maskShare)
    {
        var place = rt_Navigator.LocalPosition;
        rt_Navigator.LocalPosition = place with { X = navigatorX + way * rt_Navigator.Size.X * rt_Navigator.LocalScale.X };
        if (navigatorMask != null)
            navigatorMask.right = navigatorMaskRight * maskShare;
    }
}
