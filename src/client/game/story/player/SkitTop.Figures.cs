using System.Collections.Generic;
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

    private readonly List<Actor> actors = new();

    /// <summary>Those of a script that is over. The next one may begin anew with them.</summary>
    private readonly HashSet<Actor> former = new();

    /// <summary>By the name that the script gives; null when there is none.</summary>
    public Actor? GetActor(string name) => actors.Find(actor => actor.Name == name);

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
            return former.Remove(known) ? known.SceneObject : null;
        SceneObject? made = null;
        InstantiateManager.Request(
            this, GetPrefab(template), () => made = InstantiateManager.current!.instantiatedSceneObject, go_Container.Transform, is_immediate: true);
        if (made == null)
            return null;
        made.Name = name;
        if (!isFigure)
            FitSize(made.Transform);
        else if (made.Get<Actor>() is { } actor)
            actors.Add(actor);
        return made;
    }

    /// <summary>Whatever has happened to the figures, and to what lies behind them, is over.</summary>
    private void ForgetScene(Transform container)
    {
        if (img_Stage != null)
            img_Stage.Material = null;
        foreach (var actor in actors)
        {
            if (actor.parentActor != null)
                actor.DetachActor(container);
            actor.Silhouette(false, 0f);
            actor.SetAlpha(1f);
            former.Add(actor);
        }
    }

    private RectTransform? GetPlace(int index) => (uint)index < (uint)trm_Places.Length ? trm_Places[index] : null;

    /// <summary>Who is not named goes, unless it is with another one.</summary>
    private void OnPlace(Quarn.Collections.List<string> names)
    {
        for (int i = 0; i < trm_Places.Length; i++)
            trm_Places[i].SceneObject.SetActive(i < names.Count);
        if (trm_Place != null)
            Layout.Rebuild(trm_Place);
        foreach (var actor in actors)
        {
            int index = names.IndexOf(actor.Name);
            if (index < 0 && actor.parentActor == null)
                actor.SceneObject.SetActive(false);
            if (GetPlace(index) is not { } place)
                continue;
            actor.MoveTo(place.LocalPosition, 0f);
            actor.SceneObject.SetActive(true);
        }
    }

    private void SwitchFocus(bool on, Quarn.Collections.List<string>? names)
    {
        foreach (var actor in actors)
        {
            if (names is null)
                actor.Focus(on);
            else if (actor.info is { } figure)
                actor.Focus(on == (names.IndexOf(figure.name) >= 0 || names.IndexOf(actor.Name) >= 0));
        }
    }

    private void OnAttach(string child, string parent)
    {
        if (GetActor(child) is not { } actor)
            return;
        if (GetActor(parent) is { } other)
            actor.AttachActor(other);
        else if (go_Container != null)
            actor.DetachActor(go_Container.Transform);
    }
}
