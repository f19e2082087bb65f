using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>Turns one kind of source into assets. It is called from many threads.</summary>
public interface IImporter
{
    /// <summary>What the names of its sources end with; the longest that fits decides. A folder can be a source too.</summary>
    IReadOnlyList<string> Endings { get; }

    /// <summary>Whether it only draws, so that its results do not change with the classes of the game.</summary>
    bool IsDrawing => false;

    /// <summary>Cuts a source into parts that are made, and made anew, each for itself.</summary>
    IEnumerable<Source> Split(Source source, Content content) => [source];

    /// <summary>The assets that a source will give, told before any is made, so that others can refer to them.</summary>
    IEnumerable<AssetName> Announce(Source source, Content content);

    /// <summary>Makes all announced assets, or says what is wrong.</summary>
    void Import(Source source, ImportContext context);
}
