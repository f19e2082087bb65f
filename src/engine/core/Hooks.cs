/*
 * Finds by reflection which hooks a component class overrides, so that others can pass over
 * components that have no use for a hook. Hooks.Of does this at the first request for a type and
 * keeps the result in a static dictionary; Has then only tests a bit.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>
/// The names matter: "On" plus the member name must be the method on Component, as Frame goes with
/// OnFrame. A mismatch raises no error; the hook just counts as not overridden.
/// </summary>
[Flags]
internal enum Hook
{
    None = 0,
    Created = 1 << 0,
    Enabled = 1 << 1,
    Disabled = 1 << 2,
    Started = 1 << 3,
    FixedFrame = 1 << 4,
    Frame = 1 << 5,
    LateFrame = 1 << 6,
    Destroyed = 1 << 7,
    Paused = 1 << 8,
    Focused = 1 << 9,
    Quit = 1 << 10,
    SceneLoaded = 1 << 11,
    ParentChanged = 1 << 12,
    RectChanged = 1 << 13,
    CanvasChanged = 1 << 14,
    CanvasGroupChanged = 1 << 15,
    BeforeDraw = 1 << 16,
    TriggerEntered = 1 << 17,
    AnimatorMove = 1 << 18,
}

/// <summary>States when a component's frame hooks come: lower orders first, 0 for classes that state none.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExecutionOrderAttribute : Attribute
{
    public ExecutionOrderAttribute(int order)
    {
        Order = order;
    }

    public int Order { get; }
}

/// <summary>Which hooks a component class overrides, found once a class.</summary>
internal sealed class Hooks
{
    private static readonly Dictionary<Type, Hooks> known = new();
    private static readonly Hook[] all = Enum.GetValues<Hook>();

    private readonly Hook overridden;

    private Hooks(Type type)
    {
        // Base classes are searched too, so a subclass keeps its parent's order unless it states
        // its own.
        Order = type.GetCustomAttribute<ExecutionOrderAttribute>(true)?.Order ?? 0;
        foreach (var hook in all)
        {
            if (hook != Hook.None && IsOverridden(type, "On" + hook))
                overridden |= hook;
        }
    }

    internal int Order { get; }

    internal static Hooks Of(Type type)
    {
        if (!known.TryGetValue(type, out var hooks))
            known[type] = hooks = new Hooks(type);
        return hooks;
    }

    internal bool Has(Hook hook) => (overridden & hook) != 0;

    private static bool IsOverridden(Type type, string name)
    {
        // Each level is asked only for what it declares itself, so an override in a class halfway
        // up counts for its subclasses too.
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var member in at.GetMember(
                name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                // The base definition is where a virtual method was first declared, so one that
                // merely shares the name does not count.
                if (member is MethodInfo method && method.GetBaseDefinition().DeclaringType == typeof(Component))
                    return true;
            }
        }

        return false;
    }
}
