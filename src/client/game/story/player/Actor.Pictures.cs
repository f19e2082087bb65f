using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The body and the face. They change together, once both have come.</summary>
public partial class Actor
{
    /// <summary>Faces from here on belong to the second body.</summary>
    private const int FirstOfSecondBody = 90;

    /// <summary>Stands in for a face that there is not.</summary>
    private const int UsualFace = 10;

    private Sprite? tempBaseSprite;
    private Texture? tempBaseAlpha;
    private Sprite? tempFaceSprite;
    private Texture? tempFaceAlpha;
    private Vector2 faceOffset;

    /// <summary>How far back the whole picture is moved from its usual place.</summary>
    private protected Vector2 meshOffset;

    /// <summary>What is wanted, and what of it has come.</summary>
    private ActorLoadInfo loadInfo;
    private ActorLoadInfo loadedInfo;

    /// <summary>Shows pictures that are loaded already. An unknown figure changes nothing.</summary>
    public void Init(int id, Sprite? base_sprite, Texture? base_alpha, Sprite? face_sprite, Texture? face_alpha)
    {
        info = StoryCharacterContainer.instance.Get(id);
        if (info is null)
            return;
        ReadOffsets(info);
        ShowBody(base_sprite, base_alpha);
        ShowFace(face_sprite, face_alpha);
    }

    /// <summary>Shows a figure of the stories with one of its faces.</summary>
    /// <param name="id">The figure.</param>
    /// <param name="face">Its face.</param>
    /// <param name="loader">Holds the pictures; without one, that of the script does.</param>
    /// <param name="cb">Called when the body has come, or when there is none to wait for.</param>
    public void Init(int id, int face, AssetLoader? loader = null, Action? cb = null)
    {
        info = StoryCharacterContainer.instance.Get(id);
        if (info is null || id == loadInfo.baseID)
        {
            if (info is not null && face != loadInfo.faceID)
                Facial(face, loader);
            cb?.Invoke();
            return;
        }

        ReadOffsets(info);
        loadInfo = new ActorLoadInfo(id, face, BaseDeformerIndex(face));
        loadedInfo = default;
        loader = loader != null ? loader : SkitScripter.currentLoader;
        if (img_Base != null)
        {
            HideBody();
            if (img_Diff != null)
                img_Diff.Enabled = false;
            LoadBaseImage(loader, cb);
        }
        else
        {
            cb?.Invoke();
        }

        Facial(face, loader);
    }

    /// <summary>Begins to load a figure that a script will call.</summary>
    public static void LoadAhead(int id, int face, SkitScripter scripter)
    {
        if (StoryCharacterContainer.instance.Get(id) is not { } figure)
            return;
        scripter.LoadAhead<Sprite>(LoadSupportUtility.GetBustUpImageAssetPath(id, BaseDeformerIndex(face)), AssetLoadFlag.LoadAllAssets);
        scripter.LoadAhead<Sprite>(FindFace(figure, face), AssetLoadFlag.LoadAllAssets);
    }

    /// <summary>Changes the face, and the body where the face belongs to another one.</summary>
    public void Facial(int face, AssetLoader? loader = null)
    {
        if (info is null)
            return;
        loader = loader != null ? loader : SkitScripter.currentLoader;
        int body = loadInfo.deformerIndex;
        loadInfo.faceID = face;
        if (BaseDeformerIndex(face) != body)
            LoadBaseImage(loader, null);
        if (img_Diff != null)
            LoadFace(face, loader);
    }

    private static int BaseDeformerIndex(int face) => face >= FirstOfSecondBody ? 1 : 0;

    private protected virtual void ReadOffsets(StoryCharacterContainer.Item figure)
    {
        if (Utility.TryParseVector(figure.effect_offset, out Vector2 offset))
            effectOffset = offset;
        Utility.TryParseVector(figure.face_offset, out faceOffset);
    }

    private void LoadBaseImage(AssetLoader? loader, Action? cb)
    {
        loadInfo.deformerIndex = BaseDeformerIndex(loadInfo.faceID);
        var (id, body) = (loadInfo.baseID, loadInfo.deformerIndex);
        LoadSupportUtility.LoadSprite(loader, LoadSupportUtility.GetBustUpImageAssetPath(id, body), true, (sprite, alpha) =>
        {
            if ((id, body) == (loadInfo.baseID, loadInfo.deformerIndex) && this != null)
            {
                (tempBaseSprite, tempBaseAlpha) = (sprite, alpha);
                (loadedInfo.baseID, loadedInfo.deformerIndex) = (id, body);
                ApplyImage();
            }

            cb?.Invoke();
        });
    }

    private void LoadFace(int face, AssetLoader? loader)
    {
        int id = loadInfo.baseID;
        var path = FindFace(info!, face);
        if (tempFaceSprite != null && tempFaceSprite.Texture.Name == path.assetName.ToString())
        {
            loadedInfo.faceID = face;
            ApplyImage();
            return;
        }

        var flags = AssetLoadFlag.LoadAllAssets | (face == UsualFace ? 0 : AssetLoadFlag.IgnoreError);
        LoadSupportUtility.LoadSprite(loader, path, flags, (sprite, alpha) =>
        {
            if ((id, face) != (loadInfo.baseID, loadInfo.faceID) || this == null)
                return;
            if (sprite == null && face != UsualFace)
            {
                Facial(UsualFace, loader);
                return;
            }

            (tempFaceSprite, tempFaceAlpha) = (sprite, alpha);
            loadedInfo.faceID = face;
            ApplyImage();
        });
    }

    /// <summary>A look without faces of its own wears those of the character's first look. The first numbers are bodies.</summary>
    private static AssetPath FindFace(StoryCharacterContainer.Item figure, int face)
    {
        int number = face > 1 ? face : UsualFace;
        var own = LoadSupportUtility.GetBustUpImageAssetPath(figure.key, number);
        var bundle = default(AsciiString);
        own.ToAssetBundleName(ref bundle);
        return figure.base_id <= 0 || AssetLoadManager.instance.CheckBundleExist(bundle)
            ? own : LoadSupportUtility.GetBustUpImageAssetPath(figure.base_id, number);
    }

    private void ApplyImage()
    {
        if (loadInfo != loadedInfo)
            return;
        ShowBody(tempBaseSprite, tempBaseAlpha);
        ShowFace(tempFaceSprite, tempFaceAlpha);
    }

    private protected virtual void HideBody() => img_Base!.Enabled = false;

    private protected virtual void ShowBody(Sprite? sprite, Texture? alpha) => Show(img_Base, sprite, alpha);

    private void ShowFace(Sprite? sprite, Texture? alpha)
    {
        Show(img_Diff, sprite, alpha);
        if (img_Diff == null || sprite == null)
            return;
        if (!IsSilhouetteTween)
            ShowFace();
        img_Diff.SetNativeSize();
        img_Diff.RectTransform.AnchoredPosition = faceOffset - meshOffset;
    }

    /// <summary>Without a picture nothing is seen.</summary>
    private protected static void Show(SplitAlphaImage? image, Sprite? sprite, Texture? alpha)
    {
        if (image == null)
            return;
        image.SceneObject.SetActive(true);
        image.spriteData = new ImageEx.SpriteData(sprite, alpha);
        image.Enabled = sprite != null;
    }

    private record struct ActorLoadInfo(int baseID, int faceID, int deformerIndex);
}
