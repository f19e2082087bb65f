using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>
/// Adds up all that sounds. The game gives orders on its own thread; <see cref="Mix"/> runs on the device's, where it neither waits
/// nor allocates. Without a device the frames of the game drive it, so that sounds end all the same.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 48000;

    /// <summary>What changes at once does so within 5 ms.</summary>
    internal const int ShortestFade = 240;
    internal const int BlockLength = 256;

    private const int MostVoices = 512;

    private readonly ConcurrentQueue<Order> orders = new();
    private readonly ConcurrentQueue<Voice> spare = new();
    private readonly Voice[] voices = new Voice[MostVoices];
    private readonly List<Bus> buses = new(64);
    private readonly Limiter limiter = new();
    private readonly float[] left = new float[BlockLength];
    private readonly float[] right = new float[BlockLength];
    private int voiceCount;
    private long now;

    // Orders given together are taken up together: the first number is the game's, the second the mixer's.
    private int held;
    private int due;
    private int holds;
    private Ramp pause = new(1f);
    private float leftLevel;
    private float rightLevel;

    public Mixer()
    {
        buses.Add(Main);
    }

    /// <summary>Once a frame of the game, on its thread.</summary>
    public event Action? Frame;

    /// <summary>The one of the running engine.</summary>
    public static Mixer Current { get; private set; } = new();

    /// <summary>Leads straight out.</summary>
    public Bus Main { get; } = new();

    /// <summary>The highest sample of each channel that went out last.</summary>
    public (float Left, float Right) Levels => (Volatile.Read(ref leftLevel), Volatile.Read(ref rightLevel));

    /// <summary>How many frames were mixed so far.</summary>
    public long Now => Volatile.Read(ref now);

    /// <summary>A silent voice, the caller's until it is released.</summary>
    public Voice Take() => spare.TryDequeue(out var voice) ? voice : new Voice(this);

    public void Add(Bus bus) => Send(new Order(OrderKind.AddBus, Bus: bus));

    /// <summary>Fades the bus out. Its voices run on unheard until they end or are released.</summary>
    public void Remove(Bus bus) => Send(new Order(OrderKind.RemoveBus, Bus: bus));

    /// <summary>What voices are asked from here until <see cref="LetGo"/> they do at the same moment, so that they stay in step.</summary>
    public void Hold() => holds++;

    public void LetGo()
    {
        if (--holds == 0)
            HandOver();
    }

    /// <summary>Fades everything out and holds it where it is.</summary>
    public void SetPaused(bool paused) => Send(new Order(paused ? OrderKind.PauseAll : OrderKind.ResumeAll));

    /// <summary>Fills a buffer with the next samples, left and right in turn.</summary>
    public void Mix(Span<float> output)
    {
        while (output.Length >= 2)
        {
            int frames = Math.Min(output.Length / 2, BlockLength);
            MixBlock(left.AsSpan(0, frames), right.AsSpan(0, frames));
            for (int i = 0; i < frames; i++)
            {
                output[2 * i] = left[i];
                output[2 * i + 1] = right[i];
            }

            output = output[(2 * frames)..];
        }
    }

    internal static void Reset() => Current = new Mixer();

    internal void RunFrame() => Frame?.Invoke();

    internal void Send(in Order order)
    {
        orders.Enqueue(order);
        held++;
        if (holds == 0)
            HandOver();
    }

    internal void TakeBack(Voice voice) => spare.Enqueue(voice);

    /// <summary>False when there are far too many.</summary>
    internal bool Add(Voice voice)
    {
        if (voiceCount == MostVoices)
            return false;
        voices[voiceCount++] = voice;
        return true;
    }

    private void MixBlock(Span<float> left, Span<float> right)
    {
        for (int count = Interlocked.Exchange(ref due, 0); count > 0 && orders.TryDequeue(out var order); count--)
            Follow(order);
        float before = pause.Now;
        float after = pause.Advance(left.Length);
        if (before == 0f && after == 0f)
        {
            left.Clear();
            right.Clear();
            return;
        }

        foreach (var bus in buses)
            bus.Clear(left.Length);
        // Voices that follow others join the end of the list, and sound within this very block.
        for (int i = 0; i < voiceCount; i++)
            voices[i].Mix(left, right);
        RemoveSilent();

        left.Clear();
        right.Clear();
        foreach (var bus in buses)
        {
            bus.Process(left.Length);
            float start = before * bus.share.Now;
            float end = after * bus.share.Advance(left.Length);
            Samples.AddRamped(left, bus.left.AsSpan(0, left.Length), start, end);
            Samples.AddRamped(right, bus.right.AsSpan(0, right.Length), start, end);
        }

        buses.RemoveAll(static bus => bus.share.Now == 0f);

        Samples.Hush(left);
        Samples.Hush(right);
        limiter.Process(left, right);
        Volatile.Write(ref now, now + left.Length);
        Volatile.Write(ref leftLevel, Samples.Peak(left));
        Volatile.Write(ref rightLevel, Samples.Peak(right));
    }

    private void HandOver()
    {
        Interlocked.Add(ref due, held);
        held = 0;
    }

    private void Follow(in Order order)
    {
        switch (order.Kind)
        {
            case OrderKind.AddBus:
                order.Bus!.share = new Ramp(1f);
                buses.Add(order.Bus);
                break;
            case OrderKind.RemoveBus:
                order.Bus!.share.MoveTo(0f, ShortestFade);
                break;
            case OrderKind.PauseAll:
                pause.MoveTo(0f, ShortestFade);
                break;
            case OrderKind.ResumeAll:
                pause.MoveTo(1f, ShortestFade);
                break;
            default:
                order.Voice!.Take(order);
                break;
        }
    }

    private void RemoveSilent()
    {
        int kept = 0;
        for (int i = 0; i < voiceCount; i++)
        {
            var voice = voices[i];
            if (voice.IsActive)
                voices[kept++] = voice;
            else
                voice.Leave();
        }

        Array.Clear(voices, kept, voiceCount - kept);
        voiceCount = kept;
    }
}
