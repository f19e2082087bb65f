using System.Collections.Generic;
using Engine;

namespace Paperlight.Packer;

/// <summary>Clips written by hand.</summary>
internal sealed class ClipImporter : IImporter
{
    public IReadOnlyList<string> Endings => [ClipSource.Extension];

    // A clip may move whatever is open in a component.
    public ImportCode Code => ImportCode.Engine | ImportCode.Game;

    public IEnumerable<AssetName> Announce(Source source, Content content) => [new("", nameof(AnimationClip))];

    public void Import(Source source, ImportContext context)
    {
        if (ClipSource.Read(source.File, context.Errors) is { } clip)
            context.Add(new AssetName("", nameof(AnimationClip)), clip);
    }
}
