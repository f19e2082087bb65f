/*
 * Chooses, once for each type T, the delegate that copies its values, by the kind that
 * AuthoredKinds reports. Arrays and lists pass their elements on to the copier of the element
 * type, and records leave their fields to AuthoredClass. A reference to an engine object becomes
 * its twin if one is set at that moment, so twins must be in place before the values that refer to
 * them are copied.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>Copies the values of one authored type: lists and records anew, all else as it is.</summary>
internal static class ValueCopier<T>
{
    internal static readonly Func<T, T> Copy = Choose();

    private static Func<T, T> Choose()
    {
        switch (AuthoredKinds.Of(typeof(T)))
        {
            case AuthoredKind.Reference:
                return static value => value is EngineObject { twin: { } copy } ? (T)(object)copy : value;
            case AuthoredKind.Array:
                return Make(nameof(CopyArray), typeof(T).GetElementType()!);
            case AuthoredKind.List:
                return Make(nameof(CopyList), AuthoredKinds.ElementOf(typeof(T))!);
            // A struct gets a compiled copier, as CopyRecord would box it.
            case AuthoredKind.Record when typeof(T).IsValueType:
                return AuthoredClass.Of(typeof(T)).CompileCopier<T>();
            case AuthoredKind.Record:
                return CopyRecord;
            default:
                return static value => value;
        }
    }

    /// <summary>
    /// The element type is known only at run time. The lookup finds non-public static methods only,
    /// so the two it names must stay private.
    /// </summary>
    private static Func<T, T> Make(string method, Type element) =>
        typeof(ValueCopier<T>).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(element).CreateDelegate<Func<T, T>>();

    private static T CopyArray<TElement>(T value)
    {
        if (value is not TElement[] original)
            return value;
        // Plain elements need no copying of their own, so a shallow clone is enough.
        if (AuthoredKinds.Of(typeof(TElement)) == AuthoredKind.Plain)
            return (T)original.Clone();
        var copy = new TElement[original.Length];
        for (int i = 0; i < copy.Length; i++)
            copy[i] = ValueCopier<TElement>.Copy(original[i]);
        return (T)(object)copy;
    }

    private static T CopyList<TElement>(T value)
    {
        if (value is not IEnumerable<TElement> original)
            return value;
        var list = (T)TypeRegistry.Create(value.GetType());
        foreach (var element in original)
            ListAdder<TElement>.Add(list, ValueCopier<TElement>.Copy(element));
        return list;
    }

    private static T CopyRecord(T value)
    {
        if (value is null)
            return value;
        // Created from the value's own class, so a record of a class derived from T keeps that
        // class.
        var copy = TypeRegistry.Create(value.GetType());
        AuthoredClass.Of(value.GetType()).Copy(value, copy);
        return (T)copy;
    }

    private static class ListAdder<TElement>
    {
        /// <summary>
        /// An open delegate: the list itself is the first argument. It binds only to an Add that
        /// returns nothing.
        /// </summary>
        internal static readonly Action<T, TElement> Add =
            typeof(T).GetMethod("Add", [typeof(TElement)])!.CreateDelegate<Action<T, TElement>>();
    }
}
