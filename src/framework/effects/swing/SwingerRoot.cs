using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// Lets a chain of bones below this object swing: hair, ribbons, tails. Each bone is drawn to where it rests, moved by forces, held at its
/// distance from the one before it and kept out of colliders.
/// </summary>
[ExecutionOrder(UpdateOrder.Swing)]
public partial class SwingerRoot : QuarnSceneBase
{
    /// <summary>The longest step in seconds: after a pause a chain goes on gently.</summary>
    public const float deltaTimeLimit = 0.06666667f;

    /// <summary>From here on a vector is long enough to have a direction.</summary>
    private const float ShortestWay = 1e-5f;

    private const float SmallestSquare = 9.9999994e-11f;

    public static readonly Vector3 gravityForce = new(0f, -0.98f, 0f);

    private static readonly List<SwingerRoot> list = new();
    private static int allDisableFlags;

    /// <summary>Where the first bone hangs, in this object's space.</summary>
    public Vector3 rootOffset;

    /// <summary>How strongly bones are drawn to where they rest.</summary>
    public float stiffness = 0.5f;

    /// <summary>The share of its motion that a bone loses in every step.</summary>
    public float drag = 0.2f;

    /// <summary>How thick the bones are for colliders.</summary>
    public float radius = 0.5f;

    /// <summary>Unless it is zero, colliders are walls before which the bones stay: this way from each bone at rest.</summary>
    public Vector3 planeNormal;

    public Vector3 force;
    public bool enableGravity = true;
    public bool enableWind = true;

    /// <summary>Moves in fixed steps, with what clips move in physics.</summary>
    public bool fixedUpdate;

    public bool resetOnDisable = true;

    /// <summary>Turns this object with its first bone.</summary>
    public bool rootSwing;

    /// <summary>Points each bone to the next one.</summary>
    public bool adjustNodeRotation;

    /// <summary>From the first to the last; without any, the first child, its first child and so on.</summary>
    public Transform?[] nodes = [];

    public SwingerSphereCollider?[] colliders = [];
    public SwingerPlaneCollider? planeCollider;

    /// <summary>A push, which acts in the next step only.</summary>
    public Vector3 triceForce;

    private List<Data>? datas;
    private Transform root = null!;
    private Quaternion initRootLocalRot = Quaternion.Identity;
    private Vector3 normalizedPlaneNormal;
    private float scaledRadius;
    private bool isStarted;
    private bool enableRootSwing;
    private bool enablePlaneCollider;

    public static bool isAllDisable => allDisableFlags != 0;

    /// <summary>Stops all chains at rest until everyone who has stopped them lets them go.</summary>
    /// <param name="disable">Whether to stop them.</param>
    /// <param name="id">Who asks, from 0 to 31.</param>
    public static void SetAllDisable(bool disable, int id)
    {
        bool wasDisabled = isAllDisable;
        if (disable)
            allDisableFlags |= 1 << id;
        else
            allDisableFlags &= ~(1 << id);
        if (!wasDisabled && isAllDisable)
            ResetAllNodes();
    }

    public static void ResetAllNodes()
    {
        foreach (var chain in list)
            chain.ResetNodes();
    }

    /// <summary>Measures the chain as it stands now, which is how it rests.</summary>
    public void Setup()
    {
        if (datas is null)
            return;
        var toLocal = root.WorldToLocal;
        var rotation = root.Rotation;
        var previous = root.TransformPoint(rootOffset);
        foreach (ref var data in datas.AsSpan())
        {
            if (data.transform == null)
                continue;
            var place = data.transform.Position;
            var way = place - previous;
            data.initLocalPos = data.transform.LocalPosition;
            data.initLocalRot = data.transform.LocalRotation;
            data.rot = Quaternion.Inverse(rotation) * data.transform.Rotation;
            data.len = way.Length();
            data.dir = Vector3.TransformNormal(DirectionOf(way), toLocal);
            data.prev = data.pos = previous = place;
        }

        enableRootSwing = rootSwing && datas.Count > 0 && datas.datas[0].transform is { } first && ReferenceEquals(first.Parent, root);
        if (enableRootSwing)
            initRootLocalRot = root.LocalRotation;
        scaledRadius = radius * root.WorldScale.Z;
        enablePlaneCollider = planeNormal.LengthSquared() >= SmallestSquare && colliders.Length > 0;
        normalizedPlaneNormal = DirectionOf(planeNormal);
    }

    /// <summary>Puts every bone back to rest.</summary>
    public void ResetNodes()
    {
        if (!isStarted || datas is null)
            return;
        if (enableRootSwing)
            root.LocalRotation = initRootLocalRot;
        foreach (ref var data in datas.AsSpan())
        {
            if (data.transform == null)
                continue;
            data.transform.LocalPosition = data.initLocalPos;
            data.transform.LocalRotation = data.initLocalRot;
            data.prev = data.pos = data.transform.Position;
        }
    }

    internal static Vector3 DirectionOf(Vector3 way) => way.Length() is > ShortestWay and var length ? way / length : Vector3.Zero;

    protected override void OnCreated()
    {
        list.Add(this);
        root = Transform;
        datas = ObjectPool<List<Data>>.Get();
        foreach (var node in nodes)
            datas.Add(new Data { transform = node });
        for (var bone = root; nodes.Length == 0 && bone.ChildCount > 0;)
            datas.Add(new Data { transform = bone = bone.GetChild(0) });
    }

    protected override void OnStarted()
    {
        isStarted = true;
        Setup();
        ResetNodes();
    }

    protected override void OnFixedFrame()
    {
        if (fixedUpdate && !isAllDisable)
            UpdateNodes(Time.FixedDelta);
    }

    protected override void OnLateFrame()
    {
        if (!fixedUpdate && !isAllDisable)
            UpdateNodes(float.Min(Time.Delta, deltaTimeLimit));
    }

    protected override void OnDisabled()
    {
        if (resetOnDisable)
            ResetNodes();
    }

    protected override void OnDestroyed()
    {
        list.Remove(this);
        datas?.Clear();
        ObjectPool<List<Data>>.Release(ref datas);
    }

    /// <summary>A bone: how it rests, and where it is in the world now and was before the last step.</summary>
    private struct Data
    {
        public Transform? transform;
        public Vector3 initLocalPos;
        public Quaternion initLocalRot;

        /// <summary>As seen from the root.</summary>
        public Quaternion rot;

        /// <summary>From the point before it, as seen from the root.</summary>
        public Vector3 dir;
        public float len;
        public Vector3 prev;
        public Vector3 pos;
    }
}
