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
        int index = 0;
        while (index < group.Due)
        {
            try
            {
                // One guard for the whole run of calls: entering it anew for each would cost more than the call.
                switch (hook)
                {
                    case Hook.Frame:
                        for (; index < group.Due; index++)
                        {
                            if (group.Next(index) is { } component)
                                component.OnFrame();
                        }

                        break;
                    case Hook.LateFrame:
                        for (; index < group.Due; index++)
                        {
                            if (group.Next(index) is { } component)
                                component.OnLateFrame();
                        }

                        break;
                    default:
                        for (; index < group.Due; index++)
                        {
                            if (group.Next(index) is { } component)
                                component.OnFixedFrame();
                        }

                        break;
                }
            }
            catch (Exception error)
            {
                Log.Exception(error, group.Called);
                index++;
            }
        }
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
        internal int Due;
        internal Component? Called;

        private Component?[] items = new Component?[16];

        internal Group(int order)
        {
            Order = order;
        }

        internal int Count { get; private set; }

        internal bool HasHoles { get; private set; }

        internal int Add(Component component)
        {
            if (Count == items.Length)
                Array.Resize(ref items, Count * 2);
            items[Count] = component;
            return Count++;
        }

        internal void Remove(int slot)
        {
            items[slot] = null;
            HasHoles = true;
        }

        /// <summary>The component at this place, started, or none if it has gone.</summary>
        internal Component? Next(int index)
        {
            var component = items[index];
            if (component is null)
                return null;
            Called = component;
            if (component.started)
                return component;
            component.Start();
            return items[index];
        }

        internal void Compact(Hook hook)
        {
            int kept = 0;
            for (int i = 0; i < Count; i++)
            {
                if (items[i] is not { } component)
                    continue;
                items[kept] = component;
                switch (hook)
                {
                    case Hook.Frame: component.frameSlot = kept; break;
                    case Hook.LateFrame: component.lateSlot = kept; break;
                    default: component.fixedSlot = kept; break;
                }

                kept++;
            }

            Array.Clear(items, kept, Count - kept);
            Count = kept;
            HasHoles = false;
        }
    }
}
