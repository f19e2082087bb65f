using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Stands in the place of a screen while a story plays over it. Nothing is seen between the two.</summary>
public class SkitNormalTop : Page
{
    /// <summary>The story is over, and the screen stays covered until another page comes. Only stories are seen.</summary>
    private bool isOver;

    /// <summary>The screen is covered now.</summary>
    private bool is_fade;

    /// <summary>The one that is open, or opens; null as soon as another page comes.</summary>
    internal static SkitNormalTop? open { get; private set; }

    /// <summary>Plays what waits.</summary>
    /// <param name="ev">The event that opens this page, or would if it were not open.</param>
    internal void Play(PageEvent ev)
    {
        var onEnd = ev.GetObject(1) as Action<PageEvent>;
        var begin = Hold();
        SkitTop.PlayChain(SkitTop.TakeQueue(), begin, onEnd + End, ev.GetObject(0) is not false);

        void End(PageEvent end)
        {
            // Nobody is told of the beginning when another story was asked for before it.
            begin();
            // Whoever heard of the end first may have opened another page already.
            if (!ReferenceEquals(open.Alive, this))
                return;
            isOver = true;
            Cover();
        }
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Enter(ev);
        return base.OnInitialize(ev);
    }

    /// <summary>From a page that lay over this one, perhaps because another story was asked for.</summary>
    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        Enter(ev);
        return base.OnReturn(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            bar.ShowHeader(false, false);
        base.OnPageStart();
    }

    protected override void OnFrame()
    {
        if (!isOver)
            return;
        if (SkitTop.isPlaying)
            Uncover();
        else
            Cover();
    }

    protected override IEnumerator? OnLeave(PageEvent ev)
    {
        Leave();
        return base.OnLeave(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        Leave();
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev) => ev.name == "BLOCKER" || base.OnEvent(ev);

    private void Enter(PageEvent ev)
    {
        open = this;
        if (ev.objects.Count > 1)
            Play(ev);
    }

    private void Leave()
    {
        if (open == this)
            open = null;
        isOver = false;
        Uncover();
    }

    private void Cover()
    {
        if (is_fade)
            return;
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
