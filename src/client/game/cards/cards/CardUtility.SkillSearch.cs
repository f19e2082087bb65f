using System;

namespace Paperlight;

/// <summary>Finds cards by what their skills do.</summary>
public static partial class CardUtility
{
    private static readonly char[] blanks = [' ', '\u3000'];

    /// <summary>Whether none of the skills that are no special moves has all the words.</summary>
    public static bool IsFilterSkillExplan(string? text, ReadOnlySpan<int> skill_ids) =>
        _IsFilterSkillExplan(1 << (int)SkillType.Normal | 1 << (int)SkillType.Assist, text, skill_ids);

    /// <summary>Whether none of the special moves has all the words.</summary>
    public static bool IsFilterSPExplan(string? text, ReadOnlySpan<int> skill_ids) =>
        _IsFilterSkillExplan(1 << (int)SkillType.Special, text, skill_ids);

    /// <param name="type_bits">A bit for each kind of skill that counts.</param>
    /// <param name="text">Words with blanks between them; without any text no card is left out.</param>
    /// <param name="skill_ids">The card's skills.</param>
    public static bool _IsFilterSkillExplan(int type_bits, string? text, ReadOnlySpan<int> skill_ids)
    {
        if (string.IsNullOrEmpty(text))
            return false;
        string[] words = text.Split(blanks, StringSplitOptions.RemoveEmptyEntries);
        foreach (int id in skill_ids)
        {
            if (id > 0 && SkillContainer.instance.Get(id) is { } skill && (type_bits >> (int)skill.type & 1) != 0
                && Array.TrueForAll(words, word => FoldedText.Contains(skill.description, word)))
                return false;
        }

        return true;
    }
}
