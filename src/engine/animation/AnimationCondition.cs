namespace Engine;

[Authored]
public sealed class AnimationCondition
{
    public string Parameter = "";
    public ParameterTest Test;
    public float Value;
}

public enum ParameterTest
{
    /// <summary>A bool or trigger that is on.</summary>
    On,
    Off,
    Equal,
    NotEqual,
    Greater,
    Less,
}
