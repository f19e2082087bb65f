namespace Quarn;

/// <summary>Takes over how an animated model moves as a whole.</summary>
public interface IRootMotionTransfer
{
    /// <summary>After each step of the model's animator, which tells how far it went.</summary>
    void OnRootMotion();
}
