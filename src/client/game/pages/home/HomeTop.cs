namespace Paperlight;

/// <summary>The square where the player arrives every day.</summary>
public class HomeTop : Page
{
    protected override void OnPageStart()
    {
        GlobalMenu.SetGlobalMenu(GlobalMenu.MenuType.Home);
        base.OnPageStart();
    }
}
