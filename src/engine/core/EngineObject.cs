using System;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Engine;

/// <summary>
/// Everything that can be held, destroyed and found: scene objects, their components, and assets.
/// A destroyed object equals null; for variables typed as an interface, <c>object</c> or <c>T</c> ask <see cref="Exists"/>.
/// </summary>
public abstract class EngineObject
{
    private static int lastInstanceId;

    internal Life life;

    /// <summary>While this object is being copied: its copy.</summary>
    internal EngineObject? twin;

    protected EngineObject()
    {
        InstanceId = Interlocked.Increment(ref lastInstanceId);
    }

    public virtual string Name { get; set; } = "";

    /// <summary>Unique in a run and never used again.</summary>
    public int InstanceId { get; }

    internal bool IsGone => life is Life.Doomed or Life.Dead;

    public static bool operator ==(EngineObject? left, EngineObject? right)
    {
        if (ReferenceEquals(left, right))
            return true;
        return (left is null || left.IsGone) && (right is null || right.IsGone);
    }

    public static bool operator !=(EngineObject? left, EngineObject? right) => !(left == right);

    /// <summary>Whether a reference of any type leads to something that has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] object? value) =>
        value is EngineObject held ? !held.IsGone : value is not null;

    /// <summary>
    /// From this call on the object and all below it equal null; their last hooks come at the end of the frame.
    /// A delay counts game time.
    /// </summary>
    public static void Destroy(EngineObject? target, float delay = 0f)
    {
        if (target == null)
            return;
        if (delay > 0f)
            Graveyard.DestroyLater(target, delay);
        else if (target.Doom())
            Graveyard.Add(target);
    }

    /// <summary>Destroys at once, hooks included.</summary>
    public static void DestroyNow(EngineObject? target)
    {
        if (target != null && target.Doom())
            target.Bury();
    }

    /// <summary>
    /// Copies a template, a live object, a component (its whole object; the copy's component is given) or an asset.
    /// The copy has the present values of the authored fields; all else starts as in a new object.
    /// </summary>
    public static T Instantiate<T>(T original, Transform? parent = null) where T : EngineObject =>
        Copier.Copy(original, parent);

    /// <summary>
    /// Reads pictures again that were dropped to spare memory, beside the frames; the next use would have to wait for them.
    /// True when nothing is left to wait for.
    /// </summary>
    public virtual bool Restore() => true;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Marks this, and all that goes with it, as destroyed. False when it was already, or cannot be.</summary>
    internal virtual bool Doom()
    {
        if (life != Life.Alive)
            return false;
        life = Life.Doomed;
        Drawing.MarkStale();
        return true;
    }

    /// <summary>Says the last farewell: an asset frees what it holds, objects and components call their hooks.</summary>
    internal virtual void Bury()
    {
        life = Life.Dead;
        Release();
    }

    /// <summary>Makes a new asset like this one. Only assets that can be copied override it.</summary>
    internal virtual EngineObject CopyAsset() => throw new NotSupportedException($"{this} cannot be copied.");

    internal void Release()
    {
        try
        {
            OnReleased();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    /// <summary>An asset frees here what it holds outside of managed memory.</summary>
    protected virtual void OnReleased()
    {
    }

    internal enum Life : byte
    {
        Alive,

        /// <summary>Destroyed by a call; the last hooks are still to come.</summary>
        Doomed,

        /// <summary>Inside its last hooks, where it counts as existing.</summary>
        Leaving,
        Dead,
    }
}
