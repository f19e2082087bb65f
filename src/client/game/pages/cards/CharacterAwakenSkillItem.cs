using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>How much awakening gives to one kind of stat.</summary>
public class CharacterAwakenSkillItem : Component
{
    private const float Percent = 100f;

    public TextEx? txt_Name;
    public ImageEx? img_Base;

    /// <summary>By how good the awakening is, like <see cref="baseSprite"/>.</summary>
    public TextEx[] img_Rank = [];

    /// <summary>By <see cref="CardStatusAwakenType"/>.</summary>
    public SceneObject[] go_Status = [];

    public Sprite?[] baseSprite = [];

    /// <summary>Without a step everything stays as it is.</summary>
    public void SetParam(CardStatusAwakenType type, CardAwakenStatusParamContainer.ContainerItem.Item? step, int limitBreakCount)
    {
        if (step is null)
            return;
        float rate = CardAwakenStatusParamContainerEx.GetRate(step, limitBreakCount);
        Write(
            txt_Name, Utility.Text("status_awaken_name", (int)type, rate / OutGameSettings.instance.cardSettings.awakenRateUnit * Percent));
        for (int i = 0; i < go_Status.Length; i++)
            Show(go_Status[i], i == (int)type);
        int grade = (int)step.rarity;
        for (int i = 0; i < img_Rank.Length; i++)
            Show(img_Rank[i], i == grade);
        if (grade < img_Rank.Length)
            Write(img_Rank[grade], Utility.Text("status_awaken_rarity", grade, step.rarity_idx));
        if (img_Base != null && grade < baseSprite.Length)
            img_Base.Sprite = baseSprite[grade];
    }
}
