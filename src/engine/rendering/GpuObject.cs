namespace Engine;

internal enum GpuKind
{
    Texture,
    Framebuffer,
    Buffer,
    VertexArray,
    Program,
}

/// <summary>Owns one name of the graphics driver. Freed by hand or by the collector, always on the main thread.</summary>
internal sealed class GpuObject
{
    private readonly int generation = Gpu.Generation;
    private bool freed;

    internal GpuObject(GpuKind kind, uint name)
    {
        Kind = kind;
        Name = name;
    }

    ~GpuObject() => Free();

    internal GpuKind Kind { get; }

    internal uint Name { get; }

    /// <summary>False once the window it was made for has closed.</summary>
    internal bool IsValid => !freed && generation == Gpu.Generation;

    internal void Free()
    {
        if (freed)
            return;
        freed = true;
        System.GC.SuppressFinalize(this);
        Gpu.Discard(Kind, Name, generation);
    }
}
