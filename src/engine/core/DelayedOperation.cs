namespace Engine;

/// <summary>An operation that whoever does the work brings to its end, at once or frames later.</summary>
public class DelayedOperation : Operation
{
    private bool isOver;
    private float progress;

    public override bool IsOver => isOver;

    public override float Progress => isOver ? 1f : progress;

    public void Report(float part) => progress = part;

    public void End() => isOver = true;
}
