/*
 * Loads one living model, or two for a costume that belongs to a pair, and shows them only when
 * all have come. SetAnime clears the former models and starts a load for each slot; each answer
 * goes through Come, which places the model and counts down. The last answer shows the monitor and
 * sets the touch handlers, or hides everything if a load failed, and then calls back. Slot 1 holds
 * the pair's second costume, which the speaker and touch indexes rely on.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Brings living models onto the screen.</summary>
public partial class Navigator
{
    /// <summary>Half of the height that is seen of a model's world.</summary>
    private const float ViewSize = 1.5f;

    /// <summary>How large a model is whose table does not say.</summary>
    private const float UsualScale = 5f;

    private readonly Portrait2dAnim[] portrait2dAnims = [new(), new()];
    private readonly AssetLoadObject?[] models = new AssetLoadObject?[2];

    /// <summary>The two who are shown together; none for one alone.</summary>
    private CostumeCombinationContainer.Item? pair;

    /// <summary>Shows somebody alive.</summary>
    public void SetAnime(int costume_id, Action? callback)
    {
        int wish = ++generation;
        if (loader == null)
        {
            Miss(callback);
            return;
        }

        isAnime = true;
        imageID = 0;
        ShowOnly(null);
        // Must follow ShowOnly, whose ClearModels sets pair to null.
        pair = HomeManager.FindPair(costume_id);
        // Full before the first load starts, so that one early answer of a pair brings it to 1 and
        // not to 0.
        int waiting = pair is null ? 1 : 2;
        bool isWhole = true;
        if (pair is null)
        {
            var row = HomeManager.FindCostume(costume_id);
            // Without a row the scale is 0, which Place turns into UsualScale.
            Load(0, costume_id, 0, new Vector3(0f, row?.portrait2d_pos_y ?? 0f, row?.portrait2d_scale ?? 0f));
        }
        else
        {
            Load(0, pair.costumeid1, pair.layer_sort_order1,
                new Vector3(pair.portrait2d_pos_x1, pair.portrait2d_pos_y1, pair.portrait2d_scale1));
            Load(1, pair.costumeid2, pair.layer_sort_order2,
                new Vector3(pair.portrait2d_pos_x2, pair.portrait2d_pos_y2, pair.portrait2d_scale2));
        }

        // The place is x, y and how large the model is.
        void Load(int slot, int costume, int order, Vector3 place)
        {
            var path = new AssetPath($"xor/dir/portrait2d/{costume:D9}/{costume:D9}");
            models[slot] = loader.Load<SceneObject>(
                path, 0, () => Come(AssetLoadManager.current?.GetAsset<SceneObject>()), () => Come(null));

            void Come(SceneObject? template)
            {
                // Drops answers to an earlier wish, or after this component is gone; that wish's
                // callback is not called.
                if (wish != generation || this == null)
                    return;
                if (template != null)
                    Place(portrait2dAnims[slot], template, order, place);
                // One missing model spoils a pair: the other may already be placed, but Hide
                // removes it again.
                isWhole &= template != null;
                if (--waiting > 0)
                    return;
                if (isWhole)
                    ShowModels();
                else
                    Hide();
                callback?.Invoke();
            }
        }
    }

    private void Place(Portrait2dAnim anim, SceneObject template, int order, Vector3 place)
    {
        // Portrait2dHitTest.FindCamera searches the children of a model's parent, so the parent
        // chosen here decides which camera touches and looks go by.
        var model = Instantiate(template, monitor_Anime.GetMonitorItem().rootTransform);
        float scale = place.Z > 0f ? place.Z : UsualScale;
        model.Transform.LocalScale = new Vector3(scale);
        model.Transform.LocalPosition = new Vector3(place.X, place.Y, model.Transform.LocalPosition.Z);
        anim.Set(model, order);
    }

    private void ShowModels()
    {
        var scene = monitor_Anime.GetMonitorItem();
        scene.SetLayerChildren();
        scene.camera.Orthographic = true;
        scene.camera.OrthographicSize = ViewSize;
        monitor_Anime.Show();
        // Set only now, so touches are not answered for a pair that is half loaded.
        Portrait2dHitTest.OnTouch = OnTouchModel;
        Portrait2dHitTest.OnFlick = OnFlickModel;
    }

    /// <summary>
    /// Reached through ShowOnly whenever something other than the monitor is shown. The models are
    /// destroyed before the assets they were made from are released, and without a loader the
    /// release is skipped.
    /// </summary>
    private void ClearModels()
    {
        foreach (var anim in portrait2dAnims)
            anim.Clear();
        for (int i = 0; i < models.Length && loader != null; i++)
            loader.ReleaseAssetLoadObject(ref models[i]);
        pair = null;
    }
}
