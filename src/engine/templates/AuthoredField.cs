/*
 * Puts a field or a property behind one Get and Set, so that a reader of templates need not tell
 * them apart; the constructor settles name, type and kind by reflection.
 */
using System;
using System.Reflection;

namespace Engine;

/// <summary>One field or property that templates set and copies take over.</summary>
internal sealed class AuthoredField
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    internal AuthoredField(MemberInfo member)
    {
        Member = member;
        Name = member.GetCustomAttribute<AuthoredAttribute>()?.Name ?? member.Name;
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Type = field?.FieldType ?? property!.PropertyType;
        Kind = AuthoredKinds.Of(Type);
    }

    internal MemberInfo Member { get; }

    internal string Name { get; }

    internal Type Type { get; }

    internal AuthoredKind Kind { get; }

    /// <summary>
    /// A structure comes out as a boxed copy, so changes to it reach the owner only through Set.
    /// </summary>
    internal object? Get(object owner) => field is not null ? field.GetValue(owner) : property!.GetValue(owner);

    internal void Set(object owner, object? value)
    {
        if (field is not null)
            field.SetValue(owner, value);
        else
            property!.SetValue(owner, value);
    }
}
