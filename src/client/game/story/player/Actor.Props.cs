using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the figure holds, by the names that the script gives.</summary>
public partial class Actor
{
    private readonly Dictionary<string, PropData> propDic = new();

    /// <summary>Gives the figure something, which is not seen before <see cref="FadeProp"/>. One of that name stays as it is.</summary>
    /// <param name="prop_id">What it is.</param>
    /// <param name="face_id">Its own face, if it has any.</param>
    /// <param name="offset_id">Where the figure holds it, by the table of props.</param>
    /// <param name="prop_name">What the script calls it.</param>
    /// <param name="loader">Holds the pictures; without one, that of the script does.</param>
    public void CreateProp(int prop_id, int face_id, int offset_id, string prop_name, AssetLoader? loader = null)
    {
        if (info is null || propDic.ContainsKey(prop_name))
            return;
        var prop = new PropData(prop_id, Transform);
        propDic.Add(prop_name, prop);
        if (StoryActorPropContainer.instance.Get(info.key, offset_id) is { } place
            && Utility.TryParseVector(place.offset, out Vector2 offset))
            prop.rt.AnchoredPosition = offset;
        LoadProp(prop, prop.img, 0, loader);
        if (face_id > 0)
            PropFace(prop_name, face_id);
    }

    public void PropFace(string prop_name, int face_id, AssetLoader? loader = null)
    {
        if (propDic.TryGetValue(prop_name, out var prop))
            LoadProp(prop, prop.face, face_id, loader);
    }

    public void DeleteProp(string prop_name)
    {
        if (propDic.Remove(prop_name, out var prop))
            Destroy(prop.img.SceneObject);
    }

    public void FadeProp(string prop_name, bool is_in, float time)
    {
        if (!propDic.TryGetValue(prop_name, out var prop))
            return;
        float target = is_in ? 1f : 0f;
        prop.tween.Stop();
        if (time <= 0f)
            prop.canvas.Alpha = target;
        else
            prop.tween.Play(new Float4(1f - target), new Float4(target), time);
    }

    /// <summary>Before the figure.</summary>
    public void FrontProp(string prop_name)
    {
        if (propDic.TryGetValue(prop_name, out var prop))
            prop.rt.SiblingIndex = Transform.ChildCount - 1;
    }

    /// <summary>Behind the figure.</summary>
    public void BackProp(string prop_name)
    {
        if (propDic.TryGetValue(prop_name, out var prop))
            prop.rt.SiblingIndex = 0;
    }

    private static void LoadProp(PropData prop, SplitAlphaImage image, int face, AssetLoader? loader)
    {
        var path = LoadSupportUtility.GetActorPropImagePath(prop.prop_id, face);
        var flags = AssetLoadFlag.LoadAllAssets | (face == 0 ? 0 : AssetLoadFlag.IgnoreError);
        LoadSupportUtility.LoadSprite(loader != null ? loader : SkitScripter.currentLoader, path, flags, (sprite, alpha) =>
        {
            if (image == null || sprite == null)
                return;
            Show(image, sprite, alpha);
            image.SetNativeSize();
        });
    }

    /// <summary>Props are as bright as the one who holds them.</summary>
    private void UpdateProps()
    {
        if (img_Base == null)
            return;
        foreach (var prop in propDic.Values)
        {
            prop.img.Color = prop.face.Color = img_Base.Color;
            prop.tween.Update();
        }
    }

    private sealed class PropData
    {
        public readonly int prop_id;
        public readonly SplitAlphaImage img;
        public readonly SplitAlphaImage face;
        public readonly CanvasGroup canvas;
        public readonly Tween tween = new(Tween.ValueType.Float);
        public readonly RectTransform rt;

        public PropData(int prop_id, Transform figure)
        {
            this.prop_id = prop_id;
            img = AddImage("Prop", figure);
            rt = img.RectTransform;
            rt.AnchorMin = rt.AnchorMax = Vector2.Zero;
            canvas = img.SceneObject.Add<CanvasGroup>();
            canvas.Alpha = 0f;
            face = AddImage("PropFace", rt);
            face.SceneObject.SetActive(false);
            tween.onUpdate = () => canvas.Alpha = tween.value.x;
        }

        private static SplitAlphaImage AddImage(string name, Transform parent)
        {
            var image = new SceneObject(name, parent, true).Add<SplitAlphaImage>();
            image.Enabled = false;
            image.TakesPointers = false;
            return image;
        }
    }
}
