/*
 * Shows the titles that ProfileManager holds, along with the one in use. OnInitialize takes the
 * icon, makes sure of the manager and rereads the titles before UpdateList draws them; a new
 * order, or the return from the sort or change page, draws them again. A touched title is passed
 * on as ToChange or ToDetail, and leaving the page reports the titles marked as new.
 */
using System.Collections;
using System.Globalization;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The player's titles. A touch takes another one, or tells how the present one was earned.</summary>
public class ProfileUserTitle : Page
{
    public DynamicList lst_Items = null!;
    public Text txt_Num = null!;
    public Text txt_OrderLabel = null!;

    // The direction of the list, as a sign.
    public SceneObject? go_IconDown;
    public SceneObject? go_IconUp;

    /// <summary>Seen while the player has no title.</summary>
    public SceneObject? go_Nothing;

    public TemplateLinker lnk_NowUserTitle = null!;

    /// <summary>
    /// Set in OnInitialize ahead of UpdateList, which uses it each time.
    /// </summary>
    private UserTitleIcon nowUserTitle = null!;

    private static ProfileManager Titles => ProfileManager.instance;

    private static UserManager User => UserManager.instance;

    public void UpdateList()
    {
        int title = User.userTitle;
        // Only a negative id means that no title is worn; 0 is shown like the others.
        TemplateParts.Show(nowUserTitle, title >= 0);
        if (title >= 0)
            nowUserTitle.ShowTitle(title, User.userTitleParam);

        // With an unchanged number of titles, as after sorting, the rows are only updated. Another
        // number needs the list built again.
        if (Titles.userTitles.Count == lst_Items.settings.itemCount)
            lst_Items.UpdateAllItem(true);
        else
            Fill();

        TemplateParts.Show(go_Nothing, Titles.userTitles.Count == 0);
        int dir = Titles.userTitleSortDir;
        // Direction 0 takes text 3, and direction 1, ascending, takes text 4.
        txt_OrderLabel.Content = Utility.Text("sort_dir", dir + 3);
        TemplateParts.Show(go_IconUp, dir == 1);
        TemplateParts.Show(go_IconDown, dir == 0);
        txt_Num.Content = Titles.haveUserTitleCount.ToString(CultureInfo.InvariantCulture);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        nowUserTitle = TemplateParts.Take<UserTitleIcon>(lnk_NowUserTitle)!;
        ProfileManager.Bring(this);
        // A manager that was already there may hold titles read earlier, so they are read again.
        Titles.UpdateUserTitleList();
        UpdateList();
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        if (ev.page is "ProfileUserTitleSort" or "ProfileUserTitleChange")
            UpdateList();
        return base.OnReturn(ev);
    }

    protected override IEnumerator? OnFinalize(PageEvent ev)
    {
        int[] seen = [.. Titles.userTitles.Where(static title => title.isNew).Select(static title => title.id)];
        // Nothing is sent when no title is marked as new.
        if (seen.Length > 0)
            Titles.SendCheckUserTitle(seen, null, CommonWarningCallback);
        return base.OnFinalize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "UserTitle":
                // A title that the player has and does not wear can be taken. The worn one, and an
                // id that is not in the list, lead to the details.
                PostEvent(Titles.GetUserTitle(ev.id) is { enable: true } && ev.id != User.userTitle ? "ToChange" : "ToDetail", ev.id);
                return true;
            case "Order":
                // 1 - dir swaps 0 and 1. The sort type stays, and SortUserTitleList stores the new
                // direction.
                Titles.SortUserTitleList(Titles.userTitleSortType, 1 - Titles.userTitleSortDir);
                UpdateList();
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    private void Fill()
    {
        // The old rows go first, so that Initialize starts from an empty list.
        lst_Items.DestroyList();
        lst_Items.Initialize(Titles.userTitles.Count);
    }
}
