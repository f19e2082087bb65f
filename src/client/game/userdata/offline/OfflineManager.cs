using System;
using System.Collections;
using System.IO;
using Engine;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>
/// Keeps the game playable without its servers: answers their calls here, fills the player's data from save files, and carries
/// out the few changes that the player can still make.
/// </summary>
public partial class OfflineManager : SceneSingleton<OfflineManager>
{
    /// <summary>Marks a costume that can be worn, as a living model too.</summary>
    internal const sbyte OwnedCostume = 4;

    internal SaveGenerations saves = null!;
    private SaveFolder folder = null!;
    private OldSaves oldSaves = null!;

    /// <summary>The player plays on though the disk refuses: nothing is written from here on.</summary>
    private bool isUnsaved;

    private bool _isFinishNetwork;
    private TransferStep _stepTransfer;

    /// <summary>How far a player has come on the way to playing offline. Kept across restarts.</summary>
    public enum TransferStep
    {
        Agreed,
        DataHandover,
        DeleteAssetBundle,
        DLAssetBundle,
        Complete,
    }

    public DateTime TimeNow => OnlineService.Now;

    public bool isAvailableServer => OnlineService.IsRunning;

    /// <summary>From here on no request leaves this machine.</summary>
    public bool isFinishNetwork => _isFinishNetwork || !isAvailableServer;

    /// <summary>The player was made on this device and is known to no server.</summary>
    public bool isOfflineUser => Preferences.GetInt(KEY_OFFLINE_USER) != 0;

    public bool isValidUserID => Preferences.GetText(UserManager.USER_ID_KEY).Length > 0;

    /// <summary>A whole save exists.</summary>
    public bool isValidUserData => Preferences.Has(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA);

    public TransferStep stepTransfer => _stepTransfer;

    /// <summary>The last answer about a refund; null while a request is out.</summary>
    public GetRefundFormInfoReceiveData? recvRefundFormInfo { get; set; }

    /// <summary>What is lost here can be asked for again.</summary>
    private bool IsKnownToServer => isAvailableServer && !isOfflineUser;

    public void SetFinishNetwork(bool b) => _isFinishNetwork = b;

    public void SetOfflineUser(bool b) => Preferences.Set(KEY_OFFLINE_USER, b ? 1 : 0);

    public void SetStepTransfer(TransferStep step)
    {
        _stepTransfer = step;
        Preferences.Set(KEY_OFFLINE_STEPTRANSFER, (int)step);
        Preferences.Flush();
    }

    public void CreateUser(Action? success)
    {
        Preferences.Set(UserManager.USER_ID_KEY, "-1");
        SetOfflineUser(true);
        Preferences.Flush();
        success?.Invoke();
    }

    /// <summary>Starts the game from this machine's data and opens its first page.</summary>
    public void GoHome()
    {
        if (!InitializeUserData())
        {
            TellOfFailure();
            return;
        }
        _isFinishNetwork = true;
        var isNamed = UserManager.isValid && UserManager.instance.username.Length > 0;
        var screens = GameScreens.Current;
        if (saveFailure is not null)
            screens.SaveError(saveFailure, GoHome, GoOn);
        else
            GoOn();

        void GoOn()
        {
            if (DescribeLoss(isNamed) is { } loss)
                screens.Message("SystemMessage", loss, OpenFirstPage);
            else
                OpenFirstPage();
        }

        void OpenFirstPage() => screens.ChangePage(isNamed ? "HomeTop" : "Opening");
    }

    /// <summary>For a player whom the disk refuses to save, and who does not want to try again. They may play all the same.</summary>
    public void OfferToPlayUnsaved(Action play, Action? left = null) =>
        GameScreens.Current.Question(GameScreens.Current.Text("save_error", 4), isWanted =>
        {
            isUnsaved |= isWanted;
            (isWanted ? play : left)?.Invoke();
        });

    /// <summary>Deletes what is here of a player and goes on. Who hears that the disk refuses may try again, or play unsaved.</summary>
    public void StartAnew(Action begin)
    {
        try
        {
            DeleteUserData();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The old save stays in use: {error.Message}");
            var screens = GameScreens.Current;
            screens.SaveError(error, () => StartAnew(begin), () => OfferToPlayUnsaved(begin, screens.ForceReset));
            return;
        }
        begin();
    }

