using System;
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Stands in the place of a screen while a story plays over it. Nothing is seen between the two.</summary>
public class SkitNormalTop : Page
{
    /// <summary>The story is over, and the screen stays covered until another page comes.</summary>
    private bool is_fade;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        if (ev.objects.Count > 1)
        {
            var onEnd = ev.GetObject(1) as Action<PageEvent>;
            Busy();
            SkitTop.PlayChain(SkitTop.TakeQueue(), Unbusy, onEnd + Cover, ev.GetObject(0) is not false);
        }

        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            bar.ShowHeader(false, false);
        base.OnPageStart();
    }

    protected override IEnumerator? OnLeave(PageEvent ev)
    {
        Uncover();
        return base.OnLeave(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        Uncover();
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev) => ev.name == "BLOCKER" || base.OnEvent(ev);

    private void Cover(PageEvent ev)
    {
        is_fade = true;
        UIManager.instance.FadeOut(true);
    }

    private void Uncover()
    {
        if (!is_fade)
            return;
        is_fade = false;
        UIManager.instance.FadeIn();
    }
}
