/*
 * Holds one mesh in driver buffers: interleaved vertices, indices and, if they are set, normals.
 * The Set methods make the objects when there are none that are valid, bind the vertex array and
 * send the data. Draw makes nothing itself, so vertices and indices must have been set before.
 * After Free the next Set starts again with new, empty buffers.
 */
using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Vertices and triangles in the driver's memory.</summary>
internal sealed unsafe class Geometry
{
    private GpuObject? array;
    private GpuObject? vertexBuffer;
    private GpuObject? indexBuffer;
    private GpuObject? normalBuffer;
    /// <summary>
    /// The rooms are the sizes in bytes that the buffers have in the driver. They grow when needed
    /// and do not shrink while the buffers live.
    /// </summary>
    private int vertexRoom;
    private int indexRoom;
    private int normalRoom;

    /// <summary>False when nothing was sent yet, or to an earlier window.</summary>
    internal bool IsValid => array is { IsValid: true };

    internal void SetVertices(ReadOnlySpan<DrawVertex> vertices)
    {
        Use();
        Send(vertexBuffer!, BufferTargetARB.ArrayBuffer, vertices, ref vertexRoom);
    }

    /// <summary>Replaces some of the vertices that were set.</summary>
    internal void UpdateVertices(int first, ReadOnlySpan<DrawVertex> vertices)
    {
        Use();
        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer!.Name);
        // Offsets are in bytes: a vertex takes 32, so first = 10 starts at byte 320. The range
        // must lie within what SetVertices has reserved, since this call cannot enlarge the
        // buffer.
        fixed (DrawVertex* data = vertices)
            Gpu.Gl.BufferSubData(
                BufferTargetARB.ArrayBuffer, first * sizeof(DrawVertex), (nuint)(vertices.Length * sizeof(DrawVertex)), data);
    }

    internal void SetIndices(ReadOnlySpan<uint> indices)
    {
        // The index buffer's binding belongs to the bound vertex array, so the right array has to
        // be in use before the buffer is bound.
        Use();
        Send(indexBuffer!, BufferTargetARB.ElementArrayBuffer, indices, ref indexRoom);
    }

    internal void SetNormals(ReadOnlySpan<Vector3> normals)
    {
        Use();
        // Made at first use; a mesh without normals leaves attribute 4 switched off.
        normalBuffer ??= new GpuObject(GpuKind.Buffer, Gpu.Gl.GenBuffer());
        Send(normalBuffer, BufferTargetARB.ArrayBuffer, normals, ref normalRoom);
        Gpu.Gl.EnableVertexAttribArray(4);
        // Has to follow Send, because the attribute takes the buffer that is bound at this moment.
        // A stride of 0 means that the normals lie side by side.
        Gpu.Gl.VertexAttribPointer(4, 3, VertexAttribPointerType.Float, false, 0, null);
    }

    internal void Draw(int firstIndex, int count)
    {
        Gpu.UseVertexArray(array!.Name);
        // The count is in indices, three to a triangle. The start is turned into bytes: index 6
        // becomes offset 24.
        Gpu.Gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(uint)));
    }

    internal void Free()
    {
        array?.Free();
        vertexBuffer?.Free();
        indexBuffer?.Free();
        normalBuffer?.Free();
        array = vertexBuffer = indexBuffer = normalBuffer = null;
    }

    private static void Send<T>(GpuObject buffer, BufferTargetARB target, ReadOnlySpan<T> content, ref int room) where T : unmanaged
    {
        var gl = Gpu.Gl;
        gl.BindBuffer(target, buffer.Name);
        int length = content.Length * sizeof(T);
        fixed (T* data = content)
        {
            // Too little room means new storage of exactly the needed length. Otherwise the start
            // is overwritten and the rest keeps its old bytes, so after sending less data the
            // caller must draw with a smaller count.
            if (length > room)
            {
                room = length;
                gl.BufferData(target, (nuint)length, data, BufferUsageARB.DynamicDraw);
                return;
            }

            gl.BufferSubData(target, 0, (nuint)length, data);
        }
    }

    private void Use()
    {
        if (!IsValid)
            Make();
        Gpu.UseVertexArray(array!.Name);
    }

    private void Make()
    {
        var gl = Gpu.Gl;
        array = new GpuObject(GpuKind.VertexArray, gl.GenVertexArray());
        vertexBuffer = new GpuObject(GpuKind.Buffer, gl.GenBuffer());
        indexBuffer = new GpuObject(GpuKind.Buffer, gl.GenBuffer());
        normalBuffer = null;
        // The new buffers have no storage yet. With an old room left here, Send would write into a
        // buffer that was never given any.
        vertexRoom = indexRoom = normalRoom = 0;
        Gpu.UseVertexArray(array.Name);
        // Both bindings come before the attributes: each attribute remembers the vertex buffer
        // bound now, and the array remembers the index buffer.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer.Name);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer.Name);
        // The offsets follow the fields of DrawVertex: 12 bytes of place, 4 of colour, then two
        // pairs of floats. The colour bytes are normalized, so 255 reaches the shader as 1. A
        // change to that struct has to be repeated here.
        Describe(0, 3, VertexAttribPointerType.Float, false, 0);
        Describe(1, 4, VertexAttribPointerType.UnsignedByte, true, 12);
        Describe(2, 2, VertexAttribPointerType.Float, false, 16);
        Describe(3, 2, VertexAttribPointerType.Float, false, 24);
    }

    private static void Describe(uint place, int parts, VertexAttribPointerType type, bool normalized, int offset)
    {
        Gpu.Gl.EnableVertexAttribArray(place);
        Gpu.Gl.VertexAttribPointer(place, parts, type, normalized, (uint)sizeof(DrawVertex), (void*)offset);
    }
}
