using System;
using System.Globalization;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>An order that the page data gives for a scene, a page or a transition.</summary>
[Authored]
public class CommandData
{
    public string name = "";
    public string[] args = [];

    /// <summary>Gives the text that an argument stands for. Without it every argument stands for itself.</summary>
    public static Func<string, string>? resolveText { get; set; }

    public static CommandData? Find(CommandData?[]? commands, string name) =>
        commands is null ? null : Array.Find(commands, command => command?.name == name);

    /// <summary>An argument that is not there is empty.</summary>
    public string GetString(int index)
    {
        if ((uint)index >= (uint)args.Length)
            return "";
        return resolveText is { } resolve ? resolve(args[index]) : args[index];
    }

    public int GetInt(int index) =>
        int.TryParse(GetString(index), NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public float GetFloat(int index) => ReadFloat(GetString(index));

    /// <summary>Reads "x,y,z".</summary>
    public Vector3 GetVector3(int index)
    {
        var parts = GetString(index).Split(',');
        return new Vector3(ReadFloat(parts[0]), ReadFloat(parts.Length > 1 ? parts[1] : ""), ReadFloat(parts.Length > 2 ? parts[2] : ""));
    }

    private static float ReadFloat(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : 0f;
}
