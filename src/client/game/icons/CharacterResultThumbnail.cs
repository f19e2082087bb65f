using System;

namespace Paperlight;

/// <summary>A card or character after a performance, with what it has gained.</summary>
public class CharacterResultThumbnail : LinkedThumbnail
{
    private int from;
    private int after;
    private Rarity rarity;
    private int _cprank;
    private int _exprank;

    public int cprank
    {
        get => _cprank;
        set => icon.ShowCpRank(_cprank = value);
    }

    public int exprank
    {
        get => _exprank;
        set => icon.SetStatus(CardIcon.Status.Rank, _exprank = value);
    }

    public bool isPlaying => icon.isPlaying;

    public void SetChara(int charid)
    {
        icon.SetChara(charid);
        icon.Load(null, true);
        icon.ShowElement(false);
        icon.ShowStatus(true);
        icon.ShowRarity(false, false, true);
        if (UserCharaInfoEx.GetCharaInfo(charid) is not { } chara)
            return;
        SetCp(chara.chara_exp);
        icon.HideAwakenSkill(true);
    }

    /// <summary>One of the player's cards; another number changes nothing.</summary>
    public void SetCard(bool is_battle_card, long unique_id)
    {
        rarity = Rarity.N;
        var card = CardManager.instance.GetOwned(
            is_battle_card ? CardManager.CharacterType.Battle : CardManager.CharacterType.Assist, unique_id);
        if (!card.exists)
            return;
        if (is_battle_card)
            icon.SetBattle(CardManager.instance.GetCard(unique_id));
        else
            icon.SetAssist(CardManager.instance.GetAssistCard(unique_id));
        icon.Load(null, true);
        icon.ShowElement(true);
        icon.ShowStatus(true);
        icon.ShowRarity(true, false, true);
        icon.ShowCardType(true);
        SetExp(card.exp, card.row?.rarity ?? Rarity.N);
        icon.HideAwakenSkill(true);
    }

    public void SetImage(int image_id) => icon.LoadChara(image_id, null);

    /// <summary>What <see cref="CpGaugeAnime"/> will show, and its start.</summary>
    public void SetCp(int _from, int _after)
    {
        (from, after) = (_from, _after);
        SetCp(from);
    }

    /// <summary>The level that this experience reaches, and the way to the next.</summary>
    public void SetExp(int exp, Rarity _rarity)
    {
        rarity = _rarity;
        icon.ShowExpGauge(true);
        var rank = GaugeRank.OfCard(exp, rarity);
        icon.ShowStatus(rank is not null);
        if (rank is { } reached)
            icon.SetStatus(CardIcon.Status.Rank, reached.rank);
        icon.SetExpGauge(rank?.GetFill(exp) ?? 0f);
    }

    /// <summary>What <see cref="ExpGaugeAnime"/> will show, and its start.</summary>
    public void SetExp(int _from, int _after, Rarity _rarity)
    {
        (from, after) = (_from, _after);
        SetExp(from, _rarity);
    }

    /// <param name="cb">Told at the end.</param>
    /// <param name="cb_cpup">Told of the character at each new rank.</param>
    /// <param name="wait">Seconds before it begins.</param>
    public void CpGaugeAnime(Action? cb, Action<int>? cb_cpup, float wait)
    {
        SetCp(from);
        icon.GaugeAnime(true, from, after, cb, cb_cpup, wait);
    }

    /// <inheritdoc cref="CpGaugeAnime"/>
    public void ExpGaugeAnime(Action? cb, Action<int>? cb_rankup, float wait)
    {
        SetExp(from, rarity);
        icon.GaugeAnime(false, from, after, cb, cb_rankup, wait);
    }

    /// <summary>Shows the end at once. Nobody is told.</summary>
    public void ImmidiateGaugeAnime(bool is_cp)
    {
        icon.EndGaugeAnime(is_cp);
        if (is_cp)
            SetCp(after);
        else
            SetExp(after, rarity);
    }

    public void ShowExpGauge(bool isShow) => icon.ShowExpGauge(isShow);

    public void Empty()
    {
        icon.ShowCpGauge(false);
        icon.ShowExpGauge(false);
        icon.ShowStatus(false);
        icon.ShowElement(false);
        tmb.ShowEmpty();
    }
}
