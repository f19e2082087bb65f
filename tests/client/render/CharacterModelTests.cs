/*
 * Checks three things about character models in a small test host: root motion handed to an owner,
 * placeholder clips replaced by a character's own, and culling switched off for an effect.
 * AddModel builds an animator with a single state, and AddRenderer a sprite with a Witness that
 * counts its drawings. Animators are advanced by hand where exact times matter, while drawing
 * needs a host step.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Render;

/// <summary>How the models of characters are moved and shown.</summary>
public sealed class CharacterModelTests : IDisposable
{
    private readonly TestHost host = new(64, 64);

    public void Dispose() => host.Dispose();

    [Fact]
    public void AModelThatWalksMovesItsOwnerAndNotItself()
    {
        // The clip walks two units a second along Z, so half a second is worth exactly one unit.
        var animator = AddModel(
            new ClipBuilder(1f, true).Walk(static time => new Vector3(0f, 0f, 2f * time), static _ => Quaternion.Identity).Build("walk"));
        animator.AppliesRootMotion = true;
        var transfer = animator.SceneObject.Add<RootMotionTransfer>();
        // Half a second passes without an owner; the later sum of 1 shows that it is not handed
        // over afterwards.
        animator.Advance(0.5f);

        var owner = new SceneObject("Owner").Add<Walker>();
        owner.Model = animator;
        transfer.SetOwner(owner);
        // Only this half second reaches the owner: 2 * 0.5 = 1.
        animator.Advance(0.5f);
        Assert.Equal(1f, owner.Transform.Position.Z, 3);

        EngineObject.Destroy(owner.SceneObject);
        // With the owner destroyed the motion goes nowhere: the model stays at zero and the
        // owner's way stays at 1.
        animator.Advance(0.5f);
        Assert.Equal(Vector3.Zero, animator.Transform.Position);
        Assert.Equal(1f, owner.Way, 3);
    }

    [Fact]
    public void ACharactersOwnMotionTakesThePlaceOfAPlaceholder()
    {
        var animator = AddModel(new ClipBuilder(1f).Build(MotionDummyClipBehaviour.dummyClipKey + "win"), new MotionDummyClipBehaviour());
        var overrides = new AnimationOverrides(animator.Controller);
        animator.Controller = overrides;
        // Lasts two seconds against the placeholder's one, so X = 1.5 after 1.5 seconds can come
        // only from this clip.
        overrides["DUMMY_win"] = new ClipBuilder(2f).Move("", static time => new Vector3(time, 0f, 0f)).Build("motion_win");
        animator.Advance(1.5f);
        Assert.Equal(1.5f, animator.Transform.LocalPosition.X, 3);

        // The behaviour belongs to the state and not to the clip, so it must survive the
        // replacement.
        var marks = new List<MotionDummyClipBehaviour>();
        animator.GetBehaviours(marks);
        Assert.Single(marks);
    }

    [Fact]
    public void WhatMayNotBeCulledIsDrawnWhereverItSeemsToBe()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var effect = new SceneObject("Effect");
        // Far out of the camera's view, so an ordinary renderer is culled, as the count of 0 below
        // confirms.
        effect.Transform.Position = new Vector3(0f, 0f, -1000f);
        var (shown, hidden) = (AddRenderer("Shown", effect), AddRenderer("Hidden", effect));
        hidden.SceneObject.SetActive(false);
        host.Step();
        Assert.Equal(0, shown.Pictures);

        PyxRenderUtility.SetOcculusionCulling(effect, false);
        host.Step();
        Assert.Equal((1, camera), (shown.Pictures, shown.Viewer));

        hidden.SceneObject.SetActive(true);
        host.Step();
        // The second renderer was inactive when culling was switched off, so it was passed over
        // and is still culled now that it is active.
        Assert.Equal((2, 0), (shown.Pictures, hidden.Pictures));

        PyxRenderUtility.SetOcculusionCulling(effect, true);
        // A missing effect must be accepted without an exception.
        PyxRenderUtility.SetOcculusionCulling(null, true);
        host.Step();
        Assert.Equal(2, shown.Pictures);
    }

    private static Animator AddModel(AnimationClip clip, params StateBehaviour[] behaviours)
    {
        var animator = new SceneObject("Model").Add<Animator>();
        animator.Controller =
            new AnimationController { Layers = [new() { States = [new() { Name = "act", Clip = clip, Behaviours = behaviours }] }] };
        return animator;
    }

    private static Witness AddRenderer(string name, SceneObject parent)
    {
        var made = new SceneObject(name, parent.Transform);
        made.Add<SpriteRenderer>().SharedMaterial = new Material(Shader.Find("Canvas"));
        // Sits on the same object as the renderer, which is what lets it hear of that renderer's
        // drawings.
        return made.Add<Witness>();
    }

    private sealed class Walker : Component, IRootMotionTransfer
    {
        internal Animator Model { get; set; } = null!;

        internal float Way { get; private set; }

        /// <summary>
        /// Way adds up lengths and therefore never shrinks, and it can still be read after the
        /// owner is destroyed.
        /// </summary>
        public void OnRootMotion()
        {
            Way += Model.DeltaPosition.Length();
            Transform.Position += Model.DeltaPosition;
        }
    }

    private sealed class Witness : Component
    {
        internal int Pictures { get; private set; }

        internal Camera? Viewer { get; private set; }

        protected override void OnBeforeDraw(Camera camera) => (Pictures, Viewer) = (Pictures + 1, camera);
    }
}
