/*
 * Keeps the server's latest request to go home and carries it out once the screen permits.
 * TakeHomeReturn stores the request from a reply and tries it at once through HomeReturnForFlag.
 * If isCanHomeReturn is false the request stays stored, and since setting that property starts
 * nothing, HomeReturnForFlag has to be called again later. HomeReturn shows a message where the
 * reason has one, and Leave clears the state and changes the page.
 */
using proto;

namespace Paperlight;

/// <summary>The server can ask for a return to the home page. It waits until the present screen allows it.</summary>
public partial class GameManager
{
    private const string Home = "HomeTop";

    private IsHomeReturnType homeReturnFlag;
    private int homeReturnParam;
    /// <summary>
    /// True from the start of HomeReturn until Leave, so further calls while the message is up do
    /// not open a second one.
    /// </summary>
    private bool isHomeReturnOpen;

    /// <summary>The present screen can be left.</summary>
    public bool isCanHomeReturn { get; set; }

    public bool IsHomeReturn() => homeReturnFlag != IsHomeReturnType.None && isCanHomeReturn;

    public void HomeReturnForFlag()
    {
        if (IsHomeReturn())
            HomeReturn();
    }

    public void SetHomeReturnFlag(IsHomeReturnType homeReturnFlag) => this.homeReturnFlag = homeReturnFlag;

    /// <summary>Says why when there is something to say, then goes.</summary>
    public void HomeReturn()
    {
        if (isHomeReturnOpen)
            return;
        isHomeReturnOpen = true;
        var screens = GameScreens.Current;
        var firstPage = screens.FirstPage;
        // A kind without a text here, None included, goes home without a message. HomeReturn
        // itself does not test isCanHomeReturn.
        var reason = homeReturnFlag switch
        {
            IsHomeReturnType.DateChange => "go_home_datechange",
            IsHomeReturnType.Gacha => "go_home_gachaupdate",
            IsHomeReturnType.NoticeStart => "go_home_noticestart",
            _ => null,
        };
        if (reason is null)
        {
            Leave(firstPage);
            return;
        }
        // Falls back to the text for a change of date when the reason has none for this parameter,
        // so the message is never built from an empty lookup alone.
        var text = screens.Text(reason, homeReturnParam);
        if (string.IsNullOrEmpty(text))
            text = screens.Text("go_home_datechange", 1);
        screens.Message("SystemMessage", text, () => Leave(firstPage), screens.Text("common", 5));
    }

    private void TakeHomeReturn(CommonResultReceiveData data)
    {
        // Each reply replaces the request before it: one that asks for nothing also drops a
        // request still waiting. Only the first entry of the array counts.
        homeReturnFlag = IsHomeReturnType.None;
        if (data.is_home_return is not { Length: > 0 } asked)
            return;
        homeReturnFlag = asked[0];
        homeReturnParam = data.is_home_return_param is { Length: > 0 } param ? param[0] : 0;
        HomeReturnForFlag();
    }

    private void Leave(string firstPage)
    {
        // The state is cleared before the page changes, so a request that comes up during the
        // change is not blocked or wiped afterwards.
        isHomeReturnOpen = false;
        homeReturnFlag = IsHomeReturnType.None;
        homeReturnParam = 0;
        var screens = GameScreens.Current;
        if (firstPage != Home)
            screens.ChangePage(Home, alone: true);
        else if (!screens.IsAtHome)
            screens.BackToHome(screens.ReloadHome);
        else
            screens.ReloadHome();
    }
}
