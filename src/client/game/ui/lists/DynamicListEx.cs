using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How the game's pages fill lists, and how their items come into place.</summary>
public static class DynamicListEx
{
    /// <summary>Shows so many entries. Another template than before replaces all items.</summary>
    public static void Initialize(this DynamicList list, int item_count, SceneObject? template = null)
    {
        if (template != null && template != list.settings.itemTemplate)
        {
            list.DestroyList();
            list.settings.itemTemplate = template;
        }

        list.settings.itemCount = item_count;
        list.Initialize();
    }

    /// <summary>Shows so many entries, as many side by side as there is room for.</summary>
    public static void InitializeToFit(this DynamicList list, int item_count, SceneObject? template)
    {
        if (template != null)
            list.settings.constraintCount = int.Max((int)(list.RectTransform.Size.X / template.RectTransform.Size.X), 1);
        list.Initialize(item_count, template);
    }

    /// <summary>The items that are seen come into place one after another.</summary>
    public static void SlideIn(this DynamicList list)
    {
        var items = GetShown(list);
        for (int i = 0; i < items.Count; i++)
            Slide(items[i], GetWay(list) * 10f * (i + 2), 0.15f, 0.01f * i);
    }

    /// <summary>The items that are seen come into place, each from farther away and for longer than the one before.</summary>
    public static void SlideIn(this DynamicList list, ListSlideParam param)
    {
        var items = GetShown(list);
        for (int i = 0; i < items.Count; i++)
        {
            float way = param.start_position + param.start_position_offset * i;
            Slide(items[i], GetWay(list) * way, param.anime_time + param.anime_time_offset * i, 0f);
        }
    }

    /// <summary>All items move on by one place, and a new first one comes in from the side.</summary>
    public static void Unlock(this DynamicList list, Action? cb = null)
    {
        var items = GetShown(list);
        if (items.Count == 0)
        {
            cb?.Invoke();
            return;
        }

        var first = items[0];
        first.SceneObject.SetActive(false);
        for (int i = items.Count - 1; i > 0; i--)
            Move(items[i], items[i - 1].Transform.LocalPosition, 0.25f, 0f, BringIn);
        if (items.Count == 1)
            BringIn();

        // The others arrive together; only the first of them lets it in.
        void BringIn()
        {
            if (first == null || first.SceneObject.Active)
                return;
            first.SceneObject.SetActive(true);
            Move(first, first.Transform.LocalPosition + new Vector3(first.RectTransform.Size.X, 0f, 0f), 0.2f, 0.05f, cb);
        }
    }

    private static List<DynamicListItemBase> GetShown(DynamicList list)
    {
        var items = new List<DynamicListItemBase>();
        list.SceneObject.GetAllInChildren(items);
        return items;
    }

    private static Vector3 GetWay(DynamicList list) =>
        list.settings.direction == DynamicList.Direction.LeftToRight ? -Vector3.UnitY : Vector3.UnitX;

    /// <summary>The item is not seen before it moves.</summary>
    private static void Slide(DynamicListItemBase item, Vector3 way, float time, float delay)
    {
        Move(item, item.Transform.LocalPosition + way, time, delay, null);
        item.SceneObject.SetActive(false);
    }

    /// <summary>Moves an item from somewhere to where it is now.</summary>
    private static void Move(DynamicListItemBase item, Vector3 from, float time, float delay, Action? then)
    {
        var tween = TweenPool.Get(Tween.ValueType.Vector3, true);
        var to = item.Transform.LocalPosition;
        item.Transform.LocalPosition = from;
        tween.Play(from, to, time, delay, Curves.easeOut, End, Place);

        void Place()
        {
            if (item == null)
                return;
            item.SceneObject.SetActive(true);
            item.Transform.LocalPosition = tween.value;
        }

        void End()
        {
            // Its next borrower may give it no callbacks.
            tween.onUpdate = tween.onComplete = null;
            if (item != null)
                then?.Invoke();
        }
    }

    /// <summary>Lengths are units of the screen, times seconds; the offsets are added for each further item.</summary>
    public struct ListSlideParam
    {
        public int start_position;
        public int start_position_offset;
        public float anime_time;
        public float anime_time_offset;
    }
}
