using Engine;

namespace Paperlight;

/// <summary>What belongs to no other group.</summary>
[Authored]
public class MiscSettings
{
    public bool firstAid = true;
    public int AppReviewGachaId;
    /// <summary>Pages of an event; {0} is its number.</summary>
    public string event_info_path = "event-topid-{0}.html";
    public string event_info_trailer_path = "event-topid-{0}-pre.html";
    /// <summary>For a banner without a picture of its own.</summary>
    public Texture? default_slide_banner_texture;
    public Lenient.List<AliasName> AliasNames = new();
    public int fesGachaPromotionPer = 50;
    public int gachaTicketUseMax = 10;
    public int gachaTicketUseDefault = 1;
    public int accountDeleteLockWarnInterval;
    public int accountDeleteLockWarnResendCount = 5;

    /// <summary>Another name under which a character is found.</summary>
    [Authored]
    public class AliasName
    {
        public string alias = "";
        public string name = "";
    }
}
