/*
 * Drives the GameManager of a started Game through the calls that server answers would trigger,
 * then reads what was shown, sent or kept. Results show in game.Shown.Log, in a send hook or in
 * the stored preferences, and game.Host.Step advances the frames. Manager looks up the current
 * instance at each use. Dispose also clears the static list of schedule tags, which would
 * otherwise reach into later tests.
 */
using System;
using System.Collections.Generic;
using Engine;
using proto;
using Qel;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class GameManagerTests : IDisposable
{
    private readonly Game game = new();

    private static GameManager Manager => GameManager.instance;

    public void Dispose()
    {
        ScheduleTagListContainer.instance = null!;
        game.Dispose();
    }

    [Theory]
    [InlineData(IsHomeReturnType.DateChange, true, "SystemMessage: go_home_datechange 3 {0}|page HomeTop")]
    [InlineData(IsHomeReturnType.Back, true, "page HomeTop")]
    [InlineData(IsHomeReturnType.None, true, "")]
    [InlineData(IsHomeReturnType.Gacha, false, "")]
    public void TheServerCallsThePlayerHomeWhenTheScreenAllowsIt(IsHomeReturnType asked, bool canLeave, string expected)
    {
        // Leave must be granted or refused before the answer arrives, because a permitted return
        // is carried out during the receive call itself.
        Manager.isCanHomeReturn = canLeave;
        Manager.OnCommonResultRecvCall(new CommonResultReceiveData { is_home_return = [asked], is_home_return_param = [3] });
        Assert.Equal(expected, string.Join('|', game.Shown.Log));
        // A call that had to wait can still be followed.
        Manager.isCanHomeReturn = true;
        // A return already carried out must not remain pending, so the rows that could leave
        // expect false. The refused one logs nothing at first and reads true once leaving is
        // allowed.
        Assert.Equal(!canLeave, Manager.IsHomeReturn());
    }

    [Fact]
    public void ASignOfLifeGoesOutAfterSilenceAndStopsAfterAnError()
    {
        var sent = new List<string>();
        SocialsvProtoGen.SendHook count = (_, id, recv) =>
        {
            sent.Add(id.ToString());
            return 0;
        };
        // The hook is kept in a variable because the event is static and the same delegate must be
        // removed at the end.
        SocialsvProtoGen.onSendCall += count;
        // The interval is 20 milliseconds of real time, so each sleep of 30 outlasts it. The first
        // step follows the answer at once and is expected to fall inside it.
        OutGameSettings.instance.activeSendIntervalTime = 0.02f;
        Manager.OnCommonResultRecvCall(new CommonResultReceiveData());
        game.Host.Step();
        Assert.Empty(sent);
        System.Threading.Thread.Sleep(30);
        game.Host.Step();
        Assert.Equal(["ACTIVE"], sent);
        Assert.True(Manager.isSendActive);
        // After an error the same wait must add nothing, so the list still holds the one earlier
        // call.
        Manager.OnErrorRecvCall(500, "");
        System.Threading.Thread.Sleep(30);
        game.Host.Step();
        Assert.Single(sent);
        SocialsvProtoGen.onSendCall -= count;
    }

    [Fact]
    public void ContentOfALaterScheduleIsHeldBack()
    {
        // As long as no tag list is set, a tag counts as released.
        Assert.True(Manager.IsReleasedScheduleTag("spring"));
        ScheduleTagListContainer.instance = new ScheduleTagListContainer
        {
            items = [new() { key = "spring", scheduleVer = 2 }, new() { key = "summer", scheduleVer = 3 }],
        };
        // A tag is released once the version reaches its own: at 2, spring (2) is out and summer
        // (3) is held back. An empty tag is never held back.
        Manager.OnUpdateScheduleVersion(2);
        Assert.Equal((true, false, true),
            (Manager.IsReleasedScheduleTag("spring"), Manager.IsReleasedScheduleTag("summer"), Manager.IsReleasedScheduleTag("")));
    }

    [Fact]
    public void ClearedPreferencesStillSayWhoseSaveThisIs()
    {
        OfflineManager.instance.CreateUser(null);
        OfflineManager.instance.SetStepTransfer(OfflineManager.TransferStep.Complete);
        OfflineManager.instance.GoHome();
        EncryptedPrefs.InitUUID(out var uuid);
        EncryptedPrefs.RegistUUID();
        EncryptedPrefs.SetIsAgreed(true);
        AuthCode.Set("code");
        Preferences.Set("cardlist_status", 5);
        Preferences.Set("DebugScreenViewer", "yes");

        GameManager.ClearPlayerPrefs();

        // Restarting before the checks shows that the values were kept in storage and not just in
        // memory. The manager must be fetched afterwards, since the restart replaces the old one.
        game.Restart();
        var manager = OfflineManager.instance;
        Assert.Equal((true, true, true, OfflineManager.TransferStep.Complete),
            (manager.isOfflineUser, manager.isValidUserID, manager.isValidUserData, manager.stepTransfer));
        Assert.Equal((uuid, true, "code", "yes"),
            (EncryptedPrefs.GetUuid(), EncryptedPrefs.GetIsAgreed(), AuthCode.Get(), Preferences.GetText("DebugScreenViewer")));
        Assert.False(Preferences.Has("cardlist_status"));
    }
}
