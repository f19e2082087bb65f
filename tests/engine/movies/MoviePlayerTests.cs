/*
 * Checks how a movie player prepares, plays, pauses, loops and reports failure, with small AVI
 * films made in memory. Film turns grey JPEG pictures and a hum into bytes, Open hands them to a
 * new player, and the brightness of the shown picture tells which frame it has reached. States can
 * take a while to come, so RunUntil steps the host, with short sleeps, until the wanted one is
 * there. Thirty steps make one second.
 */
using System;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading;
using Engine.Testing;
using SkiaSharp;
using Xunit;

namespace Engine.Tests.Movies;

public class MoviePlayerTests
{
    private const int Rate = 10;

    [Fact]
    public void APreparedMovieStartsAtOnceAndKeepsStepWithItsSound()
    {
        using var host = new TestHost();
        var player = Open(Film(10, 0, 255));
        player.Prepare();
        Assert.Equal((MovieState.Preparing, false), (player.State, player.HasFrame));
        RunUntil(host, player, MovieState.Ready);
        Assert.Equal((16, 8, 1f), (player.Width, player.Height, player.Length));
        host.Step(5);
        Assert.Equal((MovieState.Ready, true, 0f), (player.State, player.HasFrame, player.Position));

        player.Play();
        Assert.Equal(MovieState.Playing, player.State);
        Assert.True(player.SceneObject.Get<AudioSource>()!.IsPlaying);
        // Half a second in, frame 4 or 5 of 10 is due, with a grey of 113 or 141.
        Run(host, 15);
        Assert.InRange(player.Position, 0.4f, 0.6f);
        Assert.InRange(Brightness(player), 90, 150);
        player.Pause();
        float held = player.Position;
        Run(host, 15);
        Assert.Equal(held, player.Position);
        player.Resume();
        // With the first 15 steps this makes 40, or 1.33 seconds, past the end of the film; the
        // last picture stays.
        Run(host, 25);
        Assert.Equal((MovieState.Ended, true), (player.State, player.HasFrame));
        Assert.InRange(Brightness(player), 220, 255);
    }

    [Fact]
    public void TwoPlayersFollowOneAnotherWithinAFrame()
    {
        using var host = new TestHost();
        var first = Open(Film(4, 40, 40));
        var second = Open(Film(4, 200, 200));
        first.Play();
        // The second gets ready while the first runs, so that it has a frame to show in the very
        // call that starts it.
        second.Prepare();
        RunUntil(host, second, MovieState.Ready);
        RunUntil(host, first, MovieState.Ended);
        second.Play();
        Assert.Equal((MovieState.Playing, true), (second.State, second.HasFrame));
    }

    [Fact]
    public void AMovieStartsOverAndRunsFaster()
    {
        using var host = new TestHost();
        var player = Open(Film(10, 0, 255));
        (player.Loop, player.Speed) = (true, 2f);
        player.Prepare();
        RunUntil(host, player, MovieState.Ready);
        player.Play();
        // 21 steps at double speed are 1.4 seconds of a film of one second, so it stands near 0.4
        // in its second round.
        Run(host, 21);
        Assert.Equal(MovieState.Playing, player.State);
        Assert.InRange(player.Position, 0.25f, 0.55f);
        Assert.InRange(Brightness(player), 40, 150);
    }

