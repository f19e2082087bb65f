/*
 * Places the main camera once a frame from settings, the live view, and moves settings towards
 * nextSettings while a blend runs. OnLateFrame lets Lerp advance the blend, reads the view, adds
 * shake, offsets and the fitted field of view, and last hands the result to the other cameras if
 * tracing is on. Outside a blend the view is worked out afresh from settings and the old targets.
 * During one, settings holds the point and angles themselves, and target and target2 belong to the
 * goal. StartBlend reads nextSettings, so that has to be filled first.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Where the camera is in each frame: at its view, or on the way from one to the next.</summary>
public partial class StageCameraManager
{
    private const float WideAspect = 16f / 9f;

    /// <summary>With less than this left of the way, it is over.</summary>
    private const float SmallestRest = 1e-4f;

    private static readonly Quaternion halfTurn = Euler.ToRotation(0f, 180f, 0f);

    /// <summary>Where a blend leads.</summary>
    private readonly CameraSettings nextSettings = new();

    private Transform? target;
    private Transform? target2;
    private Transform? oldTarget;
    private Transform? oldTarget2;

    /// <summary>
    /// While set, GetView takes point, angles and field of view from settings as they stand,
    /// without asking targets or the animator.
    /// </summary>
    private bool isPlaying;
    private bool keepsPoint;
    /// <summary>
    /// The tween's value at the last step, from which Lerp works out how much of the remaining way
    /// to go now.
    /// </summary>
    private float oldLerp;

    /// <summary>After everyone has moved.</summary>
    protected override void OnLateFrame()
    {
        if (!RenderManager.isValid || !UISystemManager.isValid || mainCamera == null)
            return;
        // Lerp runs before GetView, which reads the settings it changes. UpdateShake adds the
        // frame's time to its count, so a second call in one frame would shorten the shake.
        Lerp();
        var view = GetView();
        var rotation = Euler.ToRotation(view.Angles);
        var (shakeOffset, shakeTurn) = UpdateShake();
        float aspect = mainCamera.Aspect;
        // Point, preset offset and aspect offset add up in world axes. Only distance and shake
        // turn with the camera, so it stands behind the point on its own line of sight and shakes
        // along its own up.
        var place = view.Point + settings.position + GetAspectOffset(aspect)
            + Vector3.Transform(new Vector3(0f, shakeOffset, -settings.distance), rotation);
        Place(mainCamera, MathF.Max(FitToPicture(view.FieldOfView, aspect), 1f), place, rotation * Euler.ToRotation(shakeTurn, 0f, 0f));
        if (traceUICameraEnable)
            PlaceOthers();
    }

    private static void Place(Camera? camera, float fieldOfView, Vector3 position, Quaternion rotation)
    {
        if (camera == null)
            return;
        camera.FieldOfView = fieldOfView;
        camera.Transform.Position = position;
        camera.Transform.Rotation = rotation;
    }

    /// <summary>
    /// A missing target fails its guard and falls through to the origin, as does a field without
    /// InGameManager.
    /// </summary>
    private static Vector3 GetPoint(CameraPointType type, Transform? t1, Transform? t2) => type switch
    {
        CameraPointType.Character when t1 != null => t1.Position,
        CameraPointType.Collabo when t1 != null && t2 != null => (t1.Position + t2.Position) * 0.5f,
        CameraPointType.PlayerField or CameraPointType.EnemyField when InGameManager.isValid =>
            InGameManager.instance.GetCellPosition(false, type == CameraPointType.PlayerField, 2, 1, 0f),
        _ => Vector3.Zero,
    };

    private static float GetYaw(CameraPointType type, Transform? t1, Transform? t2) => type switch
    {
        CameraPointType.Character when t1 != null => t1.EulerAngles.Y,
        CameraPointType.Collabo when t1 != null && t2 != null => (t1.EulerAngles.Y + t2.EulerAngles.Y) * 0.5f,
        CameraPointType.EnemyField => 180f,
        _ => 0f,
    };

    private void PlaceOthers()
    {
        // Read back from the main camera after it was placed, so the others get the shake and the
        // fitted field of view too.
        var (fieldOfView, position, rotation) = (mainCamera.FieldOfView, mainCamera.Transform.Position, mainCamera.Transform.Rotation);
        Place(uiCamera, fieldOfView, position, rotation);
        Place(uiEffectCamera, fieldOfView, position, rotation);
        if (UIManager.isValid && UIManager.instance is UIManager ui)
            Place(ui.skitCamera, fieldOfView, position, rotation);
        // charaCamera takes its near and far planes from uiCamera, so without that one it is left
        // as it is.
        if (uiCamera == null || !charaCamera.Enabled)
            return;
        Place(charaCamera, fieldOfView, position, rotation);
        (charaCamera.Near, charaCamera.Far) = (uiCamera.Near, uiCamera.Far);
    }

    /// <summary>What is seen at this moment.</summary>
    private View GetView() => isPlaying
        ? new View(settings.basePosition, new Vector3(settings.angleV, settings.angleH, settings.angleZ), settings.fieldOfView)
        : GetView(settings, oldTarget, oldTarget2);

    private View GetView(CameraSettings of, Transform? t1, Transform? t2)
    {
        // For a clip these angles are added to the animated ones, and so is the field of view: a z
        // scale of 40 and a preset value of 5 give 45 degrees.
        var angles = new Vector3(of.angleV, of.angleH, of.angleZ);
        return of.isAnime
            ? new View(
                animatorTransform.Position,
                Euler.FromRotation(animatorTransform.Rotation * halfTurn) + angles,
                animatorTransform.LocalScale.Z + of.fieldOfView)
            : new View(GetPoint(of.type, t1, t2), angles, of.fieldOfView);
    }

    /// <summary>Whether a view looks at whom the camera looks at already.</summary>
    private bool HasSamePoint(CameraSettings next, Transform? t1, Transform? t2) => next.type == settings.type && next.type switch
    {
        CameraPointType.Character => t1 != null && t1 == oldTarget,
        CameraPointType.Collabo => t1 != null && t2 != null && t1 == oldTarget && t2 == oldTarget2,
        _ => false,
    };

    private void StartBlend(View start, bool keepsPoint)
    {
        // Copy overwrites settings, so offset and distance are put aside and blend on from where
        // they are. Point, angles and field of view come from start. Whatever else Copy brings,
        // such as type and fovType, counts at once.
        var offset = settings.position;
        float distance = settings.distance;
        nextSettings.Copy(settings);
        (settings.position, settings.distance) = (offset, distance);
        (settings.basePosition, settings.fieldOfView) = (start.Point, start.FieldOfView);
        (settings.angleV, settings.angleH, settings.angleZ) = (start.Angles.X, start.Angles.Y, start.Angles.Z);
        this.keepsPoint = keepsPoint;
        isPlaying = true;
        oldLerp = 0f;
        tween.Play(0f, 1f, nextSettings.lerpTime, 0f, nextSettings.curves ?? Curves.easeInOut, OnComplete);
    }

    /// <summary>Goes on towards the next view, whose targets may move meanwhile.</summary>
    private void Lerp()
    {
        tween.Update();
        if (!tween.isPlaying)
            return;
        float now = tween.value;
        float rest = 1f - oldLerp;
        // The share of what is left, not of the whole way, so a moving goal is still met at 1. If
        // the tween goes 0, 0.5, 0.75, the shares are 0.5 and 0.25 / 0.5 = 0.5, and a value going
        // from 0 to 10 passes 5 and 7.5. Near the end the divisor would approach zero, so the rest
        // is taken whole.
        float share = MathF.Abs(rest) < SmallestRest ? 1f : (now - oldLerp) / rest;
        oldLerp = now;
        var goal = GetView(nextSettings, target, target2);
        settings.distance = float.Lerp(settings.distance, nextSettings.distance, share);
        settings.fieldOfView = float.Lerp(settings.fieldOfView, goal.FieldOfView, share);
        settings.angleV = LerpDegree(settings.angleV, goal.Angles.X, share);
        settings.angleH = LerpDegree(settings.angleH, goal.Angles.Y, share);
        settings.angleZ = LerpDegree(settings.angleZ, goal.Angles.Z, share);
        settings.position = Vector3.Lerp(settings.position, nextSettings.position, share);
        // With keepsPoint the point sits on its goal at once, since blending would trail behind a
        // moving target.
        settings.basePosition = keepsPoint ? goal.Point : Vector3.Lerp(settings.basePosition, goal.Point, share);
    }

    /// <summary>
    /// A plain Lerp from 350 to 10 would swing through 180, so the difference and the result go
    /// through Degrees.
    /// </summary>
    private static float LerpDegree(float from, float to, float share) => Degrees.ClampDegree(from + share * Degrees.SubDegree(to, from));

    private float FitToPicture(float fieldOfView, float aspect)
    {
        if (settings.fovType != FOVType.FitOut || aspect >= WideAspect)
            return fieldOfView;
        // Keeps the width seen at 16:9 by opening the angle on narrower pictures: 60 degrees at
        // 4:3 give tan 30 * 4/3 = 0.77, so about 75 degrees.
        float half = float.DegreesToRadians(fieldOfView) * 0.5f;
        return float.RadiansToDegrees(MathF.Atan(MathF.Tan(half) * WideAspect / aspect)) * 2f;
    }

    private Vector3 GetAspectOffset(float aspect)
    {
        var (min, max) = (settings.rateDiffMin, settings.rateDiffMax);
        if (min.targetRate == 0f || max.targetRate == 0f)
            return Vector3.Zero;
        // Equal rates would divide by zero and use the smaller end's offset instead. Rates of 1.5
        // and 2 with an aspect of 1.75 give the middle of both offsets; beyond either rate its
        // offset holds.
        float share = min.targetRate == max.targetRate ? 0f : (aspect - min.targetRate) / (max.targetRate - min.targetRate);
        return Vector3.Lerp(min.offset, max.offset, float.Clamp(share, 0f, 1f));
    }

    /// <param name="Point">What the camera looks at.</param>
    /// <param name="Angles">From where: down, around and aslant, in degrees.</param>
    /// <param name="FieldOfView">In degrees.</param>
    private readonly record struct View(Vector3 Point, Vector3 Angles, float FieldOfView);
}
