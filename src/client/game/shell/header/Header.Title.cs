/*
 * Keeps the title and button states that are wanted apart from what the controls show, and moves
 * the title only when IsChangeTitleInfo finds a difference. During a change of pages BeforeUpdate
 * sends the old title out and sets isOutTitleInfo; new titles are then only stored until
 * AfterUpdate calls BringInTitleInfo. Otherwise UpdateTitle plays the way out itself, with
 * ShowTitleInfo as its callback.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The title with its how-to button. It moves out before it changes and comes in again after.</summary>
public partial class Header
{
    public Text? txt_Title;

    /// <summary>Never shown: help is reached through the menu.</summary>
    public SceneObject? go_Help;

    public SceneObject? go_SubTutorial;

    private Help _help = Help.None;
    private SubTutorial _subTutorial = SubTutorial.None;
    private string headerTitle = "";
    private bool existHelp;
    private bool existSubTutorial;
    /// <summary>
    /// True from creation or BeforeUpdate until BringInTitleInfo.
    /// </summary>
    private bool isOutTitleInfo;
    private TweenGroup? twn_In;
    private TweenGroup? twn_Out;

    public bool isPlayInOut => twn_In is { isPlaying: true } || twn_Out is { isPlaying: true };

    /// <summary>The page that the help button opens.</summary>
    public Help help
    {
        get => _help;
        set
        {
            _help = value;
            existHelp = isHelp;
        }
    }

    public bool isHelp => _help != Help.None;

    /// <summary>What the how-to button does.</summary>
    public SubTutorial subTutorial
    {
        get => _subTutorial;
        set
        {
            _subTutorial = value;
            // Notes only that the button is wanted; the screen follows with the next
            // UpdateTitleInfo.
            existSubTutorial = isSubTutorial;
        }
    }

    public bool isSubTutorial => _subTutorial != SubTutorial.None;

    /// <summary>Not while a story plays over the screen.</summary>
    public void SetTitle(string? title)
    {
        if (PageManager.instance.mainContext?.FindPage("SkitNormalTop") != null)
            return;
        UpdateTitle(title, false);
        UpdateInfo();
    }

    public void UpdateSubTutorial(bool is_show, bool is_update)
    {
        // Changes whether the button shows, not what it does: subTutorial stays as it is.
        existSubTutorial = is_show;
        if (is_update)
            UpdateTitleInfo();
    }

    public void UpdateHelp(bool is_show) => existHelp = is_show;

    /// <summary>An empty title leaves the old one.</summary>
    private void UpdateTitle(string? title, bool onlyStore)
    {
        if (string.IsNullOrEmpty(title))
            return;
        // Stored before the checks below, so a title that comes while the old one is out is shown
        // by BringInTitleInfo.
        headerTitle = title;
        if (isOutTitleInfo || onlyStore || !IsChangeTitleInfo())
            return;
        if (twn_Out != null)
            twn_Out.PlayTweens(ShowTitleInfo);
        else
            ShowTitleInfo();
    }

    private bool IsChangeTitleInfo() =>
        (txt_Title != null && txt_Title.Content != headerTitle)
        || (go_Help != null && go_Help.Active != existHelp)
        || (go_SubTutorial != null && go_SubTutorial.Active != existSubTutorial);

    private void BringInTitleInfo()
    {
        // Ends a way out that is still running, so that it does not work against the way in.
        if (twn_Out is { isPlaying: true })
            twn_Out.FinishImmediate(true);
        ShowTitleInfo();
        isOutTitleInfo = false;
    }

    private void ShowTitleInfo()
    {
        UpdateTitleInfo();
        if (twn_In == null)
            return;
        twn_In.ResetTweens();
        twn_In.PlayTweens(null);
    }

    private void UpdateTitleInfo()
    {
        if (txt_Title != null)
        {
            // UpdateTitle refuses empty titles, so this hides the text only until the first one is
            // set.
            txt_Title.Enabled = headerTitle.Length > 0;
            txt_Title.Content = headerTitle;
        }

        TemplateParts.Show(go_Help, false);
        if (go_SubTutorial != null)
            go_SubTutorial.SetActive(existSubTutorial);
    }
}
