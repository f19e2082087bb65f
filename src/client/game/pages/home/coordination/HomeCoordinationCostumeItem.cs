/*
 * Fills one cell of the costume list from HomeManager.costumeList, and raises "Costume" with the
 * index in that list, not a costume id.
 */
using Quarn;

namespace Paperlight;

/// <summary>A card or costume to choose.</summary>
public class HomeCoordinationCostumeItem : DynamicListItemBase
{
    public TemplateLinker lnk_Costume = null!;

    private CostumeThumbnail? costumeTmb;

    public enum LabelType
    {
        Portrait2d,
        Special,
        Effect,
    }

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        var home = HomeManager.instance;
        var choice = home.costumeList.datas[index];
        var shown = home.tempCostumeData;
        if (costumeTmb == null)
            costumeTmb = TemplateParts.Take<CostumeThumbnail>(lnk_Costume)!;
        (costumeTmb.clickEventName, costumeTmb.clickEventID) = ("Costume", index);
        costumeTmb.Setup(choice);
        // Cards match by id alone. Costumes must also agree on isAnime, so the still and the
        // moving form of one costume are not both marked. Zero ids never match.
        costumeTmb.isSelect = (choice.cardid > 0 && choice.cardid == shown.cardid)
            || (choice.costumeid > 0 && choice.costumeid == shown.costumeid && choice.isAnime == shown.isAnime);
        costumeTmb.button.Interactable = !costumeTmb.isSelect;
        base.UpdateItem(index, x_index, y_index);
    }
}
