using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// A figure of the stories as it stands on the screen: its body, its face on top, and what it holds. It never fails; where a picture
/// or a row of a table is missing, it shows less.
/// </summary>
public partial class Actor : Component
{
    /// <summary>How bright those are who do not speak.</summary>
    private const float Dimmed = 0.5f;

    public SplitAlphaImage? img_Base;
    public SplitAlphaImage? img_Diff;
    public CanvasGroup? cmp_Actor;

    private readonly Tween mover = new(Tween.ValueType.Vector3);
    private readonly Tween silhouetter = new(Tween.ValueType.Float);
    private bool focus = true;
    private bool silhouette;

    public Actor()
    {
        mover.animationCurve = Curves.easeOut;
        mover.onUpdate = () => Transform.LocalPosition = mover.value;
        silhouetter.onUpdate = () => SetBrightness(silhouetter.value.x);
        silhouetter.onComplete = ShowFace;
    }

    public StoryCharacterContainer.Item? info { get; private set; }

    /// <summary>Where effects belong, seen from the figure.</summary>
    public Vector2 effectOffset { get; private set; }

    /// <summary>The figure with which this one moves.</summary>
    public Actor? parentActor { get; private set; }

    public SplitAlphaImage? imageBase => img_Base;

    /// <summary>It is on its way to another place.</summary>
    public bool IsPlaying => mover.isPlaying;

    public bool IsSilhouetteTween => silhouetter.isPlaying;

    /// <summary>Puts the figure in the light or out of it. A silhouette changes only when it is over.</summary>
    public void Focus(bool on)
    {
        if (focus == on)
            return;
        focus = on;
        if (silhouette)
            return;
        silhouetter.Stop();
        FinishFocus();
        if (TweenGroup.Find(SceneObject, on ? "on" : "off") is not { } change)
            return;
        change.PlayTweens(null);
        if (!SceneObject.ActiveInScene)
            change.FinishImmediate(true);
    }

    /// <summary>Nothing but the outline is seen, or all of the figure again.</summary>
    public void Silhouette(bool on, float time)
    {
        if (silhouette == on)
            return;
        silhouette = on;
        FinishFocus();
        float from = img_Base != null ? img_Base.Color.R : 1f;
        float to = on ? 0f : focus ? 1f : Dimmed;
        silhouetter.Stop();
        if (time > 0f)
        {
            silhouetter.Play(new Float4(from), new Float4(to), time);
            if (on)
                return;
        }
        else
        {
            SetBrightness(to);
        }

        ShowFace();
    }

    public virtual void SetColor(Color color)
    {
        if (img_Base == null || img_Diff == null)
            return;
        img_Base.Color = color;
        img_Diff.Color = color with { A = float.Min(color.A * color.A, 1f) };
    }

    public void SetAlpha(float alpha)
    {
        if (cmp_Actor != null)
            cmp_Actor.Alpha = alpha;
    }

    /// <inheritdoc cref="SetAlpha"/>
    public void SetImageAlpha(float alpha) => SetAlpha(alpha);

    public void MoveTo(Vector3 target, float time) => MoveTo(Transform.LocalPosition, target, time);

    public void MoveTo(Vector3 start, Vector3 target, float time)
    {
        mover.Stop();
        if (time <= 0f)
            Transform.LocalPosition = target;
        else
            mover.Play(start, target, time);
    }

    /// <summary>From now on the figure moves with another one, at the place that the table has for the two.</summary>
    public void AttachActor(Actor? parent)
    {
        if (parent == null || parent == this)
            return;
        mover.Stop();
        parentActor = parent;
        Transform.SetParent(parent.Transform, false);
        var offset = Vector2.Zero;
        if (info is not null && parent.info is not null
            && StoryCharacterAttachContainer.instance.Get(info.key, parent.info.key) is { } place
            && !Utility.TryParseVector(place.offset, out offset))
            return;
        Transform.LocalPosition = new Vector3(offset - meshOffset - faceOffset + (RectTransform.Size - parent.RectTransform.Size) / 2f, 0f);
        SceneObject.SetActive(true);
    }

    /// <summary>Lets the figure stand by itself again. It is not seen before it has a place.</summary>
    public void DetachActor(Transform? parent)
    {
        if (parent == null)
            return;
        parentActor = null;
        Transform.SetParent(parent, false);
        Transform.LocalPosition = Vector3.Zero;
        SceneObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        mover.Update();
        silhouetter.Update();
    }

    protected override void OnLateFrame() => UpdateProps();

    /// <summary>A face grows dark with its figure before it goes.</summary>
    private void ShowFace() => TemplateParts.Show(img_Diff, !silhouette);

    private void SetBrightness(float value) => SetColor(new Color(value, value, value));

    /// <summary>Brings a change of the light to its end.</summary>
    private void FinishFocus()
    {
        foreach (string name in (System.ReadOnlySpan<string>)["on", "off"])
        {
            if (TweenGroup.Find(SceneObject, name) is { isPlaying: true } change)
                change.FinishImmediate(true);
        }
    }
}
