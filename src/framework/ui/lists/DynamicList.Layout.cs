/*
 * Turns the settings and the template's size into a grid of cells and a pool of items just large
 * enough for the view. InitializeList runs the steps in a fixed order: the cell counts decide
 * whether scroll bars take room, the viewport that is left decides how many items are needed, and
 * only then are items made or destroyed. The results live in listInfo, which the scrolling code
 * reads, while requestCount holds that code back until the items are there.
 */
using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>How many cells there are, and the items for them.</summary>
public partial class DynamicList
{
    private void InitializeList(SceneObject template)
    {
        var size = settings.useCustomItemSize ? settings.customSize : template.RectTransform.SizeDelta;
        // Compared before listInfo is replaced, as the old cell size is lost afterwards.
        bool isResized = listInfo.cellSize != size;
        // A loop repeats along one axis only: sideways if Horizontal is set, otherwise downwards.
        listInfo = new DynamicListInfo
        {
            cellSize = size,
            direction = settings.direction,
            realItemCount = int.Max(0, settings.itemCount),
            repeatsSideways = isLoop && Horizontal,
            repeatsDownwards = isLoop && !Horizontal && Vertical,
        };
        // UpdateCells skips cells that were shown before, so forgetting them makes it fill each
        // visible cell anew.
        shown = default;
        if (listInfo.realItemCount == 0 || size.X <= 0f || size.Y <= 0f || template.GetInChildren<DynamicListItemBase>(true) == null)
        {
            // With a count of zero, UpdateCells and GetContentItemIndex return before they divide
            // by the cell size, which may be zero here.
            listInfo.realItemCount = 0;
            SetContentSize(Vector2.Zero);
            DestroyList();
            return;
        }

        CountCells(listInfo);
        FitViewport(listInfo.cellSize * new Vector2(listInfo.realColumn, listInfo.realRow));
        CountItems(listInfo);
        for (int i = 0; i < itemList.Count; i++)
        {
            var item = itemList.datas[i];
            if (isResized)
                item._rectTransform.SetSize(size);
            var (x, y) = listInfo.GetCellOfSlot(i);
            item.SetIndex(listInfo.GetIndex(x, y), x, y);
        }

        SetContentSize(listInfo.contentSize);
        CreateListItem(template);
    }

    private void CountCells(DynamicListInfo info)
    {
        int count = info.realItemCount;
        int across = int.Min(count, settings.constraintCount > 0 ? settings.constraintCount : DynamicListInfo.CONSTRAINT_COUNT_INFINITY);
        // Rounds up, so that 10 entries with 3 across give (10 + 2) / 3 = 4 lines. The count is at
        // least 1 here, which keeps the divisor above zero.
        int along = (count + across - 1) / across;
        (info.realColumn, info.realRow) = info.direction == Direction.LeftToRight ? (across, along) : (along, across);
    }

    /// <summary>As many as are seen at a time, and one row or column more that comes in while another leaves.</summary>
    private void CountItems(DynamicListInfo info)
    {
        // A view 250 high over cells of 100 gives 2.5, rounded up to 3, plus 1: scrolled by 75, it
        // touches 4 rows.
        var seen = Viewport.Size / info.cellSize;
        info.virtualColumn = (int)MathF.Ceiling(seen.X) + 1;
        info.virtualRow = (int)MathF.Ceiling(seen.Y) + 1;
        if (!info.repeatsSideways)
            info.virtualColumn = int.Min(info.virtualColumn, info.realColumn);
        if (!info.repeatsDownwards)
            info.virtualRow = int.Min(info.virtualRow, info.realRow);
        info.virtualItemCount = info.virtualColumn * info.virtualRow;
        if (!isLoop)
            info.virtualItemCount = int.Min(info.virtualItemCount, info.realItemCount);
    }

    /// <summary>The view fills the list, but for the room of a scroll bar beside which the cells do not fit.</summary>
    private void FitViewport(Vector2 cells)
    {
        if (Viewport == RectTransform)
            return;
        var room = Vector2.Zero;
        if (VerticalBar != null && RectTransform.Size.X < cells.X)
            room.X = VerticalBar.RectTransform.Size.X + VerticalBarSpacing;
        if (HorizontalBar != null && RectTransform.Size.Y < cells.Y)
            room.Y = HorizontalBar.RectTransform.Size.Y + HorizontalBarSpacing;
        Viewport.AnchorMin = Vector2.Zero;
        Viewport.AnchorMax = Vector2.One;
        // With the anchors stretched, the offsets are insets: the lower edge rises by the
        // horizontal bar's room, the right edge moves in by the vertical bar's.
        Viewport.OffsetMin = new Vector2(0f, room.Y);
        Viewport.OffsetMax = new Vector2(-room.X, 0f);
    }

    private void SetContentSize(Vector2 size)
    {
        if (Content != null)
            Content.SizeDelta = size;
    }

    private void CreateListItem(SceneObject template)
    {
        int missing = listInfo.virtualItemCount - itemList.Count;
        if (missing <= 0)
        {
            for (int i = listInfo.virtualItemCount; i < itemList.Count; i++)
                Destroy(itemList.datas[i].SceneObject);
            itemList.Count = listInfo.virtualItemCount;
            // A list that became shorter could leave the view beyond its end. The content size
            // must be set by now, as scrollableSize derives from it.
            if (!isLoop)
                viewPosition = Vector2.Min(viewPosition, scrollableSize);
            UpdateShowItem(settings.isRepositionWhenInitialize);
            return;
        }

        // Set before the first item is made, because CreateItemInitialize counts it down once per
        // item.
        requestCount = missing;
        bool isSpread = settings.useInstantiateManager && InstantiateManager.isValid;
        if (isSpread && instantiateRequestMaster == null)
        {
            instantiateRequestMaster = new SceneObject("instantiateRequestMaster", Transform, true);
            instantiateRequestMaster.SetActive(false);
        }

        for (int i = itemList.Count, end = listInfo.virtualItemCount; i < end; i++)
        {
            // A copy for each pass, as the callback may run after the loop has moved i on.
            int slot = i;
            if (isSpread)
            {
                InstantiateManager.Request(
                    instantiateRequestMaster,
                    template,
                    () => CreateItemInitialize(InstantiateManager.current!.instantiatedObject as SceneObject, slot),
                    Content,
                    SceneObject.Layer,
                    settings.instantiateWeight);
            }
            else
            {
                CreateItemInitialize(Instantiate(template, Content), slot);
            }
        }
    }

    private void CreateItemInitialize(SceneObject? made, int slot)
    {
        // Comes before the check, so that an object without an item counts as finished too.
        requestCount--;
        if (made == null || made.GetInChildren<DynamicListItemBase>(true) is not { } item)
            return;
        made.Name = $"item{slot}";
        made.Transform.LocalScale = Vector3.One;
        if (settings.useCustomItemSize)
            made.RectTransform.SetSize(settings.customSize);
        var (x, y) = listInfo.GetCellOfSlot(slot);
        int index = listInfo.GetIndex(x, y);
        OnCreateItemCallback?.Invoke(item, index, x, y);
        Show(item, index, x, y);
        // Stays hidden until UpdateCells finds its cell in view.
        item.SetActive(false);
        itemList.Add(item);
    }
}
