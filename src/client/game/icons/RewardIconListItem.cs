using System.Collections;
using cache;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A list item with something that will be given. Derived classes fill in what it is.</summary>
public class RewardIconListItem : DynamicListItemBase
{
    public TemplateLinker? lnk_Linker;

    private RewardIcon? rewardIcon;

    public RewardSimple[] rewards { get; set; } = [];

    /// <summary>The entry that it shows.</summary>
    public int index { get; private set; }

    public bool isOpened { get; private set; }

    protected RewardIcon? icon => rewardIcon;

    public override void UpdateItem(int _index, int x_index, int y_index)
    {
        index = _index;
        ShowIcon(index);
        base.UpdateItem(_index, x_index, y_index);
    }

    /// <summary>Called for each entry, and once more when the icon is there.</summary>
    public virtual void ShowIcon(int index)
    {
    }

    public void Open(bool use_effect_canvas)
    {
        if (rewardIcon != null)
            rewardIcon.Open(use_effect_canvas);
        isOpened = true;
    }

    /// <summary>It was given before.</summary>
    public void Opened()
    {
        if (rewardIcon != null)
            rewardIcon.Opened();
        isOpened = true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(WaitForIcon());
    }

    private IEnumerator WaitForIcon()
    {
        while (lnk_Linker != null && !lnk_Linker.isInstantiated)
            yield return null;
        if (lnk_Linker == null)
            yield break;
        rewardIcon = TemplateParts.Take<RewardIcon>(lnk_Linker)!;
        rewardIcon.initialize();
        ShowIcon(nowIndex);
        if (isOpened)
            rewardIcon.Opened();
    }
}
