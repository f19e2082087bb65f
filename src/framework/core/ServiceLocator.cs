using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Quarn;

/// <summary>Holds the one answer to "who does <typeparamref name="T"/> here?".</summary>
public static class ServiceLocator<T>
{
    public static T? instance { get; private set; }

    [MemberNotNullWhen(true, nameof(instance))]
    public static bool isValid => !EqualityComparer<T>.Default.Equals(instance, default);

    public static void SetLocator(T? locator) => instance = locator;
}
