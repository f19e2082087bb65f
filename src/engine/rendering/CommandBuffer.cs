using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Drawing that is written down once and run by a camera in each of its pictures, at the point where it was attached.
/// </summary>
public sealed class CommandBuffer
{
    private readonly List<Action<CommandRun>> commands = new();
    private readonly CommandRun run = new();

    public CommandBuffer(string name = "")
    {
        Name = name;
    }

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
        Record(run => run.AddTemporary(name, width, height, depthBits, filter, format));

    public void ReleaseTemporary(PropertyName name) => Record(run => run.ReleaseTemporary(name));

    /// <summary>Fills the target with the source, drawn by one pass of the material, whose main texture it becomes.</summary>
    public void Copy(CommandTarget source, CommandTarget target, Material? material = null, int pass = 0) =>
        Record(run => run.Copy(source, target, material, pass));

    public void SetTarget(CommandTarget color) => Record(run => run.SetTarget(color, null));

    public void SetTarget(CommandTarget color, CommandTarget depth) => Record(run => run.SetTarget(color, depth));

    public void ClearTarget(Color? color, bool depth) => Record(_ => Painter.Clear(color, depth));

    public void DrawMesh(Mesh mesh, Matrix4x4 place, Material material, int part = 0, int pass = -1, PropertyBlock? properties = null) =>
        Record(_ => mesh.Draw(part, material, pass, properties, Painter.Place(place)));

    public void DrawRenderer(Renderer renderer, Material material, int part = 0, int pass = -1) =>
        Record(_ => CommandRun.Draw(renderer, material, part, pass));

    public void SetGlobalFloat(PropertyName name, float value) => Record(_ => Shader.Globals.SetFloat(name, value));

    public void SetGlobalVector(PropertyName name, Vector4 value) => Record(_ => Shader.Globals.SetVector(name, value));

    public void SetGlobalColor(PropertyName name, Color value) => Record(_ => Shader.Globals.SetColor(name, value));

    public void SetGlobalTexture(PropertyName name, CommandTarget texture) =>
        Record(run => Shader.Globals.SetTexture(name, run.FindTexture(texture)));

    internal void Run(DrawTarget cameraTarget)
    {
        run.Begin(cameraTarget);
        try
        {
            foreach (var command in commands)
                command(run);
        }
        catch (Exception error)
        {
            Log.Error($"Drawing commands \"{Name}\": {error}");
        }

        run.End();
    }

    private void Record(Action<CommandRun> command)
    {
        commands.Add(command);
        Drawing.MarkStale();
    }
}
