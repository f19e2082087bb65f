using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Gets to know who was hit.</summary>
public interface IEventColliderProcessor
{
    void OnHitEventCollider(int id, Collider hit, CapsuleCollider collider, Transform transform);
}

/// <summary>
/// Turns the hits of a motion into short-lived shapes before its owner, and reports what touches them in the next fixed step. The owner
/// hands on its steps and late frames.
/// </summary>
public class EventColliderProcessor
{
    private readonly List<ColliderHiter> colliders = new();
    private readonly List<ColliderHiter> collidersPool = new();
    private IEventColliderProcessor owner = null!;
    private Transform transform = null!;

    /// <param name="_owner">Gets the hits.</param>
    /// <param name="_transform">The shapes move with it.</param>
    public void Initialize(IEventColliderProcessor _owner, Transform _transform) => (owner, transform) = (_owner, _transform);

    /// <summary>The event's numbers are the middle of the shape, its radius and height, and three angles; its integer is the id.</summary>
    public Collider OnAnimEvent(ProceduralEventData.EventInfo info) => CreateCapsuleCollider(
        new Vector3(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2)),
        info.GetFloatParamSafe(3),
        info.GetFloatParamSafe(4),
        Euler.ToRotation(info.GetFloatParamSafe(5), info.GetFloatParamSafe(6), info.GetFloatParamSafe(7)),
        info.GetIntParamSafe(0));

    public CapsuleCollider CreateCapsuleCollider(Vector3 center, float radius, float height, Quaternion rotation, int id)
    {
        var hiter = collidersPool.PopFront();
        if (hiter == null)
            hiter = new SceneObject("EventColliderObject", transform).Add<ColliderHiter>();
        colliders.Add(hiter);
        hiter.Begin(owner, id);
        (hiter.Transform.LocalPosition, hiter.Transform.LocalRotation, hiter.Transform.LocalScale) = (center, rotation, Vector3.One);
        (hiter.Capsule.Radius, hiter.Capsule.Height) = (radius, height);
        hiter.SceneObject.SetActive(true);
        return hiter.Capsule;
    }

    /// <summary>What is there now is over after this step.</summary>
    public void OnFixedUpdate()
    {
        foreach (var hiter in colliders)
            hiter.IsOver = true;
    }

    public void OnLateUpdate()
    {
        for (int i = colliders.Count - 1; i >= 0; i--)
        {
            var hiter = colliders.datas[i];
            if (hiter != null && !hiter.IsOver)
                continue;
            colliders.RemoveAt(i);
            if (hiter == null)
                continue;
            hiter.SceneObject.SetActive(false);
            collidersPool.Add(hiter);
        }
    }

    /// <summary>One shape.</summary>
    private sealed class ColliderHiter : QuarnSceneBase
    {
        private IEventColliderProcessor owner = null!;
        private int id;

        internal bool IsOver { get; set; }

        internal CapsuleCollider Capsule { get; private set; } = null!;

        internal void Begin(IEventColliderProcessor owner, int id) => (this.owner, this.id, IsOver) = (owner, id, false);

        protected override void OnCreated()
        {
            Capsule = SceneObject.Add<CapsuleCollider>();
            Capsule.IsTrigger = true;
        }

        protected override void OnTriggerEntered(Collider other) => owner.OnHitEventCollider(id, other, Capsule, Transform);
    }
}
