namespace proto;

public partial class SocialsvProtoGen
{
    /// <summary>A request was given up: whoever waits for any reply hears of it, its caller does not.</summary>
    public static void DropCall(SOCIALSV_PROTO_METHOD_DEF id) => Tell(onRecvCall, handler => handler(0, "", id));
}
