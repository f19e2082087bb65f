using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A character in a list, with how close the player is to it.</summary>
public class CommonCPThumnailItem : DynamicListItemBase
{
    public LongDownableButton? btn_CharacterIcon;
    public CharacterIcon? characterIcon;
    public SceneObject? go_FavoriteIcon;
    public SceneObject? go_Empty;
    public TextEx? txt_Num;

    /// <summary>All entries of the list.</summary>
    public int[]? characterIds { get; set; }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (characterIds is not null && (uint)index < (uint)characterIds.Length)
            UpdateCharacter(characterIds[index], -1);
        base.UpdateItem(index, x_index, y_index);
    }

    /// <param name="charaId">Who.</param>
    /// <param name="rank">Below 0 for the one that the player has reached.</param>
    public void UpdateCharacter(int charaId, int rank)
    {
        Show(go_Empty, false);
        if (btn_CharacterIcon != null)
        {
            btn_CharacterIcon.clickEventID = btn_CharacterIcon.longDownEventID = charaId;
            btn_CharacterIcon.Enabled = false;
        }

        if (characterIcon != null)
        {
            characterIcon.Set(charaId);
            characterIcon.Load(null);
        }

        Write(txt_Num, rank >= 0 ? rank : UserCharaInfoEx.GetCharaInfo(charaId)?.chara_rank ?? 1);
    }

    public void ShowEmpty()
    {
        Show(go_Empty, true);
        Show(go_FavoriteIcon, false);
        if (characterIcon != null)
            characterIcon.Clear();
    }
}
