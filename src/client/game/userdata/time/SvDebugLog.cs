using proto;

namespace Paperlight;

/// <summary>Takes the lines that a test server sends along, and drops them.</summary>
public static class SvDebugLog
{
    public static void Init()
    {
        SocialsvProtoGen.onCommonResultRecvCall -= onCommonResultRecvCall;
        SocialsvProtoGen.onCommonResultRecvCall += onCommonResultRecvCall;
    }

    public static void onCommonResultRecvCall(CommonResultReceiveData data)
    {
    }
}
