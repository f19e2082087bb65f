using System;
using System.Collections.Concurrent;
using System.IO;

namespace Paperlight.Packer;

/// <summary>All puppets of a folder, each read when it is first asked for. Safe to use from many threads.</summary>
public sealed class PuppetShelf(string folder, SourceErrors errors)
{
    private readonly ConcurrentDictionary<string, Lazy<Puppet?>> _puppets = new();

    public string PathOf(string name) => Path.Combine(folder, name + PuppetSource.Extension);

    public Puppet? Get(string name) =>
        _puppets.GetOrAdd(name,
            key => new Lazy<Puppet?>(() => File.Exists(PathOf(key)) ? PuppetSource.Load(PathOf(key), errors) : null)).Value;

    /// <summary>
    /// Gives the puppet of a figure when all that the figure names exists, and else says at the asking place what does not.
    /// </summary>
    public Puppet? Find(Figure figure, string path, int line, SourceErrors found)
    {
        if (Get(figure.Puppet) is not { } puppet)
        {
            found.Add(path, line, $"there is no puppet \"{figure.Puppet}\"");
            return null;
        }
        string? missing =
            Puppet.Named(puppet.Poses, figure.Pose, pose => pose.Name) == null ? $"pose \"{figure.Pose}\""
            : Puppet.Named(puppet.Costumes, figure.Costume, costume => costume.Name) == null ? $"costume \"{figure.Costume}\""
            : figure.Face != Puppet.NoFace && Puppet.Named(puppet.Faces, figure.Face, face => face.Name) == null ? $"face \"{figure.Face}\""
            : Puppet.Named(puppet.Crops, figure.Crop, crop => crop.Name) == null ? $"crop \"{figure.Crop}\""
            : figure.Only != null && !puppet.Joints.ContainsKey(figure.Only) ? $"joint \"{figure.Only}\""
            : null;
        if (missing == null)
            return puppet;
        found.Add(path, line, $"the puppet \"{figure.Puppet}\" has no {missing}");
        return null;
    }
}
