using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

[Flags]
internal enum PlaceParts : byte
{
    None = 0,
    Position = 1,
    Rotation = 2,
    Scale = 4,
}

/// <summary>
/// The place of an object in its parent's space: x right, y up, z away from the viewer.
/// Euler angles are degrees and turn about z, then x, then y.
/// </summary>
public class Transform : Component
{
    internal Scene? scene;

    /// <summary>The canvas on this object, and what it draws for this object.</summary>
    internal Canvas? canvas;
    internal CanvasRenderer? drawn;

    // Most transforms have no children, and share one empty list.
    private static readonly List<Transform> none = new();

    private List<Transform> children = none;
    private Transform? parent;
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 localToWorld = Matrix4x4.Identity;
    private bool worldIsStale;

    /// <summary>Grows with every change of place anywhere.</summary>
    internal static int Moves { get; private set; }

    public Transform? Parent => parent;

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.parent is { } above)
                at = above;
            return at;
        }
    }

    /// <summary>
    /// Destroyed children do not count from the call of Destroy on; whoever destroys some in a loop goes from the last to the first.
    /// </summary>
    public int ChildCount => children.Count;

    /// <summary>Grows with every change of place, so that others can tell whether they are up to date.</summary>
    public int Version { get; private set; }

    [Authored]
    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MarkMoved();
        }
    }

    [Authored]
    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkMoved();
        }
    }

    [Authored]
    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => Euler.FromRotation(localRotation);
        set => LocalRotation = Euler.ToRotation(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get => parent is null ? localRotation : Quaternion.Normalize(parent.Rotation * localRotation);
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value);
    }

    public Vector3 EulerAngles
    {
        get => Euler.FromRotation(Rotation);
        set => Rotation = Euler.ToRotation(value);
    }

    /// <summary>The scale of this and everything above; exact as long as nothing in between is skewed.</summary>
    public Vector3 WorldScale => parent is null ? localScale : parent.WorldScale * localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>For row vectors: a point times this matrix is the point in the world.</summary>
    public Matrix4x4 LocalToWorld => World;

    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public int SiblingIndex
    {
        get => parent is not null ? parent.children.IndexOf(this) : scene?.IndexOf(SceneObject) ?? 0;
        set
        {
            if (parent is not null)
            {
                parent.children.Remove(this);
                parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
                parent.OnChildrenChanged();
            }
            else
            {
                scene?.Move(SceneObject, value);
            }
        }
    }

    public Transform GetChild(int index) => children[index];

    /// <summary>The first child with this name, or the object at the path "a/b" below this one; inactive ones too.</summary>
    public Transform? Find(string path) => FindBelow(path, false);

    /// <summary>Moves this below another transform, or to the root of its scene, keeping its world place or its local values.</summary>
    public void SetParent(Transform? newParent, bool keepWorldPlace = true)
    {
        if (newParent == null)
            newParent = null;
        if (life != Life.Alive || ReferenceEquals(newParent, parent))
            return;
        if (newParent is not null && newParent.IsChildOf(this))
            throw new InvalidOperationException($"{SceneObject.Path} cannot be moved below itself.");
        if (newParent is not null && newParent.SceneObject.IsTemplate != SceneObject.IsTemplate)
            throw new InvalidOperationException($"{SceneObject.Path} cannot move between a scene and a template; instantiate it.");

        var place = LocalToWorld;
        var home = Root.scene;
        LeaveSiblings();
        Forget();
        if (newParent is not null)
            newParent.Adopt(this);
        else
            home?.Add(SceneObject);
        OnPlaced();
        if (keepWorldPlace)
            KeepPlace(place);
        SceneObject.RefreshActivity();
        SceneObject.CallHookDeep(Hook.ParentChanged);
    }

    public bool IsChildOf(Transform other)
    {
        for (var at = this; at is not null; at = at.parent)
        {
            if (ReferenceEquals(at, other))
                return true;
        }

        return false;
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    public Vector3 TransformDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 InverseTransformDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    public void LookAt(Vector3 target) => LookAt(target, Vector3.UnitY);

    public void LookAt(Vector3 target, Vector3 up)
    {
        var direction = target - Position;
        if (direction.LengthSquared() > 1e-12f)
            Rotation = Euler.Looking(direction, up);
    }

    public void Rotate(Vector3 eulerAngles) => LocalRotation = Quaternion.Normalize(localRotation * Euler.ToRotation(eulerAngles));

    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (worldIsStale)
                UpdateWorld();
            return ref localToWorld;
        }
    }

    internal override bool Doom()
    {
        Log.Error($"{SceneObject.Path}: a transform goes only with its object.");
        return false;
    }

    /// <summary>Takes a loose transform in as the last child, without any hook.</summary>
    internal void Adopt(Transform child)
    {
        child.parent = this;
        if (ReferenceEquals(children, none))
            children = new List<Transform>();
        children.Add(child);
        child.MarkMoved();
        OnChildrenChanged();
    }

    /// <summary>
    /// Sets several parts of the local place at once. What clips move often stands still, and then nothing below it is touched.
    /// </summary>
    internal void SetLocalPlace(PlaceParts parts, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        bool isTurned = (parts & PlaceParts.Rotation) != 0 && rotation != localRotation;
        if (isTurned)
            localRotation = rotation;
        bool isScaled = (parts & PlaceParts.Scale) != 0 && scale != localScale;
        if (isScaled)
            localScale = scale;
        if ((parts & PlaceParts.Position) != 0 && position != LocalPosition)
            LocalPosition = position;
        else if (isTurned || isScaled)
            MarkMoved();
    }

    /// <summary>No longer counts among the children or roots, but still knows its place.</summary>
    internal void LeaveSiblings()
    {
        if (parent is not null)
        {
            parent.children.Remove(this);
            parent.OnChildrenChanged();
        }
        else
        {
            scene?.Remove(SceneObject);
        }
    }

    /// <summary>Forgets the parent or the scene.</summary>
    internal void Forget()
    {
        parent = null;
        scene = null;
    }

    /// <summary>The object at the path, this one being the first step, or the first such one below.</summary>
    internal Transform? FindActive(ReadOnlySpan<char> path)
    {
        if (!SceneObject.ActiveInScene)
            return null;
        int slash = path.IndexOf('/');
        if (slash < 0 ? path.SequenceEqual(Name) : path[..slash].SequenceEqual(Name))
        {
            var found = slash < 0 ? this : FindBelow(path[(slash + 1)..], true);
            if (found is not null)
                return found;
        }

        foreach (var child in children)
        {
            if (child.FindActive(path) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Takes over the local place of another transform of the same kind, in a tree that does not live yet.</summary>
    internal virtual void CopyPlace(Transform from)
    {
        localPosition = from.localPosition;
        localRotation = from.localRotation;
        localScale = from.localScale;
        worldIsStale = true;
    }

    /// <summary>The set of children, or their order, has changed.</summary>
    internal virtual void OnChildrenChanged() => Canvas.MarkOrderStale(this);

    /// <summary>The parent has changed while the local values are kept.</summary>
    internal virtual void OnPlaced()
    {
    }

    /// <summary>Sets the local position as it is, without what a rectangle derives from it.</summary>
    private protected void PlaceAt(Vector3 position)
    {
        if (localPosition == position)
            return;
        localPosition = position;
        MarkMoved();
    }

    private protected void MarkMoved()
    {
        Version++;
        Moves++;
        if (worldIsStale)
            return;
        worldIsStale = true;
        drawn?.Mark();
        for (int i = 0; i < children.Count; i++)
            children[i].MarkMoved();
    }

    private Transform? FindBelow(ReadOnlySpan<char> path, bool activeOnly)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (!name.SequenceEqual(child.Name) || (activeOnly && !child.SceneObject.ActiveInScene))
                continue;
            var found = slash < 0 ? child : child.FindBelow(path[(slash + 1)..], activeOnly);
            if (found is not null)
                return found;
        }

        return null;
    }

    private void UpdateWorld()
    {
        worldIsStale = false;
        if (parent is null)
        {
            localToWorld = LocalMatrix();
            return;
        }

        ref readonly var above = ref parent.World;
        if (localRotation != Quaternion.Identity)
        {
            localToWorld = LocalMatrix() * above;
            return;
        }

        // Most things are not turned against their parent, and canvases move thousands of them in a frame.
        localToWorld.X = above.X * localScale.X;
        localToWorld.Y = above.Y * localScale.Y;
        localToWorld.Z = above.Z * localScale.Z;
        localToWorld.W = above.X * localPosition.X + above.Y * localPosition.Y + above.Z * localPosition.Z + above.W;
    }

    private Matrix4x4 LocalMatrix()
    {
        var matrix = Matrix4x4.CreateFromQuaternion(localRotation);
        matrix.X *= localScale.X;
        matrix.Y *= localScale.Y;
        matrix.Z *= localScale.Z;
        matrix.W = new Vector4(localPosition, 1f);
        return matrix;
    }

    private void KeepPlace(Matrix4x4 place)
    {
        var local = parent is null ? place : place * parent.WorldToLocal;
        if (!Matrix4x4.Decompose(local, out var scale, out var rotation, out var position))
        {
            LocalPosition = local.Translation;
            return;
        }

        localScale = scale;
        localRotation = rotation;
        LocalPosition = position;
    }
}
