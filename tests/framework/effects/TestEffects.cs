/*
 * Lets a test author effect templates in code and register them with the manager, and opens the
 * inherited DeleteAll to the test.
 */
using Engine;

namespace Quarn.Tests.Effects;

/// <summary>Takes its templates from the test instead of bundles.</summary>
internal sealed class TestEffects : EffectManager
{
    public static TestEffects Start() => new SceneObject(nameof(TestEffects)).Add<TestEffects>();

    public EffectCtrl Author(string name)
    {
        var effect = SceneObject.CreateTemplate(name).Add<EffectCtrl>();
        AddTemplate(effect.SceneObject);
        return effect;
    }

    public void DeleteAllEffects() => DeleteAll();
}
