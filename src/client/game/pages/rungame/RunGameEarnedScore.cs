/*
 * Shows the points of one gain, with its bonus, and plays the tween that lifts them. It is pooled:
 * RunGameMain takes one, calls Set and then Play, and releases it when Play reports the end.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Points that rise from where they were won.</summary>
public class RunGameEarnedScore : Component, IPoolableSceneObject
{
    /// <summary>The signs before the points, and before what comes on top of them.</summary>
    public ImageEx[] img_Pluss = [];
    public ImageText[] txt_ScoreNums = [];

    public SceneObject go_LifeMaxBonus = null!;

    /// <summary>Usually, and in fever.</summary>
    public Sprite[] spr_Pluss = [];
    public ImageTextFontData[] fnt_ScoreNums = [];

    public TweenGroup twn_ScorePlus = null!;

    public void Set(Vector2 place, int points, int bonus, bool is_fever)
    {
        RectTransform.AnchoredPosition = place + RunGameSettings.instance.common.offsetAddScore;
        Write(0, points, is_fever);
        Write(1, bonus, is_fever);
        // Write fills the bonus line even for 0, but this object is active only for a bonus above
        // 0.
        go_LifeMaxBonus.SetActive(bonus > 0);
    }

    public void Play(Action on_complete)
    {
        // One from the pool may have played before, so its tweens go back to their start first.
        twn_ScorePlus.ResetTweens();
        twn_ScorePlus.PlayTweens(on_complete);
    }

    public void OnPool() => twn_ScorePlus.StopTweens();

    private void Write(int line, int number, bool is_fever)
    {
        int look = is_fever ? 1 : 0;
        img_Pluss[line].Sprite = spr_Pluss[look];
        txt_ScoreNums[line].fontData = fnt_ScoreNums[look];
        txt_ScoreNums[line].SetInt(number);
    }
}
