using System;
using System.Collections.Generic;
using System.Linq;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>One pass of a shader with the programs of its variants, each built when it is first drawn with.</summary>
internal sealed class ShaderPass
{
    /// <summary>A variant of every pass that leaves out the same points, but works out no colours.</summary>
    internal const uint DepthOnly = 1u << 31;

    /// <summary>A variant of every pass for what no shadow falls on.</summary>
    internal const uint Unshaded = 1u << 30;

    /// <summary>A variant of every pass for what is out of reach of all lamps.</summary>
    internal const uint FarFromLamps = 1u << 29;

    /// <summary>A variant for what only sharp shadows fall on.</summary>
    internal const uint SharpShadows = 1u << 28;

    private static ShaderProgram? broken;

    private readonly Shader shader;
    private readonly ShaderSource source;
    private readonly ShaderSource.PassSource pass;
    private readonly Dictionary<uint, ShaderProgram?> programs = new();

    /// <summary>
    /// Each triangle has to keep what it passes on. That is worth it for things in the world, which take light and fog, and for what
    /// replaces a whole picture; canvases have few uniforms and many small triangles.
    /// </summary>
    private readonly bool hasManyUniforms;

    /// <summary>Known once something was drawn on which sharp shadows may fall; nothing else needs a program for them.</summary>
    private bool? readsShadows;

    internal ShaderPass(Shader shader, ShaderSource source, ShaderSource.PassSource pass)
    {
        this.shader = shader;
        this.source = source;
        this.pass = pass;
        hasManyUniforms = !pass.FillsShadows && (pass.Vertex.Length > 0 || !pass.State.Blends);
        FollowsTime = source.TextFor(pass, true).Contains("_Time", StringComparison.Ordinal)
            || source.TextFor(pass, false).Contains("_Time", StringComparison.Ordinal);
    }

    internal DrawState State => pass.State;

    internal bool FillsShadows => pass.FillsShadows;

    /// <summary>Whether its picture may change by itself.</summary>
    internal bool FollowsTime { get; }

    internal bool Compiles => FindProgram(0) is not null && (!State.IsSolid || FindProgram(DepthOnly) is not null);

    /// <summary>The program for these keyword bits; one that draws magenta when they do not compile.</summary>
    internal ShaderProgram GetProgram(uint variant)
    {
        if ((variant & SharpShadows) != 0)
        {
            readsShadows ??= FindProgram(variant & ~SharpShadows) is { ReadsShadows: true };
            if (readsShadows == false)
                variant &= ~SharpShadows;
        }

        return FindProgram(variant) ?? GetBroken();
    }

    internal void Free()
    {
        foreach (var program in programs.Values)
            program?.Free();
        programs.Clear();
    }

    private static ShaderProgram GetBroken()
    {
        if (broken is not { IsValid: true })
        {
            var text = ShaderSource.Read(Shader.BuiltIn.Read("Broken")!);
            broken = Build(text, text.Passes[0], "", false, out string complaint) ?? throw new InvalidOperationException(complaint);
        }

        return broken;
    }

    private static ShaderProgram? Build(
        ShaderSource source, ShaderSource.PassSource pass, string defines, bool passesUniforms, out string complaint)
    {
        string start = "#version 330 core\n" + defines;
        string prelude = Shader.BuiltIn.Read("Prelude")!;
        string vertex = $"#define VERTEX\n{prelude}{source.TextFor(pass, true)}";
        string fragment = prelude + source.TextFor(pass, false);
        if (!passesUniforms)
            return Link([(ShaderType.VertexShader, start + vertex), (ShaderType.FragmentShader, start + fragment)], out complaint);
        string passing = PassedUniforms.Take(ref fragment);
        return Link(
            [
                (ShaderType.VertexShader, start + PassedUniforms.Renaming + vertex),
                (ShaderType.VertexShader, start + passing),
                (ShaderType.FragmentShader, start + fragment),
            ],
            out complaint);
    }

    private static ShaderProgram? Link(ReadOnlySpan<(ShaderType Stage, string Text)> parts, out string complaint)
    {
        var gl = Gpu.Gl;
        uint program = gl.CreateProgram();
        bool isLinked = false;
        complaint = "";
        var stages = new List<uint>();
        foreach (var (stage, text) in parts)
        {
            if (complaint.Length == 0)
                stages.Add(Compile(stage, text, out complaint));
        }

        if (complaint.Length == 0)
        {
            stages.ForEach(stage => gl.AttachShader(program, stage));
            gl.LinkProgram(program);
            isLinked = gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0;
            if (!isLinked)
                complaint = gl.GetProgramInfoLog(program);

            // As long as they belong to it the driver keeps all that it has read in them.
            stages.ForEach(stage => gl.DetachShader(program, stage));
        }

        stages.ForEach(gl.DeleteShader);
        if (isLinked)
            return new ShaderProgram(program);
        gl.DeleteProgram(program);
        return null;
    }

    private static uint Compile(ShaderType stage, string text, out string complaint)
    {
        var gl = Gpu.Gl;
        uint name = gl.CreateShader(stage);
        gl.ShaderSource(name, text);
        gl.CompileShader(name);
        complaint = gl.GetShader(name, ShaderParameterName.CompileStatus) == 0 ? gl.GetShaderInfoLog(name) : "";
        return name;
    }

    private ShaderProgram? FindProgram(uint variant)
    {
        if (!programs.TryGetValue(variant, out var program) || program is { IsValid: false })
            programs[variant] = program = BuildVariant(variant);
        return program;
    }

    private ShaderProgram? BuildVariant(uint variant)
    {
        string defines = string.Concat(
            shader.Keywords.Where((_, index) => (variant & (1u << index)) != 0).Select(word => $"#define {word}\n"));
        if ((variant & DepthOnly) != 0)
            defines += "#define DEPTH_ONLY\n";
        if ((variant & Unshaded) != 0)
            defines += "#define UNSHADED\n";
        if ((variant & FarFromLamps) != 0)
            defines += "#define FAR_FROM_LAMPS\n";
        if ((variant & SharpShadows) != 0)
            defines += "#define SHARP_SHADOWS\n";

        bool passesUniforms = hasManyUniforms && !Gpu.IsCard && (variant & (DepthOnly | FarFromLamps)) == 0;
        string complaint = "";
        var built = passesUniforms ? Build(source, pass, defines, true, out complaint) : null;

        // Some drivers have no room for so many.
        built ??= Build(source, pass, defines, false, out complaint);
        if (built is null)
            Log.Error(
                $"Shader {shader.Name} does not compile: {string.Join(" / ", complaint.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))}");
        return built;
    }
}
