/*
 * Makes sounds, music and instruments from a loaded image and registers them with the library. The
 * bank keeps no list of what it made: to count or stop its sounds it goes through those of the
 * whole library and picks the ones that refer to it. The three creating methods check the number
 * and share Create, which hands out the handle.
 */
using Engine;

namespace DWAL;

/// <summary>A bank that was loaded. Its sounds end with it.</summary>
internal sealed class Bank
{
    private readonly Library library;

    internal Bank(Library library, BankImage image)
    {
        this.library = library;
        Image = image;
    }

    internal BankImage Image { get; }

    internal ulong Handle { get; set; }

    internal bool IsValid => true;

    internal int NumSounds => Image.Sounds.Count;

    internal int RefSoundCount
    {
        get
        {
            // Sounds that are over may still be in the library's list, so they are left out of the
            // count.
            int count = 0;
            foreach (var sound in library.Sounds)
                count += ReferenceEquals(sound.Bank, this) && !sound.IsOver ? 1 : 0;
            return count;
        }
    }

    /// <summary>
    /// The cast to uint covers both ends in one comparison: -1 becomes 4294967295 and fails like a
    /// number that is too high.
    /// </summary>
    internal Result CreateSound(out ulong dest, int number, DWAL_SOUND_PORT port, ulong externalID) =>
        Create(out dest, (uint)number < (uint)Image.Sounds.Count ? library.TakeSound().Begin(this, Image.Sounds[number]) : null);

    internal Result CreateMusic(out ulong dest, int number, DWAL_SOUND_PORT port, ulong externalID) =>
        Create(out dest, (uint)number < (uint)Image.Musics.Count ? new Music(library, this, Image.Musics[number]) : null);

    internal Result CreateInstrument(out ulong dest, int number, ulong externalID) =>
        Create(out dest, (uint)number < (uint)Image.Instruments.Count ? new Instrument(library, this, Image.Instruments[number]) : null);

    internal Result StopSounds(float fadeOutTime)
    {
        foreach (var sound in library.Sounds)
        {
            if (ReferenceEquals(sound.Bank, this))
                sound.Stop(fadeOutTime);
        }

        return Result.Done;
    }

    /// <summary>It is gone at once, whatever is asked.</summary>
    internal Result Destroy(bool async)
    {
        // Sounds are stopped without a fade, and before the bank leaves the library.
        StopSounds(0f);
        library.Remove(this);
        return Result.Done;
    }

    internal AudioClip Open(int material) => Image.Materials[material].Open();

    /// <summary>
    /// A null sound stands for a number out of range: dest becomes the invalid handle and nothing
    /// is added. Otherwise the handle from Add is stored in the sound and returned, so both agree.
    /// </summary>
    private Result Create(out ulong dest, Sound? sound)
    {
        dest = sound is null ? Define.DWAL_INVALID_HANDLE : sound.Handle = library.Add(sound);
        return sound is null ? Result.NotFound : Result.Done;
    }
}
