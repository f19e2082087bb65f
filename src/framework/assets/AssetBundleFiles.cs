using Quarn.Collections;

namespace Quarn;

/// <summary>A choice of bundles out of the main manifest, each once: what is to be downloaded.</summary>
public partial struct AssetBundleFiles
{
    public AssetBundleData mainData;

    /// <summary>What came with the application.</summary>
    public AssetBundleData internalData;

    /// <summary>By the place of the record.</summary>
    public IntKeyDictionary<AssetBundleData.File>? fileDict;

    public AssetBundleFiles(AssetBundleData main_data, AssetBundleData internal_data)
    {
        Initialize(main_data, internal_data);
    }

    public readonly int count => fileDict?.list.Count ?? 0;

    /// <summary>In bytes.</summary>
    public readonly long totalSize => fileDict?.list.Sum(e => (long)e.value.size) ?? 0;

    /// <summary>Stands before the first bundle.</summary>
    public readonly Iterator iterator => new(fileDict?.list);

    public void Initialize(AssetBundleData main_data, AssetBundleData internal_data)
    {
        mainData = main_data;
        internalData = internal_data;
        fileDict = new IntKeyDictionary<AssetBundleData.File>(main_data.count);
    }

    /// <summary>Adds a bundle of the main manifest by its name. A name that is not listed adds nothing.</summary>
    public readonly void Add(string bundle_name, bool exclude_downlodead, bool exclude_internal, bool include_dependencies) =>
        Add(new AsciiString(bundle_name), exclude_downlodead, exclude_internal, include_dependencies);

    public readonly void Add(in AsciiString bundle_name, bool exclude_downlodead, bool exclude_internal, bool include_dependencies) =>
        Add(mainData.Get(bundle_name), exclude_downlodead, exclude_internal, include_dependencies);

    /// <param name="file">The bundle.</param>
    /// <param name="exclude_downlodead">Leaves out what is stored.</param>
    /// <param name="exclude_internal">Leaves out what came with the application in the same build.</param>
    /// <param name="include_dependencies">Adds what a newly added bundle needs, by the same rules.</param>
    public readonly void Add(AssetBundleData.File file, bool exclude_downlodead, bool exclude_internal, bool include_dependencies)
    {
        if (fileDict is null || !file.isValid || (exclude_downlodead && file.isDownloaded)
            || (exclude_internal && internalData.HasSameBuild(file)))
            return;
        if (!fileDict.Add(file.p, file) || !include_dependencies)
            return;
        for (int i = 0; i < file.dependencyCount; i++)
            Add(file.GetDependency(i), exclude_downlodead, exclude_internal, true);
    }

    /// <summary>Adds every bundle of the main manifest that is not stored.</summary>
    public readonly void AddNeedDownloadAll(bool exclude_internal)
    {
        for (var file = mainData.begin; file.isValid; file = file.next)
            Add(file, true, exclude_internal, false);
    }

    /// <summary>Adds what came with the application and has a newer build by now.</summary>
    public readonly void AddNeedDownloadInternal()
    {
        for (var file = internalData.begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(out var name);
            Add(name, true, true, false);
        }
    }

    /// <summary>Walks the bundles in the order of their records.</summary>
    public struct Iterator
    {
        private readonly List<Dictionary<int, AssetBundleData.File>.KeyValuePair>? list;
        private int index;

        internal Iterator(List<Dictionary<int, AssetBundleData.File>.KeyValuePair>? list)
        {
            this.list = list;
            index = -1;
        }

        /// <summary>The current bundle; invalid before the first and after the last.</summary>
        public AssetBundleData.File file { get; private set; }

        public bool Next()
        {
            bool found = list is not null && ++index < list.Count;
            file = found ? list!.datas[index].value : default;
            return found;
        }
    }
}
