using DWAL;
using Quarn;

namespace Paperlight;

public partial class DwalSoundManager
{
    /// <summary>One sound of a bank.</summary>
    public class DwalSource : PoolableObject<DwalSource>
    {
        private DwalBank? heldBank;

        public bool is3D { get; internal set; }

        public ulong hSound { get; internal set; }

        /// <summary>The source has a share in it.</summary>
        public DwalBank? bank
        {
            get => heldBank;
            internal set => heldBank = value;
        }

        /// <summary>Forgets the sound, and with <paramref name="is_release_cache"/> lets its bank go unless others play it.</summary>
        public void Clear(bool is_release_cache = false)
        {
            hSound = Define.DWAL_INVALID_HANDLE;
            if (heldBank is null)
                return;
            // The cache's share and this one.
            if (is_release_cache && heldBank.GetRefCount() == 2)
            {
                var cached = heldBank;
                DwalBank.Release(ref cached!);
            }

            DwalBank.Release(ref heldBank);
        }

        public override void OnPool()
        {
            Clear();
            is3D = false;
        }
    }
}
