using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Drawing that is written down once and run by a camera in each of its pictures, at the point where it was attached. Writing it
/// down anew costs no memory.
/// </summary>
public sealed class CommandBuffer
{
    private readonly List<Command> commands = new();
    private readonly CommandRun run = new();

    public CommandBuffer(string name = "")
    {
        Name = name;
    }

    private delegate void Work(CommandRun run, in Command with);

    public string Name { get; set; }

    public int Count => commands.Count;

    public void Clear()
    {
        commands.Clear();
        Drawing.MarkStale();
    }

    /// <summary>
    /// Makes a texture for as long as this run lasts, or until it is released. Commands and shaders find it by its name.
    /// </summary>
    public void GetTemporary(PropertyName name, int width, int height, int depthBits = 0, TextureFilter filter = TextureFilter.Linear, TextureFormat format = TextureFormat.Rgba8) =>
        Record(static (run, in with) => run.AddTemporary(with.Name, with.Shape), new Command { Name = name, Shape = new(width, height, depthBits, filter, format) });

    public void ReleaseTemporary(PropertyName name) => Record(static (run, in with) => run.ReleaseTemporary(with.Name), new Command { Name = name });

    /// <summary>Fills the target with the source, drawn by one pass of the material, whose main texture it becomes.</summary>
    public void Copy(CommandTarget source, CommandTarget target, Material? material = null, int pass = 0) => Record(
        static (run, in with) => run.Copy(with.Source, with.Target, with.Material, with.Pass),
        new Command { Source = source, Target = target, Material = material, Pass = pass });

    public void SetTarget(CommandTarget color) => Record(static (run, in with) => run.SetTarget(with.Target, null), new Command { Target = color });

    public void SetTarget(CommandTarget color, CommandTarget depth) =>
        Record(static (run, in with) => run.SetTarget(with.Target, with.Source), new Command { Target = color, Source = depth });

    public void ClearTarget(Color? color, bool depth) => Record(
        static (_, in with) => Painter.Clear(with.Part != 0 ? new Color(with.Value.X, with.Value.Y, with.Value.Z, with.Value.W) : null, with.Pass != 0),
        new Command { Value = color?.ToVector() ?? default, Part = color is null ? 0 : 1, Pass = depth ? 1 : 0 });

    public void DrawMesh(Mesh mesh, Matrix4x4 place, Material material, int part = 0, int pass = -1, PropertyBlock? properties = null) => Record(
        static (_, in with) => ((Mesh)with.Drawn!).Draw(with.Part, with.Material, with.Pass, with.Properties, Painter.Place(with.Place)),
        new Command { Drawn = mesh, Place = place, Material = material, Part = part, Pass = pass, Properties = properties });

    public void DrawRenderer(Renderer renderer, Material material, int part = 0, int pass = -1) => Record(
        static (_, in with) => CommandRun.Draw((Renderer)with.Drawn!, with.Material!, with.Part, with.Pass),
        new Command { Drawn = renderer, Material = material, Part = part, Pass = pass });

    public void SetGlobalFloat(PropertyName name, float value) => SetGlobalVector(name, new Vector4(value, 0f, 0f, 0f));

    public void SetGlobalColor(PropertyName name, Color value) => SetGlobalVector(name, value.ToVector());

    public void SetGlobalVector(PropertyName name, Vector4 value) =>
        Record(static (_, in with) => Shader.Globals.SetVector(with.Name, with.Value), new Command { Name = name, Value = value });

    public void SetGlobalTexture(PropertyName name, CommandTarget texture) =>
        Record(static (run, in with) => Shader.Globals.SetTexture(with.Name, run.FindTexture(with.Source)), new Command { Name = name, Source = texture });

    internal void Run(DrawTarget cameraTarget)
    {
        run.Begin(cameraTarget);
        try
        {
            foreach (ref readonly var command in CollectionsMarshal.AsSpan(commands))
                command.Work(run, command);
        }
        catch (Exception error)
        {
            Log.Error($"Drawing commands \"{Name}\": {error}");
        }

        run.End();
    }

    private void Record(Work work, Command command)
    {
        command.Work = work;
        commands.Add(command);
        Drawing.MarkStale();
    }

    /// <summary>What to do, and as much of the rest as that needs.</summary>
    private struct Command
    {
        public Work Work;
        public CommandTarget Source;
        public CommandTarget Target;
        public PropertyName Name;
        public TemporaryShape Shape;
        public Material? Material;
        public EngineObject? Drawn;
        public PropertyBlock? Properties;
        public Matrix4x4 Place;
        public Vector4 Value;
        public int Part;
        public int Pass;
    }
}

internal readonly record struct TemporaryShape(int Width, int Height, int DepthBits, TextureFilter Filter, TextureFormat Format);
