using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Paperlight.Packer;

/// <summary>One state of a figure, and what it leads to.</summary>
/// <param name="Clip">What is played; none leaves a place for a clip of each character's own.</param>
/// <param name="Loops">Null when that is the clip's own affair.</param>
internal sealed record Act(string State, string? Clip, bool? Loops, float Speed, int Line)
{
    /// <summary>In the order in which they are tried.</summary>
    internal List<ActWay> Ways { get; } = new();

    /// <summary>Whether it goes on until something else is asked for.</summary>
    internal bool Stays { get; set; }
}

/// <param name="IsPatient">Whether the state has to be played to its end first.</param>
internal sealed record ActWay(string To, bool IsPatient, IReadOnlyList<ActCondition> Conditions, float Blend, int Line);

internal sealed record ActCondition(string Parameter, ParameterKind Kind, ParameterTest Test, float Value)
{
    private static readonly (string Sign, ParameterTest Test)[] comparisons =
        [("!=", ParameterTest.NotEqual), ("=", ParameterTest.Equal), (">", ParameterTest.Greater), ("<", ParameterTest.Less)];

    /// <summary>"go" is a trigger, "guard=on" a switch, "speed>0.5" a number.</summary>
    internal static ActCondition? Read(string text)
    {
        foreach (var (sign, test) in comparisons)
        {
            if (text.Split(sign) is not [{ Length: > 0 } name, var value])
                continue;
            if (sign == "=" && value is "on" or "off")
                return new ActCondition(name, ParameterKind.Bool, value == "on" ? ParameterTest.On : ParameterTest.Off, 0f);
            return float.TryParse(value, CultureInfo.InvariantCulture, out float number) ? new ActCondition(name, ParameterKind.Float, test, number) : null;
        }

        return new ActCondition(text, ParameterKind.Trigger, ParameterTest.On, 0f);
    }
}
