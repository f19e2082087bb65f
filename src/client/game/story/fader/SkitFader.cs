using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Covers the story and uncovers it, at once over the whole screen or along a pattern.</summary>
public class SkitFader : Component
{
    private const string ShaderName = "Pyx/SkitFader";

    private static readonly PropertyName direction = "_FadeInOut";
    private static readonly PropertyName patternEnable = "_PatternEnable";
    private static readonly PropertyName cover = "_Color";
    private static readonly PropertyName patternTex = "_PatternTex";
    private static readonly PropertyName process = "_Process";

    private readonly Tween tween = new(Tween.ValueType.Float);
    private Material? m_Material;

    public enum Fade
    {
        /// <summary>Uncovers the screen.</summary>
        In = 0,

        /// <summary>Covers it.</summary>
        Out = 1,
    }

    public bool isPlaying => tween.isPlaying;

    /// <summary>The screen is covered, or about to be.</summary>
    public bool isCover { get; private set; }

    public void FadeStart(Fade fade, float time, float r, float g, float b, float a, Action? on_complete) =>
        FadeStart(fade, time, r, g, b, a, null, on_complete);

    /// <summary>Covers the screen first, and uncovers it last, where the pattern is dark.</summary>
    public void FadeStart(Fade fade, float time, float r, float g, float b, float a, Texture? pattern, Action? on_complete)
    {
        isCover = fade == Fade.Out;
        if (m_Material != null)
        {
            m_Material.SetFloat(direction, (float)fade);
            m_Material.SetInt(patternEnable, pattern == null ? 0 : 1);
            m_Material.SetTexture(patternTex, pattern);
            m_Material.SetColor(cover, new Color(r, g, b, a));
        }

        Play(time, on_complete);
    }

    /// <summary>
    /// Plays the fade that was set up. Without a callback, the last one that was given is called at the end, unless
    /// <see cref="ClearReference"/> has dropped it.
    /// </summary>
    public void Play(float time, Action? on_complete)
    {
        if (time <= 0f)
        {
            Show(1f);
            on_complete?.Invoke();
            return;
        }

        Show(0f);
        tween.Play(new Float4(0f), new Float4(1f), time, 0f, null, on_complete, () => Show(tween.value.x));
    }

    public void ClearReference() => tween.ClearReference();

    protected override void OnCreated()
    {
        if (SceneObject.Get<ImageEx>() is not { } image)
            return;
        m_Material = new Material(Shader.Find(ShaderName));
        image.Material = m_Material;
    }

    protected override void OnFrame() => tween.Update();

    private void Show(float progress)
    {
        if (m_Material != null)
            m_Material.SetFloat(process, progress);
    }
}
