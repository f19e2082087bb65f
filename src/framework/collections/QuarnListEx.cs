using System;
using System.Numerics;

namespace Quarn.Collections;

/// <summary>
/// Questions to a list, asked of the live list element by element. The forms with <c>p1</c> hand that value on to the
/// function, which then needs to capture nothing.
/// </summary>
public static class QuarnListEx
{
    public static bool All<T>(this List<T> list, Func<T, bool> predicate) => list.All(Ask, predicate);

    public static bool All<T, P>(this List<T> list, Func<T, P, bool> predicate, P p1)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (!predicate(list.datas[i], p1))
                return false;
        }

        return true;
    }

    public static bool Any<T>(this List<T> list, Func<T, bool> predicate) => list.Any(Ask, predicate);

    public static bool Any<T, P>(this List<T> list, Func<T, P, bool> predicate, P p1) => IndexWhere(list, predicate, p1) >= 0;

    public static bool Contains<T>(this List<T> list, T value) => Array.IndexOf(list.datas, value, 0, list.Count) >= 0;

    /// <summary>The comparer gets each element and the value.</summary>
    public static bool Contains<T, V>(this List<T> list, V value, Func<T, V, bool> comparer) => list.Any(comparer, value);

    public static int Count<T>(this List<T> list, Func<T, bool> selector) => list.Count(Ask, selector);

    public static int Count<T, P>(this List<T> list, Func<T, P, bool> selector, P p1)
    {
        int found = 0;
        for (int i = 0; i < list.Count; i++)
        {
            if (selector(list.datas[i], p1))
                found++;
        }

        return found;
    }

    /// <summary>The first match, or the default value.</summary>
    public static T? Find<T>(this List<T> list, Func<T, bool> predicate) => list.Find(Ask, predicate);

    public static T? Find<T, P>(this List<T> list, Func<T, P, bool> predicate, P p1)
    {
        int found = IndexWhere(list, predicate, p1);
        return found < 0 ? default : list.datas[found];
    }

    /// <summary>The last match, or the default value.</summary>
    public static T? FindLast<T>(this List<T> list, Func<T, bool> predicate) => list.FindLast(Ask, predicate);

    public static T? FindLast<T, P>(this List<T> list, Func<T, P, bool> predicate, P p1)
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            var element = list.datas[i];
            if (predicate(element, p1))
                return element;
        }

        return default;
    }

    public static void Reverse<T>(this List<T> list) => Array.Reverse(list.datas, 0, list.Count);

    /// <summary>Sorts in place; elements that compare equal keep their order.</summary>
    public static void Sort<T>(this List<T> list, Comparison<T> comparison) =>
        MergeSort.Sort(list.AsSpan(), comparison);

    /// <summary>Adds up in the selector's own type; integers wrap.</summary>
    public static N Sum<T, N>(this List<T> list, Func<T, N> selector) where N : INumber<N>
    {
        var sum = N.Zero;
        for (int i = 0; i < list.Count; i++)
            sum += selector(list.datas[i]);
        return sum;
    }

    private static bool Ask<T>(T element, Func<T, bool> predicate) => predicate(element);

    private static int IndexWhere<T, P>(List<T> list, Func<T, P, bool> predicate, P p1)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (predicate(list.datas[i], p1))
                return i;
        }

        return -1;
    }
}
