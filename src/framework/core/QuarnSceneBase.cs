using Engine;

namespace Quarn;

/// <summary>The base of the framework's components.</summary>
public abstract class QuarnSceneBase : Component;
