/*
 * Checks how an event's flags, names and numbers become a playing effect, and how effects are
 * ended by name. The constructor builds a small world of two effect templates, a turned camera and
 * an enlarged model with a hand, so that a wrong parent, scale or rotation shows as a different
 * position. Play hands an event straight to the handler, and the tests compare what comes back.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight.Tests.Stage;

/// <summary>Where effects play that events ask for, and which of them end.</summary>
public sealed class EffectEventTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly Transform model = new SceneObject("Model").Transform;
    private readonly Transform eye;
    private readonly EffectManagerEx effects;

    public EffectEventTests()
    {
        effects = new SceneObject("Effects").Add<EffectManagerEx>();
        effects.LoadAhead("", SceneObject.CreateTemplate("ef_star"));
        effects.LoadAhead("", SceneObject.CreateTemplate("ef_moon"));
        // With the camera at (0, 0, -5) and turned by 90 degrees, the event's (1, 2, 3) becomes
        // (3, 2, -1) and lands on (3, 2, -6).
        eye = EngineObject.Instantiate(Resources.Load<SceneObject>("System/RenderManager")!).Get<RenderManager>()!.mainCamera.Transform;
        (eye.Position, eye.EulerAngles) = (new Vector3(0f, 0f, -5f), new Vector3(0f, 90f, 0f));
        model.Position = new Vector3(10f, 0f, 0f);
        model.LocalScale = new Vector3(2f);
        new SceneObject("Hand", model).Transform.LocalPosition = Vector3.UnitX;
    }

    public void Dispose() => host.Dispose();

    /// <summary>Its hand is at (12, 0, 0) and twice as large as the world; the event's place is (1, 2, 3).</summary>
    [Theory]
    [InlineData(new int[0], "Effects", 14f, 4f, 6f, true)]
    [InlineData(new[] { 24 }, "Hand", 12f, 0f, 0f, false)]
    [InlineData(new[] { 17 }, "Hand", 14f, 4f, 6f, true)]
    [InlineData(new[] { 81 }, "MainCamera", 3f, 2f, -6f, true)]
    [InlineData(new[] { 65 }, "Effects", 3f, 2f, -6f, true)]
    [InlineData(new[] { 33 }, "Effects", 12f, 2f, 3f, true)]
    public void AnEffectPlaysWhereItsFlagsSay(int[] flags, string parent, float x, float y, float z, bool loops)
    {
        // Seen from the hand, the place is doubled before it is added: (12, 0, 0) + 2 * (1, 2, 3)
        // = (14, 4, 6).
        var effect = Play(flags, false, out bool isLoop)!;
        Assert.Equal((parent, loops, true), (effect.Transform.Parent!.Name, isLoop, effect.SceneObject.ActiveInScene));
        Assert.True(Vector3.Distance(new Vector3(x, y, z), effect.Transform.Position) < 0.001f, $"{effect.Transform.Position}");
        Assert.Equal(new Vector3(2f), model.LocalScale);
    }

    [Fact]
    public void WhatIsMeantForOthersDoesNotPlayOnItsOwner() => Assert.Null(Play([32], true, out _));

    /// <summary>
    /// Two of the three effects share a name, so "ef_star" leaving 2 proves that a single match
    /// goes. An effect that isn't ended at once still leaves the list straight away.
    /// </summary>
    [Theory]
    [InlineData("ef_star", true, 2)]
    [InlineData("ef_moon", false, 2)]
    [InlineData("ef_none", true, 3)]
    [InlineData("", true, 0)]
    public void OneNameEndsOneEffectAndNoNameEndsAll(string name, bool atOnce, int left)
    {
        var list = new Lenient.List<EffectCtrl>();
        // A collection expression has no type of its own, so the loop needs the cast.
        foreach (string each in (ReadOnlySpan<string>)["ef_star", "ef_moon", "ef_star"])
            list.Add(effects.Create(each)!);
        PlayEffectEventFormat.DeleteEffect(list, name, atOnce);
        Assert.Equal(left, list.Count);
    }

    private EffectCtrl? Play(int[] flags, bool isOwner, out bool isLoop) => PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT(
        out isLoop,
        new EventInfo { intParams = flags, stringParams = ["ef_star", "Hand"], floatParams = [1f, 2f, 3f] },
        model, -1, null, isOwner, model);
}
