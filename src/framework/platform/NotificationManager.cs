using Engine;

namespace Quarn;

/// <summary>
/// Asks the platform to show notices later, also while the game is closed. Where the platform has none, nothing happens.
/// </summary>
public sealed class NotificationManager : SceneSingleton<NotificationManager>, INativeListener
{
    private const string NoticePlugin = "jp.corvane.quarn.QrnPushNoticePlugin";
    private const string MessagingPlugin = "jp.corvane.quarn.QrnFirebaseMessagingService";

    /// <summary>Told where no plug-in knows better.</summary>
    private const string defaultVersion = "0.0.1";

    private INativeObject? pluginObject;
    private INativeObject? fcmService;

    public delegate void DelegateRegistrationID(string registrationId);

    /// <summary>Hears under which id this device can be sent notices.</summary>
    public DelegateRegistrationID? callBackRegistrationID { get; set; }

    /// <summary>Asks for the id, which arrives later.</summary>
    public void GetRegistrationID(string app_key) => pluginObject?.Call("gcmRegister", app_key, Name, nameof(CallBackRegistrationID));

    public void CallBackRegistrationID(string registrationId) => callBackRegistrationID?.Invoke(registrationId);

    /// <summary>Once, after an interval.</summary>
    public void SetLocalNotification(string title, string body, int interval, int id = 0, int badge = 0) =>
        pluginObject?.Call("showLocalNotification", title, body, interval, id, badge);

    /// <summary>Every day at a time.</summary>
    public void SetDailyNotification(string title, string body, int hour, int minute, int id = 0, int badge = 0) =>
        pluginObject?.Call("showDailyNotification", title, body, hour, minute, id, badge);

    /// <summary>Once, at a date and time.</summary>
    public void SetDateNotification(
        string title, string body, int year, int month, int day, int hour, int minute, int id = 0, int badge = 0) =>
        pluginObject?.Call("showDateNotification", title, body, year, month, day, hour, minute, id, badge);

    public void CancelLocalNotification(int id) => pluginObject?.Call("cancelLocalNotification", id);

    public void CancelAllLocalNotifications() => pluginObject?.Call("cancelAllNotification");

    public string getAppVersion() => pluginObject is null ? defaultVersion : pluginObject.Call("getAppVersion") as string ?? "";

    /// <summary>Whether notices may be sent to this device.</summary>
    public void SetEnabled(bool e) => fcmService?.Call("setEnabled", e);

    void INativeListener.OnNativeCall(string operation, string text)
    {
        if (operation == nameof(CallBackRegistrationID))
            CallBackRegistrationID(text);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        pluginObject = NativeStandIns.Create(NoticePlugin);
        fcmService = NativeStandIns.Create(MessagingPlugin);
        pluginObject?.Call("createChannel");
    }

    protected override void OnDestroyed()
    {
        pluginObject?.Dispose();
        fcmService?.Dispose();
        base.OnDestroyed();
    }
}
