using System;
using proto;
using Qel;
using Quarn;

namespace Paperlight;

/// <summary>
/// Looks after the running session: hears what every reply says to everyone, shows the server that the client is still there,
/// and knows which content the present schedule has released.
/// </summary>
public partial class GameManager : SceneSingleton<GameManager>
{
    private readonly Lenient.List<string> scheduleNotReleasedTagList = new();

    private double recvTime;
    private int scheduleVersion = -1;
    private int playerLvUpRewardPresentBoxFlag;
    private MenuDecoration[]? menuDecorations;
    private int isUpdateMenuDecoration;

    /// <summary>A reason to hold the sign of life back.</summary>
    public enum ActiveStopFlag
    {
        None,
        Gacha,
    }

    public string clVer => Device.AppVersion;

    /// <summary>Seconds of silence before the sign of life; 0 stops it.</summary>
    public float sendActiveInterval { get; set; }

    public ActiveStopFlag activeStopFlag { get; set; }

    /// <summary>A sign of life is out. Its failure need not disturb the player.</summary>
    public bool isSendActive { get; set; }

    public bool isGachaAgainUnsettled { get; set; }

    /// <summary>From now on every reply is heard here.</summary>
    public void RegistCommonResultRecvCall()
    {
        Unsubscribe();
        SocialsvProtoGen.onCommonResultRecvCall += OnCommonResultRecvCall;
        SocialsvProtoGen.onErrorRecvCall += OnErrorRecvCall;
    }

    public void OnCommonResultRecvCall(CommonResultReceiveData data)
    {
        if (OfflineSettings.isValid)
            OnUpdateScheduleVersion(OfflineSettings.instance.common.tagScheduleVersion);
        playerLvUpRewardPresentBoxFlag = First(data.is_player_level_up_reward_present_box);
        recvTime = Engine.Time.Realtime;
        if (sendActiveInterval == 0f && OutGameSettings.isValid)
            sendActiveInterval = OutGameSettings.instance.activeSendIntervalTime;
        menuDecorations = data.menu_decoration_infos;
        isGachaAgainUnsettled = First(data.is_gacha_again_unsettled) > 0;
        isUpdateMenuDecoration = First(data.is_update_menu_decoration);
        TakeHomeReturn(data);
    }

    public void OnErrorRecvCall(long err_code, string err_text) => sendActiveInterval = 0f;

    public bool IsPlayerLvUpRewardPresentBox() => playerLvUpRewardPresentBoxFlag > 0;

    public MenuDecoration[]? GetMenuDecorations() => menuDecorations;

    public bool IsUpdateMenuDecoration() => isUpdateMenuDecoration > 0;

    /// <summary>Long silence, and nothing else going on.</summary>
    public bool SendActiveEnable() =>
        sendActiveInterval > 0f && activeStopFlag == ActiveStopFlag.None &&
        HttpClient.isValid && !HttpClient.instance.isBusy && !GameScreens.Current.IsBusy &&
        Engine.Time.Realtime - recvTime >= sendActiveInterval;

    public void SendActive()
    {
        recvTime = Engine.Time.Realtime;
        isSendActive = true;
        SocialsvProtoGen.Send(new ActiveSendData(), _ => isSendActive = false, (_, _) => isSendActive = false);
    }

    /// <summary>Nothing changes while the table is not loaded; the next reply tries again.</summary>
    public void OnUpdateScheduleVersion(int version)
    {
        var table = ScheduleTagListContainer.instance;
        if (version == scheduleVersion || table == null)
            return;
        scheduleVersion = version;
        scheduleNotReleasedTagList.Clear();
        foreach (var tag in table.items)
        {
            if (tag.scheduleVer > version)
                scheduleNotReleasedTagList.Add(tag.key);
        }
        if (CardInventoryManager.isValid)
            CardInventoryManager.instance.Clear();
    }

    /// <summary>Content without a tag is always there.</summary>
    public bool IsReleasedScheduleTag(string? schedule_tag) =>
        string.IsNullOrEmpty(schedule_tag) || scheduleNotReleasedTagList.IndexOf(schedule_tag) < 0;

    public void OnLowMemory() => GameScreens.Current.ClearMemory();

    protected override void OnCreated()
    {
        recvTime = Engine.Time.Realtime;
        Engine.Machine.MemoryLow += OnLowMemory;
        base.OnCreated();
    }

    protected override void OnFrame()
    {
        if (SendActiveEnable())
            SendActive();
    }

    protected override void OnDestroyed()
    {
        Engine.Machine.MemoryLow -= OnLowMemory;
        Unsubscribe();
        base.OnDestroyed();
    }

    private void Unsubscribe()
    {
        SocialsvProtoGen.onCommonResultRecvCall -= OnCommonResultRecvCall;
        SocialsvProtoGen.onErrorRecvCall -= OnErrorRecvCall;
    }

    /// <summary>Single values that may be missing travel as arrays.</summary>
    private static int First(sbyte[]? value) => value is { Length: > 0 } ? value[0] : 0;
}
