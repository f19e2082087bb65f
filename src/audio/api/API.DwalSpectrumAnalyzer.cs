using System;

namespace DWAL;

public static partial class API
{
    /// <summary>Reads how loud each tone is at an analysing effect.</summary>
    public sealed class DwalSpectrumAnalyzer : IDisposable
    {
        private readonly ulong heffect_;
        private float[] leftBuffer_;
        private float[] rightBuffer_;

        public DwalSpectrumAnalyzer(int spectrumSize, int busNumber, int effectSlotNumber)
        {
            dwalGetBusHandle(out ulong bus, busNumber);
            dwalGetBusEffectHandle(bus, out heffect_, effectSlotNumber);
            leftBuffer_ = new float[spectrumSize];
            rightBuffer_ = new float[spectrumSize];
        }

        /// <summary>Fills both arrays, of at most the analyser's size, from the lowest to the highest tones.</summary>
        public void GetAnalysisResult(float[] left, float[] right)
        {
            dwalEffectGetAnalysisResult(heffect_, leftBuffer_, rightBuffer_);
            leftBuffer_.AsSpan(0, Math.Min(left.Length, leftBuffer_.Length)).CopyTo(left);
            rightBuffer_.AsSpan(0, Math.Min(right.Length, rightBuffer_.Length)).CopyTo(right);
        }

        public void Dispose() => leftBuffer_ = rightBuffer_ = [];
    }
}
