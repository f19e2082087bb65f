/*
 * Draws one enemy: its picture, the ground and mark of its element, a symbol, a type label and
 * gauges. Set stores the enemy and blanks the parts; Load then fetches the picture, and
 * OnLoadComplete shows it together with the ground. Load blanks the parts again before it starts,
 * so the mark, the symbol and the label have to be switched on after it.
 */
using System;
using Engine;
using proto;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Someone whom the player will meet on the stage.</summary>
public class EnemyIcon : IconBase
{
    public SplitAlphaImage? img_Icon;
    public ImageEx? img_BG;
    public ImageEx? img_Element;
    public ImageEx? img_EnemySymbolIcon;
    public TextEx? txt_EnemyType;
    public SceneObject? go_Gauge;
    public SceneObject? go_HpGauge;
    public SliderEx[] sld_HpGauges = [];

    /// <summary>A small icon on the ground of its element; otherwise the ground is that of decks.</summary>
    public bool is_Thumbnail;

    public EnemyInfo? enemyInfo { get; private set; }

    public SplitAlphaImage? icon => img_Icon;

    public ImageEx? bg => img_BG;

    /// <summary>
    /// Without an enemy the comparison with null is false, so the label reads ENEMY and the symbol
    /// is the unknown one.
    /// </summary>
    public bool isBoss => enemyInfo?.is_boss > 0;

    public bool IsValid => enemyInfo is not null;

    public void Initialize() => Set(null);

    public void Set(EnemyInfo? enemy_info)
    {
        Clear();
        enemyInfo = enemy_info;
    }

    /// <summary>
    /// Blanks the parts only: enemyInfo stays, which lets Load call this and still read the enemy,
    /// and the gauges keep their state.
    /// </summary>
    public void Clear()
    {
        ClearIcon(img_Icon);
        Show(img_BG, false);
        ShowElement(false);
        ShowEnemySymbol(false);
        ShowEnemyType(false);
    }

    public void Load(Action? on_complete)
    {
        Clear();
        if (enemyInfo is { imageid: > 0 } enemy)
        {
            Load(LoadSupportUtility.GetCardIconImageAssetPath(enemy.imageid), true, on_complete);
            return;
        }

        // Nothing is fetched for a missing enemy or an imageid of 0, so completion is run by hand;
        // otherwise the ground would not appear and the caller would wait for on_complete.
        OnLoadComplete();
        on_complete?.Invoke();
    }

    public override void OnLoadComplete()
    {
        ShowIcon(img_Icon);
        LoadBG(enemyInfo?.element ?? ElementType.None);
    }

    public void LoadBG(ElementType element)
    {
        if (img_BG != null)
            ElementGround.Load(GetLoader(), img_BG, img_Element, is_Thumbnail, element);
    }

    public void ShowElement(bool b) => Show(img_Element, b);

    /// <summary>Stands in for somebody without a picture.</summary>
    public void ShowEnemySymbol(bool b)
    {
        Show(img_EnemySymbolIcon, b);
        if (img_EnemySymbolIcon == null)
            return;
        if (b)
            LoadSupportUtility.LoadSpriteFromAtlas(
                GetLoader(), img_EnemySymbolIcon, "common", isBoss ? "common_boss_icon" : "common_unknown_icon");
        else
            LoadSupportUtility.KeepPicture(img_EnemySymbolIcon);
    }

    public void ShowEnemyType(bool b)
    {
        Show(txt_EnemyType, b);
        if (b && txt_EnemyType != null)
            txt_EnemyType.Content = isBoss ? "BOSS" : "ENEMY";
    }

    public void ShowHpGauge(bool b)
    {
        ShowGauge(b);
        Show(go_HpGauge, b);
    }

    /// <summary>The label makes room for gauges.</summary>
    public void ShowGauge(bool b)
    {
        Show(go_Gauge, b);
        if (txt_EnemyType != null)
            txt_EnemyType.FontSize = b ? 13 : 18;
    }

    public void SetHpGauge(long hp, long hp_max)
    {
        foreach (var gauge in sld_HpGauges)
        {
            gauge.MaxValue = hp_max;
            gauge.Value = hp;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Initialize calls Set(null), which would drop an enemy that was set before creation, so
        // it is skipped once a loader exists.
        if (loader == null)
            Initialize();
    }
}
