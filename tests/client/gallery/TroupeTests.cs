/*
 * Lets one member of the troupe act in front of a fixed camera and watches a loose end of hair or
 * ribbon. Enter sets up light, camera and figure; the test then steps the host, notes how far the
 * end swings, and copies eight views side by side into one strip. Only after the end has come to
 * rest is the strip compared with the stored one.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Engine.Tests.Gallery;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>Members of the troupe act alone, each in a strip of eight pictures.</summary>
public sealed class TroupeTests : IDisposable
{
    private const int Pictures = 8;
    private const int Width = 480;

    private readonly PackedAssets assets = new(new TestHost(1704, 960));
    private Camera camera = null!;

    public void Dispose() => assets.Dispose();

    /// <summary>Hair, ribbons and sleeves follow late, pass through nobody and come to rest; the face changes in time.</summary>
    [Theory]
    [InlineData("Bow", 1000101, "Spine/Head/Ribbon/Ribbon1/Ribbon2")]
    [InlineData("Turn", 2000101, "Spine/Head/Tail/Tail1/Tail2/Tail3/Tail4")]
    public void WhatIsLooseFollows(string act, int member, string loose)
    {
        var figure = Enter(member);
        var end = figure.Transform.Find($"Body/{loose}")!;
        var rest = end.LocalRotation;
        figure.CrossFade(act.ToLowerInvariant(), 0.1f);
        // Each view is 480 by 960 before it is halved, so the strip holds eight of 240 by 480.
        var strip = new Picture(Width / 2 * Pictures, 480);
        float swung = 0f;
        for (int i = 0; i < Pictures; i++)
        {
            for (int frame = 0; frame < 8; frame++)
            {
                assets.Host.Step();
                // A rotation and its negated quaternion are the same turn, hence the absolute
                // value: 0 means unmoved, and larger means further from rest.
                swung = MathF.Max(swung, Quaternion.Dot(end.LocalRotation, rest) is var same ? 1f - MathF.Abs(same) : 0f);
            }

            camera.Draw();
            var seen = StoredPictures.Halve(PictureComparison.Cut(assets.Host.ReadScreen(), (1704 - Width) / 2, 0, Width, 960));
            // Pictures lie in memory row by row, so each row of the view is copied on its own, i
            // views to the right.
            for (int y = 0; y < seen.Height; y++)
                seen.Pixels.AsSpan(y * seen.Width * 4, seen.Width * 4).CopyTo(strip.Pixels.AsSpan((y * strip.Width + i * seen.Width) * 4));
        }

        Assert.True(swung > 0.001f);
        // With the act halted, whatever still moves is the loose part settling; after 90 steps it
        // may shift by less than 0.0001 in one more.
        figure.Speed = 0f;
        assets.Host.Step(90);
        var place = end.Position;
        assets.Host.Step();
        Assert.True(Vector3.Distance(place, end.Position) < 1e-4f);
        StoredPictures.Compare(act, strip);
    }

    private Animator Enter(int member)
    {
        Scenes.Current.Atmosphere = Atmosphere.Plain with { Ambient = Color.FromBytes(150, 148, 168) };
        camera = new SceneObject("Camera").Add<Camera>();
        camera.Enabled = false;
        camera.Background = Color.FromBytes(74, 86, 122);
        camera.FieldOfView = 22f;
        camera.Transform.Position = new Vector3(0f, 0.82f, -5.8f);
        var sun = new SceneObject("Sun").Add<DirectionalLight>();
        sun.Transform.EulerAngles = new Vector3(38f, 28f, 0f);
        (sun.Intensity, sun.ShadowStrength, sun.ShadowSoftness) = (0.5f, 0.7f, 0.05f);
        var faces = Faces.Read(assets.Load<TextAsset>);
        // The number is padded to nine digits: 1000101 asks for model_base_001000101.
        var figure = EngineObject.Instantiate(assets.Load<SceneObject>($"xor/one/chara_model_base/model_base_{member:D9}"));
        figure.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        Faces.Give(figure, faces);
        return figure.Get<Animator>()!;
    }
}
