namespace Engine;

[Authored]
public sealed class AnimationParameter
{
    public string Name = "";
    public ParameterKind Kind;

    /// <summary>What it is at the start.</summary>
    public float Value;
}

public enum ParameterKind
{
    Float,
    Int,
    Bool,

    /// <summary>Switched off again by the transition that it causes.</summary>
    Trigger,
}
