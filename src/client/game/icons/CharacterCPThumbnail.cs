using System;
using Engine;
using proto;

namespace Paperlight;

/// <summary>A character with how close the player is to it.</summary>
public class CharacterCPThumbnail : LinkedThumbnail
{
    public SceneObject? go_IconNew;

    private int _rank;
    private bool _isNew;

    /// <summary>Null for a character that the player has not met.</summary>
    public UserCharaInfo? userCharaInfo { get; private set; }

    public int rank
    {
        get => _rank;
        set
        {
            _rank = value;
            SetCpRank(value);
        }
    }

    public bool isNew
    {
        get => _isNew;
        set
        {
            _isNew = value;
            TemplateParts.Show(go_IconNew, value);
        }
    }

    public bool isUse
    {
        get => icon.isInUse;
        set => icon.ShowInUse(value);
    }

    public bool isSelect
    {
        get => icon.isSelect;
        set => icon.ShowSelect(value);
    }

    /// <summary>It lies in the shade and cannot be tapped.</summary>
    public bool isNotGet
    {
        get => icon.isOverray;
        set
        {
            icon.ShowOverray(value);
            tmb.SetButtonDisable(value);
        }
    }

    public void SetChara(int charid)
    {
        icon.SetChara(charid);
        icon.Load(null, true);
        icon.ShowStatus(true);
        icon.ShowRarity(false, false, true);
        userCharaInfo = UserCharaInfoEx.GetCharaInfo(charid);
        if (userCharaInfo is not null)
            SetCpRank(userCharaInfo.chara_rank);
    }

    public void SetImage(int image_id) => icon.LoadChara(image_id, null);

    /// <summary>Shows a rank that is not the character's own.</summary>
    public void SetCpRank(int cp_rank) => icon.ShowCpRank(cp_rank);

    public void GaugeAnime(int from, int after, Action? cb)
    {
        SetCp(from);
        icon.GaugeAnimeCp(from, after, cb);
    }
}
