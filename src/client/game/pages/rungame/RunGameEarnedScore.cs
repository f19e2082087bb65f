using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Points that rise from where they were won.</summary>
public class RunGameEarnedScore : Component, IPoolableSceneObject
{
    /// <summary>The points, and what comes on top of them.</summary>
    public TextEx[] txt_ScoreNums = [];

    public SceneObject go_LifeMaxBonus = null!;
    public TweenGroup twn_ScorePlus = null!;

    /// <summary>Usually, and in fever.</summary>
    public Color[] colors = [];

    public void Set(Vector2 place, int points, int bonus, bool is_fever)
    {
        RectTransform.AnchoredPosition = place + RunGameSettings.instance.common.offsetAddScore;
        txt_ScoreNums[0].Content = Write(points);
        txt_ScoreNums[1].Content = Write(bonus);
        foreach (var text in txt_ScoreNums)
            text.Color = colors[is_fever ? 1 : 0];
        go_LifeMaxBonus.SetActive(bonus > 0);
    }

    public void Play(Action on_complete)
    {
        twn_ScorePlus.ResetTweens();
        twn_ScorePlus.PlayTweens(on_complete);
    }

    public void OnPool() => twn_ScorePlus.StopTweens();

    private static string Write(int number) => "+" + number.ToString(CultureInfo.InvariantCulture);
}
