using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>
/// The classes that data may name: components, data assets and authored values, by their bare names.
/// Data never creates a type outside of it.
/// </summary>
public static class TypeRegistry
{
    // Classes inside others may share a bare name; what is asked for then tells them apart.
    private static readonly Dictionary<string, Type[]> types = new(StringComparer.Ordinal);
    private static readonly HashSet<Assembly> assemblies = new();
    private static readonly List<Type> startups = new();

    static TypeRegistry() => AddAssembly(typeof(TypeRegistry).Assembly);

    /// <summary>Registers every class of an assembly that data may name.</summary>
    public static void AddAssembly(Assembly assembly)
    {
        if (!assemblies.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.ContainsGenericParameters)
                continue;
            if (type.IsSubclassOf(typeof(Startup)))
                startups.Add(type);
            else if (MayBeNamed(type))
                types[type.Name] = types.TryGetValue(type.Name, out var others) ? [.. others, type] : [type];
        }
    }

    /// <summary>Registers one class, in place of all others of that name.</summary>
    public static void Add<T>() where T : class => types[typeof(T).Name] = [typeof(T)];

    /// <summary>The one registered class of this name that is a <typeparamref name="T"/>, or null.</summary>
    public static Type? Find<T>(string className) where T : class => Find(className, typeof(T));

    internal static Type? Find(string className, Type wanted)
    {
        Type? found = null;
        foreach (var type in types.GetValueOrDefault(className, []))
        {
            if (!type.IsAssignableTo(wanted))
                continue;
            if (found is not null)
                return null;
            found = type;
        }

        return found;
    }

    /// <summary>What to say when <see cref="Find{T}"/> gives null.</summary>
    internal static string ExplainMissing<T>(string className) where T : class =>
        Array.Exists(types.GetValueOrDefault(className, []), static type => type.IsAssignableTo(typeof(T)))
            ? $"more than one {typeof(T).Name} class is named \"{className}\""
            : $"no {typeof(T).Name} class named \"{className}\" is registered";

    public static Component CreateComponent(string className) => (Component)Create(Require<Component>(className));

    public static DataAsset CreateDataAsset(string className) => (DataAsset)Create(Require<DataAsset>(className));

    /// <summary>Makes the one registered class of this name that is a <typeparamref name="T"/>; null when there is none.</summary>
    public static T? TryCreate<T>(string className) where T : class => Find<T>(className) is { } type ? (T)Create(type) : null;

    internal static Startup[] CreateStartups() => startups.ConvertAll(static type => (Startup)Create(type)).ToArray();

    internal static object Create(Type type)
    {
        try
        {
            return Activator.CreateInstance(type, true)!;
        }
        catch (TargetInvocationException error) when (error.InnerException is not null)
        {
            throw new InvalidOperationException($"{type.Name} could not be created: {error.InnerException.Message}", error.InnerException);
        }
    }

    private static Type Require<T>(string className) where T : class =>
        Find<T>(className) ?? throw new InvalidOperationException($"Cannot create it: {ExplainMissing<T>(className)}.");

    private static bool MayBeNamed(Type type) =>
        type.IsSubclassOf(typeof(EngineObject))
            ? (type.IsSubclassOf(typeof(Component)) && !type.IsAssignableTo(typeof(Transform))) || type.IsSubclassOf(typeof(DataAsset))
            : type.IsClass && type.IsDefined(typeof(AuthoredAttribute), true);
}
