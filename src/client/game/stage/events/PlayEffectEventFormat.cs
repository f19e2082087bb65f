/*
 * Turns timed events into effects in the scene and ends them again. The three play handlers find
 * the effect's name, in the event itself or through a template, create the effect, place it by the
 * event's flags and numbers, and only then activate it. Effects in the scene share Play and Place,
 * while those on a canvas take a shorter way. No state is kept here: a handler returns the effect
 * and says through is_loop whether it lasts, and the delete methods work on the list that the
 * caller passes.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight;

/// <summary>Carries out the timed events that play and end effects.</summary>
public static partial class PlayEffectEventFormat
{
    /// <summary>The first number of such an event. Without one there is only a position.</summary>
    [Flags]
    public enum Flags
    {
        /// <summary>The first three values are its place: seen from the node, or from the camera.</summary>
        Position = 1,

        /// <summary>The next three are its angles.</summary>
        Rotation = 2,

        /// <summary>The last three are its scale.</summary>
        Scale = 4,

        /// <summary>It ends by itself.</summary>
        OneShot = 8,

        /// <summary>It follows its node. Otherwise it stays where it began.</summary>
        Attach = 16,

        /// <summary>It plays on those whom its owner aims at.</summary>
        Target = 32,

        /// <summary>It plays before the camera.</summary>
        Camera = 64,

        /// <summary>It looks at its owner.</summary>
        RotateToOwner = 128,
    }

    /// <summary>Null when nothing plays. Whoever asked keeps a looping effect until it is deleted.</summary>
    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT(
        out bool is_loop,
        EventInfo event_info,
        Transform? xform,
        int layer,
        IPlayEffectEventFormat? format_interface,
        bool is_target_self,
        Transform? owner) =>
        Play(event_info.GetStringParamSafe(0), out is_loop, event_info, xform, layer, format_interface, is_target_self, owner);

    /// <summary>Plays an effect that the event names in the table of its data. Null when nothing plays.</summary>
    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT_OBJ(
        ProceduralEventData evend_data,
        out bool is_loop,
        EventInfo event_info,
        Transform? xform,
        int layer,
        IPlayEffectEventFormat? format_interface,
        bool is_target_self,
        Transform? owner) =>
        Play(GetTemplateName(event_info, evend_data), out is_loop, event_info, xform, layer, format_interface, is_target_self, owner);

    /// <summary>Plays an effect on a canvas, whose name the event gives. Null when nothing plays.</summary>
    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT2D(
        ProceduralEventData evend_data,
        out bool is_loop,
        EventInfo event_info,
        int layer,
        IPlayEffectEventFormat? format_interface,
        Transform? owner)
    {
        // Set first, so that each early return reports no loop along with null.
        is_loop = false;
        string? name = GetTemplateName(event_info, evend_data);
        if (name.IsNullOrEmpty() || !EffectManager.isValid || !UISystemManager.isValid)
            return null;
        // String 0 names the effect for PLAY_EFFECT, but here the name comes from the template and
        // string 1 picks the canvas.
        if (!UISystemManager.instance.canvasContainer.GetCanvasItem(event_info.GetStringParamSafe(1) ?? "", out var canvas))
            return null;
        var effect = EffectManager.instance.Create(name, canvas.transform, layer, -1, -1, true, true);
        if (effect == null)
            return null;
        // Only Position, Rotation, Scale and OneShot count on a canvas; the effect stays under it
        // whatever Attach says.
        var flags = GetFlags(event_info);
        if (flags.HasFlag(Flags.Position))
            effect.Transform.LocalPosition = GetVector(event_info, 0);
        SetRotationScale(event_info, flags, effect.Transform);
        is_loop = !flags.HasFlag(Flags.OneShot);
        // Comes last, so that place, angles and scale are set by the time the effect becomes
        // active.
        effect.SceneObject.SetActive(true);
        return effect;
    }

    public static void OnProceduralEvent_DELETE_EFFECT(EventInfo event_info, Lenient.List<EffectCtrl> list, bool is_immediate) =>
        DeleteEffect(list, event_info.GetStringParamSafe(0), is_immediate);

    /// <summary>Ends the first effect of that name. Without a name every one may play out its end.</summary>
    public static void DeleteEffect(Lenient.List<EffectCtrl>? list, string? name, bool is_immediate)
    {
        if (name.IsNullOrEmpty())
        {
            // Passes false whatever is_immediate says, so a nameless delete goes through Stop, not
            // Delete.
            DeleteEffects(list, false);
            return;
        }

        for (int i = 0; list is not null && i < list.Count; i++)
        {
            var effect = list.datas[i];
            // Entries whose effect is gone are skipped and stay in the list.
            if (effect == null || effect.Name != name)
                continue;
            // Taken out before it is ended. The indices shift here, which does no harm because the
            // loop is left right after.
            list.RemoveAt(i);
            End(effect, is_immediate);
            return;
        }
    }

    public static void DeleteEffects(Lenient.List<EffectCtrl>? list, bool is_immediate)
    {
        // Each pass takes one entry out, so the loop ends; End lets a null entry pass.
        while (list is { Count: > 0 })
            End(list.PopFront(), is_immediate);
    }

    private static void End(EffectCtrl? effect, bool is_immediate)
    {
        if (effect == null)
            return;
        if (is_immediate)
            effect.Delete();
        else
            effect.Stop();
    }

    private static EffectCtrl? Play(
        string? name,
        out bool is_loop,
        EventInfo event_info,
        Transform? xform,
        int layer,
        IPlayEffectEventFormat? nodes,
        bool is_target_self,
        Transform? owner)
    {
        is_loop = false;
        var flags = GetFlags(event_info);
        // Events for others do nothing when the target is the owner itself.
        if (name.IsNullOrEmpty() || !EffectManager.isValid || (flags.HasFlag(Flags.Target) && is_target_self))
            return null;

        // An effect on others has its own size, whatever theirs is.
        var scale = flags.HasFlag(Flags.Target) && xform != null ? xform.LocalScale : Vector3.One;
        // The node is brought to size one only while the effect is made and placed. Without
        // Attach, Place moves the effect out from under the node before the scale returns, so that
        // scale no longer reaches it.
        if (scale != Vector3.One)
            xform!.LocalScale = Vector3.One;
        try
        {
            var parent = FindNode(event_info, flags, xform, nodes);
            // A negative layer means that of the node; without a node it goes to Create unchanged.
            if (layer < 0 && parent != null)
                layer = parent.SceneObject.Layer;
            var effect = EffectManager.instance.Create(name, parent, layer, -1, -1, true, true);
            if (effect == null)
                return null;
            Place(effect.Transform, event_info, flags, xform, owner);
            is_loop = !flags.HasFlag(Flags.OneShot);
            effect.SceneObject.SetActive(true);
            return effect;
        }
        finally
        {
            // In the finally block, so the node gets its scale back even when Create yields
            // nothing or a step throws.
            if (scale != Vector3.One)
                xform!.LocalScale = scale;
        }
    }

    private static void Place(Transform effect, EventInfo event_info, Flags flags, Transform? xform, Transform? owner)
    {
        var position = flags.HasFlag(Flags.Position) ? GetVector(event_info, 0) : Vector3.Zero;
        // Without a RenderManager a camera effect falls back to a place seen from its node. Before
        // the camera, a missing Position means an offset of zero; elsewhere it leaves the effect
        // where Create put it.
        if (flags.HasFlag(Flags.Camera) && RenderManager.isValid)
            PlaceBeforeCamera(effect, position, flags.HasFlag(Flags.Attach));
        else if (flags.HasFlag(Flags.Position))
            effect.LocalPosition = position;
        SetRotationScale(event_info, flags, effect);
        if (flags.HasFlag(Flags.RotateToOwner) && owner != null && xform != null)
        {
            // Measured from xform, not from the named node within it. Closer than 0.00001 there is
            // no direction to look in, so the rotation stays. Otherwise the effect's own angles
            // are applied first and the look on top, which is why SetRotationScale has to come
            // before.
            var way = owner.Position - xform.Position;
            if (way.LengthSquared() >= 1e-10f)
                effect.Rotation = Euler.Looking(way, Vector3.UnitY) * effect.LocalRotation;
        }

        // Done last, because position, angles and scale above are meant relative to the node.
        if (!flags.HasFlag(Flags.Attach))
            effect.SetParent(EffectManager.instance.Transform);
    }

    private static void PlaceBeforeCamera(Transform effect, Vector3 offset, bool follows)
    {
        var camera = RenderManager.instance.mainCamera.Transform;
        effect.SetParent(follows ? camera : EffectManager.instance.Transform, false);
        // A following effect keeps the offset as its local place. Otherwise the offset is turned
        // into the world once: a camera at (0, 1, -10) without rotation and an offset of (0, 0, 5)
        // give (0, 1, -5).
        if (follows)
            effect.LocalPosition = offset;
        else
            effect.Position = camera.Position + Vector3.Transform(offset, camera.Rotation);
    }

    private static void SetRotationScale(EventInfo event_info, Flags flags, Transform effect)
    {
        // The numbers have fixed places: angles are 3 to 5 and scale 6 to 8, even when the event
        // sets no position or angles.
        if (flags.HasFlag(Flags.Rotation))
            effect.LocalEulerAngles = GetVector(event_info, 3);
        if (flags.HasFlag(Flags.Scale))
            effect.LocalScale = GetVector(event_info, 6);
    }

    /// <summary>
    /// A name that is not found falls back to xform, so a misspelt node plays at the root instead
    /// of failing. When nodes is given, its answer counts and the tree below xform is not searched.
    /// </summary>
    private static Transform? FindNode(EventInfo event_info, Flags flags, Transform? xform, IPlayEffectEventFormat? nodes)
    {
        if (event_info.GetStringParamSafe(1) is not { Length: > 0 } name)
            return xform;
        var found = nodes is not null
            ? nodes.GetTransform(name, flags.HasFlag(Flags.Target))
            : xform != null ? xform.FindDeep(name) : null;
        return found != null ? found : xform;
    }

    /// <summary>
    /// The bits add up: 25 is Position, OneShot and Attach (1 + 8 + 16). The fallback lacks
    /// OneShot, so an event without flags counts as looping.
    /// </summary>
    private static Flags GetFlags(EventInfo event_info) => (Flags)event_info.GetIntParamSafe(0, (int)Flags.Position);

    private static Vector3 GetVector(EventInfo event_info, int first) =>
        new(event_info.GetFloatParamSafe(first), event_info.GetFloatParamSafe(first + 1), event_info.GetFloatParamSafe(first + 2));

    /// <summary>
    /// An object of another type becomes null, just like a missing one.
    /// </summary>
    private static SceneObject? GetTemplate(EventInfo event_info, ProceduralEventData data) =>
        event_info.GetObjectParamSafe(0, data) as SceneObject;

    /// <summary>
    /// Gives null without a live template, which the play methods take as nothing to play.
    /// </summary>
    private static string? GetTemplateName(EventInfo event_info, ProceduralEventData data) =>
        GetTemplate(event_info, data).Alive is { } template ? template.Name : null;
}
