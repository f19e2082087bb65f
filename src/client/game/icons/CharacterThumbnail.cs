using Engine;
using Quarn;

namespace Paperlight;

/// <summary>A card or character in a list, to be tapped or held.</summary>
public class CharacterThumbnail : Component
{
    public CardIcon? cardIcon;
    public LongDownableButton? btn_Body;
    public SceneObject? go_Body;
    public SceneObject? go_Empty;
    public SceneObject? go_Unknown;

    /// <summary>Says that the character shares its bond with another.</summary>
    public SceneObject? go_CpShare;

    public TextEx? txt_CpShare;

    /// <summary>The number of the events that tell of taps, by which a list knows its cells.</summary>
    public int clickEventID
    {
        set
        {
            if (btn_Body != null)
                btn_Body.clickEventID = btn_Body.longDownEventID = value;
        }
    }

    public CardIcon icon => cardIcon!;

    public LongDownableButton? btn => btn_Body;

    public bool isEmpty => TemplateParts.IsShown(go_Empty);

    public void Initialize()
    {
        icon.Initialize();
        Show(isBody: true, isEmpty: false, isUnknown: false);
        SetCpShare(null);
    }

    public void ShowEmpty()
    {
        icon.Clear();
        Show(isBody: false, isEmpty: true, isUnknown: false);
    }

    /// <summary>A card that the player has never seen.</summary>
    public void ShowUnknown()
    {
        icon.Clear();
        Show(isBody: true, isEmpty: false, isUnknown: true);
    }

    public void SetButtonDisable(bool b)
    {
        if (btn_Body != null)
            btn_Body.Interactable = !b;
    }

    public void SetCpShare(string? name)
    {
        if (go_CpShare == null)
            return;
        go_CpShare.SetActive(!string.IsNullOrEmpty(name));
        if (!string.IsNullOrEmpty(name) && txt_CpShare != null)
            txt_CpShare.Content = Utility.Text("character_cp_share_caution", 1, name);
    }

    private void Show(bool isBody, bool isEmpty, bool isUnknown)
    {
        TemplateParts.Show(go_Body, isBody);
        TemplateParts.Show(go_Empty, isEmpty);
        TemplateParts.Show(go_Unknown, isUnknown);
    }
}
