using System;

namespace Quarn.Collections;

/// <summary>A dictionary used as a multi-map. Both work on every entry with the key's hash.</summary>
public static class DictionaryEx
{
    /// <summary>The callback must not add or remove entries.</summary>
    public static void Each<K, V>(this Dictionary<K, V> self, K key, Action<V>? cb)
    {
        if (cb is null || !self.GetMultiIndexes(key, out int start, out int end))
            return;
        for (int i = start; i <= end; i++)
            cb(self.list.datas[i].value);
    }

    public static void RemoveMulti<K, V>(this Dictionary<K, V> self, K key)
    {
        if (self.GetMultiIndexes(key, out int start, out int end))
            self.list.RemoveRange(start, end - start + 1);
    }
}
