using System;
using System.Collections.Generic;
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
    public void GetTemporary(
        PropertyName name, int width, int height, int depthBits = 0, TextureFilter filter = TextureFilter.Linear,
        TextureFormat format = TextureFormat.Rgba8) =>
            Record(static (run, in with) => run.AddTemporary(with.Name, with.Shape),
                new Command { Name = name, Shape = new(width, height, depthBits, filter, format) });

    public void ReleaseTemporary(PropertyName name) =>
        Record(static (run, in with) => run.ReleaseTemporary(with.Name), new Command { Name = name });

    /// <summary>Fills the target with the source, drawn by one pass of the material, whose main texture it becomes.</summary>
    public void Copy(CommandTarget source, CommandTarget target, Material? material = null, int pass = 0) => Record(
        static (run, in with) => run.Copy(with.Source, with.Target, with.Material, with.Pass),
        new Command { Source = source, Target = target, Material = material, Pass = pass });

    public void SetGlobalTexture(PropertyName name, CommandTarget texture) =>
        Record(static (run, in with) => Shader.Globals.SetTexture(with.Name, run.FindTexture(with.Source)),
            new Command { Name = name, Source = texture });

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
        public int Pass;
    }
}

internal readonly record struct TemporaryShape(int Width, int Height, int DepthBits, TextureFilter Filter, TextureFormat Format);
