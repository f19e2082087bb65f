using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Who gets which frame hook, in execution order, and who has not started yet.</summary>
internal static class FrameLists
{
    private static readonly FrameList fixedFrame = new(Hook.FixedFrame);
    private static readonly FrameList frame = new(Hook.Frame);
    private static readonly FrameList lateFrame = new(Hook.LateFrame);
    private static readonly List<Component> newcomers = new();

    internal static void Add(Component component)
    {
        fixedFrame.Add(component);
        frame.Add(component);
        lateFrame.Add(component);
        if (!component.started)
            newcomers.Add(component);
    }

    internal static void Remove(Component component)
    {
        fixedFrame.Remove(component);
        frame.Remove(component);
        lateFrame.Remove(component);
    }

    internal static void StartNewcomers()
    {
        // Starting one may make more, which start now as well.
        for (int i = 0; i < newcomers.Count; i++)
        {
            var component = newcomers[i];
            if (!component.started && component.IsActiveAndEnabled)
                component.Start();
        }

        newcomers.Clear();
    }

    internal static void RunFixedFrame() => fixedFrame.Run();

    internal static void RunFrame() => frame.Run();

    internal static void RunLateFrame() => lateFrame.Run();

    internal static void Reset()
    {
        fixedFrame.Clear();
        frame.Clear();
        lateFrame.Clear();
        newcomers.Clear();
    }
}

/// <summary>The components that override one frame hook, grouped by execution order.</summary>
internal sealed class FrameList
{
    private readonly Hook hook;
    private readonly SortedList<int, Group> groups = new();

    internal FrameList(Hook hook)
    {
        this.hook = hook;
    }

    internal void Add(Component component)
    {
        if (!component.hooks.Has(hook) || SlotOf(component) >= 0)
            return;
        if (!groups.TryGetValue(component.hooks.Order, out var group))
            groups[component.hooks.Order] = group = new Group();
        SlotOf(component) = group.Add(component);
    }

    internal void Remove(Component component)
    {
        ref int slot = ref SlotOf(component);
        if (slot < 0)
            return;
        groups[component.hooks.Order].Remove(slot);
        slot = -1;
    }

    /// <summary>Calls all that were listed when the pass reached their group.</summary>
    internal void Run()
    {
        for (int i = 0; i < groups.Count; i++)
            RunGroup(groups.Values[i]);
    }

    internal void Clear()
    {
        foreach (var group in groups.Values)
        {
            for (int i = 0; i < group.Count; i++)
            {
                if (group.Items[i] is { } component)
                    SlotOf(component) = -1;
            }
        }

        groups.Clear();
    }

    private void RunGroup(Group group)
    {
        int count = group.Count;
        int index = 0;
        while (index < count)
        {
            try
            {
                // One guard for the whole run of calls: entering it anew for each would cost more than the call.
                for (; index < count; index++)
                {
                    var component = group.Items[index];
                    if (component is null)
                        continue;
                    if (!component.started)
                    {
                        component.Start();
                        if (group.Items[index] is null)
                            continue;
                    }

                    switch (hook)
                    {
                        case Hook.Frame: component.OnFrame(); break;
                        case Hook.LateFrame: component.OnLateFrame(); break;
                        default: component.OnFixedFrame(); break;
                    }
                }
            }
            catch (Exception error)
            {
                Log.Exception(error, group.Items[index]);
                index++;
            }
        }

        if (group.HasHoles)
            Compact(group);
    }

    private void Compact(Group group)
    {
        int kept = 0;
        for (int i = 0; i < group.Count; i++)
        {
            if (group.Items[i] is not { } component)
                continue;
            group.Items[kept] = component;
            SlotOf(component) = kept++;
        }

        group.Shrink(kept);
    }

    private ref int SlotOf(Component component)
    {
        switch (hook)
        {
            case Hook.Frame: return ref component.frameSlot;
            case Hook.LateFrame: return ref component.lateSlot;
            default: return ref component.fixedSlot;
        }
    }

    private sealed class Group
    {
        internal Component?[] Items = new Component?[16];

        internal int Count { get; private set; }

        internal bool HasHoles { get; private set; }

        internal int Add(Component component)
        {
            if (Count == Items.Length)
                Array.Resize(ref Items, Count * 2);
            Items[Count] = component;
            return Count++;
        }

        internal void Remove(int slot)
        {
            Items[slot] = null;
            HasHoles = true;
        }

        internal void Shrink(int count)
        {
            Array.Clear(Items, count, Count - count);
            Count = count;
            HasHoles = false;
        }
    }
}
