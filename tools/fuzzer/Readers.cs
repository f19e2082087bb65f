/*
 * Ties each reader's name to where its whole samples come from, what reads a damaged copy, and how
 * that may be refused. Program picks entries by name, and Worker looks the same name up again in
 * its own process. The samples are functions, so building the table reads no asset;
 * Worker.MakeSpoiler calls them once the content folder is set.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.Json;
using DWAL;
using Engine;
using MessagePack;
using proto;
using Qel;
using Quarn;

namespace Paperlight.Fuzzer;

/// <summary>Everything that reads stored files or what comes from outside. Another reader is one line here.</summary>
public static class Readers
{
    /// <summary>
    /// Names must differ, since Find returns the first match. Where nothing else is set, only
    /// InvalidDataException and what derives from it counts as a refusal, and the limit is 64 MB.
    /// That limit is held against what the thread allocates during one read in sum, not at one
    /// time, and in whole megabytes: 64.9 MB passes and 65 doesn't. Refused inputs are measured as
    /// well.
    /// </summary>
    public static readonly Reader[] All =
    [
        new("archive", ShippedAssets.Bundles, input => Use.Archive(input.Bytes)) { MostMegabytes = 128 },
        new("template", () => ShippedAssets.Of(Use.IsTemplate), input => Use.Template(input.Bytes)),
        new("scene", () => ShippedAssets.Of("SceneObject"), input => Use.Scene(input.Bytes)),
        new("acts", () => ShippedAssets.Of("AnimationController"), input => Use.Acts(input.Bytes)),
        new("texture", () => ShippedAssets.Of("Texture"), input => TextureFile.Read(input.Bytes).Decode())
            { Seal = Checksums.OfPng, MostMegabytes = 300 },
        new("web picture", Samples.Pictures, input => new Texture(input.Bytes).Decode()) { Seal = Checksums.OfPng, MostMegabytes = 300 },
        new("mesh", () => ShippedAssets.Of("Mesh"), input => Use.Mesh(input.Bytes)),
        new("font", () => [.. Samples.File("sample.otf"), .. Samples.File("letters.otf")], input => Use.Font(input.Bytes)),
        new("shader", () => ShippedAssets.Of("Shader"), input => Shader.Load(Encoding.UTF8.GetString(input.Bytes))),
        new("wave", Samples.Waves, input => SoundFile.Read(input.Bytes)),
        new("ogg", () => Samples.File("bell.ogg"), input => SoundFile.Read(input.Bytes)) { Seal = Checksums.OfOgg },
        new("clip", () => ShippedAssets.Of("AnimationClip"), input => Use.Clip(input.Bytes)),
        new("portrait", () => ShippedAssets.Of("PortraitShapes"), input => Use.Packed<PortraitShapes>(input.Bytes)),
        new("movie", Samples.Movies, input => Use.Movie(input.Bytes)) { Error = typeof(MovieException), MostMegabytes = 300 },
        new("sound bank", () => ShippedAssets.Of("TextAsset", "DWAL"), input => Use.Bank(input.Bytes)),
        new("mix", () => ShippedAssets.Of("TextAsset", "{").Where(Use.IsMix), input => Configuration.Read(input.Bytes)),
        new("manifest", () => ShippedAssets.Of("AssetBundleManifestInfo"), input => Use.Manifest(input.Bytes))
            { Seal = Checksums.OfManifest },
        new("table", () => ShippedAssets.Of(Use.IsTable), Use.Table),
        new("save", Samples.Saves, input => Use.Save(input.Bytes)) { Error = typeof(FormatException) },
        new("cipher", Samples.Enciphered, input => Use.Cipher(input.Bytes)) { Error = typeof(FormatException) },
        new("settings", () => Samples.File("client.settings"), input => NetworkSettings.Replace(Encoding.UTF8.GetString(input.Bytes)))
            { Error = typeof(FormatException) },
        new("reply", Samples.Replies, input => Use.Reply(input.Bytes)),
        new("packet", Samples.Packets, input => Use.Packet(input.Bytes)),
        new("page message", Samples.PageMessages, input => Use.PageMessage(input.Bytes)),
        new("markup", Samples.Texts, input => Use.Markup(input.Bytes)),
        new("script", Samples.Texts, input => Use.Script(input.Bytes)),
    ];

    /// <summary>
    /// Runs after the table above is built but before anyone outside gets at All or Find. So the
    /// types that Use.Packed, Use.Table and Use.IsTable look up by name are registered before a
    /// reader runs.
    /// </summary>
    static Readers()
    {
        foreach (var type in (Type[])[typeof(AssetPath), typeof(BankImage), typeof(UIManager)])
            TypeRegistry.AddAssembly(type.Assembly);
    }

    /// <summary>
    /// Program checks names against All first, so that a wrong one there ends in the usage text and
    /// not in this error.
    /// </summary>
    public static Reader Find(string name) =>
        Array.Find(All, reader => reader.Name == name) ?? throw new ArgumentException($"There is no reader \"{name}\".");
}
