/*
 * Fills one cell of the character list from HomeManager.charaList. An entry with a charid of zero
 * or less shows the remove button instead of a character, and a click on a character raises
 * "Character" with their id for the page to handle.
 */
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>Somebody to choose, or the way to leave a place empty.</summary>
public class HomeCoordinationCharaItem : DynamicListItemBase
{
    public TemplateLinker lnk_CharacterTmb = null!;
    public Engine.SceneObject? go_RemoveBtn;

    private CharacterCPThumbnail? characterIcon;
    private int charaid;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        var chara = HomeManager.instance.charaList.datas[index];
        if (characterIcon == null)
            characterIcon = TemplateParts.Take<CharacterCPThumbnail>(lnk_CharacterTmb)!;
        bool isSomebody = chara.charid > 0;
        Show(characterIcon, isSomebody);
        Show(go_RemoveBtn, !isSomebody);
        if (isSomebody)
        {
            // A cell may be filled again for another index, so the character is set only when it
            // differs from the last one; the marks below are renewed each time.
            if (charaid != chara.charid)
                characterIcon.SetChara(chara.charid);
            characterIcon.tmb.clickEventID = chara.charid;
            if (characterIcon.tmb.btn is { } button)
                (button.clickEventName, button.longDownEventName) = ("Character", "");
            characterIcon.isNew = chara.isNew;
            characterIcon.isSelect = chara.charid == HomeManager.instance.tempCharacter;
            characterIcon.isUse = IsAtHome(chara.charid);
            characterIcon.ShowCPGauge(false);
        }

        charaid = chara.charid;
        base.UpdateItem(index, x_index, y_index);
    }

    /// <summary>
    /// Looks at the stored places, not at what the player has arranged but not yet confirmed.
    /// </summary>
    private static bool IsAtHome(int chara)
    {
        for (int i = 0; i < HomeManager.Slots; i++)
        {
            if (UserManager.instance.GetFavoriteCharaId(i) == chara)
                return true;
        }

        return false;
    }
}
