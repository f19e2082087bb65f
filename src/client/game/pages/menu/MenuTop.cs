using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The menu: all that is not the show itself. Most of its entries lead on by their transitions.</summary>
public class MenuTop : Page
{
    public SceneObject? go_Follow;
    public SceneObject? img_LimitItemBadge;
    public Text txt_Information = null!;

    /// <summary>Stays still while all tiles fit: a finger that slips on one presses it all the same.</summary>
    public ScrollRectEx scr_Entries = null!;

    /// <summary>Seen only while there are servers that could mend something.</summary>
    public SceneObject? go_DataRepair;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        txt_Information.Content = Utility.Text("offline_menu_information", DataRepair.IsPossible ? 2 : 1);
        TemplateParts.Show(go_DataRepair, DataRepair.IsPossible);
        return base.OnPretreat(ev);
    }

    protected override void OnPageStart()
    {
        if (header is { } bar)
            (bar.help, bar.subTutorial) = (Header.Help.None, Header.SubTutorial.None);
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Menu);
        scr_Entries.Enabled = scr_Entries.Content!.Size.Y > scr_Entries.Viewport.Size.Y;
        base.OnPageStart();
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "ToTitle":
                PageManager.instance.OpenSystemYesNo(GetString("MSG_TO_TITLE"), GoToTitle);
                break;
            case "ToDataRepair":
                DataRepair.Ask(this);
                break;
        }

        return base.OnEvent(ev);
    }

    private static void GoToTitle(bool isWanted)
    {
        if (isWanted && PageManager.isValid && PageManager.instance.IsActiveAndEnabled)
            PageManager.instance.systemContext?.Change("SystemReset");
    }
}
