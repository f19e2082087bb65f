using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Text;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Reads a shader file: GLSL 330 with lines that begin with "@". What stands before the first pass belongs to all of them.
/// <code>
/// @shader NAME
/// @keywords ONE TWO              each makes a variant in which it is defined
/// @property _Color 1 1 1 1       up to four numbers, or for a texture: white, black, gray or clear
/// @queue 3000                    below 2500 is drawn first and front to back, the rest back to front
/// @like NAME                     all that a built-in shader has; a #define before this line changes it
/// @pass [shadow]                 "shadow" fills the shadow map and is not drawn otherwise
/// @blend One OneMinusSrcAlpha    source and target, for alpha too unless two more follow; or: alpha, add, off
/// @depth test write              either, both or: off
/// @cull back                     or: front, off
/// @vertex                        left out, the prelude's PassOn is all there is
/// @fragment
/// </code>
/// A shader for canvases declares those of these keywords that it heeds, and the engine switches them on where they are due:
/// CLIPPING (something has a clip rectangle), CUTOUT (it cuts out the shape of a mask) and PLAIN (it has colours, but no picture).
/// </summary>
internal sealed class ShaderSource
{
    private readonly StringBuilder common = new();
    private StringBuilder target;
    private int lineNumber;

    private ShaderSource(string text)
    {
        target = common;
        ReadLines(text);
        if (Name.Length == 0 || Passes.Count == 0)
            throw Complaint("a shader has a name and at least one pass");
    }

    internal string Name { get; private set; } = "";

    internal string[] Keywords { get; private set; } = [];

    internal int Queue { get; private set; } = Material.TransparentQueue;

    internal PropertyBlock Defaults { get; } = new();

    internal List<PassSource> Passes { get; } = new();

    /// <summary>Throws <see cref="InvalidDataException"/> for a mark that it does not know.</summary>
    internal static ShaderSource Read(string text) => new(text);

    internal string TextFor(PassSource pass, bool vertex)
    {
        var stage = vertex ? pass.Vertex : pass.Fragment;
        string body = vertex && stage.Length == 0 ? "void main() { PassOn(); }\n" : stage.ToString();
        return common + body;
    }

    private void ReadLines(string text)
    {
        using var reader = new StringReader(text);
        string? line;
        for (lineNumber = 1; (line = reader.ReadLine()) is not null; lineNumber++)
        {
            if (line.StartsWith('@'))
                ReadMark(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            else
                target.AppendLine(line);
        }
    }

    private void ReadMark(string[] words)
    {
        var values = words.AsSpan(1);
        if (values.Length == 0 && words[0] is "@like" or "@queue" or "@blend" or "@depth" or "@cull")
            throw Complaint($"\"{words[0]}\" needs a value");
        switch (words[0])
        {
            case "@shader": Name = Name.Length > 0 ? Name : string.Join(' ', values!); break;
            case "@like": BeLike(values[0]); break;
            case "@keywords": Keywords = values.ToArray(); break;
            case "@property": ReadProperty(values); break;
            case "@queue": Queue = (int)ReadNumber(values[0]); break;
            case "@pass": BeginPass(values.Contains("shadow")); break;
            case "@blend": Pass.SetBlending(values, this); break;
            case "@depth": Pass.SetDepth(values); break;
            case "@cull": Pass.State.Culls = values[0] switch { "back" => TriangleFace.Back, "front" => TriangleFace.Front, _ => 0 }; break;
            case "@vertex": Begin(Pass.Vertex); break;
            case "@fragment": Begin(Pass.Fragment); break;
            default: throw Complaint($"\"{words[0]}\" is unknown");
        }
    }

    private void BeLike(string other)
    {
        int own = lineNumber;
        ReadLines(Shader.BuiltIn.Read(other) ?? throw Complaint($"there is no built-in shader \"{other}\""));
        lineNumber = own;
    }

    private PassSource Pass => Passes.Count > 0 ? Passes[^1] : throw Complaint("this belongs into a pass");

    private void BeginPass(bool fillsShadows)
    {
        Passes.Add(new PassSource { FillsShadows = fillsShadows });
        target = new StringBuilder();
    }

    /// <summary>The driver's complaints then name the lines of the file.</summary>
    private void Begin(StringBuilder stage)
    {
        target = stage;
        stage.AppendLine(CultureInfo.InvariantCulture, $"#line {lineNumber + 1}");
    }

    private void ReadProperty(ReadOnlySpan<string> words)
    {
        if (words.Length < 2)
            throw Complaint("a property has a name and a value");
        if (PlainTextures.Find(words[1]) is { } texture)
        {
            Defaults.SetTexture(words[0], texture);
            return;
        }

        var value = Vector4.Zero;
        for (int i = 1; i < Math.Min(words.Length, 5); i++)
            value[i - 1] = ReadNumber(words[i]);
        Defaults.SetVector(words[0], value);
    }

    private float ReadNumber(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number : throw Complaint($"\"{word}\" is no number");

    private InvalidDataException Complaint(string text) => new($"Line {lineNumber}: {text}.");

    internal sealed class PassSource
    {
        internal readonly StringBuilder Vertex = new();
        internal readonly StringBuilder Fragment = new();
        internal DrawState State = DrawState.Canvas;

        internal bool FillsShadows { get; init; }

        internal void SetDepth(ReadOnlySpan<string> words)
        {
            State.TestsDepth = words.Contains("test");
            State.WritesDepth = words.Contains("write");
        }

        internal void SetBlending(ReadOnlySpan<string> words, ShaderSource source)
        {
            State.Blends = words[0] != "off";
            string[] factors = words[0] switch
            {
                "off" or "alpha" => ["One", "OneMinusSrcAlpha"],
                "add" => ["One", "One"],
                _ => words.ToArray(),
            };
            State.SourceFactor = State.SourceAlphaFactor = Factor(factors, 0, source);
            State.TargetFactor = State.TargetAlphaFactor = Factor(factors, 1, source);
            if (factors.Length < 4)
                return;
            State.SourceAlphaFactor = Factor(factors, 2, source);
            State.TargetAlphaFactor = Factor(factors, 3, source);
        }

        private static BlendingFactor Factor(string[] words, int index, ShaderSource source) =>
            index < words.Length && Enum.TryParse<BlendingFactor>(words[index], out var factor)
                ? factor
                : throw source.Complaint("blending takes two or four factors");
    }
}
