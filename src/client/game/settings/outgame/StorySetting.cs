/*
 * Names the backgrounds and skip effects of the story screens and sets speaker colours and waiting
 * times. Everything is read as it stands; no fallback between fields is made here.
 */
using Engine;

namespace Paperlight;

/// <summary>Backgrounds, colours and timing of the story screens.</summary>
[Authored]
public class StorySetting
{
    /// <summary>
    /// Each side has its own instance, so colours set for one do not carry over to the other.
    /// </summary>
    public NameFontColor magic = new();
    public NameFontColor science = new();
    /// <summary>
    /// Begins at 0 seconds, against 1.5 for AutoWaitSecond_other.
    /// </summary>
    public float AutoWaitSecond_full;
    /// <summary>How long a message stays when the story plays by itself.</summary>
    public float AutoWaitSecond_other = 1.5f;
    public string skipEffectCenter = "ef_ui_00900_001_001_00";
    public string skipEffectTop = "ef_ui_00900_001_001_01";
    public string skipEffectBottom = "ef_ui_00900_001_001_02";
    public string bg_name_main_normal = "bg_000007001";
    public string bg_name_main_hard = "bg_000007002";
    /// <summary>
    /// Lists beside the single names above; they begin empty, so check the length before taking an
    /// element.
    /// </summary>
    public string[] bg_name_main_normals = [];
    public string[] bg_name_main_hards = [];
    public string bg_name_side_chara = "bg_000004002";
    public string bg_name_side_side = "bg_000004001";
    public string bg_name_side_event = "bg_000004003";
    public string bg_name_side_chapter = "bg_005003001";
    public string bg_name_event_story_chapter = "bg_018001001";
    public string bg_name_top_mask = "bg_000001004";
    public string bg_name_extra = "bg_000008003";
    public string bg_name_extra_reproduce = "bg_000004004";
    public string bg_name_original_normal = "bg_000007005";
    public string bg_name_original_hard = "bg_000007006";

    /// <summary>How a side's speakers are written.</summary>
    [Authored]
    public class NameFontColor
    {
        public Color baseColor;
        public Color gradientColor;
    }
}
