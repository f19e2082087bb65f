using System;
using proto;

namespace Paperlight;

/// <summary>What pages hand to requests for the case that the server refuses: its words are shown, and then the game goes on.</summary>
public partial class Page
{
    private const string Home = "HomeTop";

    public static void CommonWarningCallback(long error_code, string error_string) =>
        CommonWarningCallback(error_code, error_string, null);

    public static void CommonWarningCallback(long error_code, string error_string, Action? on_complete) =>
        PageManager.instance.OpenSystemMessage(error_string, on_complete);

    public static void CommonWarningCallbackToTitle(long error_code, string error_string) =>
        CommonWarningCallback(error_code, error_string, PageManager.instance.ForceReset);

    public static void CommonWarningCallbackToHome(long error_code, string error_string) =>
        CommonWarningCallback(error_code, error_string, static () => PageManager.instance.mainContext?.Change(Home));

    /// <summary>Content that is closed for now has a notice of its own.</summary>
    public static void CommonWarningCallbackWithMaintenance(long error_code, string error_string, Action? on_complete)
    {
        if (IsMaintenance(error_code))
            PageManager.instance.OpenSystemTopMaintenanceContent(on_complete, false);
        else
            CommonWarningCallback(error_code, error_string, on_complete);
    }

    public static void CommonWarningCallbackWithMaintenanceToHome(long error_code, string error_string) =>
        CommonWarningCallbackWithMaintenanceToHome(error_code, error_string, null, null);

    /// <summary>From closed content the player goes home; the last callback runs on the way.</summary>
    public static void CommonWarningCallbackWithMaintenanceToHome(
        long error_code, string error_string, Action? on_complete, Action? on_to_home)
    {
        if (IsMaintenance(error_code))
            PageManager.instance.OpenSystemTopMaintenanceContent(on_to_home, true);
        else
            CommonWarningCallback(error_code, error_string, on_complete);
    }

    /// <summary>Servers write the number with or without its sign.</summary>
    private static bool IsMaintenance(long error_code) => (int)error_code == (int)SvErr.MaintenanceContentWarn;
}
