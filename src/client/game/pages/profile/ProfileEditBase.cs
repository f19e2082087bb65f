using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The player types something about themselves.</summary>
public abstract class ProfileEditBase : Page
{
    /// <summary>The fewest letters.</summary>
    public int min = 1;

    public InputFieldEx inputField = null!;
    public ButtonEx changeButton = null!;
    public Text txt_LimitText = null!;

    /// <summary>What stands there at first.</summary>
    protected abstract string present { get; }

    /// <summary>False when the disk would not take it. The player has been told, and may want it tried again.</summary>
    protected abstract bool Save(string text, Action again);

    public virtual int GetCharacterLimit() => inputField.CharacterLimit;

    public void Initialize()
    {
        inputField.Text = present;
        inputField.ValidateInput = OnValidateInput;
        inputField.ValueChanged = _ => UpdateButton();
        txt_LimitText.Content = Utility.Text("profile_edit_string_limit", 1, min, GetCharacterLimit());
        UpdateButton();
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Initialize();
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        base.OnPageStart();
        inputField.Focus();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "OnChangeButton")
            return base.OnEvent(ev);
        if (!Save(inputField.Text, () => PostEvent("OnChangeButton")))
            return true;
        ev.name = "[BACK]";
        ev.strings.Add(inputField.Text);
        return base.OnEvent(ev);
    }

    /// <summary>Half of a pair is no letter that a text could keep.</summary>
    private static char OnValidateInput(string text, int index, char added) => char.IsSurrogate(added) ? '\0' : added;

    private void UpdateButton()
    {
        string text = inputField.Text;
        PyxUIUtility.Enable(changeButton, !string.IsNullOrWhiteSpace(text) && text.Length >= min);
    }
}
