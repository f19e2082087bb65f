using Engine;

namespace Quarn;

/// <summary>
/// Turns elapsed time into progress from 0 to 1: once, or in a loop. It reads no clock; its owner says how much time has passed.
/// </summary>
public struct InterpolatorTime
{
    private const float Waiting = -1f;

    /// <summary>Counted from the start of the delay.</summary>
    private float nowTime;

    private bool isReverse;

    /// <param name="time">How long it takes.</param>
    /// <param name="curve">Shapes the progress.</param>
    /// <param name="loop_type">What happens at the end.</param>
    /// <param name="delay">Time before it begins.</param>
    public InterpolatorTime(float time, Curve? curve = null, LoopType loop_type = LoopType.Once, float delay = 0f)
    {
        endTime = time;
        this.curve = curve;
        loopType = loop_type;
        delayTime = delay;
        normalizedTime = float.NaN;
    }

    public enum LoopType
    {
        Once = 0,

        /// <summary>Shows the end for one update, then starts again.</summary>
        SnapLoop = 1,

        /// <summary>Shows either end for one update, then turns back.</summary>
        SnapPingPong = 2,

        /// <summary>Carries what passes the end over to the next round.</summary>
        NonSnapLoop = 3,

        /// <summary>Reflects what passes either end.</summary>
        NonSnapPingPong = 4,
    }

    public float delayTime { get; }

    public float endTime { get; }

    public Curve? curve { get; }

    public LoopType loopType { get; }

    /// <summary>The progress of the last update; not a number before the first.</summary>
    public float normalizedTime { get; private set; }

    /// <summary>A loop never ends by itself.</summary>
    public readonly bool isInterpolating => loopType != LoopType.Once || nowTime < Last;

    private readonly float Last => delayTime + endTime;

    /// <summary>Moves on and gives the progress; below 0 during the delay.</summary>
    public float Update(float dt)
    {
        if (!isInterpolating)
            return normalizedTime;
        if (endTime <= 0f)
        {
            nowTime = 0f;
            return normalizedTime = 0f;
        }

        LeaveHeldEnd();
        nowTime += isReverse ? -dt : dt;
        if (!isReverse && nowTime < delayTime)
            return normalizedTime = Waiting;
        if (nowTime > Last || nowTime < delayTime)
            StayInside();

        float progress = (nowTime - delayTime) / endTime;
        return normalizedTime = curve?.Evaluate(progress) ?? progress;
    }

    private void LeaveHeldEnd()
    {
        if (loopType == LoopType.SnapLoop && nowTime == Last)
            nowTime = delayTime;
        else if (loopType == LoopType.SnapPingPong && nowTime == (isReverse ? delayTime : Last))
            isReverse = !isReverse;
    }

    private void StayInside()
    {
        float passed = (nowTime - delayTime) % endTime;
        switch (loopType)
        {
            case LoopType.NonSnapLoop:
                nowTime = delayTime + passed;
                break;
            case LoopType.NonSnapPingPong:
                nowTime = isReverse ? delayTime - passed : Last - passed;
                isReverse = !isReverse;
                break;
            default:
                nowTime = float.Clamp(nowTime, delayTime, Last);
                break;
        }
    }
}
