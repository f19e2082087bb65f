using System;
using System.Linq;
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
        Run(host, 15);
        Assert.InRange(player.Position, 0.4f, 0.6f);
        Assert.InRange(Brightness(player), 90, 150);
        player.Pause();
        float held = player.Position;
        Run(host, 15);
        Assert.Equal(held, player.Position);
        player.Resume();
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
    public void WhatCannotBePlayedSaysWhyAndAnotherMovieCanFollow(string fault, string message)
    {
        using var host = new TestHost();
        byte[] good = Film(4, 0, 255);
        byte[] spoilt = (byte[])good.Clone();
        int frame = spoilt.AsSpan().IndexOf("00dc"u8) + 8;
        spoilt.AsSpan(frame, 40).Clear();
        var player = Open(fault switch
        {
            "nothing" => [],
            "a text" => "It was a dark and stormy night."u8.ToArray(),
            "half" => good[..(good.Length / 2)],
            _ => spoilt,
        });
        player.Play();
        RunUntil(host, player, MovieState.Failed);
        Assert.Contains(message, player.Error);

        player.Open(good);
        player.Play();
        RunUntil(host, player, MovieState.Playing);
        Assert.Null(player.Error);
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
        var hum = new AudioClip(Enumerable.Range(0, frames * 800).Select(i => (short)(3000 * Math.Sin(i * 0.1))).ToArray(), 1, 8000);
        return AviWriter.Write(16, 8, Rate, Enumerable.Range(0, frames).Select(i => Grey(from + (to - from) * i / (frames - 1))).ToArray(), hum);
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
