using System.Collections.Generic;
using Engine;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The figures on the scene.</summary>
    private sealed class Cast(SkitTop page)
    {
        private readonly List<Actor> actors = new();

        /// <summary>Those of a script that is over. The next one may begin anew with them.</summary>
        private readonly HashSet<Actor> former = new();

        internal Actor? GetActor(string name) => actors.Find(actor => actor.Name == name);

        internal void Add(Actor actor) => actors.Add(actor);

        /// <summary>Whether the figure was on the scene of the script before this one, and comes again.</summary>
        internal bool TakeBack(Actor actor) => former.Remove(actor);

        /// <summary>Whatever has happened to the figures is over.</summary>
        internal void Dismiss(Transform container)
        {
            foreach (var actor in actors)
            {
                if (actor.parentActor != null)
                    actor.DetachActor(container);
                actor.Silhouette(false, 0f);
                actor.SetAlpha(1f);
                former.Add(actor);
            }
        }

        internal void Clear() => actors.Clear();

        internal RectTransform? GetPlace(int index) => (uint)index < (uint)page.trm_Places.Length ? page.trm_Places[index] : null;

        /// <summary>Who is not named goes, unless it is with another one.</summary>
        internal void OnPlace(Lenient.List<string> names)
        {
            for (int i = 0; i < page.trm_Places.Length; i++)
                page.trm_Places[i].SceneObject.SetActive(i < names.Count);
            if (page.trm_Place != null)
                Layout.Rebuild(page.trm_Place);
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

        internal void SwitchFocus(bool on, Lenient.List<string>? names)
        {
            foreach (var actor in actors)
            {
                if (names is null)
                    actor.Focus(on);
                else if (actor.info is { } figure)
                    actor.Focus(on == (names.IndexOf(figure.name) >= 0 || names.IndexOf(actor.Name) >= 0));
            }
        }

        /// <summary>Who says it stands in the light, and looks as it sounds.</summary>
        internal IEnumerable<Actor> Speak(StoryText.Item row, Lenient.List<string>? names)
        {
            foreach (var actor in actors)
            {
                bool speaks = names is null ? actor.info is { } figure && figure.name == row.name : names.IndexOf(actor.Name) >= 0;
                actor.Focus(speaks);
                if (!speaks)
                    continue;
                yield return actor;
                if (row.facial >= 0)
                    actor.Facial(row.facial);
            }
        }

        internal void OnAttach(string child, string parent)
        {
            if (GetActor(child) is not { } actor)
                return;
            if (GetActor(parent) is { } other)
                actor.AttachActor(other);
            else if (page.go_Container != null)
                actor.DetachActor(page.go_Container.Transform);
        }
    }
}
