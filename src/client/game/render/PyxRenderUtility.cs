using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Small things that are done to all renderers of an object.</summary>
public static class PyxRenderUtility
{
    /// <summary>Whether what is shown from here down may be left out of pictures where it seems to be out of sight.</summary>
    public static void SetOcculusionCulling(SceneObject? go, bool enable)
    {
        if (go == null)
            return;
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        go.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
            renderer.IsCulled = enable;
    }
}
