using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Who and what is on the scene.</summary>
public partial class SkitTop
{
    /// <summary>The shape of the screens for which scenes are made.</summary>
    private const float UsualAspect = 1.775f;

    /// <summary>Holds what scripts put on the scene.</summary>
    public SceneObject? go_Container;
    public RectTransform? trm_Place;

    /// <summary>Where figures can stand, beside each other.</summary>
    public RectTransform[] trm_Places = [];

    /// <summary>By the name that the script gives; null when there is none.</summary>
    public Actor? GetActor(string name) => cast.GetActor(name);

    /// <summary>Stretches what covers the screen, also when that is wider or narrower than usual.</summary>
    public static void FitSize(Transform transform)
    {
        float aspect = Screen.Size.X / Screen.Size.Y;
        var scale = transform.LocalScale;
        transform.LocalScale = aspect >= UsualAspect
            ? scale with { Y = aspect * scale.Y / UsualAspect }
            : scale with { X = scale.X * UsualAspect / aspect };
    }

    /// <summary>A figure can be made once, other things as often as one likes.</summary>
    private SceneObject? CreateSceneObject(string template, string name)
    {
        bool isFigure = template == "Actor";
        if (go_Container == null)
            return null;
        if (isFigure && GetActor(name) is { } known)
            return cast.TakeBack(known) ? known.SceneObject : null;
        SceneObject? made = null;
        InstantiateManager.Request(
            this, GetPrefab(template), () => made = InstantiateManager.current!.instantiatedSceneObject, go_Container.Transform,
            is_immediate: true);
        if (made == null)
            return null;
        made.Name = name;
        if (!isFigure)
            FitSize(made.Transform);
        else if (made.Get<Actor>() is { } actor)
            cast.Add(actor);
        return made;
    }
}
