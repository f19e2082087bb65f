using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Asks whether one title shall take the place of another.</summary>
public class ProfileUserTitleChange : Page
{
    public Text txt_DetailBefore = null!;
    public TemplateLinker lnk_UserTitleBefore = null!;
    public Text txt_DetailAfter = null!;
    public TemplateLinker lnk_UserTitleAfter = null!;

    /// <summary>The new one.</summary>
    private int userTitleId;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        userTitleId = ev.id;
        ProfileUserTitleDetail.Show(UserManager.instance.userTitle, lnk_UserTitleBefore, txt_DetailBefore);
        ProfileUserTitleDetail.Show(userTitleId, lnk_UserTitleAfter, txt_DetailAfter);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name != "[YES]")
            return base.OnEvent(ev);
        // The player has been told when the disk would not take it, and can try again.
        if (OfflineManager.instance.SaveUserTitle(userTitleId, () => PostEvent("[YES]")))
        {
            ProfileManager.instance.UpdateUserTitleList();
            PostEvent("[BACK]");
        }

        return true;
    }
}
