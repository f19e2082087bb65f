/*
 * Runs the title's menu: tabs of buttons whose use depends on the server, the refund information
 * and the state of the player's data. The opening event tells whether the menu was reached
 * normally or because of maintenance, and that is kept for the refund details. Refresh derives the
 * whole look from the active tab and OfflineManager, and runs on initializing, on a tab change and
 * when refund information arrives. Actions that leave the page for a while mark it busy and
 * release it in their callback.
 */
using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// What can be done before the game starts: read news, terms and licences, see about a refund, mend the files, copy the player's data
/// again. Without servers only reading is left.
/// </summary>
public class TitleMenu : Page
{
    public SceneObject? go_TabBase;
    public SwitcherGroup? swt_Tabs;

    /// <summary>One group of buttons for each tab.</summary>
    public SceneObject[] go_BtnGrps = [];
    public ButtonEx? btn_NoticeButton;
    public ButtonEx? btn_InfoButton;
    public ButtonEx? btn_PondriButton;
    public ButtonEx? btn_RefundInfoButton;
    public ButtonEx? btn_RefundButton;
    public ButtonEx? btn_RepairButton;
    public ButtonEx? btn_MigrateButton;
    public Text? txt_Infomation;

    /// <summary>
    /// Both come from the opening event and are read only by OpenRefundDetails, long after that
    /// event has been handled.
    /// </summary>
    private OPEN_ERROR openError;
    private string errorString = "";
    private int activeTab;

    public enum OPEN_ERROR
    {
        NONE = 0,

        /// <summary>The servers are closed for now, and the event says why.</summary>
        MAINTENANCE = 1,
    }

    private static OutGameSettings Settings => OutGameSettings.instance;

    private static OfflineSettings.Web Pages => OfflineSettings.instance.web;

    private static OfflineManager Offline => OfflineManager.instance;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // TitleTop.TellOfMaintenance puts the matching number into the id: 1 means maintenance, 0
        // a normal opening.
        openError = (OPEN_ERROR)ev.id;
        errorString = ev.GetString(0);
        // The refund button depends on the fetched amount, so Refresh runs again once the answer
        // is there.
        RefundTexts.Fetch(this, Refresh);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        WebButtons.Show(this, "Notice", Settings.news);
        WebButtons.Show(this, "Info", Settings.contact);
        WebButtons.Show(this, "RefundInfo", Settings.refundInfo);
        activeTab = 0;
        Refresh();
        return base.OnInitialize(ev);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        // TitleTop.Prepare reads this flag, so consent given from the menu is not asked for again
        // at the start of the game.
        if (ev is { page: "Agreement", name: "[YES]" })
            EncryptedPrefs.SetIsAgreed(true);
        return base.OnReturn(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Notice":
                Open(done => Utility.ShowWebsiteAddQuery(Settings.news, done));
                break;
            case "Info":
                Open(done => Utility.ShowWebsiteAddQuery(Settings.contact, done));
                break;
            case "License":
                WebButtons.ReadLocal(this, Settings.license, Pages.license);
                break;
            case "Agreement":
                WebButtons.ReadLocal(this, Settings.agreement, Pages.agreement);
                break;
            case "RefundInfo":
                Open(Utility.ShowRefundInfo);
                break;
            case "Refund":
                Open(Auth.RefundForm);
                break;
            case "Pondri":
                OpenRefundDetails();
                break;
            case "Repair":
                DataRepair.Ask(this);
                break;
            case "Migrate":
                AskToMigrate();
                break;
            case "Tab":
                activeTab = ev.id;
                Refresh();
                break;
            default:
                return base.OnEvent(ev);
        }

        return true;
    }

    /// <summary>The page takes no touches until what it opens is closed.</summary>
    private void Open(Action<Action> open)
    {
        // Busy has to come before the call, so that a callback that runs at once still finds
        // something to release.
        Busy();
        open(_Unbusy);
    }

    private void OpenRefundDetails()
    {
        // When the menu was opened because of maintenance, the details give way to the maintenance
        // page, which gets the stored reason.
        if (openError == OPEN_ERROR.NONE)
        {
            PageManager.instance.mainContext?.Change("RefundPayPoint");
            return;
        }

        var ev = (PageEvent?)PageEvent.Get();
        // An empty reason is left out, so the page gets no blank string as its message.
        if (errorString.Length > 0)
            ev!.strings.Add(errorString);
        PageManager.instance.mainContext?.Change("Maintenance", ev);
        // Released only after Change has been given the event; it must not be used from here on.
        PageEvent.Release(ref ev);
    }

    private void AskToMigrate() =>
        PageManager.instance.OpenSystemYesNo(
            Utility.Text("offline_remigrate", 1),
            yes =>
            {
                // A refusal does nothing, and the menu stays as it was.
                if (yes)
                    Migrate();
            },
            MigrationTitle(1),
            MigrationTitle(2));

    private void Migrate()
    {
        // Both a server that can be used and a valid connection are required. This is checked
        // after the question, because either may have been lost since the button was enabled.
        if (!Offline.isAvailableServer || !Qel.Network.isValidSoc)
        {
            TellOfMigration(Utility.Text("offline_remigrate", 3));
            return;
        }

        // The save files are being written: nothing else may touch the player's data.
        Busy();
        // Success and failure end in the same method and differ only in the text, so the page is
        // released either way.
        Offline.SendGetOfflineUserInfo(_ => EndMigration(Utility.Text("offline_remigrate", 2)), (_, text) => EndMigration(text));
    }

    private void EndMigration(string text)
    {
        // Releases the page before the message opens over it.
        Unbusy();
        TellOfMigration(text);
    }

    private static void TellOfMigration(string text) =>
        PageManager.instance.OpenSystemMessage(text, null, MigrationTitle(1), MigrationTitle(2));

    private static string MigrationTitle(int line) => Utility.Text("offline_remigrate_title", line);

    private void Refresh()
    {
        if (swt_Tabs != null)
            swt_Tabs.activeSwitcherIndex = activeTab;
        // The tab's number is the index of its group, so one group at most is active.
        for (int i = 0; i < go_BtnGrps.Length; i++)
            go_BtnGrps[i].SetActive(i == activeTab);
        // Tabs count from 0 and their texts from 1: tab 2 reads text 3.
        TemplateParts.Write(txt_Infomation, Utility.Text("offline_titlemenu_information", activeTab + 1));

        bool hasServer = Offline.isAvailableServer;
        TemplateParts.Show(go_TabBase, hasServer);
        foreach (var button in new[] { btn_NoticeButton, btn_InfoButton, btn_PondriButton, btn_RefundInfoButton, btn_RepairButton })
            PyxUIUtility.Enable(button, hasServer);
        // Needs an amount above zero as well. Before the refund information arrives the pattern
        // fails on null and the button stays disabled.
        PyxUIUtility.Enable(btn_RefundButton, hasServer && Offline.recvRefundFormInfo is { paypoint_yen: > 0 });
        // Copying again is offered only to a player whose data is valid and who is not an offline
        // user.
        PyxUIUtility.Enable(btn_MigrateButton, hasServer && Offline is { isValidUserData: true, isOfflineUser: false });
    }
}
