using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Covers the picture of the camera beside it with a colour, or uncovers it, at once all over or along a pattern.</summary>
public class Fader : Component
{
    private static readonly PropertyName process = "_Process";

    private readonly Tween tween = new(Tween.ValueType.Float);
    private readonly CommandBuffer commands = new("Fader");
    private Material m_Material = null!;

    public enum Fade
    {
        /// <summary>Uncovers the picture.</summary>
        In,
        Out,
    }

    public bool isPlaying => tween.isPlaying;

    public void FadeStart(Fade fade, float time, Color color, Action? cb = null) => FadeStart(fade, time, color, null, cb);

    /// <summary>Where the pattern is dark, the colour comes first.</summary>
    public void FadeStart(Fade fade, float time, Color color, Texture? pattern, Action? cb = null)
    {
        m_Material.SetFloat("_FadeInOut", (float)fade);
        m_Material.SetInt("_PatternEnable", pattern != null ? 1 : 0);
        m_Material.SetColor("_Color", color);
        m_Material.SetTexture("_PatternTex", pattern);
        Play(time, cb);
    }

    /// <summary>Goes the whole way in so many seconds.</summary>
    public void Play(float time, Action? cb = null)
    {
        tween.Stop();
        m_Material.SetFloat(process, time > 0f ? 0f : 1f);
        if (time > 0f)
            tween.Play(0f, 1f, time, on_complete: () => cb?.Invoke(), on_update: () => m_Material.SetFloat(process, tween.value));
        else
            cb?.Invoke();
    }

    protected override void OnCreated()
    {
        m_Material = new Material(Shader.Find("Pyx/Fader"));
        commands.Copy(Texture.White, CommandTarget.Camera, m_Material);
    }

    protected override void OnEnabled()
    {
        if (Get<Camera>().Alive is { } camera)
            camera.AddCommandBuffer(CameraEvent.AfterEverything, commands);
    }

    protected override void OnDisabled()
    {
        if (Get<Camera>().Alive is { } camera)
            camera.RemoveCommandBuffer(CameraEvent.AfterEverything, commands);
    }

    protected override void OnFrame() => tween.Update();

    protected override void OnDestroyed() => Destroy(m_Material);
}
