using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What shaders are told of a directional light, laid out as their block "Light".</summary>
internal record struct LightValues
{
    public Vector4 Color;
    public Vector4 Way;
    public Matrix4x4 ShadowPlace;
    public Vector4 ShadowBlur;
}

/// <summary>Holds the values of one light for the driver. Draws choose one, or the dark one.</summary>
internal sealed unsafe class LightBuffer
{
    internal const uint Binding = 1;

    private static readonly LightBuffer dark = new();
    private static GpuObject? used;

    private GpuObject? buffer;

    internal void Send(LightValues values)
    {
        var gl = Gpu.Gl;
        if (buffer is not { IsValid: true })
            buffer = new GpuObject(GpuKind.Buffer, gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer.Name);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(LightValues), &values, BufferUsageARB.StreamDraw);
    }

    internal void Free() => buffer?.Free();

    /// <summary>Lets the next draws see this light.</summary>
    internal static void Use(LightBuffer? light)
    {
        light = light?.buffer is { IsValid: true } ? light : dark;
        if (light.buffer is not { IsValid: true })
            light.Send(default);
        if (ReferenceEquals(used, light.buffer))
            return;
        used = light.buffer;
        Gpu.Gl.BindBufferBase(BufferTargetARB.UniformBuffer, Binding, used!.Name);
    }
}
