using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What answers in place of a native plug-in: methods are called by name.</summary>
public interface INativeObject : IDisposable
{
    object? Call(string method, params object?[] arguments);
}

/// <summary>A component that native plug-ins call back, by the name of its object.</summary>
public interface INativeListener
{
    void OnNativeCall(string operation, string text);
}

/// <summary>Objects that stand in for native plug-ins. Only classes on the list can be created.</summary>
public static class NativeStandIns
{
    private static readonly Dictionary<string, Func<INativeObject>> allowed = new(StringComparer.Ordinal);
    private static readonly List<INativeListener> listeners = new();

    /// <summary>Puts a class on the list, or another maker in its place.</summary>
    public static void Allow(string className, Func<INativeObject> create) => allowed[className] = create;

    /// <summary>Gives null, and says so in the log, for a class that is not on the list.</summary>
    public static INativeObject? Create(string className)
    {
        if (allowed.TryGetValue(className, out var create))
            return create();
        Log.Warning($"There is no stand-in for the native class {className}.");
        return null;
    }

    /// <summary>Calls back the components of an object that listen, as a plug-in would.</summary>
    public static void CallBack(string objectName, string operation, string text)
    {
        if (SceneObject.Find(objectName) is not { } target)
            return;
        target.GetAll(listeners);
        var called = listeners.ToArray();
        listeners.Clear();
        foreach (var listener in called)
            listener.OnNativeCall(operation, text);
    }
}
