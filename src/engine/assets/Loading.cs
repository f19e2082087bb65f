using System;

namespace Engine;

/// <summary>Something that is being loaded over frames. Routines can wait for it.</summary>
public sealed class Loading<T> : Operation, ILoading where T : class
{
    private readonly Func<bool> isRead;
    private readonly Func<T?> finish;
    private bool isOver;

    /// <param name="isRead">Whether the part is over that runs beside the frames.</param>
    /// <param name="finish">Does the rest, on the main thread.</param>
    internal Loading(Func<bool> isRead, Func<T?> finish)
    {
        this.isRead = isRead;
        this.finish = finish;
        Loadings.Add(this);
    }

    /// <summary>What was loaded, or null while it is not there yet and when it could not be had.</summary>
    public T? Result { get; private set; }

    public override bool IsOver => isOver;

    public override float Progress => isOver ? 1f : 0f;

    bool ILoading.IsRead => isRead();

    void ILoading.End(bool isWanted)
    {
        isOver = true;
        if (isWanted)
            Result = finish();
    }
}
