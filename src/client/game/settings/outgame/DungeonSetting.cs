/*
 * Names the effects for cleared stages and for completion, and gives the seconds of the clear
 * effect.
 */
using Engine;

namespace Paperlight;

/// <summary>Effects of cleared dungeon stages.</summary>
[Authored]
public class DungeonSetting
{
    public string sategeClearEffect = "ef_ui_00900_001_000_00";
    public string sategeClearEffectRare = "ef_ui_00900_001_000_01";
    public string completeEffect = "ef_ui_00900_001_000_02";
    public float clearEffectTime = 1f;
}
