using System;
using System.Threading.Tasks;
using Engine;

namespace Quarn;

/// <summary>Work beside the frames that a routine can wait for, or done at once where that is wanted.</summary>
internal sealed class SideWork<T> : Operation
{
    private readonly Task<T> task;

    public SideWork(Func<T> work, bool isAsync = true)
    {
        task = isAsync ? Task.Run(work) : Task.FromResult(work());
    }

    public T Result => task.GetAwaiter().GetResult();

    public override bool IsOver => task.IsCompleted;

    public override float Progress => IsOver ? 1f : 0f;
}
