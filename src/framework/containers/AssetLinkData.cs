using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>Assets of one kind under names of their own.</summary>
public abstract class AssetLinkData<T> : DataAsset where T : EngineObject
{
    public List<AssetLinkDataInfo<T>> linkInfos = new();

    public AssetLinkDataInfo<T>? GetLinkInfo(string check_name) => linkInfos.Find(info => info.name == check_name);

    /// <summary>The names that the list should have, for tools that fill it; null when any will do.</summary>
    public virtual string[]? GetLinkNameList() => null;

    /// <summary>Of the files that become its assets.</summary>
    public virtual string GetFileExtension() => "";

    /// <summary>Whether a file belongs to an entry.</summary>
    public virtual bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) => file_name == check_link_name;
}

[Authored]
public sealed class AssetLinkDataInfo<T> where T : EngineObject
{
    public string name = "";
    public T? data;
}
