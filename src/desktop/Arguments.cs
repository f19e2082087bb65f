using System;

namespace Paperlight.Desktop;

/// <summary>What the words after the program's name ask for.</summary>
/// <param name="WantsHelp">Whether to say what can be asked for, and nothing else.</param>
/// <param name="Settings">A file with other hosts and keys than the shipped ones, such as those of the server on this machine.</param>
/// <param name="Complaint">What is wrong with them; null when they make sense.</param>
public readonly record struct Arguments(bool WantsHelp = false, string? Settings = null, string? Complaint = null)
{
    public const string Usage =
        """
        Usage: paperlight [--settings FILE]

          --settings FILE   play with the servers and keys that FILE names
          --help            show this text
        """;

    // macOS adds a word of its own when a program is started from the desktop.
    private const string AddedBySystem = "-psn_";

    public static Arguments Read(string[] words)
    {
        string? settings = null;
        for (int i = 0; i < words.Length; i++)
        {
            switch (words[i])
            {
                case "--help" or "-help" or "-h" or "-?" or "/help" or "/h" or "/?":
                    return new Arguments(WantsHelp: true);
                case "--settings" when i + 1 < words.Length && words[i + 1].Length > 0:
                    settings = words[++i];
                    break;
                case "--settings":
                    return new Arguments(Complaint: "--settings needs the name of a file.");
                case var word when !word.StartsWith(AddedBySystem, StringComparison.Ordinal):
                    return new Arguments(Complaint: $"Paperlight does not know \"{word}\".");
            }
        }

        return new Arguments(Settings: settings);
    }
}
