/*
 * Extends strings and collections with short checks that forward to the library or read a stored
 * count, so nothing is enumerated.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Quarn.Collections;

/// <summary>Ordinal text tests, and tests for emptiness that accept null.</summary>
public static class QuarnExtention
{
    /// <summary>
    /// The static call accepts null on either side; two nulls are equal.
    /// </summary>
    public static bool Equals_Fast(this string a, string b) => string.Equals(a, b);

    /// <summary>
    /// Unlike the equality test, this throws when either text is null.
    /// </summary>
    public static bool StartsWith_Fast(this string a, string b) => a.StartsWith(b, StringComparison.Ordinal);

    public static bool EndsWith_Fast(this string a, string b) => a.EndsWith(b, StringComparison.Ordinal);

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? o) => string.IsNullOrEmpty(o);

    /// <summary>
    /// This list implements only IEnumerable, so the overload for IReadOnlyCollection would not
    /// accept it.
    /// </summary>
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this List<T>? o) => o is null || o.Count == 0;

    public static bool IsNullOrEmpty<K, V>([NotNullWhen(false)] this Dictionary<K, V>? o) => o is null || o.list.Count == 0;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? o) => o is null || o.Count == 0;

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? o) => o is null || o.Length == 0;

    /// <summary>
    /// Length spans all dimensions, so a 0 by 5 array counts as empty.
    /// </summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] this Array? o) => o is null || o.Length == 0;

    /// <summary>The first element, or the default value of an array that is null or empty.</summary>
    public static T? GetTopSafe<T>(this T[]? o) => o is null || o.Length == 0 ? default : o[0];
}
