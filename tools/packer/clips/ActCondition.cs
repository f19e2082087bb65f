/*
 * Parses the text of a condition by trying each comparison sign in turn; text that none of them
 * splits into a name and a value is taken whole as the name of a trigger.
 */
using System.Globalization;
using Engine;

namespace Paperlight.Packer;

/// <summary>What has to hold before a state is left.</summary>
internal sealed record ActCondition(string Parameter, ParameterKind Kind, ParameterTest Test, float Value)
{
    /// <summary>
    /// "!=" must come before "=", or "speed!=1" would be split into "speed!" and "1".
    /// </summary>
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
            // The invariant culture reads "0.5" alike on every machine; a value that is no number
            // gives null.
            return float.TryParse(value, CultureInfo.InvariantCulture, out float number)
                ? new ActCondition(name, ParameterKind.Float, test, number) : null;
        }

        return new ActCondition(text, ParameterKind.Trigger, ParameterTest.On, 0f);
    }
}