    public bool InitializeUserData()
    {
        saveFailure = null;
        InitializeNetwork(null, null, false, false);
        CreateServerConst();
        if (!(isValidUserData || isUnsaved ? LoadUserData() : InitializeBlankUserData()))
            return false;
        if (UserManager.isValid)
            UserManager.instance.GetUserOffline();

        // What a save holds is no news.
        if (StoryManager.isValid)
            StoryManager.instance.ClearAddedStory();
        return true;
    }

    public void CreateServerConst()
    {
        if (!OfflineSettings.isValid)
            return;
        // A record of its own: what the store changes is not the settings'.
        SetDiffField("_server_const", Json.Read<ServerConstInfo>(Json.Write(OfflineSettings.instance.serverConst)));
    }

    /// <summary>Makes the data of a new player, saves it and loads it from there.</summary>
    public bool InitializeBlankUserData() => SaveUserData(Newcomer.Create()) && LoadUserData();

    /// <summary>Makes sure that there is a social client with a store. One that exists is used unless forced.</summary>
    public void InitializeNetwork(HttpClient.ICrypt? crypt, SocialsvProtoGen.RecvSuccessCallback<Connect2ReceiveData?>? cb, bool https,
        bool is_force_connect)
    {
        if (!is_force_connect && Network.isValidSoc)
        {
            cb?.Invoke(null);
            return;
        }
        Network.instance.HandshakeSocialsvOffline(crypt, cb, https);
        Network.isoc!.EnableDiffOffline<DiffResultDataManager>();
    }

    /// <summary>Answers any call with an empty success, one frame later.</summary>
    public void ProtoSendCall(HttpClient.RecvFunc? recv_func)
    {
        StartRoutine(OnProtoSendCall());

        IEnumerator OnProtoSendCall()
        {
            yield return null;
            recv_func?.Invoke(200, "{ \"Offline Mode\": 1 }\n{}");
        }
    }

    public void SendGetRefundFormInfo(SocialsvProtoGen.RecvSuccessCallback<GetRefundFormInfoReceiveData>? cb_success,
        SocialsvProtoGen.RecvWarningCallback? cb_warning)
    {
        recvRefundFormInfo = null;
        SocialsvProtoGen.Send(new GetRefundFormInfoSendData(), data =>
        {
            recvRefundFormInfo = data;
            cb_success?.Invoke(data);
        }, cb_warning);
    }

    /// <summary>Replaces a member of the player's data by its name; nobody is told.</summary>
    public void SetDiffField(string field_name, object value) => PlayerData.Store?.SetMemberByName(field_name, value);

    public void SetDiffFieldFromJson<T>(string field_name, string json) where T : class, IRecord, new() =>
        SetDiffField(field_name, Json.Read<T>(json));

    protected override void OnCreated()
    {
        base.OnCreated();
        saves = new SaveGenerations(Path.Combine(Folders.Private, "saves"));
        folder = new SaveFolder(saves);
        oldSaves = new OldSaves(Path.Combine(Folders.Private, "old-saves"), saves, SaveFolder.IsWhole);
        _stepTransfer = (TransferStep)Preferences.GetInt(KEY_OFFLINE_STEPTRANSFER);
        // What lies on the disk decides: a deletion may have been cut short, or the preferences lost.
        if (MayHaveSave())
            Preferences.Set(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA, 1);
        else
            Preferences.Delete(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA);
    }

    /// <summary>Where that cannot be told there may be one, and no other may take its place.</summary>
    private bool MayHaveSave()
    {
        try
        {
            return saves.Player is not null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The saves cannot be listed: {error.Message}");
            return true;
        }
    }

    /// <summary>What cannot be read now is tried again from the title. What is lost must not keep the player out.</summary>
    private void TellOfFailure()
    {
        var screens = GameScreens.Current;
        if (saveFailure is not null)
        {
            screens.SaveError(saveFailure, GoHome, LeaveUnsaved);
            return;
        }
        if (folder.IsUnreadable)
        {
            screens.SaveError(screens.Text("offline_error", 9), GoHome, LeaveUnsaved);
            return;
        }
        if (isSaveLost && !IsKnownToServer)
        {
            screens.Question(WithOldSaves(4, 8), isWanted =>
            {
                if (isWanted)
                    StartAnew(GoHome);
                else
                    screens.ForceReset();
            });
            return;
        }
        // The server still has the player's data.
        if (isSaveLost)
            SetStepTransfer(TransferStep.DataHandover);
        screens.Message("SystemMessage", screens.Text("offline_error", 1), screens.ForceReset);
    }

    private void LeaveUnsaved() => OfferToPlayUnsaved(GoHome, GameScreens.Current.ForceReset);
}
