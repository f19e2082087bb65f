/*
 * Shows the logos in order, each for one run of the tween, and then changes to the title page.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Shows who made the game, one logo after another, and then the title.</summary>
public class Intro : Page
{
    private const float LogoTime = 1.5f;

    public SplitAlphaImage[] logos = [];

    private Tween? tween;
    private int currentIndex;

    public void Play()
    {
        for (int i = 0; i < logos.Length; i++)
            logos[i].SceneObject.SetActive(i == currentIndex);
        tween!.valueType = Tween.ValueType.Float;
        tween.Play(new Float4(0f), new Float4(1f), LogoTime);
    }

    public void Complete()
    {
        // With three logos the index becomes 1, 2 and then 3, which leaves for the title. With
        // none, one LogoTime still passes before the first call leaves.
        if (++currentIndex < logos.Length)
            Play();
        else
            PageManager.instance.mainContext?.Change("TitleTop");
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        tween = new Tween { onComplete = Complete };
        Play();
        return base.OnInitialize(ev);
    }

    protected override void OnFrame() => tween?.Update();
}
