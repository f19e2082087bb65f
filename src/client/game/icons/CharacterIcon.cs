/*
 * Shows a character's face in one image, bound by Set and then fetched by Load. Load goes through
 * the base class, and OnLoadComplete puts the sprite and its alpha into the image. Set forgets the
 * previous character and empties the image, so Load has to follow each Set.
 */
using System;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>The face of a character.</summary>
public class CharacterIcon : IconBase
{
    public SplitAlphaImage? img_Icon;

    public int charaId { get; private set; }

    public CharaContainer.Item? charaItem { get; private set; }

    /// <summary>What the player has reached with the character, if it was set from that.</summary>
    public UserCharaInfo? charaInfo { get; private set; }

    public SplitAlphaImage? icon => img_Icon;

    public bool IsValid => charaInfo is not null || charaItem is not null;

    public void Initialize()
    {
        Clear();
        (charaId, charaItem, charaInfo) = (0, null, null);
    }

    public void Clear()
    {
        ClearIcon();
        if (img_Icon == null)
            return;
        img_Icon.Enabled = false;
        img_Icon.spriteData = default;
        img_Icon.Material = null;
    }

    public void Set(int chara_id)
    {
        Initialize();
        charaId = chara_id;
        charaItem = CharaContainer.instance.Get(chara_id);
    }

    public void Set(UserCharaInfo? chara_info)
    {
        Initialize();
        if (chara_info is null)
            return;
        // This call initializes again and wipes charaInfo, so the info can be stored only after
        // it.
        Set(chara_info.charaid);
        charaInfo = chara_info;
    }

    public void Load(Action? on_complete)
    {
        // Without a positive image id there is nothing to fetch: the image is emptied and the
        // callback runs at once, before Load returns.
        if (charaItem is { imageid: > 0 } chara)
        {
            Load(LoadSupportUtility.GetCharacterIconAssetPath(chara.imageid), true, on_complete);
            return;
        }

        Clear();
        OnLoadComplete();
        on_complete?.Invoke();
    }

    public override void OnLoadComplete()
    {
        if (iconSprite == null || img_Icon == null)
            return;
        img_Icon.spriteData = new ImageEx.SpriteData(iconSprite, iconAlpha);
        img_Icon.Enabled = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // A picture that is already there keeps its character; otherwise the icon starts empty.
        if (iconSprite == null)
            Initialize();
    }
}
