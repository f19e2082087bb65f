/*
 * Checks that notices go to the platform plugin by name with the right arguments, that the manager
 * copes without a plugin, and that a registration answer finds its way back to the callback.
 */
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Platform;

public sealed class NotificationManagerTests
{
    [Fact]
    public void NoticesAreLeftToThePlatformAndItsAnswerComesBack()
    {
        using var host = new TestHost();
        var calls = new List<string>();
        var bare = new SceneObject("bare").Add<NotificationManager>();
        // No plugin is allowed yet: the call must pass without an exception, and the version falls
        // back to "0.0.1".
        bare.SetLocalNotification("a", "b", 60);
        Assert.Equal("0.0.1", bare.getAppVersion());
        EngineObject.DestroyNow(bare);

        NativeStandIns.Allow("jp.corvane.quarn.QrnPushNoticePlugin", () => new Plugin(calls));
        var manager = new SceneObject("notices").Add<NotificationManager>();
        string id = "";
        manager.callBackRegistrationID = given => id = given;
        manager.SetLocalNotification("a", "b", 60);
        manager.GetRegistrationID("key");
        // The channel comes first although the test never asks for it.
        Assert.Equal(["createChannel()", "showLocalNotification(a, b, 60, 0, 0)", "gcmRegister(key, notices, CallBackRegistrationID)"],
            calls);
        Assert.Equal("device 7", id);
    }

    private sealed class Plugin(List<string> calls) : INativeObject
    {
        public object? Call(string method, params object?[] arguments)
        {
            calls.Add($"{method}({string.Join(", ", arguments)})");
            // The arguments name the object and method to answer, here "notices" and
            // "CallBackRegistrationID". Answering inside the call means id is set before the
            // assertion.
            if (method == "gcmRegister")
                NativeStandIns.CallBack((string)arguments[1]!, (string)arguments[2]!, "device 7");
            return null;
        }

        public void Dispose()
        {
        }
    }
}
