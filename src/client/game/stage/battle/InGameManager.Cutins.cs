using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The pictures of special skills.</summary>
public partial class InGameManager
{
    public bool isLoadingSpCutin => loaderSpCutin.isLoading;

    private AssetLoader loaderSpCutin => AssetLoader.For(this, ref field);

    /// <summary>Hands over the picture and what says how opaque it is; null where there is none.</summary>
    public void LoadSpCutinIcon(int imageid, int combiIndex, bool isLimitBreakMax, Action<Sprite?, Texture?>? cb)
    {
        var path = LoadSupportUtility.GetCardCutinImageAssetPath(imageid, isLimitBreakMax, combiIndex);
        loaderSpCutin.Load<Sprite>(path, AssetLoadFlag.LoadAllAssets, Answer, () => cb?.Invoke(null, null));

        void Answer()
        {
            var load = AssetLoadManager.current!;
            cb?.Invoke(load.GetAsset<Sprite>(), load.FindAlphaTexture());
        }
    }

    public void ReleaseSpCutinIcon() => loaderSpCutin.ReleaseAllAssetLoadObjects();
}
