using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>How a title was earned.</summary>
public class ProfileUserTitleDetail : Page
{
    public Text txt_Detail = null!;
    public TemplateLinker lnk_UserTitle = null!;

    /// <summary>Shows a title and how it is earned. For one that the player does not have there is nothing to see.</summary>
    internal static void Show(int id, TemplateLinker icon, Text detail)
    {
        var title = ProfileManager.instance.GetUserTitle(id);
        icon.SceneObject.SetActive(title is not null);
        if (title is null)
            return;
        var userTitleIcon = TemplateParts.Take<UserTitleIcon>(icon)!;
        userTitleIcon.ShowTitle(id, title.param);
        detail.Content = ProfileManager.instance.GetUserTitleLookupText(id, title.param);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Show(ev.id, lnk_UserTitle, txt_Detail);
        return base.OnInitialize(ev);
    }
}
