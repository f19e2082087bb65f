using Engine;

namespace Paperlight;

/// <summary>Backgrounds of screens that have no setting of their own.</summary>
[Authored]
public class BackGroundSettings
{
    public int gachaFesBGImageID = 200000001;
    public string bg_name_event_top = "bg_018001001";
    public string bg_name_login_bonus = "bg_000002001";
}
