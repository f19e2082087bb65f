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
    private static readonly Dictionary<string, Type> types = new(StringComparer.Ordinal);
    private static readonly HashSet<string> ambiguous = new(StringComparer.Ordinal);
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
                Register(type);
        }
    }

    /// <summary>Registers one class, in place of another one of that name.</summary>
    public static void Add<T>() where T : class
    {
        ambiguous.Remove(typeof(T).Name);
        types[typeof(T).Name] = typeof(T);
    }

    /// <summary>The registered class of this name that is a <typeparamref name="T"/>, or null.</summary>
    public static Type? Find<T>(string className) where T : class => Find(className, typeof(T));

    internal static Type? Find(string className, Type wanted) =>
        types.TryGetValue(className, out var type) && type.IsAssignableTo(wanted) ? type : null;

    public static Component CreateComponent(string className) => (Component)Create(Require<Component>(className));

    public static DataAsset CreateDataAsset(string className) => (DataAsset)Create(Require<DataAsset>(className));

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

    private static Type Require<T>(string className) where T : class
    {
        if (ambiguous.Contains(className))
            throw new InvalidOperationException($"More than one registered class is named \"{className}\".");
        return Find<T>(className) ?? throw new InvalidOperationException($"No {typeof(T).Name} class named \"{className}\" is registered.");
    }

    private static bool MayBeNamed(Type type) =>
        type.IsSubclassOf(typeof(EngineObject))
            ? (type.IsSubclassOf(typeof(Component)) && !type.IsAssignableTo(typeof(Transform))) || type.IsSubclassOf(typeof(DataAsset))
            : type.IsClass && type.IsDefined(typeof(AuthoredAttribute), true);

    private static void Register(Type type)
    {
        if (!ambiguous.Contains(type.Name) && types.TryAdd(type.Name, type))
            return;
        types.Remove(type.Name);
        ambiguous.Add(type.Name);
    }
}
