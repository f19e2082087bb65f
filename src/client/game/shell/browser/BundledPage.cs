/*
 * Turns the text files of pages that come with the game into markup for a text field. Callers ask
 * IsBundled first; Read then finds the file and hands its content to ToMarkup, which goes line by
 * line and leaves the gaps to StartParagraph and bold words to Append. Nothing is kept between
 * calls.
 */
using System;
using System.IO;
using System.Text;
using Engine;

namespace Paperlight;

/// <summary>
/// A page that comes with the game: plain text with "#" before headings, "-" before points of a list and "**" around what matters.
/// Lines that follow one another are one paragraph.
/// </summary>
internal static class BundledPage
{
    private const string Folder = "web";

    internal static bool IsBundled(string address) => address.StartsWith(Utility.BundledPages, StringComparison.Ordinal);

    /// <summary>The page with the markup of texts; null when there is none in the folder of pages.</summary>
    internal static string? Read(string address)
    {
        // The address names the folder itself after its prefix, as in "web/a.txt". Dots and
        // escapes are resolved before the comparison, and the separator that ends the root keeps a
        // neighbour such as "web2" from matching.
        string root = Path.GetFullPath(Path.Combine(Folders.Content, Folder)) + Path.DirectorySeparatorChar;
        string path = Path.GetFullPath(Path.Combine(Folders.Content, Uri.UnescapeDataString(address[Utility.BundledPages.Length..])));
        return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path) ? ToMarkup(File.ReadAllText(path)) : null;
    }

    internal static string ToMarkup(string page)
    {
        var text = new StringBuilder();
        bool isBelowHeading = false;
        foreach (string line in page.Split('\n'))
        {
            var words = line.AsSpan().Trim();
            if (words.IsEmpty)
            {
                // The flag outlasts blank lines, so one break follows a heading and two follow
                // other text, however many blank lines there are.
                StartParagraph(text, isBelowHeading ? 1 : 2);
                continue;
            }

            isBelowHeading = words[0] == '#';
            if (words.StartsWith("## "))
                StartParagraph(text, 2).Append("<size=20><b>").Append(words[3..]).Append("</b></size>\n");
            else if (words.StartsWith("# "))
                StartParagraph(text, 2).Append("<size=26><b>").Append(words[2..]).Append("</b></size>\n");
            else if (words.StartsWith("- "))
                Append(StartParagraph(text, 1).Append("•  "), words[2..]);
            else
                Append(text.Length == 0 || text[^1] == '\n' ? text : text.Append(' '), words);
        }

        return text.ToString().Trim();
    }

    private static StringBuilder StartParagraph(StringBuilder text, int breaks)
    {
        // Breaks that are already there go first, so calls do not add up. At the top of the page
        // none are written.
        while (text.Length > 0 && text[^1] == '\n')
            text.Length--;
        return text.Length == 0 ? text : text.Append('\n', breaks);
    }

    private static void Append(StringBuilder text, ReadOnlySpan<char> words)
    {
        // "a **b** c" splits into "a ", "b" and " c", so every second piece is bold. Each call
        // starts plain.
        bool isBold = false;
        foreach (var part in words.Split("**"))
        {
            if (isBold)
                text.Append("<b>").Append(words[part]).Append("</b>");
            else
                text.Append(words[part]);
            isBold = !isBold;
        }
    }
}
