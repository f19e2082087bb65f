using Engine;

namespace Quarn;

/// <summary>
/// For <see cref="ExecutionOrderAttribute"/>: who has its turn when after all others in a frame, since each builds on what those before it
/// did.
/// </summary>
public static class UpdateOrder
{
    public const int Swing = 100;
    public const int Modifier = 110;
    public const int Trail = 120;
    public const int Face = 130;
    public const int EffectTween = 140;
    public const int AutoFocus = 150;
}
