using System.Collections.Generic;
using Engine;

namespace Quarn;

/// <summary>What tools that fill a list of links need to know of it.</summary>
public interface ILinkList
{
    /// <summary>The names that the list should have; null when any will do.</summary>
    string[]? GetLinkNameList();

    /// <summary>Of the files that become its assets.</summary>
    string GetFileExtension();

    /// <summary>Whether a file belongs to an entry.</summary>
    /// <param name="is_set_already">Leaves out files that would only stand in for one that is missing.</param>
    bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already);
}

/// <summary>Assets of one kind under names of their own.</summary>
public abstract class AssetLinkData<T> : DataAsset, ILinkList where T : EngineObject
{
    public List<AssetLinkDataInfo<T>> linkInfos = new();

    public AssetLinkDataInfo<T>? GetLinkInfo(string check_name) => linkInfos.Find(info => info.name == check_name);

    public virtual string[]? GetLinkNameList() => null;

    public virtual string GetFileExtension() => "";

    public virtual bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) => file_name == check_link_name;
}

[Authored]
public sealed class AssetLinkDataInfo<T> where T : EngineObject
{
    public string name = "";
    public T? data;
}
