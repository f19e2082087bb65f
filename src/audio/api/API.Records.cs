/*
 * Holds the records that describe the sounds, music, instruments and materials of a bank. The two
 * material records have only numbers and a fixed sequential layout, so the order and types of
 * their fields are their form in memory; the others carry a string name. Most can print themselves
 * for a log, one field to a line.
 */
using System.Runtime.InteropServices;

namespace DWAL;

/// <summary>What a bank tells of what it holds.</summary>
public static partial class API
{
    public struct SABSoundInfo
    {
        public string name;
        public int number;
        public float volume;
        public float playLength;
        public float innnerRange;
        public float audiobleRange;
        public bool isLoop;

        /// <summary>
        /// Numbers are written in the current culture, so the decimal sign can vary; the text ends
        /// with a line break.
        /// </summary>
        public override readonly string ToString() =>
            $"name : {name}\nnumber : {number}\nvolume : {volume}\nplayLength : {playLength}\ninnnerRange : {innnerRange}\n" +
            $"audiobleRange : {audiobleRange}\nisLoop : {isLoop}\n";
    }

    /// <summary>
    /// 16 bytes: the two single bytes, two of padding, then sampleRate at 4, loopStart at 8 and
    /// loopEnd at 12.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct SABMaterialInfo
    {
        public byte format;
        public byte channel;
        public int sampleRate;
        public uint loopStart;
        public uint loopEnd;
    }

    public struct MABMusicInfo
    {
        public string name;
        public float volume;
        public float audiobleRange;
        public ushort number;
        public float innerRange;
        public bool useGranular;
        public uint sampleRate;
        public byte numSection;
        public byte numMode;

        public override readonly string ToString() =>
            $"name : {name}\nvolume: {volume}\naudiobleRange: {audiobleRange}\nnumber: {number}\ninnerRange: {innerRange}\n" +
            $"useGranular: {useGranular}\nsampleRate: {sampleRate}\nnumSection: {numSection}\nnumMode: {numMode}\n";
    }

    public struct MABInstrumentInfo
    {
        public string name;
        public ushort number;
        public float playLength;
        public float volume;
        public float innerRange;
        public float audiobleRange;

        /// <summary>
        /// Prints audiobleRange before innerRange, the reverse of their declaration.
        /// </summary>
        public override readonly string ToString() =>
            $"name : {name}\nnumber : {number}\nplayLength : {playLength}\nvolume : {volume}\naudiobleRange : {audiobleRange}\n" +
            $"innerRange : {innerRange}\n";
    }

    /// <summary>
    /// 20 bytes: number at 0, the single bytes at 4 and 5, two of padding, then sampleRate at 8.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct MABMaterialInfo
    {
        public uint number;
        public byte sampleFormat;
        public byte channel;
        public uint sampleRate;
        public uint loopStart;
        public uint loopEnd;

        public override readonly string ToString() =>
            $"number : {number}\nformat : {sampleFormat}\nchannel : {channel}\nsampleRate : {sampleRate}\nloopStart : {loopStart}\n" +
            $"loopEnd : {loopEnd}\n";
    }
}
