using System;

namespace Engine;

/// <summary>The components that get one frame hook, grouped by execution order.</summary>
internal sealed class FrameList
{
    private readonly Hook hook;
    private Group[] groups = [];

    internal FrameList(Hook hook)
    {
        this.hook = hook;
    }

    /// <summary>Gives the place in its group, which <see cref="Remove"/> asks for.</summary>
    internal int Add(Component component) => GroupOf(component.hooks.Order).Add(component);

    internal void Remove(Component component, int slot) => GroupOf(component.hooks.Order).Remove(slot);

    /// <summary>Calls all that were listed when the pass began; newcomers follow in the next one.</summary>
    internal void Run()
    {
        var present = groups;
        foreach (var group in present)
            group.Due = group.Count;
        foreach (var group in present)
        {
            RunGroup(group);
            if (group.HasHoles)
                group.Compact(hook);
        }
    }

    private void RunGroup(Group group)
    {
        group.At = 0;
        while (group.At < group.Due)
        {
            try
            {
                // One guard for the whole run of calls: entering it anew for each would cost more than the call.
                switch (hook)
                {
                    case Hook.Frame: CallFrame(group); break;
                    case Hook.LateFrame: CallLateFrame(group); break;
                    default: CallFixedFrame(group); break;
                }
            }
            catch (Exception error)
            {
                Log.Exception(error, group.Items[group.At] ?? group.Leaving);
                group.At++;
            }
        }
    }

    // One loop for each hook: choosing inside of one would cost as much as the call itself.
    private static void CallFixedFrame(Group group)
    {
        for (int i = group.At; i < group.Due; i++)
        {
            group.At = i;
            if (group.Items[i] is { } component)
                component.OnFixedFrame();
        }

        group.At = group.Due;
    }

    private static void CallFrame(Group group)
    {
        for (int i = group.At; i < group.Due; i++)
        {
            group.At = i;
            if (group.Items[i] is { } component)
                component.OnFrame();
        }

        group.At = group.Due;
    }

    private static void CallLateFrame(Group group)
    {
        for (int i = group.At; i < group.Due; i++)
        {
            group.At = i;
            if (group.Items[i] is { } component)
                component.OnLateFrame();
        }

        group.At = group.Due;
    }

    private Group GroupOf(int order)
    {
        int at = 0;
        for (; at < groups.Length && groups[at].Order <= order; at++)
        {
            if (groups[at].Order == order)
                return groups[at];
        }

        // A new array, since a pass may be going through the present one.
        var more = new Group[groups.Length + 1];
        Array.Copy(groups, more, at);
        Array.Copy(groups, at, more, at + 1, groups.Length - at);
        more[at] = new Group(order);
        groups = more;
        return more[at];
    }

    private sealed class Group
    {
        internal readonly int Order;
        internal int At;
        internal int Due;
        internal Component?[] Items = new Component?[16];

        /// <summary>The one that was called last, if it has gone while it was.</summary>
        internal Component? Leaving;

        internal Group(int order)
        {
            Order = order;
        }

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
            if (slot == At)
                Leaving = Items[slot];
            Items[slot] = null;
            HasHoles = true;
        }

        internal void Compact(Hook hook)
        {
            int kept = 0;
            for (int i = 0; i < Count; i++)
            {
                if (Items[i] is not { } component)
                    continue;
                Items[kept] = component;
                switch (hook)
                {
                    case Hook.Frame: component.frameSlot = kept; break;
                    case Hook.LateFrame: component.lateSlot = kept; break;
                    default: component.fixedSlot = kept; break;
                }

                kept++;
            }

            Leaving = null;
            Array.Clear(Items, kept, Count - kept);
            Count = kept;
            HasHoles = false;
        }
    }
}
