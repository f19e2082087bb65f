using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>How the value of an authored field is written and copied.</summary>
internal enum AuthoredKind
{
    /// <summary>Not for templates: handles, events, pools and the like.</summary>
    None,

    /// <summary>Copied by assignment: numbers, texts, enumerations and structures of them.</summary>
    Plain,

    /// <summary>A scene object, a component or an asset.</summary>
    Reference,

    Array,

    /// <summary>A class that can be enumerated and has an <c>Add</c>.</summary>
    List,

    /// <summary>A class marked <see cref="AuthoredAttribute"/>, or a structure that holds references.</summary>
    Record,
}

internal static class AuthoredKinds
{
    private static readonly ConcurrentDictionary<Type, AuthoredKind> known = new();

    internal static AuthoredKind Of(Type type)
    {
        if (known.TryGetValue(type, out var kind))
            return kind;
        return known[type] = Find(type);
    }

    /// <summary>What an array or a list holds, or null for other types.</summary>
    internal static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetArrayRank() == 1 ? type.GetElementType() : null;
        if (type.IsAbstract || type.GetConstructor(Type.EmptyTypes) is null)
            return null;
        foreach (var face in type.GetInterfaces())
        {
            if (!face.IsGenericType || face.GetGenericTypeDefinition() != typeof(IEnumerable<>))
                continue;
            var element = face.GetGenericArguments()[0];
            if (type.GetMethod("Add", [element]) is not null)
                return element;
        }

        return null;
    }

    private static AuthoredKind Find(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string))
            return AuthoredKind.Plain;
        if (type.IsAssignableTo(typeof(EngineObject)))
            return AuthoredKind.Reference;
        if (type.IsDefined(typeof(AuthoredAttribute), true))
            return AuthoredKind.Record;
        if (type.IsAssignableTo(typeof(IEnumerable)))
        {
            if (ElementOf(type) is not { } element || Of(element) == AuthoredKind.None)
                return AuthoredKind.None;
            return type.IsArray ? AuthoredKind.Array : AuthoredKind.List;
        }

        return type.IsValueType && !type.IsByRefLike ? OfStructure(type) : AuthoredKind.None;
    }

    private static AuthoredKind OfStructure(Type type)
    {
        var kind = AuthoredKind.Plain;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (field.FieldType.IsPointer)
                return AuthoredKind.None;
            switch (Of(field.FieldType))
            {
                case AuthoredKind.None: return AuthoredKind.None;
                case AuthoredKind.Plain: break;
                default: kind = AuthoredKind.Record; break;
            }
        }

        return kind;
    }
}
