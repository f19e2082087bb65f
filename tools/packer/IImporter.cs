using System;
using System.Collections.Generic;

namespace Paperlight.Packer;

/// <summary>Turns one kind of source into assets. It is called from many threads.</summary>
public interface IImporter
{
    /// <summary>What the names of its sources end with; the longest that fits decides. A folder can be a source too.</summary>
    IReadOnlyList<string> Endings { get; }

    /// <summary>The code that decides its results, beside the fields of the classes that its templates name.</summary>
    ImportCode Code => ImportCode.Engine;

    /// <summary>Cuts a source into parts that are made, and made anew, each for itself.</summary>
    IEnumerable<Source> Split(Source source, Content content) => [source];

    /// <summary>The assets that a source will give, told before any is made, so that others can refer to them.</summary>
    IEnumerable<AssetName> Announce(Source source, Content content);

    /// <summary>Makes all announced assets, or says what is wrong.</summary>
    void Import(Source source, ImportContext context);
}

/// <summary>
/// Parts of the code, after whose change sources are imported anew. What takes long depends on few of them; Packer.csproj lists their
/// files.
/// </summary>
[Flags]
public enum ImportCode
{
    Pictures = 1,
    Portraits = 2,
    Films = 4,
    Sounds = 8,

    /// <summary>All of the packer and of what the game is built on.</summary>
    Engine = 16,

    /// <summary>The classes of the game with everything in them.</summary>
    Game = 32,
}
