/*
 * Moves the chain by Verlet integration: a bone stores its present and previous world positions,
 * and their difference serves as its speed. UpdateNodes walks from the first bone to the last,
 * because each is held at a fixed length from the point just found for the one before it.
 * Colliders correct that point, and only then does Pose write it to the transforms. Rest
 * directions, rotations and lengths are those that Setup measured.
 */
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>One step of a chain.</summary>
public partial class SwingerRoot
{
    public void UpdateNodes(float dt)
    {
        if (datas is null)
            return;
        // Pose turns the root along with the first bone; without this, each step would add its
        // turn to the last one's.
        if (enableRootSwing)
            root.LocalRotation = initRootLocalRot;
        // Taken once before the loop, so that all bones measure their rest against the root as it
        // was before Pose turned it.
        var toWorld = root.LocalToWorld;
        var rotation = root.Rotation;
        var push = TakeForce();
        var previous = Vector3.Transform(rootOffset, toWorld);
        var (ground, up) = (Vector3.Zero, Vector3.Zero);
        if (!enablePlaneCollider && planeCollider != null)
            planeCollider.GetParam(out ground, out up);

        for (int i = 0; i < datas.Count; i++)
        {
            ref var data = ref datas.datas[i];
            var rest = Vector3.TransformNormal(data.dir, toWorld);
            var place = data.pos + (push + stiffness * rest) * dt;
            // The difference already holds this step's pull: with pos 1, prev 0.9, a pull of 0.01
            // and drag 0.2, place goes from 1.01 to 1.01 + 0.8 * 0.11 = 1.098.
            place += (1f - drag) * (place - data.prev);
            Hold(ref place, previous, data.len);
            if (enablePlaneCollider)
                StayBeforeWalls(ref data, ref place, previous, rest, Vector3.Transform(normalizedPlaneNormal, rotation * data.rot));
            else
                StayOutside(ref place, previous, data.len, ground, up);
            (data.prev, data.pos) = (data.pos, place);
            Pose(i, rest, previous, rotation);
            previous = place;
        }
    }

    /// <summary>Keeps a bone's distance from the point before it.</summary>
    private static void Hold(ref Vector3 place, Vector3 previous, float length)
    {
        var way = place - previous;
        Math.Normalize(ref way);
        place = previous + way * length;
    }

    /// <summary>
    /// Clears triceForce as it reads it, so it may run only once a step, before the loop.
    /// </summary>
    private Vector3 TakeForce()
    {
        var sum = force + triceForce;
        triceForce = Vector3.Zero;
        if (enableGravity)
            sum += gravityForce;
        return enableWind ? sum + SwingerWind.windForce : sum;
    }

    private void StayOutside(ref Vector3 place, Vector3 previous, float length, Vector3 ground, Vector3 up)
    {
        float height = Vector3.Dot(place - ground, up);
        // A zero up means that there is no plane.
        if (up != Vector3.Zero && height <= scaledRadius)
        {
            place += up * (scaledRadius - height);
            Hold(ref place, previous, length);
        }

        foreach (var collider in colliders)
        {
            if (collider == null)
                continue;
            collider.UpdateParams();
            foreach (var sphere in collider.datas)
            {
                float reach = scaledRadius + sphere.scaledRaduis;
                foreach (var center in sphere.centers)
                {
                    var way = place - center;
                    if (way.LengthSquared() > reach * reach)
                        continue;
                    Math.Normalize(ref way);
                    place = center + way * reach;
                    Hold(ref place, previous, length);
                }
            }
        }
    }

    /// <summary>A push also ends the motion that the bone had.</summary>
    private void StayBeforeWalls(ref Data data, ref Vector3 place, Vector3 previous, Vector3 rest, Vector3 restNormal)
    {
        var normal = Vector3.Transform(restNormal, Euler.Between(rest, place - previous));
        foreach (var collider in colliders)
        {
            if (collider == null)
                continue;
            collider.UpdateParams();
            foreach (var sphere in collider.datas)
            {
                foreach (var center in sphere.centers)
                {
                    // Only the depth along the normal counts, not how far the sphere lies to the
                    // side. With radius 0.3 and distance 0.1 the bone goes back by 0.2.
                    float distance = Vector3.Dot(center - place, normal);
                    if (distance >= sphere.scaledRaduis)
                        continue;
                    float depth = sphere.scaledRaduis - distance;
                    if (Vector3.Dot(center - previous, place - previous) < 0f)
                        depth = -depth;
                    place -= normal * depth;
                    Hold(ref place, previous, data.len);
                    // UpdateNodes then copies pos to prev, so both are equal and the next step
                    // starts without speed.
                    data.pos = place;
                    normal = Vector3.Transform(restNormal, Euler.Between(rest, place - previous));
                }
            }
        }
    }

    /// <summary>Brings the bone to its new place and turns it, or the one before it, along.</summary>
    private void Pose(int index, Vector3 rest, Vector3 previous, Quaternion rotation)
    {
        ref readonly var data = ref datas!.datas[index];
        var turn = Euler.Between(rest, data.pos - previous);
        bool isFirst = index == 0;
        if (isFirst && enableRootSwing)
            root.Rotation = turn * rotation;
        if (adjustNodeRotation && !isFirst)
        {
            ref readonly var before = ref datas.datas[index - 1];
            if (before.transform != null)
                before.transform.Rotation = turn * rotation * before.rot;
        }

        if (data.transform == null)
            return;
        // Set after the turns above, because turning a parent carries this bone along.
        data.transform.Position = data.pos;
        // With adjustNodeRotation and three bones, the first turns itself until the second
        // overrides that, the third turns the second, and the last follows its own direction.
        if (!adjustNodeRotation || isFirst || index == datas.Count - 1)
            data.transform.Rotation = turn * rotation * data.rot;
    }
}
