using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The curtain before a ceremony. A tap opens it, and the page is gone.</summary>
public abstract class CeremonyOpening : Page
{
    /// <summary>Has the movements.</summary>
    public SceneObject? go_Base;

    /// <summary>Seconds until the story behind the curtain is uncovered, and how long that takes.</summary>
    public float fadeDelay = 0.5f;

    /// <inheritdoc cref="fadeDelay"/>
    public float fadeTime = 0.5f;

    private TweenGroup? twn_InAnime;
    private TweenGroup? twn_OutAnime;
    private Tween? fadeTween;
    private bool isUncovered;

    /// <summary>0 before the curtain is seen, 1 while it hangs there, 2 from the moment when it opens.</summary>
    private int step;

    public bool IsPlaying => StagingTweens.IsPlaying(twn_InAnime, twn_OutAnime);

    /// <summary>Whether the story behind is still covered when the page comes.</summary>
    private protected virtual bool UncoversStory => true;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        twn_OutAnime = StagingTweens.Find(go_Base, "Out_Anim");
        twn_InAnime = StagingTweens.FindReset(go_Base, "In_Anim");
        ShowBanner();
        if (UncoversStory)
        {
            fadeTween = new Tween(Tween.ValueType.Float) { onComplete = UncoverStory };
            fadeTween.Play(new Float4(0f), new Float4(0f), fadeDelay);
        }

        return base.OnInitialize(ev);
    }

    /// <summary>Whoever closes the page early sees the story too.</summary>
    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        if (UncoversStory && !isUncovered)
            UncoverStory();
        return base.OnFinalize(ev);
    }

    protected override void OnPageStart()
    {
        base.OnPageStart();
        if (step == 0)
            Advance();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "BLOCKER" && !IsPlaying)
            Advance();
        return base.OnEvent(ev);
    }

    protected override void OnFrame() => fadeTween?.Update();

    /// <summary>The picture of the event, where there is one.</summary>
    private protected virtual void ShowBanner()
    {
    }

    private protected void LoadBanner(SplitAlphaImage? image, int event_topid)
    {
        if (image != null && event_topid > 0)
            LoadSupportUtility.LoadSprite(loader, image, new AssetPath(LoadSupportUtility.GetEventTopBanner(event_topid)));
    }

    private void Advance()
    {
        switch (step++)
        {
            case 0:
                StagingTweens.Play(twn_InAnime);
                break;
            case 1:
                StagingTweens.Play(twn_OutAnime, () => PostEvent("[BACK]"));
                break;
        }
    }

    private void UncoverStory()
    {
        isUncovered = true;
        if (SkitTop.GetFader().Alive is { } cover)
            cover.FadeStart(SkitFader.Fade.In, fadeTime, 0f, 0f, 0f, 1f, null);
    }
}
