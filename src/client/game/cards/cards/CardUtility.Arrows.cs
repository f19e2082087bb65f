using Quarn;

namespace Paperlight;

/// <summary>Shows where a card strikes: left, ahead and right.</summary>
public static partial class CardUtility
{
    private const int ArrowCount = 3;

    /// <param name="attack_dir">A bit for each direction.</param>
    /// <param name="arrows">One picture for each; with more or fewer nothing happens.</param>
    public static void ShowAttackArrow(int attack_dir, ImageEx[]? arrows)
    {
        for (int i = 0; i < ArrowCount && arrows?.Length == ArrowCount; i++)
            arrows[i].SceneObject.SetActive((attack_dir >> i & 1) != 0);
    }

    /// <inheritdoc cref="ShowAttackArrow(int, ImageEx[])"/>
    /// <param name="attack_dir"></param>
    /// <param name="arrows"></param>
    /// <param name="off_arrows">The pictures that stand in for them.</param>
    /// <param name="element">Gives the colour.</param>
    public static void ShowAttackArrow(int attack_dir, ImageEx[]? arrows, ImageEx[] off_arrows, ElementType element)
    {
        ShowAttackArrow(attack_dir, arrows);
        for (int i = 0; i < ArrowCount && arrows?.Length == ArrowCount; i++)
        {
            arrows[i].Color = GlobalSettings.instance.cardIcon.ArrowColor[(int)element];
            off_arrows[i].SceneObject.SetActive(!arrows[i].SceneObject.Active);
        }
    }
}
