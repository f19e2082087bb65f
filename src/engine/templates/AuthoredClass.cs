using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// The authored fields of one class: its public fields and what is marked <see cref="AuthoredAttribute"/>,
/// those of base classes first.
/// </summary>
internal sealed class AuthoredClass
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredClass> known = new();

    // Compiling a copier takes longer than the few copies that most classes ever see.
    private const int WorthCompiling = 50;

    private readonly Dictionary<string, AuthoredField> byName = new(StringComparer.Ordinal);
    private Action<object, object>? copy;
    private int copies;

    private AuthoredClass(Type type)
    {
        Type = type;
        AddFields(type);
        Fields = [.. byName.Values];
    }

    internal Type Type { get; }

    internal AuthoredField[] Fields { get; }

    /// <summary>Always the same one, also for several threads at once: its fields are told apart by reference.</summary>
    internal static AuthoredClass Of(Type type) => known.GetOrAdd(type, static type => new AuthoredClass(type));

    internal AuthoredField? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>
    /// Gives <paramref name="to"/> the values of <paramref name="from"/>: records and lists by value, and for objects
    /// that are being copied their copies.
    /// </summary>
    internal void Copy(object from, object to)
    {
        if (copies <= WorthCompiling && copies++ is 0 or WorthCompiling)
            copy = DescribeCopy().Compile(copies <= WorthCompiling);
        copy!(from, to);
    }

    /// <summary>For a structure: a function that gives a copy with lists, records and references of its own.</summary>
    internal Func<T, T> CompileCopier<T>()
    {
        var from = Expression.Parameter(typeof(T));
        var copy = Expression.Variable(typeof(T));
        bool holdsOtherThings = Type.IsDefined(typeof(AuthoredAttribute), false);
        var steps = new List<Expression> { Expression.Assign(copy, holdsOtherThings ? Expression.Default(Type) : from) };
        foreach (var field in Fields)
        {
            if (holdsOtherThings || field.Kind != AuthoredKind.Plain)
                steps.Add(CopyField(field, from, copy));
        }

        steps.Add(copy);
        return Expression.Lambda<Func<T, T>>(Expression.Block([copy], steps), from).Compile();
    }

    private void AddFields(Type type)
    {
        if (type.BaseType is { } below && below != typeof(object) && below != typeof(ValueType))
            AddFields(below);
        foreach (var field in type.GetFields(Declared))
        {
            if (!field.IsInitOnly && IsAuthored(field, field.IsPublic))
                Add(new AuthoredField(field));
        }

        // Values have no state but what is authored, so their open properties are fields too.
        bool isValue = !type.IsAssignableTo(typeof(EngineObject));
        foreach (var property in type.GetProperties(Declared))
        {
            if (property.GetIndexParameters().Length == 0 && IsAuthored(property, isValue && property.SetMethod is { IsPublic: true }))
                Add(new AuthoredField(property));
        }
    }

    private static bool IsAuthored(MemberInfo member, bool isPublic)
    {
        bool marked = member.IsDefined(typeof(AuthoredAttribute), true);
        return marked || (isPublic && !member.IsDefined(typeof(NotAuthoredAttribute)));
    }

    private void Add(AuthoredField field)
    {
        if (field.Kind != AuthoredKind.None)
            byName[field.Name] = field;
        else if (field.Member.IsDefined(typeof(AuthoredAttribute), true))
            throw new InvalidOperationException($"{Type.Name}.{field.Name} is marked as authored, but a {field.Type.Name} cannot be.");
    }

    private Expression<Action<object, object>> DescribeCopy()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var typedFrom = Expression.Variable(Type);
        var typedTo = Expression.Variable(Type);
        var steps = new List<Expression>
        {
            Expression.Assign(typedFrom, Expression.Convert(from, Type)),
            Expression.Assign(typedTo, Expression.Convert(to, Type)),
        };
        foreach (var field in Fields)
            steps.Add(CopyField(field, typedFrom, typedTo));
        return Expression.Lambda<Action<object, object>>(Expression.Block([typedFrom, typedTo], steps), from, to);
    }

    private static BinaryExpression CopyField(AuthoredField field, Expression from, Expression to)
    {
        Expression value = Expression.MakeMemberAccess(from, field.Member);
        if (field.Kind != AuthoredKind.Plain)
            value = Expression.Call(typeof(Copier), MethodFor(field.Kind), [field.Type], value);
        return Expression.Assign(Expression.MakeMemberAccess(to, field.Member), value);
    }

    private static string MethodFor(AuthoredKind kind) =>
        kind == AuthoredKind.Reference ? nameof(Copier.CopyReference) : nameof(Copier.CopyValue);
}
