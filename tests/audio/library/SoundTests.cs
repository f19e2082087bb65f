/*
 * Drives the sound library through its API and judges it by the samples that come out of the mixer
 * and by the states and results it reports. Most tests load a bank of constant level, start sounds
 * from it and let time pass with Listen, which gives back the samples mixed meanwhile. Host.Step
 * lets frames pass where callbacks or positions are concerned. Handles of ended sounds are asked
 * again on purpose, since they must read as invalid and not reach a later sound.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace DWAL.Tests;

public sealed class SoundTests : LibraryTest
{
    [Fact]
    public void ASoundIsReadyThenPlaysAndThenIsNoMore()
    {
        var told = new List<API.SoundCallbackType>();
        // A steady sound reads 0.5 in its samples, so an expected level is 0.5 times whatever
        // gains apply.
        ulong bank = LoadSteady(4000);
        API.dwalBankCreateSound(bank, out ulong sound, 0);
        // The callback has to be set before the start, or Start would be missing from the list.
        API.dwalSoundSetCallback(sound, (type, _) => told.Add(type), 0);
        Assert.Equal(DWAL_SOUND_STATE.READY, API.dwalSoundGetState(sound));

        API.dwalSoundPlay(sound, 0f, 0f);
        Assert.Equal(DWAL_SOUND_STATE.PLAYING, API.dwalSoundGetState(sound));
        Assert.All(Listen(4000), static sample => Assert.Equal(0.5f, sample, 3));
        // The 4000 samples above are the whole sound; one more lets the mixer come upon its end.
        Listen(1);

        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(sound));
        Host.Step();
        Assert.Equal([API.SoundCallbackType.Start, API.SoundCallbackType.Finish], told);
        Assert.Equal(0, API.dwalBankGetRefSoundCount(bank));

        // Its place is given again, but never its handle.
        ulong next = Play(bank);
        Assert.NotEqual(sound, next);
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(sound));
    }

    [Fact]
    public void AStoppedSoundFadesForAsLongAsAskedAndIsSilentThen()
    {
        ulong sound = Play(LoadSteady(40000, isLoop: true));
        Listen(4800);
        API.dwalSoundStop(sound, 0.2f);
        float[] heard = Listen(12000);

        // A fade of 0.2 seconds takes 9600 samples at 48000 a second. Sample 4800 is halfway, so
        // 0.5 has sunk to 0.25; at 9000 a little must be left.
        Assert.Equal(0.25f, heard[4800], 2);
        Assert.NotEqual(0f, heard[9000]);
        // Silence is asked for from 256 samples after the reckoned end, which leaves the fade that
        // much room.
        Assert.All(heard.Skip(9600 + 256), static sample => Assert.Equal(0f, sample));
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(sound));

        sound = Play(LoadSteady(40000, isLoop: true));
        // Without a fade the handle is invalid at once, before anything more is mixed.
        API.dwalSoundStop(sound, 0f);
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(sound));
    }

    [Fact]
    public void SoundsEndWithTheirBankAndAllWithTheLibrary()
    {
        ulong bank = LoadSteady(40000, isLoop: true);
        ulong other = Play(LoadSteady(40000, isLoop: true));
        ulong sound = Play(bank);
        Listen(1000);

        API.dwalBankDestroy(bank, false);
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(sound));
        Assert.False(API.dwalBankIsValid(bank));
        Listen(1000);
        // The 0.5 left over is the loop from the other bank, which the destroyed bank must not
        // take along.
        Assert.Equal(0.5f, Listen(1)[0], 3);

        API.dwalRelease();
        Listen(1000);
        Assert.Equal(0f, Listen(1)[0]);
        Assert.Equal(DWAL_SOUND_STATE.INVALID, API.dwalSoundGetState(other));
        Assert.True(API.dwalResultFailed(API.dwalSoundPlay(other, 0f, 0f)));
    }

    [Fact]
    public void VolumesOfTheSoundItsCategoryAndTheWholeMultiply()
    {
        ulong sound = Play(LoadSteady(40000, isLoop: true, category: "music"));
        API.dwalGetCategoryHandle(out ulong music, 1);
        API.dwalSoundSetVolume(sound, 0.5f, 0f);
        API.dwalCategorySetVolume(music, 0.5f, 0f);
        API.dwalSetMasterVolume(0.5f, 0f);
        Listen(4800);
        // Three halves multiply to 0.125, so the 0.5 of the sound arrives as 0.0625.
        Assert.Equal(0.5f * 0.125f, Listen(1)[0], 3);

        API.dwalCategorySuspend(music, 0f);
        Listen(4800);
        Assert.Equal(DWAL_SOUND_STATE.PAUSED, API.dwalSoundGetState(sound));
        API.dwalSoundGetElapsedTime(sound, out float before);
        // This also lets 4800 samples go by, so equal times around it show that a paused sound
        // stands still.
        Assert.Equal(0f, Listen(4800)[0]);
        API.dwalSoundGetElapsedTime(sound, out float after);
        Assert.Equal(before, after);

        // What is held for two reasons goes on when neither is left.
        API.dwalSuspend();
        API.dwalCategoryResume(music, 0f);
        Assert.Equal(DWAL_SOUND_STATE.PAUSED, API.dwalSoundGetState(sound));
        API.dwalResume();
        Listen(4800);
        Assert.Equal(0.5f * 0.125f, Listen(1)[0], 3);

        API.dwalCallEvent("talk");
        Listen(4800);
        // The event halves the level once more: 0.125 becomes 0.0625.
        Assert.Equal(0.5f * 0.0625f, Listen(1)[0], 3);
    }

    [Fact]
    public void NoMoreSoundsPlayThanThereAreTracks()
    {
        Initialize(tracks: 2);
        ulong bank = LoadSteady(4000);
        Play(bank);
        Play(bank);
        API.dwalBankCreateSound(bank, out ulong third, 0);
        Assert.True(API.dwalResultFailed(API.dwalSoundPlay(third, 0f, 0f)));
        // The 4000 samples of the bank and one more, so that both sounds have ended and their
        // tracks can serve the next start.
        Listen(4001);
        Play(bank);
    }

    [Fact]
    public void APlacedSoundIsSofterAfarAndComesFromItsSide()
    {
        ulong bank = LoadSteady(40000, isLoop: true);
        API.dwalLayListenerSetTransformation(0, 0, 0, 0, 0, 1, 0, 1, 0, true);
        API.dwalLayCreateDynamicSoundObjectWithParam(out ulong sound, bank, 0, 100f, 0f, 0f, 30f, 10f);
        API.dwalSoundPlay(sound, 0f, 0f);
        Assert.Equal(0f, Listen(1000)[^1]);

        API.dwalSoundSetPosition(sound, 12f, 0f, 0f, true);
        Host.Step(3);
        // Left and right lie in turn, so the last sample is the right one and the one before it
        // the left. The sound is at positive x: the right must be at least twice as loud, yet the
        // left not silent.
        float[] both = new float[2000];
        Engine.Mixer.Current.Mix(both);
        Assert.InRange(both[^1], 0.3f, 0.5f);
        Assert.InRange(both[^2], 0.01f, both[^1] * 0.5f);
    }

    [Fact]
    public void AnUnreadableConfigurationOrBankIsRefused()
    {
        Host.ExpectsErrors = true;
        Assert.True(API.dwalResultFailed(Initialize("{}")));
        Assert.False(API.dwalIsActive());
        Assert.True(API.dwalResultFailed(API.dwalCreateBank(out ulong bank, Array.Empty<byte>())));
        // The library is not active after the refusal above. It has to run here, or the refusals
        // below would say nothing about the images.
        Initialize();
        byte[] image = new BankImage(
            [new BankSound(new Playing("a"), false, [0])], [], [], [Material.Pack(new Engine.AudioClip(new short[9], 1, 48000))]).Write();
        // Tries every cut of the image from 0 bytes to one short of the whole; the whole length is
        // left out, as it would be a proper bank.
        for (int length = 0; length < image.Length; length++)
            Assert.True(API.dwalResultFailed(API.dwalCreateBank(out bank, image.AsMemory(0, length))));
        Assert.Equal(Define.DWAL_INVALID_HANDLE, bank);
    }
}
