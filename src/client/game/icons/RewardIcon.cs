using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>An item that is hidden until it is given, which is celebrated.</summary>
public class RewardIcon : Component
{
    /// <summary>Seconds between one and the next.</summary>
    public const float SHOW_REWARD_TIME = 0.05f;

    private const int LinesShown = 2;

    public TemplateLinker? lnk_IconLinker;

    private CanvasGroup? cvs_itemicon;

    public enum ChestRarity
    {
        N = 0,
        R = 1,
    }

    public ItemIcon? itemIcon { get; private set; }

    /// <summary>Gives all items of a list one after another; the list moves along.</summary>
    /// <param name="list">The list.</param>
    /// <param name="rewards">Its items.</param>
    /// <param name="use_effect_canvas">Celebrates before everything else on the screen.</param>
    public static IEnumerator OpenListAllItemReward(DynamicList? list, RewardIconListItem?[] rewards, bool use_effect_canvas)
    {
        if (list == null)
            yield break;
        list.UpdateAllItem(true);
        while (AssetLoadManager.instance.isLoading || InstantiateManager.instance.isRequesting)
            yield return null;
        int across = int.Max(list.settings.constraintCount, 1);
        int count = list.settings.itemCount;
        int lines = int.Max((count + across - 1) / across, 1);
        for (int i = 0; i < count; i++)
        {
            if (list.Vertical && i % across == 0 && i / across + LinesShown <= lines)
            {
                list.FocusIndex(i, true);
                yield return Wait();
            }

            var next = Array.Find(rewards, reward => reward != null && reward.index == i);
            if (next != null)
                next.Open(use_effect_canvas);
            yield return Wait();
        }

        yield return null;
    }

    public void initialize()
    {
        itemIcon = TemplateParts.Take<ItemIcon>(lnk_IconLinker);
        cvs_itemicon = itemIcon!.SceneObject.Get<CanvasGroup>();
        if (cvs_itemicon == null)
            cvs_itemicon = itemIcon.SceneObject.Add<CanvasGroup>();
        SetAlpha(0f);
    }

    /// <summary>Hides it again. All chests look alike.</summary>
    public void Set(ChestRarity chest_rarity) => SetAlpha(0f);

    public void Open(bool use_effect_canvas)
    {
        Celebrate(use_effect_canvas);
        SetAlpha(1f);
    }

    /// <summary>It was given before.</summary>
    public void Opened() => SetAlpha(1f);

    private static IEnumerator Wait()
    {
        for (float left = SHOW_REWARD_TIME; left > 0f; left -= Time.Delta)
            yield return null;
    }

    private void Celebrate(bool use_effect_canvas)
    {
        if (EffectManager.isValid)
            PageEffects.Play(this, OutGameSettings.instance.uiSettings.itemRewardEffect, use_effect_canvas);
    }

    private void SetAlpha(float alpha)
    {
        if (cvs_itemicon != null)
            cvs_itemicon.Alpha = alpha;
    }
}
