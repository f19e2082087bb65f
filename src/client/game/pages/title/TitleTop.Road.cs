using System;
using System.Collections;
using System.Globalization;
using Engine;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>From the title to a player who is logged in, or needs no login.</summary>
public partial class TitleTop
{
    /// <summary>The preference's value for a player who was taken over and has not logged in yet.</summary>
    private const string TakenOver = "0";

    private Action? onLoginAndConnectSuccess;

    private static LoginsvClient? Login => Network.ilogin;

    /// <summary>Logs in for another purpose than to start the game.</summary>
    public void loginAndConnect(AGREEMENT mode, Action onSuccess)
    {
        onLoginAndConnectSuccess = onSuccess;
        Prepare(mode);
    }

    protected override IEnumerator? OnReturn(PageEvent ev)
    {
        var mode = (AGREEMENT)ev.id;
        switch (ev.page, ev.name)
        {
            case ("Agreement", "[YES]"):
                EncryptedPrefs.SetIsAgreed(true);
                Prepare(mode);
                break;
            case ("StartSelect", "[New]"):
                Offline.CreateUser(() => Continue(mode));
                break;
            case ("StartSelect", "[DataTakeoverAdd]"):
                _kestraLinkAdd(() => EndTakeover(mode));
                break;
        }

        return base.OnReturn(ev);
    }

    private void Begin() => Prepare(AGREEMENT.LOGIN);

    private void OpenMenu() =>
        loginAndConnect(AGREEMENT.CHECK, static () => PageManager.instance.mainContext?.Change("TitleMenu"));

    /// <summary>Asks what has to be known of a player, one thing at a time, and goes on when all is.</summary>
    private void Prepare(AGREEMENT mode)
    {
        if (Login is { } login)
            login.loginCase = mode == AGREEMENT.CHECK ? LoginsvClient.LOGIN_CASE.TITLEMENU_CHECK : LoginsvClient.LOGIN_CASE.LOGIN;
        if (!EncryptedPrefs.GetIsAgreed())
            PostEvent("Agreement", (int)mode);
        else if (Offline.isValidUserID)
            Continue(mode);
        else if (!Offline.isFinishNetwork)
            PostEvent("StartSelect", (int)mode);
        else
            Offline.CreateUser(() => Continue(mode));
    }

    private void Continue(AGREEMENT mode)
    {
        if (mode == AGREEMENT.CHECK)
            _loginAndConnect();
        else
            OnGameStart();
    }

    private void _kestraLinkAdd(Action on_complete)
    {
        Busy();
        auth!.KestraLinkAdd(() =>
        {
            Unbusy();
            _kestraSession(on_complete, true);
        });
    }

    private void _kestraSession(Action on_success, bool is_force)
    {
        Busy();
        auth!.KestraSession(
            () =>
            {
                Unbusy();
                on_success();
            },
            is_force);
    }

    private void EndTakeover(AGREEMENT mode)
    {
        if (Login is not { isKestraLinked: true })
        {
            PageManager.instance.OpenSystemMessage(Utility.Text("offline_error", 3), () => PostEvent("StartSelect", (int)mode));
            return;
        }

        Preferences.Set(UserManager.USER_ID_KEY, TakenOver);
        Offline.SetOfflineUser(false);
        Preferences.Flush();
        Continue(mode);
    }

    private void OnGameStart()
    {
        if (!Offline.isFinishNetwork)
        {
            Busy();
            auth!.LoginAndConnect2(OnLoginSuccess);
        }
        else if (Offline.isOfflineUser || Offline.isValidUserData || Offline.stepTransfer == OfflineManager.TransferStep.Complete)
        {
            OnLoginSuccess(null);
        }
        else
        {
            PageManager.instance.OpenSystemYesNo(Utility.Text("offline_error", 2), StartAnew);
        }
    }

    /// <summary>
    /// The player's data was never fetched, and now there is nobody to fetch it from. They stay known to the server, so that the menu can
    /// still fetch it if one answers again.
    /// </summary>
    private void StartAnew(bool isWanted)
    {
        if (!isWanted)
            return;
        Offline.SetStepTransfer(OfflineManager.TransferStep.Agreed);
        Offline.StartAnew(() => OnLoginSuccess(null));
    }

    private void _loginAndConnect()
    {
        if (Offline.isFinishNetwork)
        {
            _OnLoginSuccess();
            onLoginAndConnectSuccess?.Invoke();
            return;
        }

        Busy();
        auth!.LoginAndConnect2(data =>
        {
            TakeLogin(data);
            onLoginAndConnectSuccess?.Invoke();
        });
    }

    private void OnLoginSuccess(Connect2ReceiveData? data)
    {
        TakeLogin(data);
        Next(false);
    }

    private void TakeLogin(Connect2ReceiveData? data)
    {
        connectData = data;
        if (data is not null)
            TakePlayer(data.inviteid);
        if (DownloadManager.isValid)
            DownloadManager.instance.InitializeAssetBundleURL();
        Unbusy();
        _OnLoginSuccess();
    }

    /// <summary>Another account than before: what was copied of the old one does not count.</summary>
    private static void TakePlayer(long id)
    {
        _ = long.TryParse(Preferences.GetText(UserManager.USER_ID_KEY, "-1"), CultureInfo.InvariantCulture, out long known);
        if (known >= 0 && known != id)
        {
            Offline.SetOfflineUser(false);
            Offline.SetStepTransfer(OfflineManager.TransferStep.Agreed);
        }

        Preferences.Set(UserManager.USER_ID_KEY, id.ToString(CultureInfo.InvariantCulture));
        Preferences.Flush();
    }

    private static void _OnLoginSuccess()
    {
        SvTime.Init();
        SessionTime.Init();
        SvDebugLog.Init();
        UserManager.instance.is_logined_first_home = true;
        GameManager.instance.isCanHomeReturn = false;
        GameManager.instance.RegistCommonResultRecvCall();
    }
}
