using Engine;

namespace Quarn;

public static class InstantiateUtility
{
    /// <summary>Copies at once: below a parent, keeping the local place, or else at the root of the scene.</summary>
    public static T Instantiate<T>(T obj, Transform? parent = null) where T : EngineObject => EngineObject.Instantiate(obj, parent);
}
