using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>A sound that comes from a place, and follows its master if it has one.</summary>
public class SoundObject : SoundPlayer
{
    private Vector3 position;
    private Quaternion rotation;
    private Transform? master;
    private bool isMasterNull;

    public SoundObject(SceneObject? sceneObject = null)
    {
        this.sceneObject = sceneObject;
    }

    /// <summary>An object of its own, if the controller needs one.</summary>
    public SceneObject? sceneObject { get; }

    public Transform? transform => sceneObject != null ? sceneObject.Transform : null;

    public static SoundObject Create()
    {
        var created = controller.CreateSoundObject();
        created.source = controller.CreateSource3D(created.sceneObject);
        return created;
    }

    /// <inheritdoc cref="SoundPlayer.Initialize"/>
    public bool Initialize(
        SoundManagerBase.Type type, Transform? master, object clip, float volume, bool loop, int single_id, int priority,
        OnPlayEnd? end_callback)
    {
        if (!Prepare(clip, end_callback))
            return false;
        if (sceneObject != null)
            sceneObject.SetActive(true);
        this.master = master;
        isMasterNull = master == null;

        // Nothing is near this place, so that the first one is always sent.
        position = new Vector3(float.MaxValue);
        rotation = default;
        if (master != null)
            SetPositionAndRotation(master.Position, master.Rotation);
        else
            SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        if (SoundManagerBase.isValid)
            controller.SetDistance(source, SoundManagerBase.instance.minDistance, SoundManagerBase.instance.maxDistance);
        Begin(type, clip, volume, loop, single_id, priority);
        return true;
    }

    public void SetPosition(Vector3 position)
    {
        if (IsNear(position))
            return;
        this.position = position;
        controller.SetPosition(source, transform, position);
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        if (IsNear(position) && Quaternion.Dot(this.rotation, rotation) > 0.999999f)
            return;
        this.position = position;
        this.rotation = rotation;
        controller.SetPositionAndRotation(source, transform, position, rotation);
    }

    public override void OnUpdate()
    {
        int played = generation;
        base.OnUpdate();
        if (isMasterNull || played != generation)
            return;
        if (master != null)
            SetPositionAndRotation(master.Position, master.Rotation);
        else if (!isStop)
            Stop();
    }

    public override void End()
    {
        if (sceneObject != null)
            sceneObject.SetActive(false);
        base.End();
    }

    private bool IsNear(Vector3 place) => Vector3.DistanceSquared(position, place) < 9.9999994e-11f;
}
