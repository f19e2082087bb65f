using System;
using Engine;

namespace Paperlight;

public partial class GlobalSettings
{
    /// <summary>Who may ask that the screen stays on.</summary>
    [Flags]
    public enum SleepMask
    {
        all = 1,
        download = 2,
        skit = 4,
        inGame = 8,
        gacha = 16,
        movie = 32,
        auto = 64,
        runGame = 128,
    }

    /// <summary>Takes note of one that asks for it or no longer does. The screen stays on while anyone asks.</summary>
    public void SetSleepTimeout(bool is_off, SleepMask mask)
    {
        if (!MayKeepAwake(mask))
            return;
        sleepTimeoutFlag = is_off ? sleepTimeoutFlag | (int)mask : sleepTimeoutFlag & ~(int)mask;
        Machine.KeepsAwake = sleepTimeoutFlag > 0;
    }

    /// <summary>Forgets all who asked for it.</summary>
    public void InitSleepTimeout()
    {
        sleepTimeoutFlag = 0;
        Machine.KeepsAwake = false;
    }

    private bool MayKeepAwake(SleepMask mask) => mask switch
    {
        SleepMask.download => sleepTimeOutNeverSleep_download,
        SleepMask.skit => sleepTimeOutNeverSleep_skit,
        SleepMask.inGame => sleepTimeOutNeverSleep_inGame,
        SleepMask.gacha => sleepTimeOutNeverSleep_gacha,
        SleepMask.movie => sleepTimeOutNeverSleep_movie,
        SleepMask.runGame => sleepTimeOutNeverSleep_runGame,
        _ => false,
    };
}
