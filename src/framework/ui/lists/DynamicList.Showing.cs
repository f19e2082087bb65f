using System;
using System.Numerics;

namespace Quarn;

/// <summary>Which cells are seen, and what the items in them show.</summary>
public partial class DynamicList
{
    /// <summary>The cells whose items are up to date.</summary>
    private Cells shown;

    /// <summary>How far the view can go to the right and down; less does not count in a list without an end.</summary>
    private Vector2 scrollableSize => Content == null ? default : Vector2.Max(Vector2.Zero, Content.Size - Viewport.Size);

    /// <summary>The upper left corner of the view, measured from that of the first cell to the right and down.</summary>
    private Vector2 viewPosition
    {
        get => Content == null ? default : Content.AnchoredPosition * new Vector2(-1f, 1f);
        set
        {
            if (Content != null)
                Content.AnchoredPosition = value * new Vector2(-1f, 1f);
        }
    }

    /// <summary>Goes back to where the list was after its initialisation.</summary>
    public void Reposition() => UpdateShowItem(true);

    /// <summary>Goes to the first entry.</summary>
    public void ResetScroll()
    {
        viewPosition = Vector2.Zero;
        StopMovement();
    }

    private void UpdateShowItem(bool is_scroll_init)
    {
        int first = initializeFocusIndex;
        initializeFocusIndex = 0;
        if (is_scroll_init && first < 1)
            ResetScroll();
        else if (is_scroll_init)
            ShowAt(first);
        StopMovement();
        UpdateCells();
    }

    private void OnValueChanged(Vector2 position) => UpdateCells();

    /// <summary>Lets the items of cells that left the view show those that come in.</summary>
    private void UpdateCells()
    {
        if (requestCount > 0 || listInfo.realItemCount == 0)
            return;
        var before = shown;
        shown = FindCells();
        if (shown == before)
            return;
        for (int y = shown.Top; y < shown.Bottom; y++)
        {
            for (int x = shown.Left; x < shown.Right; x++)
            {
                int slot = listInfo.GetSlot(x, y);
                if (!before.Has(x, y) && slot < itemList.Count)
                    Show(itemList.datas[slot], listInfo.GetIndex(x, y), x, y);
            }
        }

        for (int i = 0; i < itemList.Count; i++)
        {
            var item = itemList.datas[i];
            item.SetActive(item.nowIndex < listInfo.realItemCount && shown.Has(item.xIndex, item.yIndex));
        }
    }

    private Cells FindCells()
    {
        var first = viewPosition / listInfo.cellSize;
        var end = (viewPosition + Viewport.Size) / listInfo.cellSize;
        var seen = new Cells((int)MathF.Floor(first.X), (int)MathF.Floor(first.Y), (int)MathF.Ceiling(end.X), (int)MathF.Ceiling(end.Y));
        if (!listInfo.repeatsSideways)
            seen = seen with { Left = int.Max(seen.Left, 0), Right = int.Min(seen.Right, listInfo.realColumn) };
        if (!listInfo.repeatsDownwards)
            seen = seen with { Top = int.Max(seen.Top, 0), Bottom = int.Min(seen.Bottom, listInfo.realRow) };
        return seen;
    }

    /// <summary>An entry that does not exist is no item's business: the item only keeps its place.</summary>
    private void Show(DynamicListItemBase item, int index, int x, int y)
    {
        if (index < listInfo.realItemCount)
            item.UpdateItem(index, x, y);
        else
            item.BaseUpdate(index, x, y);
    }

    /// <summary>The upper left corner of an entry's cell, or as near to it as the view can come.</summary>
    private Vector2 GetContentItemPosition(int index)
    {
        var (x, y) = listInfo.GetCell(index);
        var position = new Vector2(x, y) * listInfo.cellSize;
        return isLoop ? position : Vector2.Min(position, scrollableSize);
    }

    /// <summary>The entry at a place. Outside of the entries it is a number that none has.</summary>
    private int GetContentItemIndex(Vector2 position)
    {
        if (listInfo.realItemCount == 0)
            return 0;
        var cell = position / listInfo.cellSize;
        return listInfo.GetEndlessIndex((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
    }

    /// <summary>Moves a place to the nearest cell.</summary>
    private Vector2 KeepInside(Vector2 position)
    {
        var inside = Vector2.Clamp(position, Vector2.Zero, listInfo.contentSize - listInfo.cellSize * 0.5f);
        return new Vector2(listInfo.repeatsSideways ? position.X : inside.X, listInfo.repeatsDownwards ? position.Y : inside.Y);
    }

    /// <summary>A rectangle of cells, without its right and lower ends.</summary>
    private readonly record struct Cells(int Left, int Top, int Right, int Bottom)
    {
        public bool Has(int x, int y) => x >= Left && x < Right && y >= Top && y < Bottom;
    }
}
