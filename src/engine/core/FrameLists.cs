/*
 * Keeps one list for each of the three frame hooks and runs it when the frame loop reaches that
 * phase. Add files a component under the hooks its class overrides and stores the slots on it,
 * which Remove needs to take it out again. Each run first starts the waiting newcomers, so a
 * component added in one phase gets its start before the next phase.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Who gets which frame hook, and who has not started yet.</summary>
internal static class FrameLists
{
    private static readonly FrameList fixedFrame = new(Hook.FixedFrame);
    private static readonly FrameList frame = new(Hook.Frame);
    private static readonly FrameList lateFrame = new(Hook.LateFrame);
    private static readonly List<Component> newcomers = new();

    internal static void Add(Component component)
    {
        var hooks = component.hooks;
        if (!component.started)
        {
            // Without a start hook there is nothing to wait for, so the component counts as
            // started at once.
            if (hooks.Has(Hook.Started))
                newcomers.Add(component);
            else
                component.started = true;
        }

        if (hooks.Has(Hook.FixedFrame))
            component.fixedSlot = fixedFrame.Add(component);
        if (hooks.Has(Hook.Frame))
            component.frameSlot = frame.Add(component);
        if (hooks.Has(Hook.LateFrame))
            component.lateSlot = lateFrame.Add(component);
    }

    internal static void Remove(Component component)
    {
        var hooks = component.hooks;
        if (hooks.Has(Hook.FixedFrame))
            fixedFrame.Remove(component, component.fixedSlot);
        if (hooks.Has(Hook.Frame))
            frame.Remove(component, component.frameSlot);
        if (hooks.Has(Hook.LateFrame))
            lateFrame.Remove(component, component.lateSlot);
    }

    internal static void RunFixedFrame()
    {
        StartNewcomers();
        fixedFrame.Run();
    }

    internal static void RunFrame()
    {
        StartNewcomers();
        frame.Run();
    }

    internal static void RunLateFrame()
    {
        StartNewcomers();
        lateFrame.Run();
    }

    internal static void Reset() => newcomers.Clear();

    private static void StartNewcomers()
    {
        // Starting one may make more, which start now as well.
        for (int i = 0; i < newcomers.Count; i++)
        {
            var component = newcomers[i];
            // SceneObject.RunFrame may have started it already. One switched off while waiting
            // stays unstarted, so its next Add queues it again.
            if (!component.started && component.IsActiveAndEnabled)
                component.Start();
        }

        newcomers.Clear();
    }
}
