/*
 * Checks how OnlineService.IsRunning is derived from two sources, the network settings text and
 * the content of the settings object. The answer is read once while both are there, then again
 * after KeepEnd has run and the settings object is destroyed. Both readings must agree.
 */
using System;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class OnlineServiceTests : IDisposable
{
    /// <summary>
    /// The line break at the end lets a service_end line be appended.
    /// </summary>
    private const string Server = "login_server = http://127.0.0.1/login\n";

    private readonly TestHost host = new();

    public void Dispose()
    {
        // The settings are static and would otherwise reach the next test.
        NetworkSettings.Replace("");
        host.Dispose();
    }

    /// <summary>
    /// A start loads much before it can read the settings, and must neither ask a server that has gone nor give up on one that runs.
    /// </summary>
    [Theory]
    [InlineData("", "", 2020, false)]
    [InlineData("", "", 9000, false)]
    [InlineData("", "content.example", 2020, false)]
    [InlineData("", "content.example", 9000, true)]
    [InlineData("service_end = 2020-01-01", "content.example", 9000, false)]
    [InlineData(Server, "", 2020, false)]
    [InlineData(Server + "service_end = 2020-01-01", "", 9000, false)]
    [InlineData(Server + "service_end = 9000-01-01", "", 2020, true)]
    public void AStartKnowsWhetherTheServiceRunsBeforeTheSettingsAreThere(
        string network, string contentServer, int contentEnd, bool isRunning)
    {
        // A server from either source is needed, and service_end outranks the content's year: 9000
        // with service_end 2020-01-01 is over, 2020 with service_end 9000-01-01 runs.
        var settings = new SceneObject("settings");
        settings.Add<GlobalSettings>().serverInfos = [new GlobalSettings.ServerInfo { name = "product", phpHost = contentServer }];
        GlobalSettings.instance.defaultServerName = "product";
        var common = settings.Add<OfflineSettings>().common;
        (common.serverEndYear, common.serverEndMonth, common.serverEndDay) = (contentEnd, 1, 1);
        NetworkSettings.Replace(network);
        Assert.Equal(isRunning, OnlineService.IsRunning);

        // KeepEnd must come before the destruction, while the end can still be read from the
        // settings.
        OnlineService.KeepEnd();
        EngineObject.DestroyNow(settings);
        Assert.Equal(isRunning, OnlineService.IsRunning);
    }
}
