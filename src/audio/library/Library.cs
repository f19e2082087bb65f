using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace DWAL;

/// <summary>
/// The audio library while it runs: banks, the sounds made from them, and the mix they go through. The entry points lead here, all on
/// the thread of the game; the engine's mixer does the rest.
/// </summary>
internal sealed partial class Library
{
    // One for all runs of the library: a handle kept from an earlier run must not name something of this one.
    private static readonly HandleTable handles = new();

    private readonly Mixer mixer = Mixer.Current;
    private readonly List<Sound> sounds = new();
    private readonly Stack<Sound> spare = new();
    private readonly int tracks;

    private Library(Configuration configuration, int tracks)
    {
        this.tracks = tracks;
        presets = configuration.Presets;
        events = configuration.Events;
        foreach (string name in configuration.Categories)
            categories.Add(new Category(this, name));
        foreach (var bus in configuration.Buses)
            buses.Add(new EffectBus(this, bus));
        // Compressors find those they listen to now that all are there, and hear them within the same block when those come first.
        SetEffectPreset(NoPreset, 0f);
        foreach (var bus in buses.OrderByDescending(static bus => bus.IsListenedTo))
            mixer.Add(bus.Output);
        mixer.Frame += Update;
    }

    internal static Library? Current { get; private set; }

    internal static bool IsActive => Current is not null;

    internal bool IsSuspended { get; private set; }

    internal Mixer Mixer => mixer;

    internal IReadOnlyList<Sound> Sounds => sounds;

    internal static bool ResultSucceeded(int result) => result >= 0;

    internal static bool ResultFailed(int result) => result < 0;

    /// <summary>
    /// Starts the library; one that runs is released first. Only the numbers of tracks bind it, all else grows as needed.
    /// </summary>
    internal static Result Initialize(
        ReadOnlyMemory<byte> config, int numBanks, uint numBankUpdateDestributes, uint numVoiceTracks, uint numMusicTracks,
        uint numInstrumentTracks, uint numMusics, uint numEvents, int numActions, bool enableMainRestrictedAudioPort, bool enablePadSpeaker)
    {
        Release();
        try
        {
            long tracks = (long)numVoiceTracks + numMusicTracks + numInstrumentTracks;
            Current = new Library(Configuration.Read(config.Span), (int)Math.Min(tracks, int.MaxValue));
            return Result.Done;
        }
        catch (InvalidDataException error)
        {
            Log.Error($"The audio library's configuration cannot be read: {error.Message}");
            return Result.Damaged;
        }
    }

    internal static Result Release()
    {
        if (Current is not { } running)
            return Result.NotActive;
        Current = null;
        handles.Clear();
        running.mixer.Frame -= running.Update;
        foreach (var sound in running.sounds)
            sound.Silence(0f);
        foreach (var bus in running.buses)
            running.mixer.Remove(bus.Output);
        return Result.Done;
    }

    /// <summary>There is no debug connection to open.</summary>
    internal static void DebugHostInitialize(int port)
    {
    }

    internal static void DebugHostRelease()
    {
    }

    /// <summary>The application's own files are found without it.</summary>
    internal static void SetAssetManager(nint assetMgr)
    {
    }

    /// <summary>The object that a handle names, if it still exists and is of this kind.</summary>
    internal static T? Find<T>(ulong handle) where T : class => handles.Find(handle) as T;

    internal void Suspend() => SetSuspended(true);

    internal void Resume() => SetSuspended(false);

    internal Result CreateBank(out ulong dest, ReadOnlyMemory<byte> sab)
    {
        dest = Define.DWAL_INVALID_HANDLE;
        try
        {
            var bank = new Bank(this, BankImage.Read(sab));
            dest = bank.Handle = handles.Add(bank);
            return Result.Done;
        }
        catch (InvalidDataException error)
        {
            Log.Error($"A sound bank cannot be read: {error.Message}");
            return Result.Damaged;
        }
    }

    /// <summary>The path leads into the application's shipped content, or anywhere on the machine.</summary>
    internal Result CreateBankFromPath(out ulong dest, string? filepath, bool isExternalStrage)
    {
        dest = Define.DWAL_INVALID_HANDLE;
        try
        {
            return CreateBank(out dest,
                File.ReadAllBytes(isExternalStrage ? filepath ?? "" : Path.Combine(Folders.Content, filepath ?? "")));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"The sound bank {filepath} cannot be read: {error.Message}");
            return Result.NotFound;
        }
    }

    /// <summary>Packed recordings are small, and unpacked while they play: there is nothing left to stream.</summary>
    internal Result CreateStreamBank(out ulong dest, string? filepath, int streamBufferSize, int streamCount, bool isExternalStorage) =>
        CreateBankFromPath(out dest, filepath, isExternalStorage);

    internal ulong Add(Sound sound)
    {
        sounds.Add(sound);
        return handles.Add(sound);
    }

    /// <summary>One that plays anything, from those that are over.</summary>
    internal Sound TakeSound() => spare.TryPop(out var sound) ? sound : new Sound(this);

    internal void Remove(Bank bank) => handles.Remove(bank.Handle);

    internal ulong AddHandle(object named) => handles.Add(named);

    /// <summary>Whether one more sound may start.</summary>
    internal bool HasTrack()
    {
        int taken = 0;
        foreach (var sound in sounds)
            taken += sound.State is DWAL_SOUND_STATE.PLAYING or DWAL_SOUND_STATE.PAUSED ? sound.TrackCount : 0;
        return taken < tracks;
    }

    private void SetSuspended(bool value)
    {
        IsSuspended = value;
        foreach (var sound in sounds)
            sound.FollowSuspension(0f);
    }

    /// <summary>Once a frame. Sounds that have ended are reclaimed here; their handles name nothing from then on.</summary>
    private void Update()
    {
        UpdateEffects();
        // Callbacks may start and stop sounds.
        for (int i = 0; i < sounds.Count; i++)
            sounds[i].Update();
        for (int i = sounds.Count - 1; i >= 0; i--)
        {
            if (!sounds[i].IsOver)
                continue;
            handles.Remove(sounds[i].Handle);
            if (sounds[i].GetType() == typeof(Sound))
                spare.Push(sounds[i]);
            sounds.RemoveAt(i);
        }
    }
}
