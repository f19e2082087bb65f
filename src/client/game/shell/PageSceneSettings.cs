using System;
using System.Linq;
using Engine;

namespace Paperlight;

/// <summary>Lets a version of the game use other screens, and other templates for them, than older versions do.</summary>
public class PageSceneSettings : DataAsset
{
    public Setting[] settings = [];

    /// <summary>Everything that holds for the running version; null when nothing does.</summary>
    public Setting? GetCombineSetting() => GetCombineSetting(Device.AppVersion);

    public Setting? GetCombineSetting(string key)
    {
        var version = Setting.ReadVersion(key);
        var applying = new Lenient.List<Setting>();
        foreach (var setting in settings.Where(setting => setting.Version.CompareTo(version) <= 0)
            .OrderBy(static setting => setting.Version))
            applying.Add(setting);
        return GetCombineSetting(applying);
    }

    /// <summary>Puts sets together that stand in their order, the oldest first. Newer ones win.</summary>
    public static Setting? GetCombineSetting(Lenient.List<Setting>? list)
    {
        if (list?.Back is not { } newest)
            return null;
        var swaps = new System.Collections.Generic.List<Setting.PrefabSwap>();
        foreach (var swap in list.SelectMany(static setting => setting.swaps))
        {
            int older = swaps.FindIndex(known => known.src == swap.src);
            if (older < 0)
                swaps.Add(swap);
            else
                swaps[older] = swap;
        }

        return new Setting { key = newest.key, useAssetBundleName = newest.useAssetBundleName, swaps = [.. swaps] };
    }

    [Authored]
    public class Setting
    {
        /// <summary>The version from which it holds: major, minor and patch number.</summary>
        public string key = "";

        /// <summary>The asset that describes the screens.</summary>
        public string useAssetBundleName = "";

        public PrefabSwap[] swaps = [];

        internal (int, int, int) Version => ReadVersion(key);

        /// <summary>The template to load in place of the named one, or that one.</summary>
        public string GetPrefabSwapName(string src) => Array.Find(swaps, swap => swap.src == src)?.dest ?? src;

        /// <summary>What is missing or no number counts as 0.</summary>
        internal static (int Major, int Minor, int Patch) ReadVersion(string text)
        {
            int[] parts = [.. text.Split('.').Select(static part => int.TryParse(part, out int number) ? number : 0), 0, 0, 0];
            return (parts[0], parts[1], parts[2]);
        }

        [Authored]
        public class PrefabSwap
        {
            public string src = "";
            public string dest = "";
        }
    }
}
