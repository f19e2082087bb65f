using Quarn.Collections;

namespace Quarn;

/// <summary>Every plain singleton, in the order of creation, so that a restart can delete them together.</summary>
public abstract class SingletonBase
{
    protected static readonly List<SingletonBase> instanceList = new();

    public static void DeleteAll()
    {
        SingletonBase[] registered = [.. instanceList];
        foreach (var singleton in registered)
            singleton.DeleteThis();
        instanceList.Clear();
    }

    public abstract void DeleteThis();

    protected abstract void OnSCreate();

    protected abstract void OnSDelete();
}

/// <summary>One object of its class, made and deleted on request; <typeparamref name="T"/> is the deriving class itself.</summary>
public abstract class Singleton<T> : SingletonBase where T : Singleton<T>, new()
{
    /// <summary>Null while <see cref="isValid"/> is false.</summary>
    public static T instance { get; private set; } = null!;

    public static bool isValid => instance is not null;

    public static void Create() => Create<T>();

    /// <summary>Makes the instance out of a subclass.</summary>
    public static void Create<U>() where U : T, new()
    {
        if (isValid)
            return;
        instance = new U();
        instanceList.Add(instance);
        instance.OnSCreate();
    }

    public static void Delete()
    {
        if (!isValid)
            return;
        instance.OnSDelete();
        instanceList.Remove(instance);
        instance = null!;
    }

    public override void DeleteThis() => Delete();

    protected override void OnSCreate()
    {
    }

    protected override void OnSDelete()
    {
    }
}
