using System;
using System.Globalization;
using Paperlight;

namespace Skit;

/// <summary>
/// "talk,KEY,NAME...": says a line of the story's dialogue; the figures named are in the light, else the one who speaks.
/// "talk,show,0" hides the text window, "talk,clear" empties it.
/// </summary>
public class TalkCmd() : Command("talk")
{
    /// <summary>With the key of the line, and the figures to be in the light, if the script names any.</summary>
    public static Action<int, Lenient.List<string>?>? OnMessage { get; set; }

    public static Action<string>? OnRawMessage { get; set; }

    public static Action<bool>? SwitchUI { get; set; }

    public static Action<bool>? ClearUI { get; set; }

    /// <summary>True while the last message is being read.</summary>
    public static Func<bool>? OnUpdate { get; set; }

    public override bool Exec(Reader reader)
    {
        string first = reader.current;
        switch (first)
        {
            case "show":
                SwitchUI?.Invoke(PopSwitch(reader));
                break;
            case "clear":
                ClearUI?.Invoke(PopSwitch(reader));
                break;
            default:
                if (int.TryParse(first, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int key))
                    OnMessage?.Invoke(key, reader.PopNames());
                else
                    SkitScripter.Report($"\"{first}\" is no line of dialogue.");
                break;
        }

        return true;
    }

    public override bool Update() => OnUpdate?.Invoke() ?? false;

    private static bool PopSwitch(Reader reader)
    {
        reader.Pop(out int value, 1);
        return value != 0;
    }
}
