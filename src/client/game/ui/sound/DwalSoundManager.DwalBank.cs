using DWAL;
using Engine;
using Quarn;

namespace Paperlight;

public partial class DwalSoundManager
{
    /// <summary>A loaded bank. The cache owns a share in it, and so does every source that plays it.</summary>
    public class DwalBank : RefCountPoolableObject<DwalBank>
    {
        private const int MostCached = 128;

        public TextAsset? clip { get; private set; }

        public ulong hBank { get; private set; }

        /// <summary>The library runs, and is still the one that has loaded this bank.</summary>
        internal bool isLoaded => DwalController.isEnabled && API.dwalBankIsValid(hBank);

        /// <summary>The bank of a clip, for one more owner; null when the clip holds none.</summary>
        public static DwalBank? Get(object? clip)
        {
            if (controller is not DwalController { banks: var banks } || clip is not TextAsset text || !EngineObject.Exists(text))
                return null;
            if (banks[clip] is { } cached)
            {
                if (cached.isLoaded)
                {
                    cached.IncRefCount();
                    return cached;
                }

                // The library was released since.
                banks.Remove(clip);
                Release(ref cached!);
            }

            if (banks.list.Count >= MostCached)
                EvictOne(banks);
            if (!DwalController.isEnabled || text.Bytes.Length == 0
                || API.dwalResultFailed(API.dwalCreateBank(out ulong handle, text.Bytes)))
                return null;
            var bank = Get();
            (bank.clip, bank.hBank) = (text, handle);
            banks.Add(clip, bank);
            bank.IncRefCount();
            return bank;
        }

        /// <summary>Unloads all that no source holds.</summary>
        public static void ClearCache()
        {
            if (controller is not DwalController { banks: var banks })
                return;
            for (int i = banks.list.Count - 1; i >= 0; i--)
                Evict(banks, i);
        }

        public override void OnPool()
        {
            if (clip is { } text && controller is DwalController { banks: var banks } && banks[text] == this)
                banks.Remove(text);
            if (isLoaded)
                API.dwalBankDestroy(hBank, false);
            (clip, hBank) = (null, Define.DWAL_INVALID_HANDLE);
        }

        private static void EvictOne(Lenient.Dictionary<object, DwalBank> banks)
        {
            for (int i = 0; i < banks.list.Count; i++)
            {
                if (Evict(banks, i))
                    return;
            }
        }

        private static bool Evict(Lenient.Dictionary<object, DwalBank> banks, int index)
        {
            var bank = banks.list.datas[index].value;
            if (bank.GetRefCount() > 1)
                return false;
            Release(ref bank!);
            return true;
        }
    }
}
