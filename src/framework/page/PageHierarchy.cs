using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>The open pages of a context, one on another.</summary>
public partial class PageHierarchy
{
    /// <summary>From the bottom to the top.</summary>
    public readonly List<Data> dataList = new();

    private int hideCount;

    public int count => dataList.Count;

    public Data? last => dataList.Back;

    public Data? Get(int index) => (uint)index < (uint)dataList.Count ? dataList.datas[index] : null;

    /// <summary>Of several pages of one name, the upper one; -1 when there is none.</summary>
    public int GetIndex(string name)
    {
        int index = dataList.Count - 1;
        while (index >= 0 && dataList.datas[index].name != name)
            index--;
        return index;
    }

    public void Add(Data data)
    {
        dataList.Add(data);
        UpdateHide();
    }

    public Data? Pop() => dataList.PopBack();

    /// <summary>Hides all pages until as many calls of <see cref="Show"/> have followed.</summary>
    public void Hide()
    {
        if (++hideCount == 1)
            UpdateHide();
    }

    public void Show()
    {
        if (hideCount > 0 && --hideCount == 0)
            UpdateHide();
    }

    public void UpdateHide()
    {
        foreach (var data in dataList)
            data.canvasItem.visible = hideCount == 0;
        if (UISystemManager.isValid)
            UISystemManager.instance.UpdateBlockers(false);
    }
}
