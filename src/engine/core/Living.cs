namespace Engine;

/// <summary>For variables that may hold something destroyed.</summary>
public static class Living
{
    extension<T>(T? target) where T : EngineObject
    {
        /// <summary>The object itself, or null when it was destroyed or never there: what patterns can trust.</summary>
        public T? Alive => target != null ? target : null;
    }
}
