using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Where those who build the game try its controls.</summary>
public class ComponentTest : Page
{
    private const int LongestName = 10;

    /// <summary>Each opens a pull-down with as many choices as the list beside it says.</summary>
    public ButtonEx[] btn_PulldownTest = [];

    public int[] pulldown_num = [];
    public InputFieldEx? txt_Name;

    /// <summary>What was chosen last, by button.</summary>
    public Lenient.EquatableValueList<int> pulldown_index { get; } = new();

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        if (txt_Name != null)
        {
            txt_Name.CharacterLimit = LongestName;
            txt_Name.ValidateInput = OnValidateInput;
        }

        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        pulldown_index.Clear();
        foreach (var _ in btn_PulldownTest)
            pulldown_index.Add(0);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "Pulldown")
            return base.OnEvent(ev);
        int test = ev.id;
        if ((uint)test >= (uint)btn_PulldownTest.Length)
            return true;
        string[] choices = new string[test < pulldown_num.Length ? pulldown_num[test] : 0];
        for (int i = 0; i < choices.Length; i++)
            choices[i] = $"test{i}";
        PageManager.instance.OpenPulldownDynamicList(
            btn_PulldownTest[test].Transform.Position, choices, pulldown_index.datas[test], chosen => pulldown_index.datas[test] = chosen);
        return base.OnEvent(ev);
    }

    /// <summary>Takes what the font can show; halves of pairs and marks without a width are no characters of a name.</summary>
    private char OnValidateInput(string text, int char_index, char added_char)
    {
        if (char.IsSurrogate(added_char))
            return '\0';
        return txt_Name!.TextComponent is { Font: { } font } shown
            && font.TryGetGlyph(added_char, shown.FontSize, shown.Style, out var glyph) && glyph.Advance <= 0f ? '\0' : added_char;
    }
}
