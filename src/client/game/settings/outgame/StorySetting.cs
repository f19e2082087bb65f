using Engine;

namespace Paperlight;

/// <summary>Backgrounds and timing of the story screens.</summary>
[Authored]
public class StorySetting
{
    public float AutoWaitSecond_full;
    /// <summary>How long a message stays when the story plays by itself.</summary>
    public float AutoWaitSecond_other = 1.5f;
    public string[] bg_name_main_normals = [];
    public string[] bg_name_main_hards = [];
    public string bg_name_side_chara = "bg_000004002";
    public string bg_name_side_side = "bg_000004001";
    public string bg_name_side_event = "bg_000004003";
    public string bg_name_side_chapter = "bg_005003001";
    public string bg_name_event_story_chapter = "bg_018001001";
    public string bg_name_extra = "bg_000008003";
    public string bg_name_original_normal = "bg_000007005";
    public string bg_name_original_hard = "bg_000007006";
}
