using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Who somebody is, and how close the player is to them.</summary>
internal static class BondPlate
{
    /// <summary>Tells nothing of somebody whom the player has not met. At the last rank the gauge is full.</summary>
    internal static void Show(int chara, string name, Text? txt_Name, Text? txt_Rank, SliderEx? gauge)
    {
        var record = UserCharaInfoEx.GetCharaInfo(chara);
        TemplateParts.Write(txt_Name, record is null ? "" : name);
        TemplateParts.Write(txt_Rank, record?.chara_rank.ToString(CultureInfo.InvariantCulture) ?? "");
        TemplateParts.Show(txt_Rank, record is not null);
        TemplateParts.Show(gauge, record is not null);
        if (gauge != null && record is not null && GaugeRank.OfBond(record.chara_exp) is { } rank)
            gauge.Value = rank.next is null ? 1f : rank.GetFill(record.chara_exp);
    }
}
