using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Whoever stands at home: the art of a card, a figure as stories have it, or one or two living models. Of several wishes the last
/// one wins, whatever is loaded first.
/// </summary>
public partial class Navigator : Component
{
    private const int UsualFace = 10;
    private const float PictureAspect = 16f / 9f;

    /// <summary>Told the way of a flick over a living model.</summary>
    public Action<Vector2>? OnFlick;

    /// <summary>Off while nobody may touch or turn to another.</summary>
    public bool isTouchEnabled = true;

    /// <summary>Where the page reads flicks over a living model, if the model does not tell of them.</summary>
    public InputArea? inputArea;

    /// <summary>The words that are spoken.</summary>
    public TextSpeed? txtSerif;

    /// <summary>For how many seconds somebody still speaks.</summary>
    public float serifTimer;

    public Quarn.Monitor monitor_Anime = null!;

    /// <summary>The art of a card.</summary>
    public CardFullImage img_Image = null!;
    public TemplateLinker? lnk_Actor;
    public CanvasGroup? cmp_Navigator;

    private Actor? actor;
    private Vector3 defaultPosition;
    private Routine? routineActor;

    /// <summary>Counts wishes: what comes for an earlier one is not shown.</summary>
    private int generation;

    public int charaID { get; private set; }

    /// <summary>The shown art; 0 without one.</summary>
    public int imageID { get; private set; }

    /// <summary>The art is that of a card that has reached its limit.</summary>
    public bool isLimitBreak { get; private set; }

    /// <summary>Living models are shown.</summary>
    public bool isAnime { get; private set; }

    public bool isLoading => loader is { isLoading: true } || img_Image is { isLoading: true, IsActiveAndEnabled: true };

    public Vector3 localPosition
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    private AssetLoader? loader => AssetLoadManager.isValid ? AssetLoader.For(this, ref field) : null;

    /// <summary>Called once, before anybody is shown.</summary>
    public void Initialize()
    {
        defaultPosition = localPosition;
        actor = TemplateParts.Take<Actor>(lnk_Actor);
        Hide();
    }

    /// <summary>Ends what the one who is shown is doing.</summary>
    public void InitializeChara()
    {
        foreach (var anim in portrait2dAnims)
            anim.Rest();
        isPlayAnim = false;
        routineActor?.Stop();
        routineWaitAnimReaction?.Stop();
        routineActor = routineWaitAnimReaction = null;
    }

    public void Hide()
    {
        generation++;
        ShowOnly(null);
        imageID = 0;
    }

    public void SetCharaFromIndex(int index) => SetCharaInfo(UserManager.instance.GetFavoriteInfo(index));

    public void SetCharaInfo(UserManager.FavoriteInfo info)
    {
        if (info.costume_id > 0)
            SetCharaInfo(info.charaid, 0, info.costume_id, info.is_anime != 0, false, null);
        else
            SetCharaInfo(info.charaid, info.cardid, 0, false, info.is_effect != 0, null);
    }

    /// <param name="charaid">Who.</param>
    /// <param name="cardid">The card whose art is shown; 0 shows the costume.</param>
    /// <param name="costume">What they wear.</param>
    /// <param name="is_anime">As a living model.</param>
    /// <param name="is_effect">With the art of a card that has reached its limit.</param>
    /// <param name="callback">Called when they are there, or cannot come.</param>
    public void SetCharaInfo(int charaid, int cardid, int costume, bool is_anime, bool is_effect, Action? callback)
    {
        InitializeChara();
        charaID = charaid;
        if (cardid > 0)
            SetImage(CardManager.isValid ? CardManager.instance.GetIllustInfo(cardid) : default, is_effect, callback);
        else if (HomeManager.FindCostume(costume) is not { } row)
            Miss(callback);
        else if (is_anime)
            SetAnime(costume, callback);
        else
            SetActor(row.adventure_costumeid, UsualFace, 0.25f, callback);
    }

    /// <summary>Shows the art of a card.</summary>
    /// <param name="illust_info">The card's.</param>
    /// <param name="is_effect">As that of a card that has reached its limit.</param>
    /// <param name="callback">Called when it is there, or cannot come.</param>
    public void SetImage(CardManager.CardIllustInfo illust_info, bool is_effect, Action? callback)
    {
        int wish = ++generation;
        isAnime = false;
        if (loader == null || illust_info.imageid <= 0)
        {
            Miss(callback);
            return;
        }

        (imageID, isLimitBreak) = (illust_info.imageid, is_effect);
        ShowOnly(img_Image);
        float aspect = Screen.Size.X / Screen.Size.Y;
        img_Image.Transform.LocalScale = aspect >= PictureAspect
            ? new Vector3(1f, aspect / PictureAspect, 1f) : new Vector3(PictureAspect / aspect, 1f, 1f);
        img_Image.Set(imageID, is_effect, is_effect && illust_info.isSpecial, illust_info.effectMaterial);
        img_Image.Load(() =>
        {
            if (wish == generation)
                callback?.Invoke();
        });
    }

    /// <summary>Shows a figure as stories have it.</summary>
    public void SetActor(int id, int face, float fade, Action? callback)
    {
        int wish = ++generation;
        isAnime = false;
        imageID = 0;
        if (actor == null || loader == null)
        {
            Miss(callback);
            return;
        }

        bool isNew = actor.info?.key != id || !actor.SceneObject.Active;
        ShowOnly(isNew ? null : actor);
        actor.SetAlpha(isNew && fade > 0f ? 0f : 1f);
        actor.Init(id, face, loader, () =>
        {
            if (wish != generation || this == null)
                return;
            ShowOnly(actor);
            if (isNew && fade > 0f)
                routineActor = StartRoutine(FadeIn(fade, callback));
            else
                callback?.Invoke();
        });
    }

    public void UpdateActorFace(int face)
    {
        if (actor != null)
            actor.Facial(face, loader);
    }

    public void ResetPosition() => localPosition = defaultPosition;

    public void SetAlpha(float alpha)
    {
        if (cmp_Navigator != null)
            cmp_Navigator.Alpha = alpha;
    }

    private IEnumerator FadeIn(float seconds, Action? callback)
    {
        int wish = generation;
        while (isLoading)
            yield return null;
        callback?.Invoke();

        // Whoever heard of it may have asked anew.
        if (wish != generation)
            yield break;
        for (float time = 0f; time < seconds; time += Time.UnscaledDelta)
        {
            actor!.SetAlpha(time / seconds);
            yield return null;
        }

        actor!.SetAlpha(1f);
        routineActor = null;
    }

    /// <summary>Nobody can be shown. Whoever waits goes on.</summary>
    private void Miss(Action? callback)
    {
        Hide();
        callback?.Invoke();
    }

    private void ShowOnly(Component? shown)
    {
        img_Image.SceneObject.SetActive(shown == img_Image);
        TemplateParts.Show(actor, shown == actor);
        if (shown == monitor_Anime)
            return;
        ClearModels();
        monitor_Anime.HideImmediate();
    }
}
