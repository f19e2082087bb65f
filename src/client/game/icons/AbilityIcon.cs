/*
 * Draws an ability's icon; SetParam must come before Load, which builds the asset path from the
 * stored id, and OnLoadComplete puts the result into the image.
 */
using System;
using Quarn;

namespace Paperlight;

/// <summary>Shows an ability.</summary>
public class AbilityIcon : IconBase
{
    public SplitAlphaImage? img_IconImage;

    public int abilityId { get; private set; }

    public virtual void SetParam(int ability_id) => abilityId = ability_id;

    public virtual void Load(Action? on_complete) => Load(LoadSupportUtility.GetItemIconAssetPath(abilityId), true, on_complete);

    public override void OnLoadComplete() => ShowIcon(img_IconImage);
}
