using System;

namespace Skit;

/// <summary>
/// "choice,TEXT:[LABEL],TEXT:[LABEL],,,1,0": lets the player choose one of up to four answers. A 1 in the fifth cell has the buttons
/// move in, one in the sixth leaves the scene behind them bright.
/// </summary>
public class ChoiceCmd() : Command("choice")
{
    /// <summary>With all cells of the line.</summary>
    public static Action<Lenient.List<string>>? OnChoices { get; set; }

    /// <summary>True while the player has not chosen.</summary>
    public static Func<bool>? WaitChoice { get; set; }

    public override bool Exec(Reader reader)
    {
        OnChoices?.Invoke(new Lenient.List<string>(reader.items));
        return true;
    }

    public override bool Update() => WaitChoice?.Invoke() ?? true;
}
