using System;

namespace Engine;

/// <summary>Something that is being loaded over frames. Routines can wait for it.</summary>
public sealed class Loading<T> : Operation where T : class
{
    private bool isOver;

    /// <summary>What was loaded, or null while it is not there yet and when it could not be had.</summary>
    public T? Result { get; private set; }

    public override bool IsOver => isOver;

    public override float Progress => isOver ? 1f : 0f;

    internal void End(T? result)
    {
        Result = result;
        isOver = true;
    }
}
