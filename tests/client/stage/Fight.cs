using System;
using Engine;
using Engine.Testing;

namespace Paperlight.Tests.Stage;

/// <summary>An empty stage on which characters of the game can fight.</summary>
internal sealed class Fight : IDisposable
{
    public Fight()
    {
        ProceduralEventFormat.InitializeID();
        StageObjectManager.Create(null);
        InGameManager.Create(true, false);
    }

    public PackedAssets Assets { get; } = new(new TestHost());

    public void Dispose()
    {
        InGameManager.Destroy();
        StageObjectManager.Destroy();
        Assets.Dispose();
    }

    /// <summary>The camera by which the fight is seen.</summary>
    public Camera OpenPicture()
    {
        var render = new SceneObject("Render", Assets.Root.Transform);
        render.SetActive(false);
        var camera = new SceneObject("MainCamera", render.Transform).Add<Camera>();
        render.Add<RenderManager>().mainCamera = camera;
        render.SetActive(true);
        camera.Near = 0.3f;
        return camera;
    }

    /// <summary>Somebody on the player's side, once they are there, or are known not to come.</summary>
    public InGameCharacterObject Enter(int member)
    {
        InGameCharacterLoader? loaded = null;
        var character = StageObjectManager.instance.CreateInGameCharacter(
            "Figure", member, member, member, member, "", true, null, loader => loaded = loader, false);
        Assets.StepUntil(() => loaded != null);
        return character;
    }
}
