using Engine;

namespace Paperlight;

/// <summary>
/// One effect on the finished picture: a shader, and the commands that a camera runs with it. By itself an effect draws the picture once,
/// with the shader that is called like its class.
/// </summary>
public abstract class ScreenPostProcess
{
    private bool _enabled;

    public CameraEvent cameraEvent { get; private set; }

    /// <summary>Null before <c>Initialize</c> and after <see cref="Release"/>.</summary>
    public CommandBuffer? cmdBuf { get; private set; }

    /// <summary>The effect's own picture, made when it once had to draw without a given one.</summary>
    public RenderTexture? outputRT { get; private set; }

    public int width { get; private set; }

    public int height { get; private set; }

    /// <summary>An effect that the device cannot draw stays off. A change is seen after the next rebuild of the chain.</summary>
    public virtual bool enabled
    {
        get => _enabled && cmdBuf is not null;
        set => _enabled = value && isSupported;
    }

    public virtual bool isSupported => shader != null && shader.IsSupported;

    protected Shader? shader { get; private set; }

    protected internal Material material { get; private set; } = null!;

    public virtual bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEverything, "Hidden/Pyx/ImageEffect/" + GetType().Name, _width, _height);

    /// <summary>
    /// Writes the commands anew, which draw from the source to the destination. Without one they draw to the effect's own picture,
    /// which is given back; null when there is none.
    /// </summary>
    public virtual RenderTexture? Rebuild(CommandTarget src_id, RenderTexture? dst)
    {
        cmdBuf!.Clear();
        var own = dst == null ? CreateOutputRT(width, height) : null;
        if (dst == null && own == null)
            return null;
        SetMaterial();
        cmdBuf.Copy(src_id, own != null ? own : dst, material);
        return own;
    }

    public virtual void Release()
    {
        EngineObject.Destroy(outputRT);
        EngineObject.Destroy(material);
        outputRT = null;
        cmdBuf = null;
    }

    /// <summary>Gives the effect's own picture; null when the device has no room for it.</summary>
    public RenderTexture? CreateOutputRT(int width, int height)
    {
        if (outputRT != null)
            return outputRT;
        var made = new RenderTexture(width, height) { Name = cmdBuf?.Name ?? "" };
        if (made.Create())
            return outputRT = made;
        EngineObject.Destroy(made);
        return null;
    }

    /// <summary>Gives the shader its settings, at each rebuild.</summary>
    protected virtual void SetMaterial()
    {
    }

    protected bool Initialize(CameraEvent ev, string shader_name, int _width, int _height)
    {
        cameraEvent = ev;
        cmdBuf = new CommandBuffer(GetType().Name);
        shader = Shader.Find(shader_name);
        material = new Material(shader) { Name = shader_name };
        width = _width;
        height = _height;
        return true;
    }
}
