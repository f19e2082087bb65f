/*
 * Opens the driver for a window and remembers what is bound and switched on, so that the Use
 * methods can leave out calls that change nothing. State that is remembered here has to be changed
 * through these methods, since a direct call would make the memory wrong. Objects to be freed are
 * queued by Discard and deleted by FreeDiscarded. Each carries the generation it was made in,
 * because names from one window mean nothing in another.
 */
using System;
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The graphics driver. Remembers its state, so that nothing is set twice.</summary>
internal static class Gpu
{
    internal const int TextureUnits = 16;

    /// <summary>
    /// A concurrent queue, because names arrive from any thread while the driver is called from the
    /// main one.
    /// </summary>
    private static readonly ConcurrentQueue<(GpuKind Kind, uint Name, int Generation)> discarded = new();
    /// <summary>
    /// The texture name on each unit; the extra last entry is the unit used for editing.
    /// </summary>
    private static readonly uint[] boundTextures = new uint[TextureUnits + 1];

    /// <summary>What drivers that draw with the processor have in their names.</summary>
    private static readonly string[] processors = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "basic render"];

    private static GL? gl;
    /// <summary>
    /// What the driver was last told; the helpers of UseState compare against it to find what
    /// differs.
    /// </summary>
    private static DrawState state;
    private static uint program;
    private static uint vertexArray;
    private static uint framebuffer;

    internal static bool IsOpen => gl is not null;

    /// <summary>Grows when a window opens: what was made for an earlier one is gone.</summary>
    internal static int Generation { get; private set; }

    /// <summary>False where the processor draws. Without a window nobody knows, and there is nothing to spare.</summary>
    internal static bool IsCard { get; private set; } = true;

    /// <summary>
    /// Using the driver while no window is open throws here; code that may run without one asks
    /// IsOpen first.
    /// </summary>
    internal static GL Gl => gl ?? throw new InvalidOperationException("There is no window to draw to.");

    internal static void Open()
    {
        Generation++;
        gl = GL.GetApi(Window.GetDrawingFunction);
        IsCard = IsNameOfCard(gl.GetStringS(StringName.Renderer) ?? "");
        // Rows of pixels are packed without padding. With the default of 4, a row of 3 bytes would
        // be expected to take 4.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        // A new driver context has nothing bound, so the names remembered from an earlier one must
        // go, or the first binding of an equal name would be skipped.
        Array.Clear(boundTextures);
        program = vertexArray = framebuffer = 0;
        // A new context starts with writing of colour and depth allowed.
        state = new DrawState { WritesColor = true, WritesDepth = true };
    }

    internal static void Close()
    {
        gl?.Dispose();
        gl = null;
        IsCard = true;
        // Counted up here as well, so that objects of the closed window are out of date at once
        // and not only when the next one opens.
        Generation++;
        discarded.Clear();
    }

    /// <summary>
    /// Looks for a known part anywhere in the name, whatever its case: "LLVMpipe 256 bits" is not a
    /// card. A name that contains none of the parts counts as one.
    /// </summary>
    internal static bool IsNameOfCard(string renderer) =>
        !Array.Exists(processors, name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>May be called from any thread; the main thread frees it before the next picture.</summary>
    internal static void Discard(GpuKind kind, uint name, int generation) => discarded.Enqueue((kind, name, generation));

    internal static void FreeDiscarded()
    {
        while (discarded.TryDequeue(out var item))
        {
            // A name from another generation is dropped without a call: its object went with its
            // window, and the same number may now belong to something else.
            if (item.Generation == Generation && gl is not null)
                Delete(item.Kind, item.Name);
        }
    }

    internal static void UseProgram(uint name)
    {
        if (program == name)
            return;
        program = name;
        Gl.UseProgram(name);
    }

    internal static void UseVertexArray(uint name)
    {
        if (vertexArray == name)
            return;
        vertexArray = name;
        Gl.BindVertexArray(name);
    }

    internal static void UseFramebuffer(uint name)
    {
        if (framebuffer == name)
            return;
        framebuffer = name;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, name);
    }

    internal static void UseTexture(int unit, uint name)
    {
        // When the texture is already bound, the active unit is left as it was, so callers cannot
        // rely on this unit being active afterwards.
        if (boundTextures[unit] == name)
            return;
        boundTextures[unit] = name;
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, name);
    }

    /// <summary>Binds a texture to be filled or set up, beside those that the next draw uses.</summary>
    internal static void EditTexture(uint name)
    {
        // Binds without comparing first, because the calls that follow work on the active unit,
        // and that may be another one even if the texture is still bound here.
        boundTextures[TextureUnits] = name;
        Gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits);
        Gl.BindTexture(TextureTarget.Texture2D, name);
    }

    internal static void UseState(in DrawState wanted)
    {
        // Record structs compare field by field, so one equal check covers the stencil and the
        // blend factors too.
        if (state == wanted)
            return;
        UseBlending(wanted);
        UseDepth(wanted);
        UseStencil(wanted.Stencil);
        if (state.Culls != wanted.Culls)
        {
            // The face is set only while culling is on; going from one face to the other passes
            // here as well, because the values differ.
            Switch(EnableCap.CullFace, wanted.Culls != 0);
            if (wanted.Culls != 0)
            {
                // Left-handed: corners that go round clockwise are seen from the front.
                Gl.FrontFace(FrontFaceDirection.CW);
                Gl.CullFace(wanted.Culls);
            }
        }

        if (state.IgnoresPlanes != wanted.IgnoresPlanes)
            Switch(EnableCap.DepthClamp, wanted.IgnoresPlanes);
        if (state.WritesColor != wanted.WritesColor)
            Gl.ColorMask(wanted.WritesColor, wanted.WritesColor, wanted.WritesColor, wanted.WritesColor);
        // Must come last: the helpers above compare with the old state, and storing the new one
        // earlier would make them skip their calls.
        state = wanted;
    }

    private static void UseBlending(in DrawState wanted)
    {
        if (state.Blends != wanted.Blends)
            Switch(EnableCap.Blend, wanted.Blends);
        // Sent whenever blending is wanted, even if only something else changed. Factors are not
        // sent while blending is off, so comparing them with the remembered ones could miss a
        // change.
        if (wanted.Blends)
            Gl.BlendFuncSeparate(wanted.SourceFactor, wanted.TargetFactor, wanted.SourceAlphaFactor, wanted.TargetAlphaFactor);
    }

    private static void UseDepth(in DrawState wanted)
    {
        if (state.TestsDepth == wanted.TestsDepth && state.WritesDepth == wanted.WritesDepth && state.MatchesDepth == wanted.MatchesDepth)
            return;

        // The driver writes depth only while it tests it.
        bool uses = wanted.TestsDepth || wanted.WritesDepth;
        Switch(EnableCap.DepthTest, uses);
        // Matching asks for equal depth, plain testing lets equal or nearer through, and writing
        // without testing lets everything through.
        if (uses)
            Gl.DepthFunc(wanted.MatchesDepth ? DepthFunction.Equal : wanted.TestsDepth ? DepthFunction.Lequal : DepthFunction.Always);
        Gl.DepthMask(wanted.WritesDepth);
    }

    private static void UseStencil(StencilState wanted)
    {
        if (state.Stencil == wanted)
            return;
        Switch(EnableCap.StencilTest, wanted.IsUsed);
        if (!wanted.IsUsed)
            return;
        // With a read mask of 0 nothing is compared and the pass only writes. For reference 3,
        // read mask 1 and write mask 2, a stored 1 passes, since the lowest bits agree, and
        // becomes 3.
        Gl.StencilFunc(wanted.ReadMask == 0 ? StencilFunction.Always : StencilFunction.Equal, wanted.Reference, wanted.ReadMask);
        Gl.StencilMask(wanted.WriteMask);
        // The stencil is written only where both the stencil and the depth test pass.
        Gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    private static void Switch(EnableCap feature, bool on)
    {
        if (on)
            Gl.Enable(feature);
        else
            Gl.Disable(feature);
    }

    private static void Delete(GpuKind kind, uint name)
    {
        // Framebuffers that hold the texture are dropped first; otherwise a new texture with the
        // same name would find the old one's framebuffer.
        if (kind == GpuKind.Texture)
            Framebuffers.Forget(name);
        switch (kind)
        {
            case GpuKind.Texture: Gl.DeleteTexture(name); break;
            case GpuKind.Framebuffer: Gl.DeleteFramebuffer(name); break;
            case GpuKind.Buffer: Gl.DeleteBuffer(name); break;
            case GpuKind.VertexArray: Gl.DeleteVertexArray(name); break;
            default: Gl.DeleteProgram(name); break;
        }

        // The driver binds nothing in its place, and may give the name to another object.
        switch (kind)
        {
            // A texture can be bound to several units at once, so all entries are searched, the
            // editing unit included.
            case GpuKind.Texture: boundTextures.AsSpan().Replace(name, 0u); break;
            case GpuKind.Framebuffer when framebuffer == name: framebuffer = 0; break;
            case GpuKind.VertexArray when vertexArray == name: vertexArray = 0; break;
        }
    }
}
