using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the pages around a run have in common.</summary>
internal static class RunGameFigures
{
    public const sbyte ScoreDigits = 9;
    public const sbyte CountDigits = 5;
    public const sbyte StageDigits = 2;
    public const sbyte SpeedDigits = 3;

    private const int BackgroundId = 3;

    /// <summary>All places of a number; those that it does not need are shown by "*".</summary>
    public static string Fill(long value, sbyte digits)
    {
        PyxUIUtility.GetStringPoint(value, digits, out string fill, out string real);
        return fill.Replace('0', '*') + real;
    }

    public static void LoadBackground() => BackGroundManager.instance.LoadImage(
        OutGameSettings.instance.bgFadeTime, LoadSupportUtility.GetRunGameBGAssetPath(BackgroundId));

    /// <summary>The figures that <see cref="RunGameManager"/> knows.</summary>
    public static void Show(ImageText best, ImageText stages, ImageText enemies, ImageText[] bread)
    {
        var figures = RunGameManager.instance;
        best.text = Fill(figures.scoreBest, ScoreDigits);
        stages.text = Fill(figures.clearStageNum, StageDigits);
        enemies.text = Fill(figures.enemyKillNum, CountDigits);
        for (int i = 0; i < bread.Length; i++)
            bread[i].text = Fill(figures.breadGetNums[i], CountDigits);
    }
}
