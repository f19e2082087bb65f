/*
 * Base for the audio tests: it starts the library before each test and releases it afterwards,
 * since xUnit makes a new instance for every test. Derived tests load a bank, play from it and
 * call Listen, which mixes the next frames and so moves the sound on. LoadSteady's samples of
 * 16384 are heard as 0.5, being half of 32768.
 */
using System;
using System.Linq;
using System.Text;
using Engine;
using Engine.Testing;
using Xunit;

namespace DWAL.Tests;

/// <summary>A library that runs, and ears. Its clock stands still but for <see cref="Listen"/>.</summary>
public abstract class LibraryTest : IDisposable
{
    protected const string Configuration = """
        {
          "categories": ["effect", "music"],
          "buses": [{ "name": "dry" }, { "name": "room", "effects": [{ "kind": "reverb", "parameters": { "REVERB_PARAM_WET_VOLUME": 0.5 } }] }],
          "presets": [{ "name": "cave", "changes": [{ "bus": "room", "slot": 0, "parameter": "REVERB_PARAM_REVERB_TIME", "value": 4 }] }],
          "events": [{ "name": "talk", "actions": [{ "category": "music", "volume": 0.25 }] }],
        }
        """;

    /// <summary>
    /// Made by a field initializer, so it is there before the constructor starts the library.
    /// </summary>
    protected readonly TestHost Host = new();

    protected LibraryTest()
    {
        Assert.True(API.dwalResultSucceeded(Initialize()));
        API.dwalLayInitialize();
    }

    /// <summary>
    /// The library is released while its host still exists.
    /// </summary>
    public virtual void Dispose()
    {
        API.dwalRelease();
        Host.Dispose();
    }

    /// <summary>
    /// Gives back the result code unchecked, so that tests can also start again with another
    /// configuration or expect a refusal.
    /// </summary>
    protected static int Initialize(string configuration = Configuration, uint tracks = 96) =>
        API.dwalInitialize(Encoding.UTF8.GetBytes(configuration), 128, 1, tracks, 0, 0, 8, 64, 1024, false, false);

    /// <summary>The left channel of the next frames.</summary>
    protected static float[] Listen(int frames)
    {
        // The mixer fills left and right in turn, two values to a frame; the even places are the
        // left channel.
        float[] both = new float[2 * frames];
        Mixer.Current.Mix(both);
        return both.Where(static (_, i) => i % 2 == 0).ToArray();
    }

    protected static ulong Load(BankImage image)
    {
        Assert.Equal(0, API.dwalCreateBank(out ulong bank, image.Write()));
        return bank;
    }

    /// <summary>A bank with one sound of this many samples, all at half of full level.</summary>
    protected static ulong LoadSteady(int frames, bool isLoop = false, string category = "effect", string bus = "") => Load(new BankImage(
        [new BankSound(new Playing("steady", Category: category, Bus: bus), isLoop, [0])], [], [],
        [Material.Pack(new AudioClip(Enumerable.Repeat((short)16384, frames).ToArray(), 1, Mixer.Rate))]));

    /// <summary>
    /// Plays the bank's first sound, at index 0.
    /// </summary>
    protected static ulong Play(ulong bank, float fadeIn = 0f)
    {
        Assert.Equal(0, API.dwalBankCreateSound(bank, out ulong sound, 0));
        Assert.Equal(0, API.dwalSoundPlay(sound, fadeIn, 0f));
        return sound;
    }
}
