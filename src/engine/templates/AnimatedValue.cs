/*
 * Binds a clip's target name to one number of a scene object or its components, then reads and
 * writes it as a float. Find does the costly part once: it picks the scene object's active state,
 * a value the component names itself, or a public field or property reached by compiled
 * expressions. The AnimatedValue it returns keeps its object and way of access, so later Get and
 * Set calls need no search by name. Set passes on to Write only what differs from Get.
 */
using System;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Lets clips move values by names that are no fields, such as the parameters of a model.</summary>
internal interface INamedValues
{
    /// <summary>Its number, or below 0.</summary>
    int FindValue(string name);

    /// <summary>
    /// Named keeps the index that FindValue gave and never asks again, so an index must go on
    /// meaning the same value.
    /// </summary>
    float GetValue(int index);

    void SetValue(int index, float value);
}

/// <summary>One number of an object that clips move.</summary>
internal abstract class AnimatedValue(EngineObject owner)
{
    /// <summary>
    /// Null is kept too, so a name that cannot be moved is examined only once for each class.
    /// </summary>
    private static readonly Dictionary<(Type Type, string Name), Accessor?> accessors = new();

    internal abstract float Get();

    /// <summary>Writing may cost much more than a look: whoever shows the value draws itself anew.</summary>
    internal void Set(float value)
    {
        // The comparison comes before any rounding: 2.7 given to an int that holds 2 is written on
        // each call, though it stays 2.
        if (owner != null && Get() != value)
            Write(value);
    }

    /// <summary>Finds it, or logs why it cannot be had.</summary>
    internal static AnimatedValue? Find(SceneObject owner, ValueTarget target)
    {
        if (target.Component.Length == 0 && target.Name == nameof(SceneObject.Active))
            return new Activity(owner);
        var type = TypeRegistry.Find<Component>(target.Component);
        var components = owner.Components;
        // An unknown type skips the loop and ends at the warning. A component of the right type
        // that lacks the name is passed over, so a later one may still match.
        for (int i = 0; i < components.Count && type is not null; i++)
        {
            var component = components[i];
            if (!type.IsInstanceOfType(component))
                continue;
            // The component's own names go before its fields and properties.
            if (component is INamedValues named && named.FindValue(target.Name) is >= 0 and var index)
                return new Named(component, named, index);
            // Looks at the component's actual class, so members that a subclass adds are found as
            // well.
            if (FindAccessor(component.GetType(), target.Name) is { } accessor)
                return new Member(component, accessor);
        }

        Log.Warning($"{owner.Path} has no {target.Component} with a \"{target.Name}\" that a clip could move.");
        return null;
    }

    /// <summary>Whether a class has a field or property of this name that clips can move.</summary>
    internal static bool CanMove(Type type, string name) => MakeAccessor(type, name) is not null;

    protected abstract void Write(float value);

    private static Accessor? FindAccessor(Type type, string name)
    {
        if (!accessors.TryGetValue((type, name), out var accessor))
            accessors[(type, name)] = accessor = MakeAccessor(type, name);
        return accessor;
    }

    /// <summary>Compiles access to a field or property, or to a number inside of one: "Color.A".</summary>
    private static Accessor? MakeAccessor(Type type, string name)
    {
        // The type has to be a kind of Component, or the conversion below throws.
        var component = Expression.Parameter(typeof(Component));
        var number = Expression.Parameter(typeof(float));
        Expression owner = Expression.Convert(component, type);
        string[] steps = name.Split('.');
        if (steps.Length > 2 || FindMember(owner, steps[0]) is not { } member)
            return null;
        if (steps.Length == 1)
            return member.Type is var own && IsNumber(own)
                ? new Accessor(Reader(member), Writer(Expression.Assign(member, FromNumber(own)))) : null;
        // A property hands out a copy of its struct, and a change to that would be lost. For
        // "Color.A" the writer therefore copies Color, sets A in the copy and assigns the whole
        // back, which also runs the setter.
        var copy = Expression.Variable(member.Type);
        if (!member.Type.IsValueType || FindMember(copy, steps[1]) is not { } part || !IsNumber(part.Type))
            return null;
        return new Accessor(
            Reader(Expression.MakeMemberAccess(member, part.Member)),
            Writer(Expression.Block(
                [copy], Expression.Assign(copy, member), Expression.Assign(part, FromNumber(part.Type)), Expression.Assign(member, copy))));

        // Expressions have no conversion from bool to float, hence the choice between 1 and 0.
        Func<Component, float> Reader(Expression value) =>
            Expression.Lambda<Func<Component, float>>(value.Type == typeof(bool)
                ? Expression.Condition(value, Expression.Constant(1f), Expression.Constant(0f))
                : Expression.Convert(value, typeof(float)), component).Compile();

        Action<Component, float> Writer(Expression assignment) =>
            Expression.Lambda<Action<Component, float>>(Expression.Block(typeof(void), assignment), component, number).Compile();

        // Above 0.5 is true, exactly 0.5 is false; int and enum drop the fraction, so 2.9 becomes
        // 2.
        Expression FromNumber(Type wanted) => wanted == typeof(bool)
            ? Expression.GreaterThan(number, Expression.Constant(0.5f))
            : Expression.Convert(number, wanted);
    }

    private static bool IsNumber(Type type) => type == typeof(float) || type == typeof(int) || type == typeof(bool) || type.IsEnum;

    private static MemberExpression? FindMember(Expression owner, string name)
    {
        const BindingFlags Open = BindingFlags.Instance | BindingFlags.Public;
        // Both directions are needed, since Set reads before it writes.
        if (owner.Type.GetProperty(name, Open) is { CanRead: true, CanWrite: true } property)
            return Expression.Property(owner, property);
        return owner.Type.GetField(name, Open) is { IsInitOnly: false } field ? Expression.Field(owner, field) : null;
    }

    private sealed record Accessor(Func<Component, float> Read, Action<Component, float> Write);

    private sealed class Member(Component component, Accessor accessor) : AnimatedValue(component)
    {
        internal override float Get() => accessor.Read(component);

        protected override void Write(float value) => accessor.Write(component, value);
    }

    private sealed class Named(Component component, INamedValues values, int index) : AnimatedValue(component)
    {
        internal override float Get() => values.GetValue(index);

        protected override void Write(float value) => values.SetValue(index, value);
    }

    private sealed class Activity(SceneObject target) : AnimatedValue(target)
    {
        internal override float Get() => target.Active ? 1f : 0f;

        protected override void Write(float value) => target.SetActive(value > 0.5f);
    }
}
