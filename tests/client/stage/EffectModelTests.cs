/*
 * Checks that a model linked to an effect takes events as a fighter on the player's side does,
 * using the near plane of the fight's camera as the thing that changes. The linker is set up on a
 * sleeping object, gets two events meant for different sides, and is then switched off to see the
 * change undone.
 */
using System;
using Engine;
using Paperlight.Tests.Stage;
using Quarn;
using Xunit;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight.Tests.Stage;

public sealed class EffectModelTests : IDisposable
{
    private readonly Fight fight = new();

    public void Dispose() => fight.Dispose();

    /// <summary>
    /// The figure that an effect brings along is on the player's side, and the effect's end undoes what its events have changed.
    /// </summary>
    [Fact]
    public void AFigureOfAnEffectActsOnThePictureLikeAFighter()
    {
        var camera = fight.OpenPicture();
        var effect = new SceneObject("Effect", fight.Assets.Root.Transform);
        // The effect sleeps until linkModel is set, so the linker never becomes active without its
        // model.
        effect.SetActive(false);
        var linker = effect.Add<EffectModelLinker>();
        linker.linkModel = fight.Assets.Load<SceneObject>("xor/one/chara_model_base/model_base_001000101");
        effect.SetActive(true);
        foreach (var (tag, near, seen) in new[] { (Tag.PlayEnemy, 2f, 0.3f), (Tag.PlaySelf, 1f, 1f) })
        {
            var change = new ProceduralEventData.EventInfo
            {
                name = nameof(ID.SET_CAMERA_NEAR), floatParams = [near],
                tagFlag = 1 << (int)tag
            };
            change.Initialize();
            linker.OnProceduralEvent(new ProceduralEventProcessor(), change);
            Assert.Equal(seen, camera.Near);
        }

        // The near plane is still 1 from the second event here, so the 0.3 below can only come
        // from switching the effect off.
        fight.Assets.Host.Step(3);
        effect.SetActive(false);
        Assert.Equal(0.3f, camera.Near);
    }
}
