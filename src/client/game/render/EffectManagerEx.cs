using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The effects of the game, also on canvases.</summary>
public partial class EffectManagerEx : EffectManager
{
    public static new EffectManagerEx instance => (EffectManagerEx)EffectManager.instance;

    /// <summary>
    /// Starts an effect on a canvas, at a point of the screen that a camera shows; without one that of the user interface. Without a parent
    /// it lies on the canvas itself.
    /// </summary>
    public EffectCtrl? PlayOneShot2D(
        Camera? cam,
        Vector2 screen_pos,
        string name,
        in CanvasItem canvasItem,
        RectTransform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false)
    {
        cam = cam != null ? cam : UIManager.instance.uiCamera;
        parent = parent != null ? parent : canvasItem.transform;
        var effect = Create(name, parent, layer, sorting_layer_id, sorting_order, is_update_physics);
        if (effect == null)
            return null;
        Quarn.Utility.SetSortingOrder(effect.SceneObject, canvasItem.canvas.SortingOrder);
        Screen.TryGetLocalPoint(parent, screen_pos, cam, out var local);
        effect.Transform.LocalPosition = new Vector3(local, 0f);
        return effect;
    }

    public EffectCtrl? PlayOneShot2D(
        Vector2 screen_pos,
        string name,
        in CanvasItem canvasItem,
        RectTransform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false) =>
        PlayOneShot2D(null, screen_pos, name, canvasItem, parent, layer, sorting_layer_id, sorting_order, is_update_physics);

    /// <summary>Plays an effect once at a place in the world, as the camera of the user interface sees it.</summary>
    public EffectCtrl? PlayOneShot2D(
        Vector3 world_pos,
        string name,
        in CanvasItem canvasItem,
        RectTransform? parent = null,
        int layer = -1,
        int sorting_layer_id = -1,
        int sorting_order = -1,
        bool is_update_physics = false)
    {
        var point = UIManager.instance.uiCamera.WorldToScreen(world_pos);
        return PlayOneShot2D(point.ToVector2(), name, canvasItem, parent, layer, sorting_layer_id, sorting_order, is_update_physics);
    }

    /// <summary>Starts an effect on a canvas, so many of its units from its anchor.</summary>
    public EffectCtrl? PlayOneShot2DEasy(Vector2 screen_pos, string fx_name, in CanvasItem canvas_item)
    {
        var effect = PlayOneShot2D(screen_pos, fx_name, canvas_item);
        if (effect != null && effect.Transform is RectTransform rect)
            rect.AnchoredPosition = screen_pos;
        return effect;
    }

    /// <summary>
    /// Makes an object that is loaded already an effect, under its own name. Without one the effect of that name is loaded.
    /// </summary>
    public void LoadAhead(string name, SceneObject? obj)
    {
        if (obj == null)
            LoadAhead(name);
        else if (!IsKnown(obj.Name))
            AddTemplate(obj);
    }

    /// <summary>Loads an effect that is packed with those of battles.</summary>
    public void LoadAheadBattle(string name)
    {
        if (name.Length > 0 && !IsKnown(name))
            Load(name, new AssetPath(AssetPacking.one, AssetEncrypt.off, "effect_battle", name), 0);
    }

    /// <summary>Ends every effect that plays. They stay loaded.</summary>
    public void ClearEffects() => DeleteAll();

    /// <summary>A model that belongs to the effect loads what it needs itself.</summary>
    protected override void AddTemplate(SceneObject template)
    {
        base.AddTemplate(template);
        if (template.Get<EffectModelLinker>().Alive is { } linker)
            linker.OnLoadComplete();
    }
}
