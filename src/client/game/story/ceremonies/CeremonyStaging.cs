using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>
/// One of the best steps into the light, with name, picture and points. The script goes on when the player has tapped. What there is no
/// record of keeps the words of the template.
/// </summary>
public abstract class CeremonyStaging : Page
{
    /// <summary>Has the movements.</summary>
    public SceneObject? go_Base;

    /// <summary>A picture from a card.</summary>
    public SplitAlphaImage? img_CharaIcon;

    public ImageEx? img_Rank;

    /// <summary>By rank, the first in front. So is what only one rank has.</summary>
    public Sprite?[] rankImage = [];

    /// <inheritdoc cref="rankImage"/>
    public SceneObject?[] go_RankEffect = [];

    public Transform? t_contractionEffectBase;
    public Transform? t_shineEffectBase;

    /// <summary>Only the first has this one.</summary>
    public Transform? t_championEffectBase;

    public string championEffectName = "";

    private readonly List<EffectCtrl> effects = new();
    private TweenGroup? stageMovement;
    private TweenGroup? contentMovement;
    private TweenGroup? paperMovement;
    private Step step;

    private enum Step
    {
        Coming,
        Presenting,
        Ready,
        Closing,
    }

    /// <summary>The player has seen it.</summary>
    public bool isEnd { get; set; }

    /// <summary>Who is shown, counted from 1.</summary>
    private protected int rank { get; private set; }

    /// <summary>Names of effects, by rank.</summary>
    private protected abstract string[] ContractionEffects { get; }

    /// <inheritdoc cref="ContractionEffects"/>
    private protected abstract string[] ShineEffects { get; }

    /// <summary>The movement that brings the stage.</summary>
    private protected abstract string StageMovement { get; }

    /// <summary>The one after it, that brings who is shown.</summary>
    private protected abstract string ContentMovement { get; }

    private string Contraction => At(ContractionEffects, rank - 1) ?? "";

    private string Shine => At(ShineEffects, rank - 1) ?? "";

    private string Champion => rank == 1 ? championEffectName : "";

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        int wanted = ReadRank(ev);
        rank = int.Clamp(wanted, 1, int.Max(ContractionEffects.Length, 1));
        StagingEffects.LoadAhead(Contraction, Shine, Champion);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (img_Rank != null && At(rankImage, rank - 1) is { } sign)
            img_Rank.spriteData = new ImageEx.SpriteData(sign, null);
        for (int i = 0; i < go_RankEffect.Length; i++)
            Show(go_RankEffect[i], i == rank - 1);
        Fill();

        // Nothing is seen before its turn.
        contentMovement = StagingTweens.FindReset(go_Base, ContentMovement);
        paperMovement = StagingTweens.FindReset(go_Base, "1st_paper_Anim");
        stageMovement = StagingTweens.FindReset(go_Base, StageMovement);
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        base.OnPageStart();
        if (step != Step.Coming)
            return;
        step = Step.Presenting;
        Play(t_contractionEffectBase, Contraction);
        Play(t_shineEffectBase, Shine);
        Play(t_championEffectBase, Champion);
        StagingTweens.Play(stageMovement, () =>
        {
            StagingTweens.Play(contentMovement, () => step = Step.Ready);
            if (rank == 1)
                StagingTweens.Play(paperMovement);
        });
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "BLOCKER" && step == Step.Ready)
            Close();
        return base.OnEvent(ev);
    }

    /// <summary>The rank that the page was opened for.</summary>
    private protected abstract int ReadRank(PageEvent ev);

    /// <summary>Shows what is known of whoever has the rank.</summary>
    private protected abstract void Fill();

    /// <summary>The picture of a card; a card that there is not leaves its place empty.</summary>
    private protected void ShowCard(int cardid)
    {
        if (img_CharaIcon == null)
            return;
        var picture = LoadSupportUtility.GetCardCutinImageAssetPath(CardId.GetImageId(cardid));
        bool isThere = cardid > 0 && AssetLoadManager.instance.CheckBundleExist(picture.ToString());
        img_CharaIcon.spriteData = default;
        Show(img_CharaIcon, isThere);
        if (isThere)
            LoadSupportUtility.LoadSprite(loader, img_CharaIcon, picture, true);
    }

    private static T? At<T>(T?[] values, int index) where T : class => (uint)index < (uint)values.Length ? values[index] : null;

    private void Play(Transform? place, string name)
    {
        if (StagingEffects.Play(place, name).Alive is not { } effect)
            return;

        // One that has ended may play elsewhere already.
        effects.Add(effect);
        effect.OnEnd += ended => effects.Remove(ended);
    }

    private void Close()
    {
        step = Step.Closing;
        isEnd = true;
        foreach (var effect in effects.ToArray())
        {
            if (effect != null)
                effect.Delete();
        }

        StagingTweens.Play(StagingTweens.Find(go_Base, "Out_Anim"), () => PostEvent("[BACK]"));
    }
}
