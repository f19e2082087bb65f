using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The classes that data may name. Data never creates a type outside of it.</summary>
public static class TypeRegistry
{
    private static readonly Dictionary<string, Type> components = new(StringComparer.Ordinal);

    /// <summary>Registers every component class of an assembly under its bare name.</summary>
    public static void AddAssembly(System.Reflection.Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (!type.IsAbstract && type.IsSubclassOf(typeof(Component)))
                components.TryAdd(type.Name, type);
        }
    }

    internal static Component CreateComponent(string className) =>
        components.TryGetValue(className, out var type)
            ? (Component)Activator.CreateInstance(type)!
            : throw new InvalidOperationException($"No component class named \"{className}\" is registered.");
}
