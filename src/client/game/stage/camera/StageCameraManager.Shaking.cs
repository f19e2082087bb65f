using System;
using Engine;

namespace Paperlight;

/// <summary>Short shakes, as after a blow.</summary>
public partial class StageCameraManager
{
    private float shakeTimeCount;
    private bool shakeFlag;
    private float shakeTime;
    private float shakeCycle;
    private float shakePosAmplitude;
    private float shakeRotAmplitude;

    /// <param name="time">How long, in seconds.</param>
    /// <param name="cycle">Seconds from one top to the next.</param>
    /// <param name="pos_amplitude">How far up and down.</param>
    /// <param name="rot_amplitude">How far it nods, in degrees.</param>
    public void ShakeCamera(float time = 0.15f, float cycle = 0.06f, float pos_amplitude = 0.08f, float rot_amplitude = 3f)
    {
        (shakeTime, shakeCycle, shakePosAmplitude, shakeRotAmplitude) = (time, cycle, pos_amplitude, rot_amplitude);
        shakeTimeCount = 0f;
        shakeFlag = cycle > 0f;
    }

    /// <summary>A triangle between -1 and 1 that begins in the middle, upwards.</summary>
    private static float GetShakeWave(float time, float cycle)
    {
        float half = cycle / 2f;
        float place = time / half - 0.5f;
        float turn = MathF.Floor(place);
        float share = place - turn;
        return 2f * (turn % 2f == 0f ? 1f - share : share) - 1f;
    }

    private (float Offset, float Turn) UpdateShake()
    {
        if (!shakeFlag)
            return default;
        shakeTimeCount += Time.Delta;
        shakeFlag = shakeTimeCount < shakeTime;
        if (!shakeFlag)
            return default;
        float wave = GetShakeWave(shakeTimeCount, shakeCycle);
        return (wave * shakePosAmplitude, wave * shakeRotAmplitude);
    }
}