    [Theory]
    [InlineData("nothing", "no AVI file")]
    [InlineData("a text", "no AVI file")]
    [InlineData("half", "cut short")]
    [InlineData("a spoilt frame", "Frame 1 of the movie is damaged")]
    [InlineData("a picture of another size", "16 x 8 pixels large, not 3000 x 8")]
    [InlineData("a picture without end", "cannot be 2147483647 x 8")]
    [InlineData("a picture of the least height", "cannot be 16 x 2147483648")]
    [InlineData("a sound of no form", "plain samples")]
    [InlineData("no speed", "how fast")]
    [InlineData("a frame in an hour", "how fast")]
    [InlineData("a frame in 80 seconds", "far longer than its sound")]
    [InlineData("a chunk without end", "cut short")]
    [InlineData("a sound of 7 channels", "plain samples")]
    public void WhatCannotBePlayedSaysWhyAndAnotherMovieCanFollow(string fault, string message)
    {
        using var host = new TestHost();
        byte[] good = Film(4, 0, 255);
        // Eight bytes of name and size come before the contents of a chunk. Width and height begin
        // four bytes into the picture format, and 20 bytes into the stream header stand two
        // numbers whose quotient is the seconds per frame. The last format chunk is the sound's.
        int frame = good.AsSpan().IndexOf("00dc"u8);
        int pictures = good.AsSpan().IndexOf("strh"u8) + 8;
        int size = good.AsSpan().IndexOf("strf"u8) + 8 + 4;
        int sound = good.AsSpan().LastIndexOf("strf"u8) + 8;
        // int.MinValue has no positive counterpart in an int, yet the message must name
        // 2147483648. For 80 seconds a frame, the sample rate also goes from 8000 to 192000, which
        // leaves under 0.02 seconds of sound against 320 of pictures. The sound of no form has the
        // name of its format chunk wiped out.
        var player = Open(fault switch
        {
            "nothing" => [],
            "a text" => "It was a dark and stormy night."u8.ToArray(),
            "half" => good[..(good.Length / 2)],
            "a spoilt frame" => With(frame + 8, 0, 0, 0, 0, 0),
            "a picture of another size" => With(size, 3000),
            "a picture without end" => With(size, int.MaxValue),
            "a picture of the least height" => With(size + 4, int.MinValue),
            "a sound of no form" => With(sound - 8, 0),
            "no speed" => With(pictures + 20, 0, 0),
            "a frame in an hour" => With(pictures + 20, 3600, 1),
            "a frame in 80 seconds" => Spoil(With(pictures + 20, 80, 1), sound + 4, 192000),
            "a chunk without end" => With(frame + 4, -1),
            _ => With(sound, 7 << 16 | 1),
        });
        player.Play();
        RunUntil(host, player, MovieState.Failed);
        Assert.Contains(message, player.Error);

        player.Open(good);
        player.Play();
        RunUntil(host, player, MovieState.Playing);
        Assert.Null(player.Error);

        byte[] With(int at, params int[] numbers) => Spoil(good, at, numbers);
    }

    private static byte[] Spoil(byte[] film, int at, params int[] numbers)
    {
        // Works on a copy, so the good film stays whole for the second half of the test.
        byte[] spoilt = (byte[])film.Clone();
        MemoryMarshal.AsBytes(numbers.AsSpan()).CopyTo(spoilt.AsSpan(at));
        return spoilt;
    }

    private static MoviePlayer Open(byte[] film)
    {
        var player = new SceneObject("Film").Add<MoviePlayer>();
        player.Open(film);
        return player;
    }

    /// <summary>A grey surface whose brightness changes evenly from the first frame to the last, and a low hum.</summary>
    private static byte[] Film(int frames, int from, int to)
    {
        // 800 samples at 8000 a second last as long as one picture at 10 a second, so sound and
        // pictures end together.
        var hum = new AudioClip(Enumerable.Range(0, frames * 800).Select(i => (short)(3000 * Math.Sin(i * 0.1))).ToArray(), 1, 8000);
        // Needs at least two frames, as the grey steps divide by frames - 1.
        return AviWriter.Write(
            16, 8, Rate, Enumerable.Range(0, frames).Select(i => Grey(from + (to - from) * i / (frames - 1))).ToArray(), hum);
    }

    private static byte[] Grey(int brightness)
    {
        using var bitmap = new SKBitmap(16, 8);
        bitmap.Erase(new SKColor((byte)brightness, (byte)brightness, (byte)brightness));
        using var file = bitmap.Encode(SKEncodedImageFormat.Jpeg, 90);
        return file.ToArray();
    }

    private static int Brightness(MoviePlayer player) => player.Texture!.KeptPixels[0];

    /// <summary>Leaves other threads the time that a frame takes.</summary>
    private static void Run(TestHost host, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            host.Step();
            Thread.Sleep(2);
        }
    }

    private static void RunUntil(TestHost host, MoviePlayer player, MovieState state)
    {
        for (int i = 0; i < 500 && player.State != state; i++)
            Run(host, 1);
        Assert.Equal(state, player.State);
    }
}
