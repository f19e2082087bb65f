/*
 * Wraps characters in size tags, chosen by script for a phrase and by place for a name, and sets
 * the result as the widget's Content. Sizes are shares of the widget's FontSize, cut to whole
 * numbers. A widget without RichText gets the bare string.
 */
using Quarn;

namespace Paperlight;

/// <summary>Texts whose characters differ in size.</summary>
public static class TextProcess
{
    /// <summary>
    /// Entry i is for character i: at font size 40 they get 40, 34 and 35, the second lowered by 5.
    /// </summary>
    private static readonly (float Ratio, int Sub)[] firstLetters = [(1f, 0), (0.85f, 5), (0.875f, 0)];

    /// <summary>Kanji stand at full size among smaller characters.</summary>
    public static void SetSkillPhrase(TextEx target, string str)
    {
        if (!target.RichText)
        {
            target.Content = str;
            return;
        }

        var text = Temporary.GetStringBuilder();
        int size = 0;
        foreach (char c in str)
        {
            int wanted = (int)(IsKanji(c) ? target.FontSize : target.FontSize * 0.75f);
            // Size 0 means that no tag is open yet, so the first run closes nothing.
            if (wanted != size)
                text.Append(size == 0 ? "" : "</size>").Append("<size=").Append(wanted).Append('>');
            size = wanted;
            text.Append(c);
        }

        target.Content = text.Append(size == 0 ? "" : "</size>").ToString();
        Temporary.ReleaseStringBuilder(ref text!);
    }

    /// <summary>The first three characters have sizes of their own, and the second one stands lower.</summary>
    public static void SetCharacterName(TextEx target, string name)
    {
        if (!target.RichText)
        {
            target.Content = name;
            return;
        }

        var text = Temporary.GetStringBuilder();
        // A name of two characters takes the first two entries, and the last append then adds
        // nothing.
        int styled = int.Min(firstLetters.Length, name.Length);
        for (int i = 0; i < styled; i++)
        {
            var (ratio, sub) = firstLetters[i];
            text.Append("<size=").Append((int)(ratio * target.FontSize)).Append('>');
            if (sub == 0)
                text.Append(name[i]);
            else
                text.Append("<sub=").Append(sub).Append('>').Append(name[i]).Append("</sub>");
            text.Append("</size>");
        }

        target.Content = text.Append(name, styled, name.Length - styled).ToString();
        Temporary.ReleaseStringBuilder(ref text!);
    }

    /// <summary>
    /// Tests one UTF-16 unit: both halves of a surrogate pair count as no kanji, so no size tag
    /// parts them.
    /// </summary>
    public static bool IsKanji(char c) => c is >= '\u4e00' and <= '\u9fcf' or >= '\uf900' and <= '\ufaff' or >= '\u3400' and <= '\u4dbf';
}
