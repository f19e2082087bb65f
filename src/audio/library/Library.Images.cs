/*
 * Answers counts and descriptions straight from the bytes of a bank, with no handle made and no
 * running library needed, since all of it is static. Each call has the memory read again through
 * TryRead; Count then takes the length of one list, while Describe checks the index and lets a
 * delegate fill one record. Memory that cannot be read gives Damaged and an index outside the list
 * gives NotFound, so a caller can tell the two apart.
 */
using System;
using System.IO;

namespace DWAL;

/// <summary>What can be asked of the memory of a bank without loading it.</summary>
internal sealed partial class Library
{
    internal static Result SabGetSoundCount(ReadOnlyMemory<byte> pSab, out int numSound) =>
        Count(pSab, static image => image.Sounds.Count, out numSound);

    internal static Result SabGetMaterialCount(ReadOnlyMemory<byte> pSab, out int numMaterial) =>
        Count(pSab, static image => image.Materials.Count, out numMaterial);

    internal static Result MabGetMusicCount(ReadOnlyMemory<byte> pSab, out int numSound) =>
        Count(pSab, static image => image.Musics.Count, out numSound);

    internal static Result MabGetInstrumentCount(ReadOnlyMemory<byte> pSab, out int numInstrument) =>
        Count(pSab, static image => image.Instruments.Count, out numInstrument);

    /// <summary>
    /// Both kinds of bank are read into a BankImage with one list of materials, so the same count
    /// answers for either.
    /// </summary>
    internal static Result MabGetMaterialCount(ReadOnlyMemory<byte> pSab, out int numMaterial) =>
        SabGetMaterialCount(pSab, out numMaterial);

    internal static Result SabGetSoundInfo(ReadOnlyMemory<byte> pSab, int index, ref API.SABSoundInfo soundInfo)
    {
        // The record goes into a local first, so soundInfo keeps the caller's values unless the
        // result is Done. The out parameters of the Mab methods are set to default on failure
        // instead.
        var result = Describe(pSab, index, static image => image.Sounds.Count, Describe, out API.SABSoundInfo found);
        if (result == Result.Done)
            soundInfo = found;
        return result;
    }

    internal static Result SabGetMaterialInfo(ReadOnlyMemory<byte> pSab, int index, ref API.SABMaterialInfo materialInfo)
    {
        // Takes the record in its music bank form and copies it over, which leaves
        // DescribeMaterial as the one place that reads a material. A failure leaves materialInfo
        // as the caller had it.
        var result = MabGetMaterialInfo(pSab, index, out var found);
        if (result == Result.Done)
        {
            materialInfo = new API.SABMaterialInfo
            {
                format = found.sampleFormat,
                channel = found.channel,
                sampleRate = (int)found.sampleRate,
                loopStart = found.loopStart,
                loopEnd = found.loopEnd,
            };
        }

        return result;
    }

    internal static Result MabGetMusicInfo(ReadOnlyMemory<byte> pSab, int index, out API.MABMusicInfo soundInfo) =>
        Describe(pSab, index, static image => image.Musics.Count, DescribeMusic, out soundInfo);

    internal static Result MabGetInstrumentInfo(ReadOnlyMemory<byte> pSab, int index, out API.MABInstrumentInfo materialInfo) =>
        Describe(pSab, index, static image => image.Instruments.Count, DescribeInstrument, out materialInfo);

    internal static Result MabGetMaterialInfo(ReadOnlyMemory<byte> pSab, int index, out API.MABMaterialInfo materialInfo) =>
        Describe(pSab, index, static image => image.Materials.Count, DescribeMaterial, out materialInfo);

    /// <summary>
    /// A number of 0 has two meanings that only the result separates: Done for an empty list,
    /// Damaged for memory that cannot be read.
    /// </summary>
    private static Result Count(ReadOnlyMemory<byte> memory, Func<BankImage, int> count, out int number)
    {
        var image = TryRead(memory);
        number = image is null ? 0 : count(image);
        return image is null ? Result.Damaged : Result.Done;
    }

    /// <summary>
    /// The count comes as a delegate of its own so that the index is checked before describe runs;
    /// the describing methods index their lists without a check and rely on this.
    /// </summary>
    private static Result Describe<T>(
        ReadOnlyMemory<byte> memory, int index, Func<BankImage, int> count, Func<BankImage, int, T> describe, out T info) where T : struct
    {
        info = default;
        if (TryRead(memory) is not { } image)
            return Result.Damaged;
        // With 3 entries, -1 turns into 4294967295 and is refused just as 3 is.
        if ((uint)index >= (uint)count(image))
            return Result.NotFound;
        info = describe(image, index);
        return Result.Done;
    }

    private static BankImage? TryRead(ReadOnlyMemory<byte> memory)
    {
        try
        {
            return BankImage.Read(memory);
        }
        catch (InvalidDataException)
        {
            // Only InvalidDataException becomes null, which the callers report as Damaged; other
            // exceptions go on to the caller.
            return null;
        }
    }

    /// <summary>
    /// The length is that of the first material alone, even when the sound has several, so a sound
    /// needs at least one.
    /// </summary>
    private static API.SABSoundInfo Describe(BankImage image, int index)
    {
        var sound = image.Sounds[index];
        return new API.SABSoundInfo
        {
            name = sound.Playing.Name,
            number = index,
            volume = sound.Playing.Volume,
            playLength = image.Materials[sound.Materials[0]].Length,
            innnerRange = sound.Playing.InnerRange,
            audiobleRange = sound.Playing.AudibleRange,
            isLoop = sound.IsLoop,
        };
    }

    /// <summary>
    /// The sample rate is that of the first layer's material, so the music needs a layer. An index
    /// up to 65535 and up to 255 sections or modes fit the record's narrow fields.
    /// </summary>
    private static API.MABMusicInfo DescribeMusic(BankImage image, int index)
    {
        var music = image.Musics[index];
        return new API.MABMusicInfo
        {
            name = music.Playing.Name,
            volume = music.Playing.Volume,
            audiobleRange = music.Playing.AudibleRange,
            number = (ushort)index,
            innerRange = music.Playing.InnerRange,
            sampleRate = (uint)image.Materials[music.Layers[0]].Rate,
            numSection = (byte)music.Sections.Count,
            numMode = (byte)music.Modes.Count,
        };
    }

    private static API.MABInstrumentInfo DescribeInstrument(BankImage image, int index)
    {
        var instrument = image.Instruments[index];
        return new API.MABInstrumentInfo
        {
            name = instrument.Playing.Name,
            number = (ushort)index,
            playLength = image.Materials[instrument.Material].Length,
            volume = instrument.Playing.Volume,
            innerRange = instrument.Playing.InnerRange,
            audiobleRange = instrument.Playing.AudibleRange,
        };
    }

    /// <summary>
    /// Serves the material calls of both kinds of bank, so a change here reaches SabGetMaterialInfo
    /// as well.
    /// </summary>
    private static API.MABMaterialInfo DescribeMaterial(BankImage image, int index)
    {
        var material = image.Materials[index];
        return new API.MABMaterialInfo
        {
            number = (uint)index,
            sampleFormat = (byte)material.Format,
            channel = (byte)material.Channels,
            sampleRate = (uint)material.Rate,
            loopStart = (uint)material.LoopStart,
            loopEnd = (uint)material.LoopEnd,
        };
    }
}
