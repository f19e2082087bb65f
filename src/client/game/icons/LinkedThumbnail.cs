using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Dresses a character's thumbnail, which comes from a template of its own, for one purpose.</summary>
public abstract class LinkedThumbnail : Component
{
    public TemplateLinker? lnk_CharacterTmb;

    private CharacterThumbnail? _tmb;

    public CharacterThumbnail tmb => _tmb != null ? _tmb : _tmb = TemplateParts.Take<CharacterThumbnail>(lnk_CharacterTmb)!;

    protected CardIcon icon => tmb.icon;

    public void ShowCPGauge(bool isShow) => icon.ShowCpGauge(isShow);

    /// <summary>The rank that this many points of a bond reach, and the way to the next.</summary>
    public void SetCp(int cp)
    {
        icon.ShowCpGauge(true);
        var rank = GaugeRank.OfBond(cp);
        icon.ShowCpRank(rank is { } reached ? $"{reached.rank}" : "-");
        icon.SetCpGauge(rank?.GetFill(cp) ?? 0f);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (EffectManager.isValid)
            EffectManager.instance.LoadAhead(OutGameSettings.instance.privates.cpRankupEffect);
    }
}
