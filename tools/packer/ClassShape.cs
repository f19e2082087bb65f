using System;
using System.Collections.Concurrent;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>What templates may write in a class. As long as it stays the same, so does what was made of them.</summary>
internal static class ClassShape
{
    private static readonly ConcurrentDictionary<string, string> shapes = new(StringComparer.Ordinal);

    /// <summary>By which a later run finds the class again.</summary>
    internal static string NameOf(Type type) => $"{type.FullName}, {type.Assembly.GetName().Name}";

    /// <summary>The fields with their types, and the values of enumerations; nothing when the class has gone.</summary>
    internal static string Of(string name) => shapes.GetOrAdd(name, static key => Type.GetType(key) is { } type ? Describe(type) : "");

    private static string Describe(Type type)
    {
        var fields = AuthoredClass.Of(type).Fields.Select(static field => $"{field.Name}:{field.Kind}:{Describe(field.Type, "")}");
        return $"{CanBeNamed(type)} {string.Join(' ', fields)}";
    }

    private static string Describe(Type type, string suffix)
    {
        if (AuthoredKinds.ElementOf(type) is { } element && type != typeof(string))
            return Describe(element, suffix + "*");
        string values = type.IsEnum ? string.Join(',', Enum.GetNames(type).Zip(Enum.GetValuesAsUnderlyingType(type).Cast<object>())) : "";
        return type + suffix + values;
    }

    /// <summary>Another class of the same name may have taken it away.</summary>
    private static bool CanBeNamed(Type type) =>
        type.IsSubclassOf(typeof(Component)) ? TypeRegistry.Find<Component>(type.Name) == type
        : !type.IsSubclassOf(typeof(DataAsset)) || TypeRegistry.Find<DataAsset>(type.Name) == type;
}
