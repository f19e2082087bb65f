/*
 * Init subscribes to the common results, and each one that is not null sets the time that Enable
 * compares with the server's clock.
 */
using System;
using proto;

namespace Paperlight;

/// <summary>The end of the game session, as the server last told it.</summary>
public static class SessionTime
{
    /// <summary>
    /// DateTime.MinValue until the first Setup, so Enable is false before it.
    /// </summary>
    private static DateTime svTime;

    public static DateTime Time => svTime;

    public static bool Enable() => SvTime.Now < svTime;

    public static void Init()
    {
        // Removing first keeps a repeated Init from subscribing twice.
        SocialsvProtoGen.onCommonResultRecvCall -= onCommonResultRecvCall;
        SocialsvProtoGen.onCommonResultRecvCall += onCommonResultRecvCall;
    }

    public static void onCommonResultRecvCall(CommonResultReceiveData? data)
    {
        if (data is not null)
            Setup(data.session_time);
    }

    public static void Setup(long sv_time) => svTime = UnixTime.FromUnixTime(sv_time);
}
