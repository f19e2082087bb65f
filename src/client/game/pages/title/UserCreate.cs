/*
 * Lets the player type a name and passes the page's OK on only when saving it succeeds. Each
 * change of the text decides whether the button can be pressed. OK then checks the text once more
 * and hands it to OfflineManager, whose callbacks can make the page send OK anew.
 */
using System.Collections;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The player chooses a name.</summary>
public class UserCreate : Page
{
    private const int LongestName = 10;
    private const int ShortestName = 1;

    public InputFieldEx txt_Name = null!;
    public ButtonEx btn_Button = null!;
    public SceneObject? go_ButtonDisable;
    public SceneObject? go_ProhibitedWord;
    public SceneObject? go_DebugButton;
    public SceneObject? go_DebugButton2;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        txt_Name.CharacterLimit = LongestName;
        txt_Name.ValueChanged += OnNameChanged;
        // Half of a pair is no character that a name could keep.
        txt_Name.ValidateInput = static (_, _, character) => char.IsSurrogate(character) ? '\0' : character;
        Show(go_DebugButton, false);
        Show(go_DebugButton2, false);
        // Called once by hand, so that the button fits the text that is there before any change.
        OnNameChanged(txt_Name.Text);
        return base.OnInitialize(ev);
    }

    protected override void OnPageStart()
    {
        base.OnPageStart();
        txt_Name.Focus();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "OK")
            return base.OnEvent(ev);
        string name = txt_Name.Text;
        // The button is usable from a length of 1, so a name made only of spaces gets this far and
        // is stopped here.
        if (string.IsNullOrWhiteSpace(name))
        {
            PageManager.instance.OpenSystemMessage(Utility.Text("profile_edit", 2, ShortestName));
            return true;
        }

        var offline = OfflineManager.instance;
        // False keeps the event from the base. GoOn posts a new OK, which runs this method from
        // the top and asks SaveUserName again.
        if (!offline.SaveUserName(name, GoOn, () => offline.OfferToPlayUnsaved(GoOn)))
            return true;
        return base.OnEvent(ev);

        void GoOn() => PostEvent("OK");
    }

    private void OnNameChanged(string name)
    {
        bool isUsable = name.Length > 0;
        btn_Button.Interactable = isUsable;
        Show(go_ButtonDisable, !isUsable);
        Show(go_ProhibitedWord, false);
    }
}
