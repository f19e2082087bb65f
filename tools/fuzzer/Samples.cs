/*
 * Makes whole inputs out of embedded files, converted game assets and objects written with the
 * game's own classes. Worker.MakeSpoiler collects them into an array and passes each undamaged one
 * to its reader, where an error ends the run, so a sample has to be something its reader accepts.
 * Several methods build on File or on ShippedAssets, which needs Folders.Content to be set.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using DWAL;
using Engine;
using MessagePack;
using proto;
using Qel;

namespace Paperlight.Fuzzer;

/// <summary>Whole inputs of readers whose files the game does not ship one by one.</summary>
internal static class Samples
{
    /// <summary>
    /// The name must be that of a resource embedded in this assembly; a wrong one fails when the
    /// result is enumerated, not at the call. Within this class the method hides System.IO.File,
    /// which Texts therefore writes out in full.
    /// </summary>
    internal static IEnumerable<Input> File(string name)
    {
        using var stream = typeof(Samples).Assembly.GetManifestResourceStream(name)!;
        using var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        yield return new Input(bytes.ToArray());
    }

    /// <summary>The pictures of textures, without what bundles put before them, in each kind of file.</summary>
    internal static IEnumerable<Input> Pictures()
    {
        // ShippedAssets gives at most 12 textures, and each becomes three samples, so there are 36
        // at most.
        foreach (var texture in ShippedAssets.Of("Texture"))
        {
            // The "web picture" reader hands its bytes straight to Texture, so the header that
            // TextureFile.Read expects has to go.
            byte[] file = texture.Bytes[TextureFile.HeaderLength..];
            yield return new Input(file);
            using var picture = SkiaSharp.SKBitmap.Decode(file);
            foreach (var format in (SkiaSharp.SKEncodedImageFormat[])[SkiaSharp.SKEncodedImageFormat.Jpeg,
                SkiaSharp.SKEncodedImageFormat.Webp])
                yield return new Input(picture.Encode(format, 60).ToArray());
        }
    }

    internal static IEnumerable<Input> Waves()
    {
        foreach (int channels in (int[])[1, 2])
        {
            // 500 or 1000 values of a sine with a peak of 3000, well inside a short.
            var samples = Enumerable.Range(0, 500 * channels).Select(static i => (short)(3000 * Math.Sin(i * 0.1)));
            yield return new Input(SoundFile.Write(new AudioClip(samples.ToArray(), channels, 22050)));
        }
    }

    /// <summary>The first pictures of the game's films.</summary>
    internal static IEnumerable<Input> Movies()
    {
        foreach (var movie in ShippedAssets.Of("TextAsset", "RIFF"))
        {
            // Three frames at 12 a second last 0.25 s, as do 2000 sound samples at 8000 a second.
            // Use.Movie loads no more than three frames either, so the sample holds just what gets
            // played.
            var film = AviFile.Read(movie.Bytes);
            byte[][] frames = Enumerable.Range(0, 3).Select(frame => film.GetFrame(frame).ToArray()).ToArray();
            yield return new Input(AviWriter.Write(film.Width, film.Height, 12, frames, new AudioClip(2000, 1, 8000)));
        }
    }

    /// <summary>Save files as they lie on the disk.</summary>
    internal static IEnumerable<Input> Saves() =>
        File("player.json").Select(
            static player => new Input(Encoding.ASCII.GetBytes(AES2.EncryptRJ256(Encoding.UTF8.GetString(player.Bytes)))));

    /// <summary>
    /// One text of 100 bytes and one of none, so that damage meets both a filled and an empty
    /// message.
    /// </summary>
    internal static IEnumerable<Input> Enciphered() =>
        new[] { AES.EncryptRJ256(new byte[100]), AES.EncryptRJ256([]) }.Select(static bytes => new Input(bytes));

    /// <summary>What every reply tells, the response, and what has changed.</summary>
    internal static IEnumerable<Input> Replies()
    {
        var player = Json.Read<GetOfflineUserInfoReceiveData>(File("player.json").Single().Bytes);
        // The changes repeat the player's own records, and for the cards they also delete two, so
        // one reply goes through both changing and removing.
        string changes = Json.Write(new DiffResultReceiveData
        {
            user_battle_card = [new DiffUserBattleCard { modify = player.user_battle_card_infos, del = [1, 2] }],
            user_chara = [new DiffUserChara { modify = player.user_chara_infos }],
            user_item = [new DiffUserItem { modify = player.user_item_infos }],
        });
        // The three documents are parted by line breaks and their order counts. Use.PageMessage
        // answers in the same form, with the first and last left empty.
        yield return new Input(Encoding.UTF8.GetBytes($"{Json.Write(new CommonResultReceiveData())}\n{Json.Write(player)}\n{changes}"));
    }

    internal static IEnumerable<Input> Packets()
    {
        foreach (uint index in Enumerable.Range(0, 4096))
        {
            // Not every index belongs to a message; those without one give null and are passed
            // over.
            if (Use.Messages.CreateData(index) is not { } message)
                continue;
            var header = Use.Messages.CreateHeader();
            header.Index = index;
            var bytes = new ArrayBufferWriter<byte>();
            var packer = new MessagePackWriter(bytes) { OldSpec = true };
            // A packet is an array of two, header first. The header carries the index from which
            // the message was created.
            packer.WriteArrayHeader(2);
            header.PackToMessage(ref packer);
            message.PackToMessage(ref packer);
            // Until this, the last bytes may still be in the packer and missing from WrittenSpan.
            packer.Flush();
            yield return new Input(bytes.WrittenSpan.ToArray());
        }
    }

    /// <summary>
    /// What follows the first colon comes once as plain JSON and once percent-encoded, with a
    /// letter of two bytes (%C3%A4).
    /// </summary>
    internal static IEnumerable<Input> PageMessages() =>
        new[] { """server_request:{"cmd":"profile","ids":[1,2]}""", "server_request:%7B%22name%22%3A%22K%C3%A4the%22%7D" }
            .Select(static text => new Input(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Serves both the markup and the script reader. The last sample has a quoted comma, both kinds
    /// of line end and nested tags, and is there even when the folder holds no pages.
    /// </summary>
    internal static IEnumerable<Input> Texts() => Directory.GetFiles(Folders.Content, "*.md", SearchOption.AllDirectories)
        .Select(static path => new Input(Encoding.UTF8.GetBytes(BundledPage.ToMarkup(System.IO.File.ReadAllText(path)))))
        .Append(new Input("wait,0.1\ntalk,\"Suzu, <b>here</b>\",3\r\n<size=20><color=#ff0000>Hello</color></size>"u8.ToArray()));
}
