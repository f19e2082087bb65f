using System;

namespace Engine;

/// <summary>
/// Keeps the frames on an even grid of real time. A frame counts whole periods, so that game time stays exact: one
/// that comes a little late counts as on time and the next one makes up for it; only whole periods missed are added.
/// </summary>
internal sealed class FramePacer
{
    private readonly Func<double> clock;
    private readonly Action<double> sleep;
    private double due;

    internal FramePacer(Func<double> clock, Action<double> sleep)
    {
        this.clock = clock;
        this.sleep = sleep;
        due = clock();
    }

    /// <summary>Waits for the next frame and gives the seconds that it counts.</summary>
    internal double Next(double period, bool isHurried)
    {
        double now = clock();
        if (isHurried)
        {
            double passed = now - due;
            due = now;
            return Math.Max(0.0, passed);
        }

        double next = due + period;
        if (now < next)
        {
            sleep(next - now);
            now = Math.Max(clock(), next);
        }

        double periods = 1.0 + Math.Floor((now - next) / period);
        due += periods * period;
        return periods * period;
    }
}
