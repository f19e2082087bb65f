using System;
using System.Collections;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Choices on a wheel that opens beside the control that asked. The one in the middle is the answer. Empty rows before and after them let
/// the first and the last come to the middle.
/// </summary>
public class CommonPulldownList : Page
{
    private const float Margin = 50f;

    public RectTransform? rt_Base;
    public DynamicList? lst_List;

    /// <summary>How many rows are empty at either end.</summary>
    public int itemOffset = 2;

    private string[] texts = [];

    /// <summary>What was chosen when it opened.</summary>
    protected int selectIndex { get; set; }

    protected int count { get; private set; }

    /// <summary>The choice from which keys lead on.</summary>
    protected virtual int reached => GetAnswer();

    public string GetItemText(int index) => (uint)(index - itemOffset) < (uint)texts.Length ? texts[index - itemOffset] : "";

    /// <summary>Whether that row was chosen.</summary>
    public virtual bool IsSelected(int index) => false;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        texts = ev.strings.AsSpan().ToArray();
        count = texts.Length;
        selectIndex = ev.ints.Count > 0 ? ev.ints.datas[0] : 0;
        var at = ev.floats.Count > 1 ? new Vector3(ev.floats.datas[0], ev.floats.datas[1], 0f) : Vector3.Zero;
        Place(rt_Base!, PyxUIUtility.WorldPointToLocalPointRectangle(at, RectTransform));
        lst_List!.OnCreateItemCallback = (item, index, x, y) =>
        {
            ((CommonPulldownListItem)item).parent = this;
            item.UpdateItem(index, x, y);
        };
        DynamicListEx.Initialize(lst_List, count + 2 * itemOffset);
        if ((uint)selectIndex < (uint)count)
            lst_List.FocusIndex(selectIndex, true);
        return base.OnInitialize(ev);
    }

    /// <summary>The arrow keys lead from choice to choice, Enter takes one.</summary>
    protected override void OnFrame()
    {
        if (count == 0 || !isQuiet)
            return;
        foreach (var press in Input.KeyPresses)
        {
            if (press.Key is Key.Up or Key.Down)
                Reach(int.Clamp(reached + (press.Key == Key.Up ? -1 : 1), 0, count - 1));
            else if (press is { Key: Key.Enter, IsRepeat: false })
                Take();
        }
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "item")
            return base.OnEvent(ev);
        if (count > 0)
            Choose(int.Clamp(ev.id - itemOffset, 0, count - 1));
        return true;
    }

    protected override void OnQuery(PageEvent ev)
    {
        ev.id = GetAnswer();
        base.OnQuery(ev);
    }

    protected virtual void Choose(int entry) => lst_List!.FocusIndex(entry, false);

    /// <summary>Keys have come to a choice.</summary>
    protected virtual void Reach(int entry) => lst_List!.FocusIndex(entry, true);

    /// <summary>Closes with what the keys have reached.</summary>
    protected virtual void Take() => PostEvent("OK");

    /// <summary>Without choices that with which it was opened.</summary>
    protected virtual int GetAnswer() =>
        count > 0 ? int.Clamp(lst_List!.GetShowCenterIndex(0f, 0f, true) - itemOffset, 0, count - 1) : selectIndex;

    /// <summary>Puts the panel there, but keeps it away from the edges of the screen.</summary>
    protected virtual void Place(RectTransform panel, Vector2 at)
    {
        var free = Vector2.Max((RectTransform.Rect.Size - panel.Rect.Size) * 0.5f - new Vector2(Margin), Vector2.Zero);
        panel.LocalPosition = new Vector3(Vector2.Clamp(at, -free, free), 0f);
    }
}
