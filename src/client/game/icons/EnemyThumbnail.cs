/*
 * Fills one cell of an enemy list by steering its EnemyIcon and switching between a filled and an
 * empty body. Set is the way in: a null enemy ends in ShowEmpty, any other is loaded, labelled and
 * given its gauge.
 */
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Someone in a list of those whom the player will meet, with how much strength is left.</summary>
public class EnemyThumbnail : DynamicListItemBase
{
    public EnemyIcon? enemyIcon;
    public LongDownableButton? btn_Body;
    public SceneObject? go_Body;
    public SceneObject? go_Empty;

    /// <summary>The number of the events that tell of taps.</summary>
    public int clickEventID
    {
        set
        {
            if (btn_Body != null)
                btn_Body.clickEventID = btn_Body.longDownEventID = value;
        }
    }

    public EnemyIcon icon => enemyIcon!;

    public LongDownableButton? btn => btn_Body;

    public void Initialize()
    {
        icon.Initialize();
        ShowBody(true);
    }

    public virtual void Set(EnemyInfo? enemy_info, bool is_show_hp)
    {
        icon.Set(enemy_info);
        if (enemy_info is null)
        {
            ShowEmpty();
            return;
        }

        ShowBody(true);
        // Load blanks the element mark, the label and the symbol, so these are switched on only
        // afterwards.
        icon.Load(null);
        icon.ShowElement(true);
        icon.ShowEnemyType(true);
        if (enemy_info.imageid == 0)
            icon.ShowEnemySymbol(true);
        icon.ShowHpGauge(is_show_hp);
        if (!is_show_hp)
            return;
        // Only the first kept entry counts. A negative hp_now means full strength: -1 of 500 is
        // drawn as 500 of 500, while 0 stays 0. Without an entry, 1 of 1 draws a full gauge.
        if (enemy_info.keep is [{ } kept, ..])
            icon.SetHpGauge(kept.hp_now < 0 ? kept.hp_max : kept.hp_now, kept.hp_max);
        else
            icon.SetHpGauge(1, 1);
    }

    public void ShowEmpty()
    {
        icon.Clear();
        ShowBody(false);
        // Clear leaves gauges alone, so a reused cell would keep the last one without this.
        icon.ShowHpGauge(false);
    }

    private void ShowBody(bool isFilled)
    {
        Show(go_Body, isFilled);
        Show(go_Empty, !isFilled);
    }
}
