/*
 * Wraps a linked GL program and feeds it uniforms. The constructor asks the driver once for
 * locations, blocks and samplers; Use then makes the program current and sends matrices, clip
 * rectangle, light share, material values and textures, in that order. Uniform values stay with a
 * GL program between draws, so vectors are remembered and skipped when unchanged, while matrices
 * are sent again at each use. Describe hashes what the material would supply without sending
 * anything. Construction and Use need a current GL context.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What changes from one draw to the next, whatever the material.</summary>
internal struct DrawValues
{
    /// <summary>
    /// The widest rectangle floats can express, so that no finite point lies outside it.
    /// </summary>
    internal static readonly Vector4 NoClip = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    public Matrix4x4 Object;
    public Matrix4x4 ObjectToClip;

    /// <summary>Taken in place of the material's main texture.</summary>
    public Texture? MainTexture;
    /// <summary>
    /// When set, it is bound for _AlphaTex before the block or the material is asked.
    /// </summary>
    public Texture? AlphaTexture;
    public Vector4 ClipRect;

    /// <summary>The directional light that falls on it, if any does.</summary>
    public LightBuffer? Light;

    public Texture? ShadowMap;

    /// <summary>How much of the light falls on it, and whether shadows do.</summary>
    public Vector2 Lit;

    /// <summary>Whether shadows in that light have no soft edges.</summary>
    public bool HasSharpShadows;

    /// <summary>Whether any lamp may shine on it.</summary>
    public bool IsNearLamp;

    /// <summary>Canvases may lie exactly on the camera's near or far plane, where rounding would decide whether they are seen.</summary>
    public bool IgnoresPlanes;
}

/// <summary>A compiled variant of a pass. Sends the driver only the values that differ from the last draw.</summary>
internal sealed class ShaderProgram
{
    internal const uint FrameBinding = 0;

    private static readonly int mainTexture = PropertyName.IdOf("_MainTex");
    private static readonly int alphaTexture = PropertyName.IdOf("_AlphaTex");
    private static readonly int shadowMap = PropertyName.IdOf("_ShadowMap");
    private static readonly Vector4 wholeTexture = new(1f, 1f, 0f, 0f);

    private readonly GpuObject program;
    private readonly Value[] values;
    private readonly Sampler[] samplers;
    private readonly int objectPlace;
    private readonly int clipPlace;
    private readonly int clipRectPlace;
    private readonly int litPlace;
    private readonly bool isLit;
    /// <summary>
    /// These remember what the driver holds. Both start at zero, as uniforms without an initializer
    /// do after linking, so a first value of zero needs no call.
    /// </summary>
    private Vector4 clipRect;
    private Vector2 lit;

    internal ShaderProgram(uint name)
    {
        program = new GpuObject(GpuKind.Program, name);
        var gl = Gpu.Gl;
        // Has to come before FindUniforms, whose Uniform1 calls write to whichever program is
        // current.
        Gpu.UseProgram(name);
        objectPlace = gl.GetUniformLocation(name, "_Object");
        clipPlace = gl.GetUniformLocation(name, "_ObjectToClip");
        clipRectPlace = gl.GetUniformLocation(name, "_ClipRect");
        litPlace = gl.GetUniformLocation(name, "_Lit");
        BindBlock(name, "Frame", FrameBinding);
        isLit = BindBlock(name, "Light", LightBuffer.Binding);
        (values, samplers) = FindUniforms(name);
    }

    internal bool IsValid => program.IsValid;

    /// <summary>
    /// Only active uniforms are listed, so a shadow map that is declared but not used does not
    /// count. ShaderPass relies on this to decide whether a variant for sharp shadows is worth
    /// building.
    /// </summary>
    internal bool ReadsShadows => Array.Exists(samplers, static sampler => sampler.Id == shadowMap);

    internal void Free() => program.Free();

    /// <summary>Makes this the program to draw with. The block's values come before the material's, those before the global ones.</summary>
    internal unsafe void Use(Material material, PropertyBlock? block, in DrawValues own)
    {
        Gpu.UseProgram(program.Name);
        if (isLit)
            LightBuffer.Use(own.Light);
        var gl = Gpu.Gl;
        // A location is -1 when the linked program does not use the uniform, and the upload is
        // then skipped.
        if (objectPlace >= 0)
        {
            // Sent without transposing: GLSL reads the rows of the .NET matrix as columns, which
            // turns its row-vector convention into the matrix * vector form.
            fixed (Matrix4x4* matrix = &own.Object)
                gl.UniformMatrix4(objectPlace, 1, false, (float*)matrix);
        }

        if (clipPlace >= 0)
        {
            fixed (Matrix4x4* matrix = &own.ObjectToClip)
                gl.UniformMatrix4(clipPlace, 1, false, (float*)matrix);
        }

        if (clipRectPlace >= 0 && clipRect != own.ClipRect)
        {
            clipRect = own.ClipRect;
            gl.Uniform4(clipRectPlace, clipRect);
        }

        if (litPlace >= 0 && lit != own.Lit)
        {
            lit = own.Lit;
            gl.Uniform2(litPlace, lit);
        }

        // By reference, because Send records the value in the element itself; a copy would forget
        // it.
        foreach (ref var value in values.AsSpan())
            value.Send(gl, material, block);
        foreach (ref readonly var sampler in samplers.AsSpan())
            sampler.Bind(material, block, own);
    }

    /// <summary>Adds whatever it would take from a material.</summary>
    internal void Describe(Material material, PropertyBlock? block, ref HashCode all)
    {
        all.Add(program.Name);
        foreach (ref readonly var value in values.AsSpan())
            value.Describe(material, block, ref all);
        foreach (ref readonly var sampler in samplers.AsSpan())
        {
            // Looks only at the block and material, not at textures that DrawValues would put in
            // their place. Edition joins the hash so that a changed texture counts even when it is
            // the same object.
            var texture = material.FindTexture(sampler.Id, block);
            all.Add(texture.InstanceId);
            all.Add(texture.Edition);
        }
    }

    private static bool BindBlock(uint program, string name, uint binding)
    {
        uint block = Gpu.Gl.GetUniformBlockIndex(program, name);
        // The driver answers with the largest uint when the program has no active block of that
        // name.
        if (block != uint.MaxValue)
            Gpu.Gl.UniformBlockBinding(program, block, binding);
        return block != uint.MaxValue;
    }

    private static (Value[] Values, Sampler[] Samplers) FindUniforms(uint program)
    {
        var gl = Gpu.Gl;
        var values = new List<Value>();
        var samplers = new List<Sampler>();
        int count = gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(program, i, out _, out UniformType type);
            int place = gl.GetUniformLocation(program, name);
            // Members of uniform blocks have no location and are left out here. The four named
            // ones are sent by Use itself and must not be overwritten from a material.
            if (place < 0 || name is "_Object" or "_ObjectToClip" or "_ClipRect" or "_Lit")
                continue;
            if (type is UniformType.Sampler2D)
            {
                // Units are given out in the order samplers are found: the first gets 0, the
                // second 1. The number is stored in the program, so Bind only has to put a texture
                // on that unit.
                gl.Uniform1(place, samplers.Count);
                samplers.Add(new Sampler(PropertyName.IdOf(name), samplers.Count));
                continue;
            }

            // A texture's scale and offset must default to scale 1 and offset 0; zeros would
            // shrink the whole picture to a single texel. "_MainTexFrame", for example, falls back
            // to (1, 1, 0, 0).
            bool isFrame = name.EndsWith("Frame", StringComparison.Ordinal);
            values.Add(new Value(PropertyName.IdOf(name), place, type, isFrame ? wholeTexture : Vector4.Zero));
        }

        return (values.ToArray(), samplers.ToArray());
    }

    private readonly record struct Sampler(int Id, int Unit)
    {
        internal void Bind(Material material, PropertyBlock? block, in DrawValues own)
        {
            // The casts to object test the reference itself, whatever equality operators Texture
            // defines. A texture of this draw wins over the block and the material.
            var texture = Id == mainTexture && (object?)own.MainTexture is not null ? own.MainTexture
                : Id == alphaTexture && (object?)own.AlphaTexture is not null ? own.AlphaTexture
                : Id == shadowMap && (object?)own.ShadowMap is not null ? own.ShadowMap
                : material.FindTexture(Id, block);
            Gpu.UseTexture(Unit, texture.ToDriver());
        }
    }

    private struct Value(int id, int place, UniformType type, Vector4 fallback)
    {
        /// <summary>
        /// The last vector sent to this location. It holds only as long as nothing else writes to
        /// that uniform.
        /// </summary>
        private Vector4 sent;

        internal readonly void Describe(Material material, PropertyBlock? block, ref HashCode all)
        {
            if (type == UniformType.FloatMat4)
                all.Add(material.FindMatrix(id, block));
            else
                all.Add(material.FindVector(id, block, fallback));
        }

        internal unsafe void Send(GL gl, Material material, PropertyBlock? block)
        {
            if (type == UniformType.FloatMat4)
            {
                var matrix = material.FindMatrix(id, block);
                gl.UniformMatrix4(place, 1, false, (float*)&matrix);
                return;
            }

            var value = material.FindVector(id, block, fallback);
            // All four components are compared, even where the type uses fewer, so a change in an
            // unused one costs a call but does no harm.
            if (value == sent)
                return;
            sent = value;
            switch (type)
            {
                case UniformType.Float: gl.Uniform1(place, value.X); break;
                case UniformType.FloatVec2: gl.Uniform2(place, value.X, value.Y); break;
                case UniformType.FloatVec3: gl.Uniform3(place, value.X, value.Y, value.Z); break;
                case UniformType.FloatVec4: gl.Uniform4(place, value); break;
                // Remaining types, such as int and bool, take X cut to a whole number: 2.7 is sent
                // as 2.
                default: gl.Uniform1(place, (int)value.X); break;
            }
        }
    }
}
